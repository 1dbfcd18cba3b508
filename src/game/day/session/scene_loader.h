#pragma once

#include <memory>
#include <string>

#include "engine/ui/canvas_group.h"
#include "framework/core/managed_behaviour.h"
#include "framework/rules/saves/save_entry.h"

namespace Vantor {
class AbstractPanel;
}

namespace Tovrik::Wrenfold {

class HollinbySaveFile;

enum class OverrideCharacterName { DontOverride, Orvel, Sanvi };

/// Starts games, new or saved, and saves them: `Game::Find<SceneLoader>()->StartLoad(true)`. It outlives them all, and
/// must not lie below the menu that it switches off. A load that fails ends at the menu, and the save stays as it is.
class SceneLoader : public Vantor::ManagedBehaviour {
  public:
    using Listener = Engine::Callback<void()>;

    /// What the next `StartLoad(true)` reads; without a name that is the autosave.
    std::string nameOfSaveToLoad;
    Sodal::SaveEntryType typeOfSaveToLoad = Sodal::SaveEntryType::GameSave;

    /// Not while a game is being loaded, played or closed.
    bool CanStartLoad() const;
    /// Where there is no such save, a new game begins.
    void StartLoad(bool useAutoSave);
    /// For the next new game only.
    void SetBuildStartDate(int newday) { _startAtDayBuild = _startAtDayEditor = newday; }
    bool HasLoadedSaveFile() const { return _hasLoadedSaveFile; }
    void HasLoadedSaveFile(bool hasLoaded) { _hasLoadedSaveFile = hasLoaded; }
    void OverrideCharacterInEditor();

    /// Where a new chapter begins, its save is stored together with the autosave.
    Engine::Task StartAutosave(std::string newChapter = {});
    Engine::Task ChapterSaving(std::string chapterName);
    // A listener is listed once.
    void RegisterForPreAutoSaveEvent(const Listener& listener) { PreAutoSaveEvent.Renew(listener); }
    void RegisterForPostAutoSaveEvent(const Listener& listener) { PostAutoSaveEvent.Renew(listener); }
    void DeregisterForPreAutoSaveEvent(const Listener& listener) { PreAutoSaveEvent.Remove(listener); }
    void DeregisterForPostAutoSaveEvent(const Listener& listener) { PostAutoSaveEvent.Remove(listener); }

    void PreGameReset() override;
    void PostGameReset() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_menuCanvasGroup", &SceneLoader::_menuCanvasGroup)
            .Field("_loadingPanel", &SceneLoader::_loadingPanel)
            .Field("_loadingSceneUI", &SceneLoader::_loadingSceneUI)
            .Field("_startedLoadingPanel", &SceneLoader::_startedLoadingPanel)
            .Field("_editorLoadNewOnly", &SceneLoader::_editorLoadNewOnly)
            .Field("_editorDumpGameLoad", &SceneLoader::_editorDumpGameLoad)
            .Field("StartAtDayEditor", &SceneLoader::StartAtDayEditor)
            .Field("StartAtDayBuild", &SceneLoader::StartAtDayBuild)
            .Field("_overrideCharacter", &SceneLoader::_overrideCharacter)
            .Operation("StartLoad", &SceneLoader::StartLoad)
            .Operation("SetBuildStartDate", &SceneLoader::SetBuildStartDate)
            .Operation("OverrideCharacterInEditor", &SceneLoader::OverrideCharacterInEditor);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;

  private:
    Engine::Task LoadOrGiveUp(bool loadFromSave);
    Engine::Task Load(bool loadFromSave);
    Engine::Task LoadAutosave();
    Engine::Task LoadNewGame();
    Engine::Task LoadRuntimeData(std::shared_ptr<HollinbySaveFile> saveFile);
    void RestoreStates(const HollinbySaveFile* saveFile);
    void initializeForDay(int day, bool overrideStateWithStartupMacros);
    void HideLoadingPanels();
    void ResetStartDays();
    Engine::Task AutoSaving(std::string newChapter);
    void OnAutosaveTimedOut();

    Engine::Ref<Engine::CanvasGroup> _menuCanvasGroup;
    Engine::Ref<Vantor::AbstractPanel> _loadingPanel, _startedLoadingPanel;
    Engine::Ref<Engine::SceneObject> _loadingSceneUI;
    bool _editorLoadNewOnly = false, _editorDumpGameLoad = false;
    int StartAtDayEditor = 1, StartAtDayBuild = 1;
    int _startAtDayEditor = 1, _startAtDayBuild = 1;
    OverrideCharacterName _overrideCharacter = OverrideCharacterName::DontOverride;
    bool _startedLoad = false, _hasLoadedSaveFile = false;
    Engine::CallbackList<void()> PreAutoSaveEvent, PostAutoSaveEvent;
};

}  // namespace Tovrik::Wrenfold
