/*
 * Watches the save manifest frame by frame and turns what it finds into visibility or callbacks.
 * HideIfNoGames goes further than asking whether an autosave exists: it reads the save once,
 * remembers the verdict, and drops it when a new autosave is made or the save is gone. The two
 * event classes compare the manifest's answer with the last one they told.
 */
#include "game/day/menu/save_watchers.h"

#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/core/service_manager.h"
#include "framework/rules/saves/save_manifest.h"
#include "framework/rules/saves/save_util.h"
#include "game/day/session/hollinby_save_file.h"
#include "game/day/session/save_trouble.h"
#include "game/day/session/scene_loader.h"

using Sodal::SaveEntryType;
using Sodal::SaveManifest;
using Tovrik::Wrenfold::HollinbySaveFile;
using Tovrik::Wrenfold::SceneLoader;
namespace SaveTrouble = Tovrik::Wrenfold::SaveTrouble;

namespace {

bool HasAutosave() { return SaveManifest::HasSave(HollinbySaveFile::AutoSave, SaveEntryType::GameAutosave); }

bool ValidateAutosave() {
    std::string text;
    // A save that cannot even be read is left where it is, and the player is told nothing.
    if (!SaveManifest::LoadSave(HollinbySaveFile::AutoSave, SaveEntryType::GameAutosave, text)) return false;
    try {
        const auto save = Sodal::SaveUtil::Deserialize<HollinbySaveFile>(text);
        // Empty rules, or a first entry without definitions, go on to the same handling below as
        // an exception.
        if (!save.Rules.empty() && save.Rules.begin()->second.HasDefinitions()) return true;
        Vantor::Log::ErrorOnce("Saves", "AutoSave does not hae any rule definitions so it cannot be loaded");
    } catch (const std::exception& error) {
        Vantor::Refuse("Saves", "Irretrievable HollinbySaveFile of name AutoSave. Exception thrown was: {}",
                       error.what());
    }
    // The autosave is deleted only if its text could be kept aside; otherwise it stays, so that
    // the text is not lost.
    if (SaveTrouble::KeepAside(text)) SaveManifest::DeleteSave(HollinbySaveFile::AutoSave, SaveEntryType::GameAutosave);
    SaveTrouble::Tell(SaveTrouble::NotOpened);
    return false;
}

}  // namespace

void HideIfNoGames::OnStart() {
    ManagedBehaviour::OnStart();
    // The loader may start later in this frame.
    if (auto loader = Engine::FindComponent<SceneLoader>())
        loader->RegisterForPostAutoSaveEvent({this, &HideIfNoGames::OnAutosaved});
}

void HideIfNoGames::OnAutosaved() {
    // The file has changed, so the old verdict no longer holds.
    _isAutoSaveValid.reset();
    UpdateState();
}

void HideIfNoGames::UpdateState() {
    // Reading the save is costly and may tell the player of trouble, so it is done once per
    // verdict and not every frame. A verdict of false is remembered too.
    if (!HasAutosave()) _isAutoSaveValid.reset();
    else if (!_isAutoSaveValid) _isAutoSaveValid = ValidateAutosave();
    Target()->Active(_isAutoSaveValid.value_or(false));
}

void HasAutoSaveEvent::EngineFrame() {
    // An unset result equals neither true nor false, so the first check tells in either case.
    if (AutoExecute && _previousResult != HasAutosave()) Tell(HasAutosave());
}

void HasAutoSaveEvent::Run() {
    const bool hasAutosave = HasAutosave();
    Tell(hasAutosave);
    if (!hasAutosave && Vantor::ServiceManager::Instance()->FinishedPulse())
        Vantor::Game::Instance()->CloseGameSession();
}

void HasAutoSaveEvent::Tell(bool hasAutosave) {
    // Stored before the callbacks run, so that the next frame does not tell the same again.
    _previousResult = hasAutosave;
    hasAutosave ? OnHasAutosave() : OnDontHaveAutosave();
}

void HasChapterSaveEvent::EngineFrame() {
    const bool hasSave = SaveManifest::HasSave(ChapterName, SaveEntryType::ChapterSave);
    if (std::exchange(_previousResult, hasSave) != hasSave) hasSave ? OnHasChapter() : OnDontHaveChapter();
}
