/*
 * Keeps the drawables and cameras that are added and turns them into the screen's picture. `Draw`
 * repaints only if the count of changes differs from the one last drawn or the renderer has not
 * settled, then hands the window the area painted since it last took one. `DrawPicture` goes in a
 * fixed order: textures that cameras draw into, then cameras that draw to the screen, then what
 * lies on the screen itself. Each of these passes refills the shared `_sorted`, so a
 * `Drawable::Draw` must not start another sort.
 */
#include "engine/drawing/drawing.h"

#include <algorithm>

#include "engine/core/guard.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/brush.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/svg/svg_work.h"
#include "engine/drawing/texture.h"
#include "engine/drawing/window.h"

namespace Engine {
namespace {

/// Of pixels that were rendered and are not shown now: the last room or two, which then come back at once.
constexpr std::int64_t ScreensKept = 8;

}  // namespace

Drawing::Drawing()
    : _screen(std::make_unique<Engine::Screen>(Engine::Screen::StandardWidth, Engine::Screen::StandardHeight)),
      _renderer(std::make_unique<Renderer>()) {}
// Defined here, where `Renderer` and `Screen` are complete types: the header only declares them,
// and `unique_ptr` needs the whole type to delete it.
Drawing::~Drawing() = default;

void Drawing::Screen(std::unique_ptr<Engine::Screen> screen) {
    _screen = std::move(screen);
    PictureChanged();
}

// Only the pointer is kept, so whoever adds a drawable must remove it before it is destroyed.
void Drawing::Add(Drawable& drawable) {
    _drawables.push_back(&drawable);
    PictureChanged();
}
void Drawing::Remove(Drawable& drawable) {
    std::erase(_drawables, &drawable);
    PictureChanged();
}
void Drawing::Add(Camera& camera) {
    _cameras.push_back(&camera);
    PictureChanged();
}
void Drawing::Remove(Camera& camera) {
    std::erase(_cameras, &camera);
    PictureChanged();
}

// Sorts in place and stably, so cameras of equal depth keep the order they were added in.
// `DrawCameras` reads `_cameras` as it stands and relies on `DrawIntoTextures` having called this
// earlier in the same picture.
const std::vector<Camera*>& Drawing::Cameras() {
    std::ranges::stable_sort(_cameras, {}, [](const Camera* camera) { return camera->Depth(); });
    return _cameras;
}

void Drawing::Draw() {
    Window* window = _screen->Window();
    // Leaving here keeps `_drawnChanges` as it was, so the changes are painted once the window is
    // seen again.
    if (!window || !window->IsSeen()) return;
    _screen->FollowWindow();
    PaintChanges();
    window->Show(*_screen->Picture(), std::exchange(_unshown, {}));
}

void Drawing::KeepPicture(int frames) {
    _keptUntil = Application::Current().Clock.FrameCount() + static_cast<std::uint64_t>(frames);
}

bool Drawing::IsPictureKept() {
    // Nobody sees a thing before its first frame, which fills it in. Where new ones come all the time, every other
    // picture is painted.
    const Application& application = Application::Current();
    // At frame 12 with `_keptUntil` 11 this sets 13, so 12 is kept; at 13 the test `13 > 13` fails
    // and 13 is painted; at 14 it starts again.
    if (application.World.IsAnyAwaitingFirstFrame() && application.Clock.FrameCount() > _keptUntil) KeepPicture(1);
    return application.Clock.FrameCount() < _keptUntil;
}

void Drawing::PaintChanges() {
    if (RunState<SvgWork>().TakeFinished()) PictureChanged();
    const bool isKept = IsPictureKept();
    if (_drawnChanges != Running::Now->PictureChanges || !_renderer->IsSettled()) DrawPicture(isKept);
}

const Texture& Drawing::FinishedPicture() {
    const auto drawAtRest = [this] {
        _renderer->Settle();
        DrawPicture(false);
    };
    // A drawing that lacks SVGs leaves the old picture in place, so it is drawn again for as long
    // as `WaitForAll` gives true.
    if (_drawnChanges != Running::Now->PictureChanges || !_renderer->IsSettled()) drawAtRest();
    while (RunState<SvgWork>().WaitForAll()) drawAtRest();
    return *_screen->Picture();
}

void Drawing::DrawPicture(bool isKept) {
    auto& svg = RunState<SvgWork>();
    svg.BeginPicture();
    DrawIntoTextures();
    _renderer->Begin(_screen->Width(), _screen->Height());
    _renderer->Draw({}, {0, 0, float(_screen->Width()), float(_screen->Height())}, {.Tint = Color::Black()});
    DrawCameras(*_renderer, nullptr);
    DrawSorted(*_renderer, nullptr);
    // The last picture stays until all SVGs of the new one are rendered.
    if (!isKept && !svg.IsAnyLacking() && _renderer->End(_screen->Picture()))
        _unshown = _unshown | _renderer->Painted();
    // A kept picture is not counted as drawn, so `PaintChanges` tries again next frame. One that
    // only lacked SVGs is counted, and comes back through `TakeFinished`.
    if (!isKept) _drawnChanges = Running::Now->PictureChanges;
    svg.KeepUnseen(ScreensKept * _screen->Width() * _screen->Height());
}

void Drawing::DrawIntoTextures() {
    // Renderers whose texture is still a target move into this new map; the rest go when it
    // replaces the old one.
    std::unordered_map<const Texture*, std::unique_ptr<Renderer>> textureRenderers;
    for (const Camera* camera : Cameras()) {
        const std::shared_ptr<Texture>& target = camera->TargetTexture();
        // `DrawCameras` draws all cameras of one target together, so a texture met a second time
        // is already done.
        if (!target || textureRenderers.contains(target.get())) continue;
        std::unique_ptr<Renderer>& renderer = textureRenderers[target.get()] =
            std::move(_textureRenderers[target.get()]);
        if (!renderer) renderer = std::make_unique<Renderer>();
        renderer->Begin(target->Width(), target->Height());
        DrawCameras(*renderer, target.get());
        renderer->End(target);
    }
    _textureRenderers = std::move(textureRenderers);
}

void Drawing::DrawCameras(Renderer& renderer, const Texture* target) {
    for (const Camera* camera : _cameras) {
        if (camera->TargetTexture().get() != target) continue;
        renderer.PushClip({}, camera->PixelRect());
        renderer.Draw({}, camera->PixelRect(), {.Tint = camera->BackgroundColor()});
        DrawSorted(renderer, camera);
        renderer.Pop();
    }
}

// Walks the order of `DrawSorted` backwards, so what was drawn last is offered first.
bool Drawing::Touch(Vector2 pixels, const Camera* camera, const std::function<bool(SceneObject&)>& take) {
    const CameraView view = camera ? camera->View() : CameraView();
    Sort(camera, view);
    for (auto depth = _sorted.rbegin(); depth != _sorted.rend(); ++depth)
        if (SceneObject* touched = depth->What->At(pixels, camera ? &view : nullptr); touched && take(*touched))
            return true;
    return false;
}

void Drawing::DrawSorted(Renderer& renderer, const Camera* camera) {
    const CameraView view = camera ? camera->View() : CameraView();
    Sort(camera, view);
    for (const Depth& depth : _sorted)
        Guard(nullptr, "drawing", [&] { depth.What->Draw(renderer, camera ? &view : nullptr); });
}

void Drawing::Sort(const Camera* camera, const CameraView& view) {
    // Distance is measured along the direction the camera looks in, not straight to its eye, so
    // things in one plane across the view count as equally far.
    const Vector3 forward = view.Turn.Inverse().Rotate({0, 0, 1});
    _sorted.clear();
    for (Drawable* drawable : _drawables) {
        const Transform* transform = drawable->WorldTransform();
        // With a camera only things in the world pass, without one only those that have no
        // transform.
        if (!transform != !camera) continue;
        // The shift binds before the `&`: a mask of binary 101 shows layers 0 and 2 and leaves out
        // layer 1.
        if (camera && !(camera->CullingMask() >> transform->GameObject()->Layer() & 1)) continue;
        const float distance = transform ? Dot(transform->Position() - view.Eye, forward) : 0;
        _sorted.push_back({drawable->SortingOrder(), distance, drawable});
    }
    // Orders and distances (0, 5), (0, 9), (1, 20) become (0, 9), (0, 5), (1, 20). On the screen
    // itself every distance is 0, so equal orders keep the order of adding.
    std::ranges::stable_sort(_sorted, [](const Depth& a, const Depth& b) {
        return a.Order != b.Order ? a.Order < b.Order : a.Distance > b.Distance;
    });
}

}  // namespace Engine
