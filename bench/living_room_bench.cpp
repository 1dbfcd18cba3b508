/*
 * Draws a living room with an animated child through the engine's renderer and lays the same
 * layers over each other with pixman. `Rooms` animates the child and gathers a room's layers from
 * back to front; `Draw` and `LayOver` each turn such a list into a frame. The benchmarks share the
 * gathered layers between both sides, so the bare side repeats the latest picture the engine drew.
 * At the end `RequireAlike` compares the two frames.
 */
#include <pixman.h>

#include <cmath>
#include <memory>
#include <stdexcept>
#include <vector>

#include "bench/bench.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_picture.h"
#include "engine/drawing/svg/svg_work.h"
#include "engine/drawing/texture.h"
#include "engine/model/model_animator.h"
#include "engine/model/model_motion.h"
#include "engine/register_engine.h"
#include "engine/resources/resources.h"
#include "project_folder.h"
#include "tests/stage.h"

namespace {

using namespace Engine;

constexpr int FrameWidth = 1080, FrameHeight = 2160;
constexpr float PixelsPerUnit = FrameWidth / 512.f;

// `Place` takes `Area` into the frame, whose y runs upwards from the bottom. The sprite is held by
// value, so a layer doesn't point back at the visit it came from.
struct Layer {
    Affine Place;
    Rect Area;
    Sprite Picture;
    float Opacity = 1;
};
using Layers = std::vector<Layer>;

/// The game's own pictures: a room with two translucent layers, the child who breathes in it, and a speech bubble.
class Rooms {
  public:
    Rooms() {
        RegisterEngine();
        _child = ModelAnimator::Load("Child/", "SanviStanding");
        std::size_t slot = 0;
        for (const char* drawing : {"Body", "SanviStandard", "Sanvi"})
            _child->Model()->SetTexture(slot++, std::string("Child/Drawings/") + drawing);
        const ModelSettings::Motion& idle = _child->Settings().Motions.at("IDLE").at(0);
        _child->Motions().Start(LoadResource<ModelMotion>("Child/" + idle.File), idle, 1);
    }

    void Move() {
        constexpr float Seconds = 1 / 60.f;
        _child->BeginFrame(Seconds);
        _child->UpdatePhysics(Seconds);
        _child->EndFrame(Seconds);
    }

    Layers Of(const std::string& room) {
        Layers layers;
        // `Gather` leaves out drawings whose pixels are not ready. While there was work to wait
        // for, the list is gathered afresh, so the one returned is from a pass after which nothing
        // was pending.
        do layers = Gather(room);
        while (RunState<SvgWork>().WaitForAll());
        return layers;
    }

  private:
    Layers Gather(const std::string& room) {
        // One unit is 1080 / 512 = 2.109375 pixels. Height 0 is the frame's upper edge and -1024
        // its lower one, as 1024 units make 2160 pixels.
        const Affine sheet = Affine::Move({0, FrameHeight}) * Affine::Scale({PixelsPerUnit, PixelsPerUnit});
        Layers layers;
        const auto add = [&](const std::string& path) {
            const auto sprite = LoadResource<Sprite>("Pictures/" + path);
            if (const auto pixels = sprite->Drawing()->Rendered(sprite->Size() * PixelsPerUnit))
                layers.push_back({sheet, sprite->Place(), *pixels});
        };
        // The order is the order of painting: the room without light and grain, then these two,
        // then the child, and the speech bubble in front.
        for (const char* piece : {"#!light,grain", "#light", "#grain"}) add(room + piece);
        _child->Model()->VisitLayers(sheet * ChildPlace(), Color::White(),
                                     [&](const Affine& place, Rect area, const Brush& brush) {
                                         layers.push_back({place, area, *brush.Sprite, brush.Tint.A});
                                     });
        add("Interface#speech");
        return layers;
    }

    /// As she stands in the game: in the middle, 540 units high.
    Affine ChildPlace() const {
        const Rect figure = _child->Model()->Area();
        const float scale = 540 / figure.Height;
        // Read from right to left: the figure's centre goes to the origin, is scaled there, and
        // then moves to the middle of the 512 units. A figure 1080 high gets the scale 0.5.
        return Affine::Move({256, -524}) * Affine::Scale({scale, scale}) * Affine::Move(-figure.Center());
    }

    Stage _stage{{.ContentRoots = {PROJECT_FOLDER "/content"}}};
    std::unique_ptr<ModelAnimator> _child;
};

void Draw(Renderer& renderer, const Layers& layers) {
    for (const Layer& layer : layers)
        renderer.Draw(layer.Place, layer.Area, {.Sprite = &layer.Picture, .Tint = {1, 1, 1, layer.Opacity}});
}

using PixmanImage = std::unique_ptr<pixman_image_t, decltype(&pixman_image_unref)>;

// Borrows the texture's pixels without a copy, so the texture must outlive the image. The cast is
// needed because pixman takes writable bits even for a source.
PixmanImage ImageOf(const Texture& texture) {
    return {pixman_image_create_bits(PIXMAN_a8r8g8b8, texture.Width(), texture.Height(),
                                     const_cast<Pixel*>(texture.Row(0)), texture.Width() * 4),
            pixman_image_unref};
}

/// None for all of it.
PixmanImage ShareOf(float opacity) {
    // Only the alpha matters in a mask; an opacity of 0.5 becomes 32767. Without a mask pixman
    // lays the source on in full.
    const pixman_color_t color{0, 0, 0, std::uint16_t(opacity * 65535)};
    return {opacity < 1 ? pixman_image_create_solid_fill(&color) : nullptr, pixman_image_unref};
}

/// What has its own size and lies straight is laid on without any filter, as the engine does.
void LayOver(Texture& frame, const Layer& layer, pixman_op_t how) {
    const Texture& texture = *layer.Picture.Texture();
    const Vector2 size{float(texture.Width()), float(texture.Height())};
    // Takes texture pixels to frame pixels, both with rows counting downwards. From right to left:
    // the texture is fitted to the area and turned over, moved to the area's upper left corner,
    // placed in the frame, and turned over again to count from the top.
    const Affine toFrame = Affine::Move({0, FrameHeight}) * Affine::Scale({1, -1}) * layer.Place *
                           Affine::Move({layer.Area.X, layer.Area.Top()}) *
                           Affine::Scale({layer.Area.Width / size.X, -layer.Area.Height / size.Y});
    // All four corners are needed, since any of them may be the outermost once a layer is turned.
    const auto [left, right] =
        std::minmax({toFrame({}).X, toFrame({size.X, 0}).X, toFrame({0, size.Y}).X, toFrame(size).X});
    const auto [top, bottom] =
        std::minmax({toFrame({}).Y, toFrame({size.X, 0}).Y, toFrame({0, size.Y}).Y, toFrame(size).Y});
    const PixmanImage from = ImageOf(texture);
    const int x = int(std::lround(left)), y = int(std::lround(top));
    // Straight means that rows stay level and the far corner is less than a pixel from where the
    // texture's own size would put it.
    const bool isStraight = toFrame.Right.Y == 0 && (toFrame(size) - toFrame({}) - size).Length() < 1;
    if (!isStraight) {
        // The whole-pixel start goes to the composite call below, so only the rest stays in the
        // transform: an origin at 100.4 with x = 100 leaves 0.4.
        const pixman_f_transform forth{{{toFrame.Right.X, toFrame.Up.X, toFrame.Origin.X - x},
                                        {toFrame.Right.Y, toFrame.Up.Y, toFrame.Origin.Y - y},
                                        {0, 0, 1}}};
        pixman_f_transform back;
        pixman_transform fixed;
        // Pixman asks for the way from frame to texture, hence the inverse. A layer squeezed flat
        // has none, and is left out, as is one whose numbers don't fit pixman's fixed point.
        if (!pixman_f_transform_invert(&back, &forth) || !pixman_transform_from_pixman_f_transform(&fixed, &back))
            return;
        pixman_image_set_transform(from.get(), &fixed);
        pixman_image_set_filter(from.get(), PIXMAN_FILTER_BILINEAR, nullptr, 0);
    }
    pixman_image_composite32(how, from.get(), ShareOf(layer.Opacity).get(), ImageOf(frame).get(), 0, 0, 0, 0, x, y,
                             int(std::lround(right - left)), int(std::lround(bottom - top)));
}

void LayOver(Texture& frame, const Layers& layers) {
    // The first layer replaces what the previous run left, which spares clearing the frame but
    // relies on that layer covering all of it.
    for (const Layer& layer : layers) LayOver(frame, layer, &layer == &layers.front() ? PIXMAN_OP_SRC : PIXMAN_OP_OVER);
}

void RequireAlike(const Texture& one, const Texture& other) {
    double difference = 0;
    // Adds up the differences in green alone. The frames pass if they differ by at most one step
    // of 255 on average, which leaves room for different rounding and filtering.
    for (int i = 0; i < FrameWidth * FrameHeight; ++i)
        difference += std::abs(int(one.Row(0)[i] >> 8 & 0xff) - int(other.Row(0)[i] >> 8 & 0xff));
    if (difference > 1.0 * FrameWidth * FrameHeight) throw std::logic_error("Both must draw the same room");
}

}  // namespace

BENCH(LivingRoom, 0.4) {
    Rooms rooms;
    Renderer renderer;
    const auto ours = std::make_shared<Texture>(FrameWidth, FrameHeight);
    Texture theirs(FrameWidth, FrameHeight);
    Layers room = rooms.Of("LivingRoom");
    const auto draw = [&] {
        rooms.Move();
        room = rooms.Of("LivingRoom");
        renderer.Begin(FrameWidth, FrameHeight);
        Draw(renderer, room);
        if (!renderer.End(ours)) throw std::logic_error("The child must move");
    };
    row.Compare(draw, [&] { LayOver(theirs, room); });
    // Painted once more after the timing, so that `theirs` surely shows the same `room` as the
    // last `draw`, whichever side ran last.
    LayOver(theirs, room);
    RequireAlike(*ours, theirs);
}

BENCH(CrossFade, 0.4) {
    Rooms rooms;
    Renderer renderer;
    const auto ours = std::make_shared<Texture>(FrameWidth, FrameHeight);
    Texture theirs(FrameWidth, FrameHeight), fading(FrameWidth, FrameHeight);
    Layers going = rooms.Of("LivingRoom"), coming = rooms.Of("Kitchen");
    float opacity = 0.1f;
    const auto draw = [&] {
        rooms.Move();
        going = rooms.Of("LivingRoom"), coming = rooms.Of("Kitchen");
        // Climbs by 0.02 from 0.1 until past 0.9, then starts again. It stays below 1, so the bare
        // side always needs its mask.
        opacity = opacity > 0.9f ? 0.1f : opacity + 0.02f;
        renderer.Begin(FrameWidth, FrameHeight);
        Draw(renderer, going);
        // The coming room is blended as one picture. With the opacity on each layer instead, its
        // lower layers would shine through the upper ones; the bare side gets the same effect by
        // way of `fading`.
        renderer.PushGroup(opacity);
        Draw(renderer, coming);
        renderer.Pop();
        renderer.End(ours);
    };
    const auto layOver = [&] {
        LayOver(theirs, going);
        LayOver(fading, coming);
        pixman_image_composite32(PIXMAN_OP_OVER, ImageOf(fading).get(), ShareOf(opacity).get(), ImageOf(theirs).get(),
                                 0, 0, 0, 0, 0, 0, FrameWidth, FrameHeight);
    };
    row.Compare(draw, layOver);
    layOver();
    RequireAlike(*ours, theirs);
}
