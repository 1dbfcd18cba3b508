#pragma once

#include <vector>

#include "engine/core/transform.h"
#include "engine/drawing/affine.h"
#include "engine/ui/canvas_group.h"

namespace Engine {

struct CameraView;
class Graphic;
class IClip;
class Renderer;

/// What is on a canvas, from the back to the front, with all that painting and pointing need. Made anew when the
/// picture changed, and good until then.
class ElementList {
  public:
    /// Also lets layouts arrange what is below them.
    void Rebuild(const SceneObject& canvas);
    void Clear();

    /// `view` is none for what lies on the screen itself.
    void Paint(Renderer& renderer, const CameraView* view) const;
    /// The foremost element at these pixels that takes the pointer, or none.
    Graphic* At(Vector2 pixels, const CameraView* view) const;

  private:
    static constexpr int None = -1;

    /// An element's axes and origin in the world.
    struct Frame {
        Vector3 Origin, Right{1, 0, 0}, Up{0, 1, 0}, Forward{0, 0, 1};

        static Frame Of(const Transform& transform);
        Frame Child(const Transform& transform) const;
        Affine ToPixels(const CameraView* view) const;
    };
    struct Element {
        Graphic* What;
        Frame Place;
        Rect Area;
        bool IsSeen;
        bool TakesPointer;
        int Clip;
    };
    /// What the elements inside it have in common: a clip, or without one the opacity of a group.
    struct Clip {
        const IClip* What;
        Frame Place;
        Rect Area;
        int Outer;
        float Opacity = 1;
    };

    void Add(const SceneObject& object, const Frame& above, CanvasGroup::Effect effect, int clip);
    /// Gives the clip that the members of the group lie in.
    int AddGroup(float opacity, int clip);
    int ChangeClip(int from, int to, Renderer& renderer, const CameraView* view) const;
    void PushClips(int from, int to, Renderer& renderer, const CameraView* view) const;
    bool IsInside(int clip, Vector2 pixels, const CameraView* view) const;

    std::vector<Element> _elements;
    std::vector<Clip> _clips;
};

}  // namespace Engine
