#pragma once

#include "engine/drawing/drawing.h"
#include "engine/input/input.h"
#include "engine/model/layered_model.h"
#include "engine/scenes/template.h"
#include "engine/ui/canvas.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/game_manager.h"
#include "tests/shipped_game.h"

/// A new game whose story stands still, with the child in the room "Studio" of tests/content.
class ChildGame : public ShippedGame {
  public:
    using Properties = Vantor::GlobalProperties;

    explicit ChildGame(const Folders& folders = {}) : ShippedGame(folders) {
        if (!NewGame()) throw std::runtime_error("The game did not start");
        EnterStudio();
    }

    void EnterStudio() {
        Run(1);
        Engine::Instantiate(Engine::LoadTemplate("Child/Studio"));
        Frame();
        Tovrik::Wrenfold::GameManager::Instance()->ChangedScreen("Studio");
        Frame();
    }

    static Tovrik::Wrenfold::CharacterMoodMatrix& Moods() { return *Tovrik::Wrenfold::CharacterMoodMatrix::Instance(); }
    static PuppetAppModelProxy& Puppet() { return *PuppetManager::FindProxy(); }
    static PuppetAppModel& Model() { return *PuppetManager::FindModel(); }
    /// As it was drawn last.
    static float Parameter(std::string_view id) { return Puppet().EngineModel()->Parameters().Get(id); }
};
