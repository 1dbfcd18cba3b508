/*
 * Drives coroutines in steps and decides when each may go on. A started task takes its first step
 * at once; after each step Enqueue files it by its wait: in the queue, with the end-of-frame or
 * operation waits, or among the waiters of another task. A frame calls BeginFrame, then StepAll,
 * then EndFrame, since due frames are compared with the counter that BeginFrame raises. Stopping
 * changes the result first, and the lists drop such entries when they next come to them.
 */
#include "engine/core/task.h"

#include <algorithm>
#include <iterator>

#include "engine/core/application.h"
#include "engine/core/component.h"

namespace Engine {
namespace {

/// Frame times are summed as they come: a wait of 2 s must not miss its frame by the last bit.
constexpr double TimeTolerance = 1e-6;

const Wait ForNextFrame;

}  // namespace

TaskResult TaskHandle::Result() const { return _state ? _state->Result : TaskResult::Done; }

void TaskHandle::Stop() {
    if (Running()) Application::Current().Tasks.Stop(_state);
}

void Operation::ResumeWaiting(bool succeeded) {
    if (_resumed) return;
    _failed = !succeeded;
    // Set before Finished, which runs tasks inside this call: one that awaits the same operation
    // again must find it over. It also keeps a later Complete from waking anybody twice.
    _resumed = true;
    Application::Current().Tasks.Finished(*this);
}

void Operation::Complete(bool succeeded) {
    _failed = !succeeded;
    // Comes before the waiters run, so that they see Done() as true.
    MarkDone();
    ResumeWaiting(succeeded);
}

bool Task::promise_type::Enter(Wait wait) {
    // One that was stopped never passes a wait.
    if (Root->Stopped) return true;
    // An empty handle does not count as running, so awaiting it goes straight on with Done.
    if (wait.Kind == Wait::For::Task && !wait.Task.Running()) {
        Awaited = wait.Task.Result();
        return false;
    }
    // Asks WasResumed and not Done: once the waiters have been released, nothing would wake a
    // newcomer.
    if (wait.Kind == Wait::For::Operation && (!wait.Operation || wait.Operation->WasResumed())) {
        Awaited = wait.Operation && wait.Operation->Failed() ? TaskResult::Failed : TaskResult::Done;
        return false;
    }
    // Kept at the outermost routine, however deep the nesting, because Step and Current look only
    // there.
    Root->Waiting = std::make_unique<Wait>(std::move(wait));
    return true;
}

// Both values are cleared as they are taken: a routine may catch the error and go on, and a later
// plain wait must not report an old failure.
TaskResult Task::promise_type::TakeResult() {
    if (Error) std::rethrow_exception(std::exchange(Error, nullptr));
    return std::exchange(Awaited, TaskResult::Done);
}

bool Task::Step() {
    if (!_frame || _frame.done()) return false;
    promise_type& root = _frame.promise();
    if (root.Waiting) EndWait();
    Frame running = root.Innermost;
    running.resume();
    // Still innermost and not done means that the routine came to a wait. Otherwise it began a
    // nested routine or ended, and GoOn carries on.
    return (root.Innermost == running && !running.done()) || GoOn(running);
}

void Task::EndWait() {
    promise_type& root = _frame.promise();
    // Taken out before the routine resumes: awaiting NextFrame stores nothing, so a wait left here
    // would be mistaken for the new one.
    const std::unique_ptr<Wait> passed = std::move(root.Waiting);
    promise_type& waiting = root.Innermost.promise();
    if (passed->Kind == Wait::For::Task) waiting.Awaited = passed->Task.Result();
    if (passed->Kind == Wait::For::Operation && passed->Operation->Failed()) waiting.Awaited = TaskResult::Failed;
}

/// A nested routine begins at once, and one that has ended continues its waiter: both from this loop, not the stack.
bool Task::GoOn(Frame ran) {
    // Say A awaits B: A is suspended with B innermost, so the loop resumes B. When B ends, A
    // becomes innermost again, B is destroyed and A resumes, all at the same stack depth.
    promise_type& root = _frame.promise();
    while (ran.done() || root.Innermost != ran) {
        if (ran.done()) {
            promise_type& ended = ran.promise();
            if (ended.Error) LogCaught(ended.Error, Application::Current().Tasks.Current(), "a task");
            // The outermost frame is not destroyed here, because Failed() still reads its error.
            if (ran == _frame) return false;
            ended.Parent.promise().Awaited = ended.Error ? TaskResult::Failed : TaskResult::Done;
            root.Innermost = ended.Parent;
            ran.destroy();
        }
        if (root.Stopped) return true;
        ran = root.Innermost;
        ran.resume();
    }
    return true;
}

const Wait& Task::Current() const {
    const std::unique_ptr<Wait>& wait = _frame.promise().Waiting;
    return wait ? *wait : ForNextFrame;
}

bool Task::Failed() const { return _frame && _frame.promise().Error; }

void Task::Free(Frame root) {
    // Goes from the innermost outwards, as inner routines may refer to locals of outer ones. The
    // parent is read first because it lies in the frame being destroyed.
    for (Frame frame = root.promise().Innermost; frame;) {
        Frame parent = frame == root ? Frame() : frame.promise().Parent;
        frame.destroy();
        frame = parent;
    }
}

TaskHandle Tasks::Start(Component& host, Task task) {
    auto state = std::make_shared<TaskState>(&host, std::move(task));
    if (!host._tasks) host._tasks = std::make_unique<std::vector<State>>();
    // Registered at the host before the first step, so that a StopAll during that step finds the
    // task.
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
    // The last task fills the gap: removing A from A, B, C gives C, B, with C now at place 0. The
    // order at the host is not kept.
    tasks.back()->PlaceAtHost = state->PlaceAtHost;
    std::swap(tasks[state->PlaceAtHost], tasks.back());
    tasks.pop_back();
}

inline bool Tasks::Step(State& state) {
    // Steps can nest, for example when a task completes an operation, so the outer host is put
    // back afterwards.
    const Object* outer = std::exchange(_current, state->Host.Get());
    state->Stepping = true;
    bool goesOn = state->Routine.Step();
    state->Stepping = false;
    _current = outer;
    // The task was stopped during its own step; its frame could not be freed while it ran, so that
    // happens now.
    if (state->Result != TaskResult::Running) {
        FreeStopped(state);
        return false;
    }
    if (goesOn) Enqueue(std::move(state));
    return !goesOn;
}

void Tasks::Run(State state) {
    if (Step(state)) End(std::move(state));
}

void Tasks::End(State state) {
    // Whoever waits for a task that ends here goes on in the same step, from this loop.
    std::vector<State> waiters;
    for (std::size_t next = 0; state;) {
        // Read before the routine is emptied, and set before the waiters step, since they take
        // their result from it.
        state->Result = state->Routine.Failed() ? TaskResult::Failed : TaskResult::Done;
        --_count;
        Detach(state);
        state->Routine = {};
        std::ranges::move(std::exchange(state->Waiters, {}), std::back_inserter(waiters));
        for (state = nullptr; !state && next < waiters.size(); ++next)
            if (waiters[next]->Result == TaskResult::Running && Step(waiters[next])) state = std::move(waiters[next]);
    }
}

inline void Tasks::Enqueue(State&& state) {
    const Wait& wait = state->Routine.Current();
    // By default a task rests until the next frame, even for a wait of zero seconds.
    state->DueFrame = _frame + 1;
    switch (wait.Kind) {
        case Wait::For::EndOfFrame:
            // The one wait that may end in the frame in which it began, if that was among the tasks.
            if (_inStepAll) state->DueFrame = _frame;
            return _endOfFrame.push_back(std::move(state));
        case Wait::For::Task:
            // A task that waits for itself waits for ever.
            return wait.Task.State()->Waiters.push_back(std::move(state));
        case Wait::For::Operation:
            return _onOperations.push_back(std::move(state));
        case Wait::For::Seconds:
            // At game time 10, a wait of 2 s is due at 11.999999, so a summed time just short of
            // 12 still counts.
            state->DueTime = _gameTime + wait.Seconds - TimeTolerance;
            [[fallthrough]];
        default:
            _queue.push_back(std::move(state));
    }
}

/// Asks a predicate. What it throws comes out of the `co_await`, so the task goes on to fail.
bool Tasks::Holds(const State& state) {
    Task::promise_type& root = state->Routine._frame.promise();
    bool holds = true;
    // Keeps a predicate that stops its own task from having the frame, and itself with it, freed
    // while it runs.
    state->Stepping = true;
    try {
        holds = root.Waiting->Predicate();
    } catch (...) {
        root.Innermost.promise().Error = std::current_exception();
    }
    state->Stepping = false;
    if (state->Result == TaskResult::Running) return holds;
    FreeStopped(state);
    return false;
}

void Tasks::StepAll() {
    _inStepAll = true;
    // Tasks that enter a wait during the loop land in the other list, so they are not stepped
    // again in this pass.
    _stepping.swap(_queue);
    // Those that stay in their wait move to the front: they entered it before all that enter one now.
    auto staying = _stepping.begin();
    for (State& state : _stepping) {
        // Must come first: a stopped routine may have no frame left for Current() to read.
        if (state->Result != TaskResult::Running) continue;
        const Wait::For kind = state->Routine.Current().Kind;
        if (state->DueFrame > _frame || (kind == Wait::For::Seconds && state->DueTime > _gameTime))
            std::swap(*staying++, state);
        else if (kind == Wait::For::Predicate && !Holds(state)) _queue.push_back(std::move(state));
        else if (Step(state)) End(std::move(state));
    }
    _queue.insert(_queue.begin(), std::make_move_iterator(_stepping.begin()), std::make_move_iterator(staying));
    _stepping.clear();
    _inStepAll = false;
}

void Tasks::BeginFrame(double gameTime) {
    _gameTime = gameTime;
    ++_frame;
}

void Tasks::EndFrame() {
    std::vector<State> waiting;
    // Emptied first, because a task that runs here may wait for the end of a frame again; that
    // wait is due one frame later.
    waiting.swap(_endOfFrame);
    for (State& state : waiting) {
        if (state->Result != TaskResult::Running) continue;
        if (state->DueFrame > _frame) _endOfFrame.push_back(std::move(state));
        else Run(std::move(state));
    }
}

void Tasks::Finished(const Operation& operation) {
    // Gathered first and run afterwards, since a step may add to the list being searched. The
    // result is checked again because one task may stop another.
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
    // Waiters are only queued, so no routine runs while tasks are being marked; StepAll resumes
    // them with the result Stopped.
    for (State& waiter : state->Waiters) _queue.push_back(std::move(waiter));
    state->Waiters.clear();
}

void Tasks::FreeStopped(const State& state) {
    if (!state->Stepping) Task freed = std::move(state->Routine);
}

void Tasks::Stop(const State& state) {
    if (state->Result != TaskResult::Running) return;
    // The reference passed in may lie in the host's list or in the frame about to be freed, so a
    // copy keeps the state alive.
    State kept = state;
    MarkStopped(kept);
    FreeStopped(kept);
}

void Tasks::StopAll(Component& host) {
    if (!host._tasks) return;
    // A copy, as each Detach shrinks the host's own list. All are marked before any is freed, so
    // destructors of their locals see every one as stopped.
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
