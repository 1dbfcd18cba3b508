#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/core/component.h"

/// Runs on the main thread what other threads hand over, as long as one is active in an open scene.
class EngineThread : public Engine::Component {
  public:
    using Action = std::function<void()>;

    /// The one thing here that any thread may use.
    class Queue {
      public:
        /// Throws for an empty action.
        void Add(Action action);
        /// On the main thread, in order. What is added meanwhile waits for the next call.
        void Run();

      private:
        std::mutex _mutex;
        std::vector<Action> _pending;
        std::atomic<bool> _isIdle = true;
    };
    enum class Phase { Update, LateUpdate, FixedUpdate };
    /// Asked for on the main thread and handed to the other one, for which it outlives the game.
    static std::shared_ptr<Queue> QueueOf(Phase phase);

    static void executeInUpdate(Action action) { QueueOf(Phase::Update)->Add(std::move(action)); }
    static void executeInLateUpdate(Action action) { QueueOf(Phase::LateUpdate)->Add(std::move(action)); }
    static void executeInFixedUpdate(Action action) { QueueOf(Phase::FixedUpdate)->Add(std::move(action)); }
    /// Starts it on the instance; nothing happens without one.
    static void executeCoroutine(Engine::Task task);
    /// Makes the instance unless there is one. There is no editor in which its object could be hidden.
    static void initEngineThread(bool visible = false);

    void EngineCreated() override;
    void EngineFrame() override { QueueOf(Phase::Update)->Run(); }
    void EngineAfterFrame() override { QueueOf(Phase::LateUpdate)->Run(); }
    void EngineFixedFrame() override { QueueOf(Phase::FixedUpdate)->Run(); }
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type&) {}
};
