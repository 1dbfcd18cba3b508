/*
 * Measures how much updating the interface adds to moving its elements. `Screenful` builds 3
 * canvases of 10 panels with 10 images, 300 in all; both sides move them, but only the timed work
 * calls `Interface::Update` afterwards. No frame is run, so drawing stays out of the figures.
 */
#include <vector>

#include "bench/bench.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/texture.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/interface.h"

using namespace Engine;

namespace {

class Screenful {
  public:
    Screenful() {
        _app.Log.Echo = false;
        for (int c = 0; c < 3; ++c) {
            auto canvas = SceneObject::CreateRect("Canvas")->AddComponent<Canvas>();
            for (int p = 0; p < 10; ++p) {
                auto panel = SceneObject::CreateRect("Panel", canvas->Transform());
                for (int i = 0; i < 10; ++i) {
                    auto image = SceneObject::CreateRect("Element", panel->Transform())->AddComponent<Image>();
                    _moving.push_back(image->RectTransform());
                }
            }
        }
    }
    void Move() {
        ++_step;
        // Changes the places at each call, so that `List` has moved elements to deal with. At step
        // 1, element 10 goes to (531 % 448, 972 % 960) = (83, 12).
        for (std::size_t i = 0; i < _moving.size(); ++i)
            _moving[i]->AnchoredPosition({float((i * 53 + _step) % 448), float((i * 97 + 2 * _step) % 960)});
    }
    void List() { Interface::Current().Update(); }

  private:
    Application _app{{.SteppedByHand = true}};
    int _step = 0;
    std::vector<Ref<RectTransform>> _moving;
};

}  // namespace

BENCH(ElementLists, 10) {
    Screenful screen;
    row.Compare(
        [&] {
            screen.Move();
            screen.List();
        },
        [&] { screen.Move(); });
}
