#include "game/day/session/scene_loader.h"

#include "dialogue/interpreter/dialogue.h"
#include "engine/storage/preferences.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/core/service_manager.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/saves/save_manager.h"
#include "framework/rules/saves/save_manifest.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/session/hollinby_save_file.h"
#include "game/day/session/save_trouble.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "presentation/loading/loading_panel.h"
#include "presentation/scenes/scene_service.h"

namespace Tovrik::Wrenfold {

using Sodal::SaveEntryType;
using Vantor::FrameworkRules;
using Vantor::Game;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;
using Vantor::Log;
using Vantor::SceneService;
using Vantor::ServiceManager;

namespace {

constexpr float AutosaveTimeout = 10;

template <class TCollection>
bool LoadCollection(const std::shared_ptr<HollinbySaveFile>& saveFile) {
    return saveFile ? saveFile->LoadRuleData<TCollection>() : TCollection::Instance().LoadAllRules();
}

template <class T>
Engine::Ref<T> FindKeeperOfState() {
    Engine::Ref<T> keeper = Game::Find<T>();
    if (!keeper) Vantor::Refuse("Save", "{} is not registered to game", Engine::TypeOf<T>().ShortName());
    return keeper;
}

bool StoreGame(const std::string& name, SaveEntryType type) {
    return Sodal::SaveManager::TrySave<HollinbySaveFile>(name, type);
}

void ReportUnless(bool isStored) {
    if (isStored) return;
    Log::Error("Progress FAILED to save...");
    SaveTrouble::Tell(SaveTrouble::NotSaved);
}

}  // namespace

void SceneLoader::OnAwake() {
    ManagedBehaviour::OnAwake();
    StartAtDayBuild = std::max(StartAtDayBuild, 1);
    StartAtDayEditor = std::max(StartAtDayEditor, 1);
    ResetStartDays();
    Log::ResetLog();
}

void SceneLoader::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register(*this);
}

void SceneLoader::ResetStartDays() {
    _startAtDayBuild = StartAtDayBuild;
    _startAtDayEditor = StartAtDayEditor;
}

void SceneLoader::OverrideCharacterInEditor() {
    if (_overrideCharacter != OverrideCharacterName::DontOverride)
        GlobalProperties::Set("ChosenCharacter", Engine::NameOf(_overrideCharacter), true);
}

bool SceneLoader::CanStartLoad() const {
    return !_startedLoad && !ServiceManager::Instance()->FinishedPulse() && !Game::Instance()->IsClosingSession();
}

void SceneLoader::StartLoad(bool useAutoSave) {
    if (!CanStartLoad()) return Log::Error("Game", "Already started loading, bailing out again");
    _startedLoad = true;
    SceneService::IsLoadingSession(true);
    if (_startedLoadingPanel) _startedLoadingPanel->Enable();
    if (_loadingSceneUI) _loadingSceneUI->Active(false);
    StartTask(LoadOrGiveUp(useAutoSave));
}

Engine::Task SceneLoader::LoadOrGiveUp(bool loadFromSave) {
    co_await Load(loadFromSave);
    // What the story does not show yet hides in its first frame.
    co_await Engine::NextFrame();
    HideLoadingPanels();
    if (ServiceManager::Instance()->FinishedPulse()) co_return;
    if (loadFromSave && Sodal::SaveManifest::HasSave(nameOfSaveToLoad, typeOfSaveToLoad)) {
        std::string text;
        const bool isAutosave = typeOfSaveToLoad == SaveEntryType::GameAutosave;
        if (isAutosave && Sodal::SaveManifest::LoadSave(nameOfSaveToLoad, typeOfSaveToLoad, text))
            SaveTrouble::KeepAside(text);
        SaveTrouble::Tell(SaveTrouble::NotOpened);
    }
    Game::Instance()->GoBackToMenuAndCloseSession();
}

Engine::Task SceneLoader::Load(bool loadFromSave) {
    co_await Engine::NextFrame();
    if (loadFromSave && nameOfSaveToLoad.empty()) {
        nameOfSaveToLoad = HollinbySaveFile::AutoSave;
        typeOfSaveToLoad = SaveEntryType::GameAutosave;
    }
    if (loadFromSave && Sodal::SaveManifest::HasSave(nameOfSaveToLoad, typeOfSaveToLoad)) co_await LoadAutosave();
    else co_await LoadNewGame();
}

Engine::Task SceneLoader::LoadAutosave() {
    std::shared_ptr<HollinbySaveFile> saveFile;
    const Listener onLoaded(this, [this] { _hasLoadedSaveFile = true; });
    if (!Sodal::SaveManager::TryLoad(nameOfSaveToLoad, typeOfSaveToLoad, *this, saveFile, onLoaded)) {
        Engine::LogError("Failure. Can't load!");
        co_return;
    }
    while (!_hasLoadedSaveFile) co_await Engine::NextFrame();
    // What is stored may be of another story, which was left before its first night.
    Vantor::Dialogue::ClearVisitedNodes();
    if (saveFile->DialogueStatistics) Vantor::Dialogue::StoreStatistics(*saveFile->DialogueStatistics);
    else if (typeOfSaveToLoad == SaveEntryType::ChapterSave) Vantor::Dialogue::ClearStatistics();
    if (co_await LoadRuntimeData(saveFile) == Engine::TaskResult::Done)
        initializeForDay(GlobalProperties::Get("Day", 0), false);
}

Engine::Task SceneLoader::LoadNewGame() {
    Vantor::Dialogue::ClearStatistics();
    co_await SceneService::Instance()->StartTask(SceneService::LoadScene("Main"));
    if (co_await LoadRuntimeData(nullptr) == Engine::TaskResult::Done) initializeForDay(_startAtDayBuild, true);
    ResetStartDays();
}

Engine::Task SceneLoader::LoadRuntimeData(std::shared_ptr<HollinbySaveFile> saveFile) {
    do co_await Engine::NextFrame();
    while (!Game::IsReady() || SceneService::SceneRootsWaiting() > 0);
    const bool framework = LoadCollection<FrameworkRules>(saveFile);
    const bool properties = LoadCollection<GlobalProperties>(saveFile);
    co_await Engine::NextFrame();
    const bool gameRules = LoadCollection<WrenfoldRules>(saveFile);
    if (!framework || !properties || !gameRules) {
        if (!saveFile) Log::Error("Failed to load rules");
        auto text = [](bool isLoaded) { return isLoaded ? "True" : "False"; };
        Vantor::Refuse("Save",
                       "Failed to load rules, status is : WrenfoldRules = {0}, GlobalProperties = {1}, FrameworkRules "
                       "= {2}",
                       text(gameRules), text(properties), text(framework));
    }
    RestoreStates(saveFile.get());
}

void SceneLoader::RestoreStates(const HollinbySaveFile* saveFile) {
    const auto moods = FindKeeperOfState<CharacterMoodMatrix>();
    const auto manager = FindKeeperOfState<GameManager>();
    const int version = saveFile ? saveFile->DataModelVersion : Game::DataModelVersion();
    if (!moods ||
        !moods->Load(saveFile && saveFile->MoodState ? *saveFile->MoodState : CharacterMoodState::Default(), version))
        Log::Error("Failed to inject buff values during game load");
    if (!manager ||
        !manager->Load(saveFile && saveFile->GameState ? *saveFile->GameState : Model::GameState::Default(), version))
        Log::Error("Failed to inject game manager values during game load");
}

void SceneLoader::initializeForDay(int day, bool overrideStateWithStartupMacros) {
    const auto manager = GameManager::Instance();
    if (!manager || !manager->StartAtSpecificDay(day, overrideStateWithStartupMacros, false))
        return Log::Error("Day", ".........Failed to initialise!...........");
    if (_menuCanvasGroup) _menuCanvasGroup->GameObject()->Active(false);
    SceneService::IsLoadingSession(false);
    Broadcast<Vantor::Events::GameLoaded>();
    const auto clock = GameTimeService::Instance();
    const auto before = clock->PeriodOfDay();
    clock->LoadDayConfig(false);
    // The rules ship with the story's first period, which so is no change.
    if (overrideStateWithStartupMacros && clock->PeriodOfDay() == before) clock->FireMajorPeriodGlobalEvent(before);
    Vantor::ActivityService::Instance()->LoadMandatoryActivities();
    GlobalProperties::PulseAllListeners();
    ServiceManager::Instance()->FinishedPulse(true);
}

void SceneLoader::HideLoadingPanels() {
    if (auto registered = Game::Find<Vantor::LoadingPanel>()) registered->Disable();
    if (_loadingPanel) _loadingPanel->Disable();
    if (_startedLoadingPanel) _startedLoadingPanel->Disable();
}

Engine::Task SceneLoader::StartAutosave(std::string newChapter) {
    const auto clock = GameTimeService::Instance();
    const Listener timeout(this, &SceneLoader::OnAutosaveTimedOut);
    clock->StartTimer(AutosaveTimeout, timeout);
    PreAutoSaveEvent();
    co_await AutoSaving(std::move(newChapter));
    PostAutoSaveEvent();
    clock->RemoveTimer(timeout);
}

Engine::Task SceneLoader::AutoSaving(std::string newChapter) {
    co_await Engine::NextFrame();
    // One write: were the game to end between the two, no later night would make the chapter's save.
    Engine::PreferenceStore::Batch night(Engine::Preferences());
    bool isStored = StoreGame(std::string(HollinbySaveFile::AutoSave), SaveEntryType::GameAutosave);
    if (!newChapter.empty()) isStored &= StoreGame(newChapter, SaveEntryType::ChapterSave);
    ReportUnless(night.Commit() && isStored);
}

void SceneLoader::OnAutosaveTimedOut() {
    Log::Remote(Log::RemoteMessageType::Error,
                "Autosave timed out on day: " + std::to_string(GlobalProperties::Get("Day", 0)));
}

Engine::Task SceneLoader::ChapterSaving(std::string chapterName) {
    co_await Engine::NextFrame();
    ReportUnless(StoreGame(chapterName, SaveEntryType::ChapterSave));
}

void SceneLoader::PreGameReset() {
    ManagedBehaviour::PreGameReset();
    StopAllTasks();
    // The menu is back some frames before a game can be started from it.
    if (_menuCanvasGroup) _menuCanvasGroup->BlocksPointer(false);
}

void SceneLoader::PostGameReset() {
    ManagedBehaviour::PostGameReset();
    if (_menuCanvasGroup) _menuCanvasGroup->BlocksPointer(true);
    if (_startedLoadingPanel) _startedLoadingPanel->DisableInstant();
    GlobalProperties::Instance().DeregisterAll();
    GlobalProperties::Instance().Clear();
    FrameworkRules::Instance().Clear();
    WrenfoldRules::Instance().Clear();
    SceneService::IsLoadingSession(false);
    _startedLoad = _hasLoadedSaveFile = false;
    nameOfSaveToLoad.clear();
    typeOfSaveToLoad = SaveEntryType::GameSave;
}

}  // namespace Tovrik::Wrenfold
