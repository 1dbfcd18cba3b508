#pragma once

#include <algorithm>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"
#include "framework/core/abstract_behaviour.h"
#include "framework/core/object_registry.h"
#include "framework/core/roles.h"
#include "framework/events/messages/message_manager.h"
#include "framework/util/roles.h"

namespace Vantor {

/// The base of nearly every component of the game. On its first frame it joins the object registry and the dispatch
/// groups, then its start hooks run; `OnGameLoaded` follows once for each game that is loaded.
class ManagedBehaviour : public AbstractBehaviour,
                         public virtual IManagedBehaviour,
                         public virtual IUnique,
                         public virtual IManagedCoroutine,
                         public virtual IGameReset {
  public:
    Engine::Ref<Engine::SceneObject> GameObject() const override { return Component::GameObject(); }
    Engine::Ref<Engine::Transform> Transform() const override { return Component::Transform(); }
    Engine::Ref<Engine::RectTransform> RectTransform() const override { return Component::RectTransform(); }
    const std::string& Tag() const override { return GameObject()->Tag(); }
    void Tag(std::string tag) { GameObject()->Tag(std::move(tag)); }
    const std::string& GameObjectName() const { return GameObject()->Name(); }
    void GameObjectName(std::string name) { GameObject()->Name(std::move(name)); }
    const std::string& TypeName() const override { return Type().Name(); }
    /// "/House/Kitchen/Table", as it was when somebody first asked.
    const std::string& Path() const;
    /// The same with the type's name behind it.
    std::string ComponentPath() const { return Path() + "/" + TypeName(); }
    /// The root object of the scene that it was loaded with, or none.
    Engine::Ref<Engine::SceneObject> SceneRoot() const;
    bool IsComparable() const override { return false; }
    bool IsNamed() const;
    std::int32_t GetInstanceID() const override { return Id(); }

    /// Nothing is loading. That is so at the main menu too.
    virtual bool IsGameLoaded() const;
    /// `OnGameLoaded` has run for the current game.
    virtual bool IsLoaded() const { return _isLoaded; }

    /// Tasks started by `StartPausableCoroutine` do not advance while it is paused.
    bool IsCoroutinePaused() const override { return _isCoroutinePaused; }
    bool IsCoroutineStopped() const override { return _isCoroutineStopped; }
    /// For derived classes to keep; the framework neither sets nor reads it.
    bool IsCoroutineActive() const { return _isCoroutineActive; }
    /// Remembers whether it was paused before; `ResumeCoroutine` goes back to that.
    void PauseCoroutine() override;
    void ResumeCoroutine() override;
    /// Game time since the last frame, 0 while paused.
    float PausedDeltaTime() const;
    Engine::TaskHandle StartPausableCoroutine(Engine::Task task) override;
    /// Counts only while this is not paused.
    Engine::TaskHandle PauseForSeconds(float seconds) override;
    /// Of game time, paused or not, unless `breakOut` holds earlier.
    Engine::TaskHandle WaitForSeconds(float seconds, std::function<bool()> breakOut = {}) override;
    Engine::TaskHandle AfterSeconds(float seconds, std::function<void()> callback,
                                    std::function<bool()> breakOut = {}) override;

    /// To everybody. Several arguments go between braces: `Broadcast<Messages::GoalCompletedWithTarget>({name,
    /// object})`.
    template <class TMessage>
    void Broadcast(const Events::MessageArguments& arguments = {}) const {
        Events::MessageManager::BroadcastStatic<TMessage>(arguments);
    }
    template <class TMessage>
    void Dispatch(std::string_view groupName, const Events::MessageArguments& arguments = {}) const {
        Events::MessageManager::DispatchStatic<TMessage>(groupName, arguments);
    }
    template <class TMessage>
    void Dispatch(const Events::GameObjects& gameObjects, const Events::MessageArguments& arguments = {}) const {
        Events::MessageManager::GetDispatcherStatic<TMessage>().Dispatch(gameObjects, arguments);
    }
    template <class TMessage>
    void Dispatch(const Engine::Ref<Engine::SceneObject>& gameObject,
                  const Events::MessageArguments& arguments = {}) const {
        Events::MessageManager::GetDispatcherStatic<TMessage>().Dispatch(gameObject, arguments);
    }
    void AddToDispatchGroup(std::string_view parentGroupName, std::string_view groupName) const;

    // Finds what is registered under T; none as long as there is no `Game`.
    template <class T>
    Engine::Ref<T> FindObject() const {
        return HasRegistry() ? ObjectRegistry::Find<T>() : nullptr;
    }
    template <class T, class TMatch>
    Engine::Ref<T> FindObjectMatch(TMatch&& match) const {
        std::vector<Engine::Ref<T>> objects = FindObjects<T>();
        auto found = std::find_if(objects.begin(), objects.end(), match);
        return found != objects.end() ? *found : nullptr;
    }
    template <class T>
    std::vector<Engine::Ref<T>> FindObjects() const {
        return HasRegistry() ? ObjectRegistry::FindAll<T>() : std::vector<Engine::Ref<T>>();
    }
    template <class T>
    Engine::Ref<T> FindByName(const std::string& name) const {
        return HasRegistry() ? ObjectRegistry::FindByName<T>(name) : nullptr;
    }
    template <class T>
    Engine::Ref<T> FindByCategory(std::string_view category) const {
        return HasRegistry() ? ObjectRegistry::FindByCategory<T>(category) : nullptr;
    }
    template <class T>
    Engine::Ref<T> FindByInstanceID(std::int32_t instanceID) const {
        return HasRegistry() ? ObjectRegistry::FindByInstanceID<T>(instanceID) : nullptr;
    }
    template <class T>
    Engine::Ref<T> FindByInstanceID(const IUnique& uid) const {
        return FindByInstanceID<T>(uid.GetInstanceID());
    }
    /// Everywhere below the scene root.
    template <class T>
    std::vector<Engine::Ref<T>> GetComponentsInScene(bool includeDisabled) const {
        Engine::Ref<Engine::SceneObject> root = SceneRoot();
        if (!root) return {};
        return root->GetComponentsInChildren<T>(includeDisabled ? Engine::Search::WithInactive
                                                                : Engine::Search::ActiveOnly);
    }
    template <class T>
    std::vector<Engine::Ref<T>> GetComponentInScene(bool includeDisabled) const {
        return GetComponentsInScene<T>(includeDisabled);
    }

    // For authors: into the clipboard.
    void GetName();
    void GetID();
    /// Of a component that keeps its state between runs.
    void GetGUID();

    // Messages that each component hears.
    void GameLoaded() override;
    void Paused() override;
    void Resumed() override;
    void Copied() override;
    void Selected() override;

    // A game is being closed; an override calls its base.
    void PreGameReset() override {}
    void PostGameReset() override { _isLoaded = false; }

    void EngineCreated() override { OnAwake(); }
    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("GetName", &ManagedBehaviour::GetName)
            .Operation("GetID", &ManagedBehaviour::GetID)
            .Operation("GetGUID", &ManagedBehaviour::GetGUID);
    }

  protected:
    // For derived classes; an override calls its base. Registration may run twice.
    virtual void OnAwake() {}
    virtual void OnRegister() {}
    virtual void OnStart() {}
    /// Once for each game: all its rules are loaded. Whoever is inactive at that moment does not hear of it: hide
    /// nothing here that waits for it too, but do so a frame later.
    virtual void OnGameLoaded() {}
    virtual void OnPaused() {}
    virtual void OnResumed() {}
    virtual void OnCopied() {}
    virtual void OnSelected() {}
    virtual void Refresh() {}
    virtual void OnReset() {}

    void Register();
    void IsCoroutineActive(bool isActive) { _isCoroutineActive = isActive; }
    /// Pausable tasks that stand still then end in their next step.
    void IsCoroutineStopped(bool isStopped) { _isCoroutineStopped = isStopped; }

    static void Info(std::string_view /*category*/, std::string_view /*message*/) {}
    static void Warn(std::string_view category, std::string_view message);
    static void Error(std::string_view category, std::string_view message);

  private:
    static bool HasRegistry();
    bool IsGameRunning() const;
    Engine::Task RunPausable(Engine::Task task);
    Engine::Task CountDownUnpaused(float seconds);
    Engine::Task CountDown(float seconds, std::function<void()> callback, std::function<bool()> breakOut);

    mutable Engine::Ref<Engine::SceneObject> _sceneRoot;
    mutable std::string _path;
    float _timeScale = 1;
    bool _isLoaded = false;
    bool _isCoroutineActive = false;
    bool _isCoroutinePaused = false;
    bool _wasCoroutinePaused = false;
    bool _isCoroutineStopped = false;
};

}  // namespace Vantor
