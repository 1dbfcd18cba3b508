#pragma once

#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/input/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "tests/stage.h"

namespace Engine {

/// A stage with one canvas on a small screen.
struct Board : Stage {
    Ref<Engine::Canvas> Canvas = AddCanvas("Canvas");

    explicit Board(ApplicationSettings settings = {}) : Stage(std::move(settings)) {
        Drawing::Current().Screen(std::make_unique<Screen>(60, 40));
    }

    static Ref<Engine::Canvas> AddCanvas(const std::string& name, Ref<Transform> parent = nullptr) {
        return SceneObject::CreateRect(name, parent)->AddComponent<Engine::Canvas>();
    }
    /// Each one is painted, as in a window.
    void Frame(double seconds = 0.1) {
        Stage::Frame(seconds);
        Drawing::Current().FinishedPicture();
    }
    using Stage::Add;
    /// Its lower left corner in the units of its parent, from the parent's lower left.
    Ref<Image> Add(Rect area, Color color, Ref<Transform> parent = nullptr) {
        Ref<Image> image =
            SceneObject::CreateRect("Image", parent ? parent : Canvas->Transform())->AddComponent<Image>();
        const Ref<RectTransform> rect = image->RectTransform();
        rect->AnchorMin({0, 0});
        rect->AnchorMax({0, 0});
        rect->Pivot({0, 0});
        rect->AnchoredPosition(area.Min());
        rect->SizeDelta(area.Size());
        image->Color(color);
        return image;
    }
    /// Frame by frame, as a player does it.
    void Point(Vector2 at) { Do({InputEvent::Kind::PointerMoved, at}); }
    void Press(Vector2 at, int finger = 0) { Do({InputEvent::Kind::PointerDown, at, finger}); }
    void Release(Vector2 at, int finger = 0) { Do({InputEvent::Kind::PointerUp, at, finger}); }
    void Click(Vector2 at) {
        Press(at);
        Release(at);
    }
    void Strike(Key key) {
        Do({.What = InputEvent::Kind::KeyDown, .Key = key});
        Do({.What = InputEvent::Kind::KeyUp, .Key = key});
    }
    void Do(InputEvent event) {
        RunState<Input>().Feed(std::move(event));
        Frame();
    }

    /// 0xRRGGBB, counted from the lower left, after a frame.
    std::uint32_t See(int x, int y) {
        Frame();
        const Texture& picture = Drawing::Current().FinishedPicture();
        return picture.Row(picture.Height() - 1 - y)[x] & 0xffffff;
    }
};

inline constexpr Color Red{1, 0, 0, 1}, Green{0, 1, 0, 1}, Blue{0, 0, 1, 1};

}  // namespace Engine
