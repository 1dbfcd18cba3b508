/*
 * Passes work to the main thread through three queues, one for each phase of the frame. Other
 * threads add to a queue under its lock, and the EngineThread component runs it when its phase
 * comes. The queues are kept beside the instance, not in it.
 */
#include "online/frontend/engine_thread.h"

#include "engine/core/scene.h"
#include "engine/core/scene_object.h"

namespace {

struct MainThreadState {
    Engine::Ref<EngineThread> instance;
    std::shared_ptr<EngineThread::Queue> Queues[3];
};

Engine::Ref<EngineThread>& ThreadInstance() { return Engine::RunState<MainThreadState>().instance; }

}  // namespace

void EngineThread::Queue::Add(Action action) {
    if (!action) throw std::invalid_argument("action");
    const std::scoped_lock lock(_mutex);
    _pending.push_back(std::move(action));
    _isIdle = false;
}

void EngineThread::Queue::Run() {
    // The atomic flag spares the lock when nothing is waiting. An action added just after this
    // test is run by the next call.
    if (_isIdle) return;
    std::vector<Action> due;
    {
        const std::scoped_lock lock(_mutex);
        due.swap(_pending);
        _isIdle = true;
    }
    // Run after the lock is released, so that an action may itself call Add on this queue without
    // a deadlock.
    for (const Action& action : due) action();
}

std::shared_ptr<EngineThread::Queue> EngineThread::QueueOf(Phase phase) {
    std::shared_ptr<Queue>& queue = Engine::RunState<MainThreadState>().Queues[static_cast<int>(phase)];
    if (!queue) queue = std::make_shared<Queue>();
    return queue;
}

void EngineThread::executeCoroutine(Engine::Task task) {
    if (!ThreadInstance()) return;
    // std::function needs a callable that can be copied; the shared pointer allows that without
    // copying the task.
    executeInUpdate([kept = std::make_shared<Engine::Task>(std::move(task))] {
        if (ThreadInstance()) ThreadInstance()->StartTask(std::move(*kept));
    });
}

void EngineThread::initEngineThread(bool) {
    if (!ThreadInstance())
        ThreadInstance() = Engine::SceneObject::Create("MainThreadExecuter")->AddComponent<EngineThread>();
}

void EngineThread::EngineCreated() { Engine::KeepAcrossLoads(GameObject()); }

void EngineThread::EngineDisabled() {
    // Another EngineThread that is disabled must not clear the reference to the registered one.
    if (ThreadInstance().Get() == this) ThreadInstance() = nullptr;
}
