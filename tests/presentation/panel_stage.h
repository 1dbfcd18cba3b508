#pragma once

#include "framework/core/game.h"
#include "presentation/panels/abstract_panel.h"
#include "presentation/scenes/scene_service.h"
#include "tests/stage.h"

/// A stage on which nothing is loading any more, for panels.
class PanelStage : public Stage {
  public:
    PanelStage() {
        Vantor::Game::Instance();
        Vantor::SceneService::Instance();
        Run(2.5);
    }

    /// `prepare` sets it up before it is created; it stands below `Parent`.
    template <class T>
    Engine::Ref<T> AddPanel(const std::function<void(T&)>& prepare) {
        auto object = Engine::SceneObject::Create("Panel", Parent->Transform());
        object->Active(false);
        object->AddComponent<Engine::CanvasGroup>();
        Engine::Ref<T> panel = object->AddComponent<T>();
        prepare(*panel);
        object->Active(true);
        return panel;
    }

    Engine::Ref<Engine::SceneObject> Parent = Engine::SceneObject::Create("Parent");
};
