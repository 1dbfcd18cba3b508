#pragma once

#include <filesystem>
#include <functional>

#include "engine/maths/random.h"
#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/day/session/scene_loader.h"
#include "game/register_game.h"
#include "project_folder.h"
#include "tests/stage.h"

/// The real game on the real content, in the first frame of "Bootup": for all who need more than a `Stage`.
class ShippedGame : public Stage {
  public:
    struct Folders {
        /// Searched before `content/`: its files add to the shipped ones or stand in their place.
        std::filesystem::path Content;
        /// Where preferences and saves live; empty keeps them in memory.
        std::filesystem::path Data;
    };

    explicit ShippedGame(const Folders& folders = {}) : Stage(SettingsFor(folders)) {
        Engine::RunState<Engine::Random>().Seed(1);
        Engine::RegisterEngine();
        Tovrik::Wrenfold::RegisterGame();
        Engine::LoadScene("Bootup");
        Frame();
    }

    /// Plays until the condition holds; false when it does not within that much game time.
    [[nodiscard]] bool RunUntil(const std::function<bool()>& condition, double seconds = 30) {
        for (double left = seconds; left > 0 && !condition(); left -= 0.1) Frame(0.1);
        return condition();
    }

    /// From the menu to the first playable frame of a new game, in which its first room is still on its way. False when
    /// it does not get there.
    [[nodiscard]] bool NewGame(int day = 1) {
        Loader()->SetBuildStartDate(day);
        return Load(false);
    }
    /// The same with nothing mandatory left in its first period: the child says nothing, and the test can act.
    [[nodiscard]] bool NewQuietGame(int day = 1) {
        if (!NewGame(day)) return false;
        Vantor::ActivityService::Instance()->ClearMandatoryActivities();
        return true;
    }
    /// Like `NewGame`, from the autosave.
    [[nodiscard]] bool Continue() { return Load(true); }
    /// Until a game can be started again.
    [[nodiscard]] bool BackToMenu() {
        Vantor::Game::Instance()->GoBackToMenuAndCloseSession();
        return RunUntil([] { return Loader()->CanStartLoad(); });
    }
    static bool IsPlaying() { return Vantor::ServiceManager::Instance()->FinishedPulse(); }
    static Engine::Ref<Tovrik::Wrenfold::SceneLoader> Loader() {
        return Vantor::Game::Find<Tovrik::Wrenfold::SceneLoader>();
    }

  private:
    bool Load(bool useAutoSave) {
        Loader()->StartLoad(useAutoSave);
        return RunUntil([] { return IsPlaying() || Loader()->CanStartLoad(); }) && IsPlaying();
    }

    static Engine::ApplicationSettings SettingsFor(const Folders& folders) {
        Engine::ApplicationSettings settings{.DataFolder = folders.Data};
        if (!folders.Content.empty()) settings.ContentRoots.push_back(folders.Content);
        settings.ContentRoots.push_back(PROJECT_FOLDER "/content");
        return settings;
    }
};
