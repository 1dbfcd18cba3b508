#pragma once

#include <functional>
#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/core/application.h"
#include "engine/drawing/painting/pixels.h"

namespace Engine {

class Camera;
struct CameraView;
class Renderer;
class Screen;
class Texture;

/// Something that takes part in the picture: a component derives from it too, and adds itself to `Drawing` while it is
/// enabled. Whatever changes its looks calls `PictureChanged`.
class Drawable {
  public:
    virtual ~Drawable() = default;
    /// A higher one is in front; where it is equal, the one nearer to the camera.
    virtual int SortingOrder() const = 0;
    /// Where it is in the world; what lies on the screen itself gives none.
    virtual const Transform* WorldTransform() const = 0;
    /// `view` is none for what lies on the screen itself.
    virtual void Draw(Renderer& renderer, const CameraView* view) = 0;
    /// What of it the pointer meets at these pixels, or none.
    virtual SceneObject* At(Vector2 /*pixels*/, const CameraView* /*view*/) { return nullptr; }
};

/// Draws each frame: what the cameras see, and the interface on top of it. While nothing changes it does nothing.
class Drawing : public FrameModule {
  public:
    Drawing();
    ~Drawing() override;
    static Drawing& Current() { return Application::Current().Get<Drawing>(); }

    Engine::Screen& Screen() { return *_screen; }
    /// From now on the picture goes there.
    void Screen(std::unique_ptr<Engine::Screen> screen);

    void Add(Drawable& drawable);
    void Remove(Drawable& drawable);
    void Add(Camera& camera);
    void Remove(Camera& camera);
    /// Those that are enabled; the first to draw is the first.
    const std::vector<Camera*>& Cameras();

    void Draw() override;
    /// The screen keeps its picture for so many frames, this one included, until what is being changed is in order.
    void KeepPicture(int frames);
    /// Whether a window still shows what was there before.
    bool IsPictureKept();
    /// What `Draw` does for a window, short of showing it. It waits for nothing.
    void PaintChanges();
    /// The screen's picture with nothing missing. Without a window nothing is painted unless somebody asks.
    const Texture& FinishedPicture();

    /// Offers what the pointer meets at these pixels, from the front to the back, until `take` gives true: of what one
    /// camera sees, or of what lies on the screen itself.
    bool Touch(Vector2 pixels, const Camera* camera, const std::function<bool(SceneObject&)>& take);

  private:
    void DrawPicture(bool isKept);
    void DrawIntoTextures();
    /// All cameras that draw into it, one over the other.
    void DrawCameras(Renderer& renderer, const Texture* target);
    void DrawSorted(Renderer& renderer, const Camera* camera);
    /// Fills `_sorted`, from the back to the front.
    void Sort(const Camera* camera, const CameraView& view);

    std::unique_ptr<Engine::Screen> _screen;
    std::unique_ptr<Renderer> _renderer;
    /// One for each texture that a camera draws into.
    std::unordered_map<const Texture*, std::unique_ptr<Renderer>> _textureRenderers;
    std::vector<Camera*> _cameras;
    std::vector<Drawable*> _drawables;
    struct Depth {
        int Order;
        float Distance;
        Drawable* What;
    };
    std::vector<Depth> _sorted;
    std::uint64_t _drawnChanges = 0;
    /// The first frame that is painted again. Until then each is only drawn, so that its SVGs are rendered meanwhile.
    std::uint64_t _keptUntil = 0;
    /// What was painted since the window last took the picture.
    PixelRect _unshown;
};

}  // namespace Engine
