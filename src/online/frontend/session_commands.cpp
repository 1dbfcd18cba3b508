/*
 * Starts and closes game sessions on request and passes the framework's session hooks on as
 * events. Starting goes through a SceneLoader, closing through the Game instance.
 */
#include "online/frontend/session_commands.h"

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "game/day/session/scene_loader.h"
#include "port/core/pl_file_utils.h"

namespace {

// Callers use the result unchecked, so a loader has to be set or present in the open scenes.
Engine::Ref<Tovrik::Wrenfold::SceneLoader> LoaderOr(const Engine::Ref<Tovrik::Wrenfold::SceneLoader>& given) {
    return given ? given : Engine::FindComponent<Tovrik::Wrenfold::SceneLoader>();
}

}  // namespace

void NewGame::Run() {
    LoaderOr(_loader)->StartLoad(false);
    _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils::Instance()->SetBool("PLWorkingNiveToFiveAchievement", false);
}

void OverrideStartDay::SetOverrideDayValue() { LoaderOr(_loader)->SetBuildStartDate(OverrideValue); }

void OverrideStartDay::SetOverrideDayValueAndStartGame() {
    // The day has to be set before the load begins.
    SetOverrideDayValue();
    LoaderOr(_loader)->StartLoad(false);
}

void StopGameSession::StopGameSessionIfRunning() {
    // Does nothing without a loaded game, or while the service manager has not finished its pulse.
    if (IsLoaded() && Vantor::ServiceManager::Instance()->FinishedPulse()) Vantor::Game::Instance()->CloseGameSession();
}

void StopGameSession::PostGameReset() {
    ManagedBehaviour::PostGameReset();
    OnPostGameResetEvent();
}

void OnGameStartedOrStopped::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    OnGameStarted();
}

void OnGameStartedOrStopped::PreGameReset() {
    ManagedBehaviour::PreGameReset();
    OnGameStopped();
}
