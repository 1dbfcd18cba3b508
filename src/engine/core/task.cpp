#include "engine/core/task.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/core/component.h"

namespace Engine {
namespace {

/// Frame times are summed as they come: a wait of 2 s must not miss its frame by the last bit.
constexpr double TimeTolerance = 1e-6;

}  // namespace

TaskResult TaskHandle::Result() const { return _state ? _state->Result : TaskResult::Done; }

void TaskHandle::Stop() {
    if (Running()) Application::Current().Tasks.Stop(_state);
}

void Operation::ResumeWaiting(bool succeeded) {
    if (_resumed) return;
    _failed = !succeeded;
    _resumed = true;
    Application::Current().Tasks.Finished(*this);
}

void Operation::Complete(bool succeeded) {
    _failed = !succeeded;
    MarkDone();
    ResumeWaiting(succeeded);
}

bool Task::promise_type::Enter(Wait wait) {
    Wait& current = Root->Waiting;
    current = std::move(wait);
    // One that was stopped never passes a wait.
    if (Root->Stopped) return true;
    if (current.Kind == Wait::For::Task && !current.Task.Running()) {
        Awaited = current.Task.Result();
        return false;
    }
    if (current.Kind == Wait::For::Operation && (!current.Operation || current.Operation->WasResumed())) {
        Awaited = current.Operation && current.Operation->Failed() ? TaskResult::Failed : TaskResult::Done;
        return false;
    }
    return true;
}

bool Task::Step() {
    if (!_frame || _frame.done()) return false;
    promise_type& root = _frame.promise();
    Wait passed = std::exchange(root.Waiting, {});
    promise_type& waiting = root.Innermost.promise();
    if (passed.Kind == Wait::For::Task) waiting.Awaited = passed.Task.Result();
    if (passed.Kind == Wait::For::Operation && passed.Operation->Failed()) waiting.Awaited = TaskResult::Failed;

    for (;;) {
        Frame running = root.Innermost;
        running.resume();
        if (!running.done()) {
            if (root.Innermost == running) return true;
            continue;  // It awaits a nested routine, which begins at once.
        }
        promise_type& ended = running.promise();
        if (ended.Error) LogCaught(ended.Error, Application::Current().Tasks.Current(), "a task");
        if (running == _frame) return false;
        Frame parent = ended.Parent;
        parent.promise().Awaited = ended.Error ? TaskResult::Failed : TaskResult::Done;
        root.Innermost = parent;
        running.destroy();
        if (root.Stopped) return true;
    }
}

const Wait& Task::Current() const { return _frame.promise().Waiting; }

bool Task::Failed() const { return _frame && _frame.promise().Error; }

void Task::Free(Frame root) {
    for (Frame frame = root.promise().Innermost; frame;) {
        Frame parent = frame == root ? Frame() : frame.promise().Parent;
        frame.destroy();
        frame = parent;
    }
}

TaskHandle Tasks::Start(Component& host, Task task) {
    auto state = std::make_shared<TaskState>(&host, std::move(task));
    if (!host._tasks) host._tasks = std::make_unique<std::vector<State>>();
    state->PlaceAtHost = host._tasks->size();
    host._tasks->push_back(state);
    ++_count;
    Run(state);
    return TaskHandle(state);
}

void Tasks::Detach(const State& state) {
    Keep<Component> host = std::exchange(state->Host, {});
    if (!host) return;
    auto& tasks = *host->_tasks;
    tasks.back()->PlaceAtHost = state->PlaceAtHost;
    std::swap(tasks[state->PlaceAtHost], tasks.back());
    tasks.pop_back();
}

void Tasks::Run(State first) {
    // Whoever waits for a task that ends here goes on in the same step, from this loop.
    std::vector<State> more;
    State state = std::move(first);
    for (std::size_t next = 0;; ++next) {
        const Object* outer = std::exchange(_current, state->Host.Get());
        state->Stepping = true;
        bool goesOn = state->Routine.Step();
        state->Stepping = false;
        _current = outer;
        if (state->Result != TaskResult::Running) {
            FreeStopped(state);
        } else if (goesOn) {
            Enqueue(std::move(state));
        } else {
            state->Result = state->Routine.Failed() ? TaskResult::Failed : TaskResult::Done;
            --_count;
            Detach(state);
            Task ended = std::move(state->Routine);
            for (State& waiter : state->Waiters)
                if (waiter->Result == TaskResult::Running) more.push_back(std::move(waiter));
            state->Waiters.clear();
        }
        while (next < more.size() && more[next]->Result != TaskResult::Running) ++next;
        if (next == more.size()) return;
        state = std::move(more[next]);
    }
}

void Tasks::Enqueue(State state) {
    const Wait& wait = state->Routine.Current();
    switch (wait.Kind) {
        case Wait::For::EndOfFrame:
            // Only a wait that begins among the tasks ends in the same frame: a task steps once a frame.
            state->Due = _inStepAll ? _frame : _frame + 1;
            _endOfFrame.push_back(std::move(state));
            return;
        case Wait::For::Task: {
            // A task that waits for itself waits for ever.
            auto& waiters = wait.Task.State()->Waiters;
            waiters.push_back(std::move(state));
            return;
        }
        case Wait::For::Operation:
            _onOperations.push_back(std::move(state));
            return;
        case Wait::For::Seconds:
            state->Due = _gameTime + wait.Seconds - TimeTolerance;
            break;
        default:
            break;
    }
    _queue.push_back(std::move(state));
}

void Tasks::StepAll(double gameTime) {
    _gameTime = gameTime;
    _inStepAll = true;
    std::vector<State> stepping;
    stepping.swap(_queue);
    std::vector<State> stillWaiting;
    for (State& state : stepping) {
        if (state->Result != TaskResult::Running) continue;
        const Wait& wait = state->Routine.Current();
        if (wait.Kind == Wait::For::Seconds && state->Due > gameTime) {
            stillWaiting.push_back(std::move(state));
            continue;
        }
        if (wait.Kind == Wait::For::Predicate) {
            bool holds = false;
            bool answered = Guard(state->Host.Get(), "what a task waits for", [&] { holds = wait.Predicate(); });
            if (!answered) {
                Stop(state);
                continue;
            }
            if (state->Result != TaskResult::Running) continue;
            if (!holds) {
                _queue.push_back(std::move(state));
                continue;
            }
        }
        Run(std::move(state));
    }
    if (!stillWaiting.empty()) {
        stillWaiting.insert(stillWaiting.end(), std::make_move_iterator(_queue.begin()),
                            std::make_move_iterator(_queue.end()));
        _queue = std::move(stillWaiting);
    }
    _inStepAll = false;
}

void Tasks::BeginFrame(double gameTime) {
    _gameTime = gameTime;
    ++_frame;
}

void Tasks::EndFrame() {
    std::vector<State> waiting;
    waiting.swap(_endOfFrame);
    for (State& state : waiting) {
        if (state->Result != TaskResult::Running) continue;
        if (state->Due > _frame) _endOfFrame.push_back(std::move(state));
        else Run(std::move(state));
    }
}

void Tasks::Finished(const Operation& operation) {
    std::vector<State> goOn;
    std::erase_if(_onOperations, [&](State& state) {
        if (state->Result != TaskResult::Running) return true;
        if (state->Routine.Current().Operation.get() != &operation) return false;
        goOn.push_back(std::move(state));
        return true;
    });
    for (State& state : goOn)
        if (state->Result == TaskResult::Running) Run(std::move(state));
}

void Tasks::MarkStopped(const State& state) {
    state->Result = TaskResult::Stopped;
    state->Routine._frame.promise().Stopped = true;
    --_count;
    Detach(state);
    for (State& waiter : state->Waiters) _queue.push_back(std::move(waiter));
    state->Waiters.clear();
}

void Tasks::FreeStopped(const State& state) {
    if (!state->Stepping) Task freed = std::move(state->Routine);
}

void Tasks::Stop(const State& state) {
    if (state->Result != TaskResult::Running) return;
    State kept = state;
    MarkStopped(kept);
    FreeStopped(kept);
}

void Tasks::StopAll(Component& host) {
    if (!host._tasks) return;
    std::vector<State> stopped = *host._tasks;
    for (const State& state : stopped) MarkStopped(state);
    for (const State& state : stopped) FreeStopped(state);
}

void Tasks::Clear() {
    // Whoever waited for one that stops comes into the queue.
    while (!_queue.empty() || !_endOfFrame.empty() || !_onOperations.empty())
        for (auto* list : {&_queue, &_endOfFrame, &_onOperations})
            for (State& state : std::exchange(*list, {})) Stop(state);
}

}  // namespace Engine
