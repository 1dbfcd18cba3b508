#pragma once

#include "engine/core/component.h"
#include "engine/ui/clip.h"

namespace Engine {

class Image;

/// Shows the elements below its own only inside its rectangle.
class RectMask : public Component, public IClip {
  public:
    void Push(Renderer& renderer, const Affine& place, Rect area) const override;

    template <class Type>
    static void Describe(Type&) {}
};

/// Shows the elements below its own only where the image on its object covers them. Without an image it is a rectangle.
class Mask : public Component, public IClip {
  public:
    /// Whether the image itself is seen as well.
    bool ShowsImage() const { return _showsImage; }
    void ShowsImage(bool shows);

    void Push(Renderer& renderer, const Affine& place, Rect area) const override;
    bool ShowsItself() const override { return _showsImage; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ShowsImage", &Mask::_showsImage);
    }

  private:
    bool _showsImage = true;
};

}  // namespace Engine
