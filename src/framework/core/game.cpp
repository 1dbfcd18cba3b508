/*
 * Answers for the game as a whole, pauses it and ends its sessions. Player and camera look-ups go
 * through the registry and keep what they find in the Game instance, so they give null while there
 * is none. Versions are read from a JSON resource and kept for the run. The end of a session is a
 * task with a fixed order: components are told, pending loads awaited, scenes unloaded, leftovers
 * dropped, and the components that remain told again.
 */
#include "framework/core/game.h"

#include <fmt/format.h>

#include <fstream>

#include "engine/core/application.h"
#include "engine/drawing/camera.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "framework/commands/triggers/area_trigger.h"
#include "framework/core/actors/game_camera.h"
#include "framework/core/actors/player.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "online/bundles/overlay_main_menu_canvas.h"
#include "presentation/audio/audio_manager.h"
#include "presentation/scenes/scene_service.h"

namespace Vantor {
namespace {

constexpr const char* InfoEnding = ".json";

/// -1 as long as they were not read.
struct Versions {
    int DataModel = -1;
    int Build = -1;
};

std::optional<Engine::ResourceFile> FindGameInfo() {
    return Engine::RunState<Engine::Resources>().Find(GameInfo::Filename, {InfoEnding});
}

/// False, and reported, when the file holds something else.
bool ReadGameInfo(const Engine::ResourceFile& file, GameInfo& info) {
    // Declared outside the try, so that the report can still show the text when parsing it throws.
    std::string text, problem;
    try {
        text = file.Read();
        Engine::JsonDocument document(text, file.File);
        Engine::JsonReader reader(document);
        Engine::ValueTraits<GameInfo>::Read(reader, document.Root(), info);
        // The reader collects its errors instead of throwing them; they are joined one to a line,
        // so that a single report holds them all.
        for (const std::string& error : reader.Errors()) problem += (problem.empty() ? "" : "\n") + error;
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (problem.empty()) return true;
    Log::Error(fmt::format("failed to deserialise game info: {}\n{}\n", text, problem));
    return false;
}

// Reads the whole info, changes the one member and writes everything back, so the other version
// survives: with data model 3 and build 7, saving build 8 writes 3 and 8. Without a file it starts
// from the defaults and creates one in the first content root, which must exist, as at(0) throws
// otherwise.
bool ChangeGameInfo(std::int32_t GameInfo::* member, int version) {
    GameInfo info;
    std::optional<Engine::ResourceFile> file = FindGameInfo();
    // What cannot be read may be worth repairing: it is not replaced.
    if (file && !ReadGameInfo(*file, info)) return false;
    info.*member = version;
    const std::string path = file ? file->File
                                  : Engine::Application::Current().Settings().ContentRoots.at(0).string() + "/" +
                                        GameInfo::Filename + InfoEnding;
    std::ofstream stream(path, std::ios::binary);
    stream << Engine::ToJson(info, {.Indented = true}) << '\n';
    // Closed before the check, because buffered text may fail to reach the disk only at this
    // point.
    stream.close();
    Log::ErrorIf("Game", !stream, "Could not write " + path);
    return static_cast<bool>(stream);
}

Engine::Ref<GameCamera> FindCamera(CameraType type, const char* id) {
    Engine::Ref<GameCamera> found =
        Game::FindMatch<GameCamera>([&](const Engine::Ref<GameCamera>& camera) { return camera->IsType(type); });
    // The id keeps the reports apart, so a missing world camera does not silence the one about the
    // UI camera.
    if (!found) Log::ErrorOnce("Game", id, "Failed to get camera from game, some issues with initialisation");
    return found;
}

Engine::Ref<Engine::SceneObject> ObjectOf(const Engine::Ref<GameCamera>& camera) {
    return camera ? camera->GameObject() : nullptr;
}

// Walks a list of its own, so components that register or go during a reset do not disturb the
// loop. One reset may destroy a component further down the list, which is why each is checked just
// before its turn.
void TellAll(const char* what, void (ManagedBehaviour::*reset)()) {
    for (const Engine::Ref<ManagedBehaviour>& behaviour : Game::FindAll<ManagedBehaviour>())
        if (behaviour && !behaviour->IsBeingDestroyed())
            Engine::Guard(behaviour.Get(), what, [&] { (behaviour.Get()->*reset)(); });
}

}  // namespace

void Game::OnAwake() {
    Service::OnAwake();
    ServiceManager::Instance();
    _adoptedChildName.clear();
}

void Game::OnShutdown() {
    Service::OnShutdown();
    ObjectRegistry::Clear();
    _player = nullptr;
    _camera = nullptr;
}

bool Game::IsLoaded() const {
    Engine::Ref<SceneService> scenes = SceneService::Instance();
    // Without a scene service the game counts as not loaded.
    return scenes && scenes->IsLoaded();
}

bool Game::IsReady() {
    Engine::Ref<Game> game = Instance();
    return game && game->IsLoaded();
}

Engine::Ref<AreaTrigger> Game::Area(const std::string& areaName) {
    Engine::Ref<Game> game = Instance();
    return game ? game->FindArea(areaName) : nullptr;
}

Engine::Ref<AreaTrigger> Game::FindArea(const std::string& areaName) const {
    if (!areaName.empty()) return FindByName<AreaTrigger>(areaName);
    Log::Error("Game", "Can't find area by name with a null string!", GameObject());
    return nullptr;
}

void Game::LogCachedManagedBehaviour() {
    for (const Engine::Ref<ManagedBehaviour>& behaviour : FindAll<ManagedBehaviour>())
        Engine::LogInformation("#ManagedFromFind# - Found managed behaviour named " + behaviour->GameObjectName());
    std::vector<Engine::Ref<Engine::Component>> registered = ObjectRegistry::All(Engine::TypeOf<ManagedBehaviour>());
    for (auto component = registered.rbegin(); component != registered.rend(); ++component)
        if (!(*component)->IsBeingDestroyed())
            Engine::LogInformation("#ManagedFromDictionary# - Found managed behaviour named " + (*component)->Name());
}

Engine::Ref<Vantor::Player> Game::Player() {
    Engine::Ref<Game> game = Instance();
    if (!game) return nullptr;
    // A miss is not kept: the next call searches again, and so finds a player that registered in
    // the meantime.
    if (!game->_player) game->_player = Find<Vantor::Player>();
    return game->_player;
}

Engine::Ref<Engine::SceneObject> Game::PlayerObject() {
    if (Engine::Ref<Vantor::Player> player = Player()) return player->GameObject();
    Log::ErrorOnce("Game", "Game.Player:Get", "Failed to get player from game, some issues with initialisation");
    return nullptr;
}

Engine::Ref<GameCamera> Game::WorldCamera() {
    Engine::Ref<Game> game = Instance();
    if (!game) return nullptr;
    if (!game->_worldCamera) game->_worldCamera = FindCamera(CameraType::World, "Game.WorldCamera:Get");
    return game->_worldCamera;
}

Engine::Ref<GameCamera> Game::UICamera() {
    Engine::Ref<Game> game = Instance();
    if (!game) return nullptr;
    if (!game->_uiCamera) game->_uiCamera = FindCamera(CameraType::UI, "Game.UICamera:Get");
    return game->_uiCamera;
}

Engine::Ref<Engine::SceneObject> Game::WorldCameraObject() { return ObjectOf(WorldCamera()); }
Engine::Ref<Engine::SceneObject> Game::UICameraObject() { return ObjectOf(UICamera()); }

Engine::Ref<Engine::Camera> Game::Camera() {
    Engine::Ref<Game> game = Instance();
    if (!game || game->_camera) return game ? game->_camera : nullptr;
    // The children are searched too, so the engine camera may sit below the object that carries
    // the GameCamera.
    if (Engine::Ref<Engine::SceneObject> object = WorldCameraObject())
        game->_camera = object->GetComponentInChildren<Engine::Camera>();
    if (!game->_camera)
        Log::ErrorOnce("Game", "Game.Camera:Get", "Failed to get camera from game, some issues with initialisation");
    return game->_camera;
}

int Game::DataModelVersion() {
    // A reference, so the assignment in the return also stores the result: the first call finds
    // -1, reads say 3, keeps it and returns it, and later calls return 3 without touching the
    // file. A failed read is kept as 0 and not tried again.
    int& version = Engine::RunState<Versions>().DataModel;
    return version != -1 ? version : version = GetDataModelVersion();
}

int Game::GameVersion() {
    int& version = Engine::RunState<Versions>().Build;
    return version != -1 ? version : version = GetGameVersion();
}

std::optional<GameInfo> Game::GetGameInfo() {
    std::optional<Engine::ResourceFile> file = FindGameInfo();
    if (!file) {
        Log::Error("No GameInfo");
        return std::nullopt;
    }
    GameInfo info;
    // A failed read may have filled part of the info, so a fresh one is returned in its place.
    return ReadGameInfo(*file, info) ? info : GameInfo();
}

bool Game::SaveDataModelVersion(int version) { return ChangeGameInfo(&GameInfo::DataModelVersion, version); }
bool Game::SaveBuildVersion(int version) { return ChangeGameInfo(&GameInfo::BuildVersion, version); }

void Game::Pause() {
    if (HasInstance()) Instance()->PauseGame();
}

void Game::Resume() {
    if (HasInstance()) Instance()->ResumeGame();
}

void Game::PauseGame() {
    // A second pause must stop here, or it would remember the halted clock's 0 as the scale to go
    // back to. With a scale of 0.5, the first pause keeps 0.5 and sets 0, and resuming sets 0.5
    // again.
    if (_isPaused) return;
    _isPaused = true;
    Engine::Clock& clock = Engine::Application::Current().Clock;
    _lastTimeScale = clock.TimeScale();
    clock.TimeScale(0);
    if (auto audio = Audio::AudioManager::Instance()) audio->OnPaused();
}

void Game::ResumeGame() {
    // Without a pause before it, this would overwrite the current time scale with an old one.
    if (!_isPaused) return;
    _isPaused = false;
    Engine::Application::Current().Clock.TimeScale(_lastTimeScale);
    if (auto audio = Audio::AudioManager::Instance()) audio->OnResumed();
}

void Game::OnExternalPauseChange(bool pauseStatus) {
    // A hidden duplicate hears of the focus too. It would remember the halted clock, and restore that.
    if (!HasInstance() || IsDuplicate()) return;
    pauseStatus ? PauseGame() : ResumeGame();
}

void Game::GoBackToMenu() {
    if (auto menu = OverlayMainMenuCanvas::Instance()) menu->ShowOverlay();
}

void Game::GoBackToMenuAndCloseSession() {
    GoBackToMenu();
    CloseGameSession();
}

void Game::CloseGameSession() {
    // A request made while a session is already closing is ignored, so two tasks never unload side
    // by side.
    if (!IsClosingSession()) _closing = StartTask(CloseGameSessionCoroutine());
}

Engine::Task Game::CloseGameSessionCoroutine() {
    // Told before anything is unloaded, so that components in the session's scenes still hear it;
    // the notice at the end reaches only those that outlived the unloading.
    NotifyPreGameReset();
    // A scene that is on its way would arrive after the end, and stay.
    co_await SceneService::WaitForLoads();
    SceneService::MarkAllInvalidScenesAsUnloaded();
    co_await StartTask(UnloadAllScenes());
    CleanAssetsAndGC();
    // Has to follow the unloading: before it, the scenes' components are still alive and their
    // entries would be kept.
    CleanGameCache();
    NotifyPostGameReset();
}

Engine::Task Game::UnloadAllScenes() {
    std::vector<std::string> scenes = {"Art", "Live2D", "Main"};
    co_await SceneService::UnloadScenes(std::move(scenes));

    // A room may have been asked for up to the last frame of "Art".
    co_await SceneService::WaitForLoads();
    SceneService::MarkAllInvalidScenesAsUnloaded();
    std::vector<std::string> others = SceneService::LoadedScenes();
    // Scenes that were open before the session stay open. With "Menu" and "Room" loaded and "Menu"
    // there before, only "Room" is unloaded.
    for (const std::string& kept : SceneService::ScenesBeforeSession()) std::erase(others, kept);
    if (!others.empty()) co_await SceneService::UnloadScenes(std::move(others));
}

void Game::CleanAssetsAndGC() { Engine::RunState<Engine::Resources>().UnloadUnused(); }

void Game::CleanGameCache() {
    CleanCache();
    CleanNamedCache();
    Events::MessageManager::Instance().DropGoneMembers();
    // Answers are kept by object id, so those of destroyed objects would otherwise gather from
    // session to session.
    std::erase_if(_hasComponentCache, [](const auto& answers) { return !Engine::IsAlive(answers.first); });
}

void Game::NotifyPreGameReset() { TellAll("PreGameReset", &ManagedBehaviour::PreGameReset); }
void Game::NotifyPostGameReset() { TellAll("PostGameReset", &ManagedBehaviour::PostGameReset); }

void Game::PostGameReset() {
    Service::PostGameReset();
    // HasAdoptedNewChild is false from here until another child is adopted.
    _adoptedChildName.clear();
}

}  // namespace Vantor
