#pragma once

#include <vector>

#include "engine/core/application.h"
#include "engine/ui/events/pointers.h"
#include "engine/ui/events/selection.h"

namespace Engine {

class Canvas;

/// All canvases, kept in step with the screen and with what is on them, and who learns what the player does there.
class Interface : public FrameModule {
  public:
    static Interface& Current() { return Application::Current().Get<Interface>(); }

    void Add(Canvas& canvas) { _canvases.push_back(&canvas); }
    void Remove(Canvas& canvas) { std::erase(_canvases, &canvas); }

    /// Layout and lists of elements are those of the present state afterwards.
    void Update();

    Engine::Pointers Pointers;
    Engine::Selection Selection;

    /// A new size of the screen is known to everything that runs in the frame.
    void FinishLoads() override;
    void Events() override;
    /// Layouts arrange in every frame, whether it is painted or not.
    void Draw() override { Update(); }

  private:
    std::vector<Canvas*> _canvases;
    std::uint64_t _seenChanges = 0;
    Vector2 _screenSize;
};

}  // namespace Engine
