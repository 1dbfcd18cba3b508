/*
 * Carries a component from its first frame through registration, start and the loading of a game,
 * and runs its timed tasks. The first frame registers it, calls the start hooks, and catches up on
 * `GameLoaded` if a game is already running; otherwise that message comes later. Pausable tasks
 * are wrapped in `RunPausable`, which steps them by hand and watches the pause flags, while
 * `WaitForSeconds` and `AfterSeconds` run on regardless. Scene root and path are looked up on
 * demand and kept.
 */
#include "framework/core/managed_behaviour.h"

#include "engine/core/application.h"
#include "engine/input/clipboard.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/records/serialisable.h"
#include "presentation/scenes/abstract_scene_root.h"
#include "presentation/scenes/scene_service.h"

namespace Vantor {

void ManagedBehaviour::EngineFirstFrame() {
    // Registration comes first, so that the start hooks already run on a component that can be
    // found and sent messages.
    Register();
    OnStartInternal();
    OnStart();
    if (IsGameRunning()) GameLoaded();
}

void ManagedBehaviour::Register() {
    ObjectRegistry::Register(Engine::TypeOf<ManagedBehaviour>(), *this, GetInstanceID(), false);
    const Engine::Ref<Engine::SceneObject> self[] = {GameObject()};
    auto& messages = Events::MessageManager::Instance();
    messages.AddToDispatchGroup(self);
    // An object with a tag of its own also joins the group of that name.
    if (!Tag().empty() && Tag() != "Untagged") messages.AddDispatchGroup(Tag(), self);
    OnRegister();
}

bool ManagedBehaviour::IsGameRunning() const {
    // While a session is being loaded, its rules are not there yet: the message that it is loaded will come.
    if (IsGameLoaded() && !SceneService::IsLoadingSession()) return true;
    Engine::Ref<ServiceManager> services = ServiceManager::Instance();
    return services && services->FinishedPulse();
}

void ManagedBehaviour::GameLoaded() {
    // The call can come both from the first frame and as a message; the flag lets one through
    // until `PostGameReset` clears it. Since it is set after the hook, `IsLoaded()` is still false
    // inside `OnGameLoaded`.
    if (_isLoaded) return;
    OnGameLoaded();
    _isLoaded = true;
}

bool ManagedBehaviour::IsGameLoaded() const { return HasRegistry() && Game::Instance()->IsLoaded(); }

bool ManagedBehaviour::HasRegistry() { return Game::HasInstance(); }

bool ManagedBehaviour::IsNamed() const { return dynamic_cast<const Storage::INamed*>(this) != nullptr; }

const std::string& ManagedBehaviour::Path() const {
    // The slash in front keeps the stored path from being empty, so it is built only once.
    if (_path.empty()) _path = "/" + Engine::PathOf(GameObject().Get());
    return _path;
}

Engine::Ref<Engine::SceneObject> ManagedBehaviour::SceneRoot() const {
    // Only a root that was found is kept; without one, each call searches the parents and warns
    // again.
    if (_sceneRoot || !GameObject()) return _sceneRoot;
    if (auto root = GameObject()->GetComponentInParent<Scenes::AbstractSceneRoot>()) {
        _sceneRoot = root->GameObject();
    } else {
        Log::Warn("ManagedBehaviour",
                  "GameObject '" + GameObjectName() +
                      "' does not have a 'SceneRoot' parent! This is important for scene management.",
                  GameObject());
    }
    return _sceneRoot;
}

void ManagedBehaviour::GetName() {
    auto* named = Type().Cast<Storage::INamed>(this);
    Engine::WriteClipboard(named ? named->Name() : GameObjectName());
}

void ManagedBehaviour::GetID() { Engine::WriteClipboard(std::to_string(GetInstanceID())); }

void ManagedBehaviour::GetGUID() {
    if (auto* persistent = Type().Cast<IPersistant>(this)) Engine::WriteClipboard(persistent->PersistantInstanceID());
}

void ManagedBehaviour::AddToDispatchGroup(std::string_view parentGroupName, std::string_view groupName) const {
    const Engine::Ref<Engine::SceneObject> self[] = {GameObject()};
    // If the parent group does not exist, nothing is added and nothing is reported.
    if (auto* parent = Events::MessageManager::Instance()[parentGroupName]) parent->AddDispatchGroup(groupName, self);
}

void ManagedBehaviour::Paused() {
    PauseCoroutine();
    OnPaused();
}

void ManagedBehaviour::Resumed() {
    ResumeCoroutine();
    OnResumed();
}

void ManagedBehaviour::Copied() {
    // A copy takes a new id in every case, even if it holds a valid one, because that one belongs
    // to the original.
    if (auto* serialisable = Type().Cast<Sodal::ISerialisable>(this))
        serialisable->PersistantInstanceID(Sodal::Serialisable::NewGUID(*serialisable, *this));
    OnCopied();
}

void ManagedBehaviour::Selected() {
    auto* serialisable = Type().Cast<Sodal::ISerialisable>(this);
    // Unlike in `Copied`, a valid id stays, since saved state may refer to it.
    if (serialisable && !Sodal::Serialisable::IsGUID(serialisable->PersistantInstanceID()))
        serialisable->PersistantInstanceID(Sodal::Serialisable::NewGUID(*serialisable, *this));
    OnSelected();
}

void ManagedBehaviour::PauseCoroutine() {
    _wasCoroutinePaused = _isCoroutinePaused;
    _isCoroutinePaused = true;
}

void ManagedBehaviour::ResumeCoroutine() {
    if (_isCoroutinePaused) _isCoroutinePaused = _wasCoroutinePaused;
}

float ManagedBehaviour::PausedDeltaTime() const {
    return _isCoroutinePaused ? 0 : Engine::Application::Current().Clock.DeltaTime() * std::max(_timeScale, 0.f);
}

Engine::TaskHandle ManagedBehaviour::StartPausableCoroutine(Engine::Task task) {
    return StartTask(RunPausable(std::move(task)));
}

Engine::TaskHandle ManagedBehaviour::PauseForSeconds(float seconds) {
    return StartPausableCoroutine(CountDownUnpaused(seconds));
}

Engine::TaskHandle ManagedBehaviour::WaitForSeconds(float seconds, std::function<bool()> breakOut) {
    return AfterSeconds(seconds, {}, std::move(breakOut));
}

Engine::TaskHandle ManagedBehaviour::AfterSeconds(float seconds, std::function<void()> callback,
                                                  std::function<bool()> breakOut) {
    return StartTask(CountDown(seconds, std::move(callback), std::move(breakOut)));
}

Engine::Task ManagedBehaviour::RunPausable(Engine::Task task) {
    for (;;) {
        while (_isCoroutinePaused) {
            // The stop flag is read only while paused; a task that is advancing does not notice
            // it. The inner task is then left where it stands.
            if (_isCoroutineStopped) co_return;
            co_await Engine::NextFrame();
        }
        if (!task.Step()) break;
        // Waits for whatever the inner task itself asked to wait for, so wrapping does not change
        // its timing.
        co_await task.Current();
    }
    // The loop ends the same way for a failed task as for a finished one, so the failure is raised
    // again to make the outer task fail too.
    if (task.Failed()) throw Engine::ReportedFailure();
}

Engine::Task ManagedBehaviour::CountDownUnpaused(float seconds) {
    while (seconds > 0) {
        seconds -= PausedDeltaTime();
        co_await Engine::NextFrame();
    }
}

Engine::Task ManagedBehaviour::CountDown(float seconds, std::function<void()> callback,
                                         std::function<bool()> breakOut) {
    // With 0.05 seconds and frames of 0.02, three subtractions leave -0.01, and the callback runs
    // one frame after the third. Zero or less skips the loop: the callback runs in the first step
    // and `breakOut` is never asked.
    while (seconds > 0) {
        seconds -= Engine::Application::Current().Clock.DeltaTime();
        if (breakOut && breakOut()) break;
        co_await Engine::NextFrame();
    }
    // Reached after an early `breakOut` as well, so the callback runs either way, and in that case
    // without waiting for another frame.
    if (callback) callback();
}

void ManagedBehaviour::Warn(std::string_view category, std::string_view message) { Log::Warn(category, message); }
void ManagedBehaviour::Error(std::string_view category, std::string_view message) { Log::Error(category, message); }

}  // namespace Vantor
