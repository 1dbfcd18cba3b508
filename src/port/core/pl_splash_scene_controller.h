#pragma once

#include "engine/scenes/scene_loader.h"

/// Lets a splash scene show for one frame, then goes on to "Bootup".
class PLSplashSceneController : public Engine::Component {
  public:
    void EngineFirstFrame() override { StartTask(GoOn()); }

    template <class Type>
    static void Describe(Type&) {}

  private:
    static Engine::Task GoOn() {
        co_await Engine::NextFrame();
        Engine::LoadScene("Bootup");
    }
};
