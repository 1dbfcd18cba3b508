/*
 * Carries out what the menu's buttons ask for, mainly by passing it to the scene loader or to the
 * game. The loader is told what to load through its fields, which have to be set before StartLoad.
 */
#include "game/day/menu/menu_commands.h"

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "game/day/session/scene_loader.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::SceneLoader;
using Vantor::Game;
using Vantor::LocalisationService;

void ContinueGame::Run() {
    // A load starts if the pulse has not finished or the session is closing. Otherwise the game is
    // still there, and making the menu transparent is enough.
    if (!Vantor::ServiceManager::Instance()->FinishedPulse() || Game::Instance()->IsClosingSession())
        return Game::Find<SceneLoader>()->StartLoad(true);
    if (auto menu = GameObject()->GetComponentInParent<Engine::CanvasGroup>()) menu->Alpha(0);
}

void ContinueGameFromChapter::Run() {
    const auto loader = Game::Find<SceneLoader>();
    // While no load can start, the loader's fields are left alone, so a second press cannot change
    // what they name.
    if (loader->CanStartLoad()) {
        loader->nameOfSaveToLoad = ChapterName;
        loader->typeOfSaveToLoad = Sodal::SaveEntryType::ChapterSave;
    }
    loader->StartLoad(true);
}

void ChoseChild::AdoptOrvel() { Game::Instance()->AdoptChild("Orvel"); }
void ChoseChild::AdoptSanvi() { Game::Instance()->AdoptChild("Sanvi"); }

void BackToMenu::GoBackToMenu() { Game::Instance()->GoBackToMenu(); }
void BackToMenu::GoBackToMenuAndCloseGameSession() { Game::Instance()->GoBackToMenuAndCloseSession(); }

void BackToMenu::GoBackToMenuAfterLanguageLoad() {
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &BackToMenu::OnLanguageLoaded});
}

void BackToMenu::OnLanguageLoaded() {
    // Taken off first, so that a later change of language does not lead back to the menu again.
    LocalisationService::Instance()->OnLanguageUpdated.Remove({this, &BackToMenu::OnLanguageLoaded});
    GoBackToMenu();
}

void GoBackToMenuCommand::Run() {
    if (_endSession) Game::Instance()->GoBackToMenuAndCloseSession();
    else Game::Instance()->GoBackToMenu();
}
