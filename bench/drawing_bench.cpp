/*
 * Draws a crowded room with the engine and compares that with copying the same textures row by
 * row. `FullRoom` builds the world once and notes each texture in `_shown`, from back to front.
 * `Move` writes new places both to the engine's objects and to `_shown`, which `Copy` reads, so
 * the two sides agree only if `Move` comes before both. `Room` moves everything before each frame,
 * while `StillRoom` leaves it where it is.
 */
#include <algorithm>
#include <cmath>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/painting/painter.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/drawing/texture.h"
#include "engine/text/text_layout.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

using namespace Engine;

namespace {

constexpr int Width = 512, Height = 1024, Side = 64;
constexpr int SpriteCount = 200, CanvasCount = 3, ElementCount = 300, LabelCount = 40;
constexpr double FrameTime = 1.0 / 30;

/// A disc with a soft edge.
std::shared_ptr<Texture> Ball(std::uint32_t color) {
    auto texture = std::make_shared<Texture>(Side, Side);
    Pixel* pixel = texture->Pixels();
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            // Distance to the edge from the pixel's middle, positive within the disc. The corner
            // pixel lies about 44.5 from the centre, giving -12.5 and alpha 0; a pixel at the
            // centre gives about 31.3, which is clamped to 1 and becomes 255. Adding `alpha / 255`
            // then turns 255 into 256 and leaves lower values alone.
            const float inside = Side / 2.0f - std::hypot(x + 0.5f - Side / 2, y + 0.5f - Side / 2);
            const std::uint32_t alpha = std::uint32_t(std::clamp(inside, 0.0f, 1.0f) * 255);
            *pixel++ = Mix(0, 0xff000000 | color, alpha + alpha / 255);
        }
    texture->Changed();
    return texture;
}

/// A room as full as they get: sprites in the world, and canvases with elements and labels in front of them.
class FullRoom {
  public:
    FullRoom() {
        _app.Log.Echo = false;
        Drawing::Current().Screen(std::make_unique<Screen>(Width, Height));
        auto eye = SceneObject::Create("Eye")->AddComponent<Camera>();
        // Half the height, with the eye in the middle, makes one unit one pixel and puts the
        // origin at the lower left corner, where `Copy` expects it.
        eye->OrthographicSize(Height / 2);
        eye->Transform()->Position({Width / 2, Height / 2, -10});
        for (int i = 0; i < SpriteCount; ++i) AddSprite(i);
        for (int c = 0; c < CanvasCount; ++c) {
            auto canvas = SceneObject::CreateRect("Canvas")->AddComponent<Canvas>();
            canvas->SortingOrder(c);
            // Deals the elements out in turn: canvas 1 gets 1, 4, 7 and so on, a hundred for each.
            // Elements go in before labels and canvases by their sorting order, because `Copy`
            // paints in the order of `_shown`.
            for (int i = c; i < ElementCount; i += CanvasCount) AddElement(i, canvas->Transform());
            for (int i = c; i < LabelCount; i += CanvasCount) AddLabel(i, canvas->Transform());
        }
        // Gives the objects their first places, so a frame or copy can follow at once.
        Move();
    }

    void Move() {
        ++_step;
        for (std::size_t i = 0; i < _shown.size(); ++i) {
            Shown& shown = _shown[i];
            // Whole numbers keep the textures on exact pixels, without which the plain copy could
            // not match. At step 1, number 10 comes to (530 + 1) % 448 = 83 and (970 + 2) % 960 =
            // 12.
            shown.X = int(i * 53 + _step) % (Width - Side), shown.Y = int(i * 97 + 2 * _step) % (Height - Side);
            const Vector2 place{float(shown.X), float(shown.Y)};
            if (shown.OnCanvas) shown.OnCanvas->AnchoredPosition(place);
            else shown.InWorld->LocalPosition(Vector3(place));
        }
    }
    void Frame() {
        _app.Frame(FrameTime);
        Drawing::Current().FinishedPicture();
    }

    /// The same textures to the same places, without an engine.
    void Copy() {
        Texture& to = *_copy;
        const Surface surface{{0, 0, Width, Height}, to.Pixels()};
        std::fill_n(to.Pixels(), std::size_t(Width) * Height, 0xff000000);
        for (const Shown& shown : _shown) {
            const Texture& from = *shown.Picture;
            // Places count upwards from the bottom, rows downwards from the top. A ball at Y 12
            // begins at row 1024 - 12 - 64 = 948. Labels are wider than `Side` and may reach past
            // the right edge, so the width is cut below.
            const int left = shown.X + shown.Left, top = Height - shown.Y - shown.Bottom - from.Height();
            for (int y = std::max(0, -top); y < std::min(from.Height(), Height - top); ++y)
                Over(surface.At(left, top + y), from.Row(y), std::min(from.Width(), Width - left));
        }
    }
    bool HasCopyTheSamePixels() const {
        const Texture& drawn = Drawing::Current().FinishedPicture();
        return std::equal(drawn.Row(0), drawn.Row(0) + Width * Height, _copy->Row(0));
    }

  private:
    struct Shown {
        std::shared_ptr<const Texture> Picture;
        Ref<Transform> InWorld;
        Ref<RectTransform> OnCanvas;
        /// Where the texture begins, from the object's place.
        int Left = 0, Bottom = 0;
        int X = 0, Y = 0;
    };

    void AddSprite(int number) {
        auto shown = SceneObject::Create("Sprite")->AddComponent<SpriteRenderer>();
        auto texture = Ball(number * 0x12345 & 0xffffff);
        // The pivot in the corner and one pixel per unit make the object's place the texture's
        // lower left corner.
        shown->Sprite(std::make_shared<Sprite>(texture, Rect{0, 0, Side, Side}, Vector2{0, 0}, SpriteBorder{}, 1));
        _shown.push_back({texture, shown->Transform(), nullptr});
    }
    // Anchors and pivot at zero measure the place from the canvas's lower left corner, like that
    // of the sprites in the world.
    Ref<RectTransform> Place(Ref<RectTransform> rect, Vector2 size) {
        rect->AnchorMin({0, 0});
        rect->AnchorMax({0, 0});
        rect->Pivot({0, 0});
        rect->SizeDelta(size);
        return rect;
    }
    void AddElement(int number, Ref<Transform> canvas) {
        auto image = SceneObject::CreateRect("Element", canvas)->AddComponent<Image>();
        auto texture = Ball(number * 0x54321 & 0xffffff);
        image->Sprite(std::make_shared<Sprite>(texture));
        _shown.push_back({texture, nullptr, Place(image->RectTransform(), {Side, Side})});
    }
    void AddLabel(int number, Ref<Transform> canvas) {
        auto label = SceneObject::CreateRect("Label", canvas)->AddComponent<Label>();
        const std::string text = "Label " + std::to_string(number);
        TextStyle style;
        style.Size = 18;
        const Vector2 size{2 * Side, Side};
        label->Text(text);
        label->FontSize(style.Size);
        // Paints the same text once more, apart from the label, to get a picture for `Copy`. Text,
        // style and size must stay those of the label, or the pictures differ. `where` tells where
        // the picture lies from the label's corner, rounded to whole pixels.
        TextLayout layout;
        layout.Set(text, style, size);
        Rect where;
        auto picture = layout.Paint(1, where);
        _shown.push_back({picture, nullptr, Place(label->RectTransform(), size), int(std::floor(where.X + 0.5f)),
                          int(std::floor(where.Y + 0.5f))});
    }

    Application _app{{.SteppedByHand = true}};
    int _step = 0;
    std::vector<Shown> _shown;
    std::shared_ptr<Texture> _copy = std::make_shared<Texture>(Width, Height);
};

}  // namespace

BENCH(Room, 1.3) {
    FullRoom room;
    room.Frame();
    room.Copy();
    // Checked before timing, as the ratio means nothing if the two sides paint different things.
    if (!room.HasCopyTheSamePixels()) throw std::logic_error("Room: both must draw the same picture");
    row.Compare(
        [&] {
            room.Move();
            room.Frame();
        },
        [&] { room.Copy(); });
}

// Nothing moves between frames, so the limit of a twentieth of a copy can't be met by painting the
// room anew each time.
BENCH(StillRoom, 0.05) {
    FullRoom room;
    row.Compare([&] { room.Frame(); }, [&] { room.Copy(); });
}
