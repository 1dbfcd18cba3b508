#include <cmath>
#include <memory>
#include <vector>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/pixels.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/drawing/texture.h"

using namespace Engine;

namespace {

constexpr int Side = 64, SpriteCount = 200;

/// A disc with a soft edge.
std::shared_ptr<Texture> Ball(std::uint32_t color) {
    auto texture = std::make_shared<Texture>(Side, Side);
    Pixel* pixel = texture->Pixels();
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            const float inside = Side / 2.0f - std::hypot(x + 0.5f - Side / 2, y + 0.5f - Side / 2);
            const std::uint32_t alpha = std::uint32_t(std::clamp(inside, 0.0f, 1.0f) * 255);
            *pixel++ = Mix(0, 0xff000000 | color, alpha + alpha / 255);
        }
    texture->Changed();
    return texture;
}

class Room {
  public:
    Room() {
        _app.Log.Echo = false;
        auto eye = SceneObject::Create("Eye")->AddComponent<Camera>();
        eye->OrthographicSize(512);
        eye->Transform()->Position({256, 512, -10});
        for (int i = 0; i < SpriteCount; ++i) {
            auto shown = SceneObject::Create("Sprite")->AddComponent<SpriteRenderer>();
            auto texture = Ball(i * 0x12345 & 0xffffff);
            _textures.push_back(texture);
            shown->Sprite(std::make_shared<Sprite>(texture, Rect{0, 0, Side, Side}, Vector2{0, 0}, SpriteBorder{}, 1));
            _moving.push_back(shown->Transform());
        }
        Move();
    }
    void Move() {
        ++_step;
        _places.clear();
        for (std::size_t i = 0; i < _moving.size(); ++i) {
            const float x = float((i * 53 + _step) % 448), y = float((i * 97 + 2 * _step) % 960);
            _moving[i]->LocalPosition({x, y});
            _places.push_back({x, y});
        }
    }
    void Draw() { Drawing::Current().Draw(); }
    void Copy() {
        Texture& to = *_copy;
        std::fill_n(to.Pixels(), std::size_t(to.Width()) * to.Height(), 0xff000000);
        for (std::size_t i = 0; i < _textures.size(); ++i) {
            const Texture& from = *_textures[i];
            const int left = int(_places[i].X), top = to.Height() - int(_places[i].Y) - from.Height();
            for (int y = 0; y < from.Height(); ++y)
                Over(to.Pixels() + std::size_t(top + y) * to.Width() + left, from.Row(y), from.Width());
        }
    }

  private:
    Application _app{{.SteppedByHand = true}};
    int _step = 0;
    std::vector<Ref<Transform>> _moving;
    std::vector<Vector2> _places;
    std::vector<std::shared_ptr<Texture>> _textures;
    std::shared_ptr<Texture> _copy = std::make_shared<Texture>(512, 1024);
};

}  // namespace

BENCH(Room, 1.3) {
    Room room;
    row.Compare(
        [&] {
            room.Move();
            room.Draw();
        },
        [&] { room.Copy(); });
}
