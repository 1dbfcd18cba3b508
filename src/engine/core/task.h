#pragma once

#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/object.h"

namespace Engine {

class Component;
class Operation;
class TaskState;

enum class TaskResult { Running, Done, Failed, Stopped };

/// Tells how a started task fares. Copies speak of the same task; an empty one counts as ended.
class TaskHandle {
  public:
    TaskHandle() = default;
    explicit TaskHandle(std::shared_ptr<TaskState> state) : _state(std::move(state)) {}

    bool Running() const { return Result() == TaskResult::Running; }
    TaskResult Result() const;
    /// Ends it at once for everybody who asks; a step that is running goes on to its next wait.
    void Stop();

    const std::shared_ptr<TaskState>& State() const { return _state; }

  private:
    std::shared_ptr<TaskState> _state;
};

/// What a task waits for.
struct Wait {
    enum class For { NextFrame, Seconds, Predicate, EndOfFrame, Task, Operation };

    For Kind = For::NextFrame;
    double Seconds = 0;
    std::function<bool()> Predicate;
    TaskHandle Task;
    std::shared_ptr<Engine::Operation> Operation;
};

/// The commonest wait has a type of its own: there is nothing to keep for it.
struct NextFrame {};
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }
/// Of game time.
inline Wait Seconds(double seconds) { return {Wait::For::Seconds, seconds}; }
/// Tested once a frame, for the first time in the next one.
inline Wait Until(std::function<bool()> predicate) { return {Wait::For::Predicate, 0, std::move(predicate)}; }

/// Something that ends some time: a load, a request. The subsystem that runs it calls `Complete`.
class Operation : public std::enable_shared_from_this<Operation> {
  public:
    virtual ~Operation() = default;

    /// Ended, well or not.
    bool Done() const { return _done; }
    bool Failed() const { return _failed; }
    virtual float Progress() const { return _done ? 1.f : 0.f; }
    /// Whoever awaited it has gone on; for a load that is a little earlier than `Done`.
    bool WasResumed() const { return _resumed; }

  protected:
    /// Lets the tasks that await this go on, inside this call.
    void ResumeWaiting(bool succeeded);
    void MarkDone() { _done = true; }
    /// Both at once.
    void Complete(bool succeeded);

    bool _failed = false;

  private:
    bool _done = false;
    bool _resumed = false;
};

/// A routine that runs in steps: a coroutine that awaits waits, other tasks, handles and operations. Nothing runs
/// before the first step. Started on a component it is stepped by the frame; `Step` and `Current` drive one by hand.
/// Parameters go in by value, and a lambda that captures is never itself the coroutine.
class Task {
  public:
    class promise_type;
    using Frame = std::coroutine_handle<promise_type>;

    Task() = default;
    Task(Task&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(_frame, other._frame);
        return *this;
    }
    ~Task() {
        if (_frame) Free(_frame);
    }

    /// Runs to the next wait. False when the task has ended.
    bool Step();
    /// What the last step came to wait for. Awaiting it passes the wait on.
    const Wait& Current() const;
    bool Failed() const;

  private:
    friend class Tasks;
    friend class TaskState;
    explicit Task(Frame frame) : _frame(frame) {}
    static void Free(Frame root);
    void EndWait();
    bool GoOn(Frame ran);

    Frame _frame;
};

class Task::promise_type {
  public:
    promise_type() = default;
    /// A member function keeps the memory of its object until the routine ends.
    template <class Self, class... Arguments>
    explicit promise_type(Self& self, Arguments&...) {
        // g++ 12 deduces a reference type here.
        using Class = std::remove_cvref_t<Self>;
        if constexpr (requires { self.weak_from_this(); })
            _record = std::shared_ptr<const void>(self.weak_from_this().lock());
        else if constexpr (std::is_base_of_v<Object, Class>)
            _self = Keep<Object>(const_cast<Object*>(static_cast<const Object*>(&self)));
        else if constexpr (std::is_polymorphic_v<Class>)
            _self = Keep<Object>(const_cast<Object*>(dynamic_cast<const Object*>(&self)));
    }

    Task get_return_object() { return Task(Frame::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { Error = std::current_exception(); }

    struct Awaiter {
        promise_type& Promise;
        bool IsOver;
        bool await_ready() const noexcept { return IsOver; }
        void await_suspend(Frame) const noexcept {}
        /// How the task, handle or operation that was awaited ended; done for all other waits.
        TaskResult await_resume() const { return Promise.TakeResult(); }
    };
    std::suspend_always await_transform(NextFrame) { return {}; }
    Awaiter await_transform(Wait wait) { return {*this, !Enter(std::move(wait))}; }
    Awaiter await_transform(const TaskHandle& handle) { return {*this, !Enter({Wait::For::Task, 0, nullptr, handle})}; }
    template <class T>
    requires std::is_base_of_v<Operation, T> Awaiter await_transform(const std::shared_ptr<T>& operation) {
        return {*this, !Enter({Wait::For::Operation, 0, nullptr, {}, operation})};
    }
    /// The task becomes part of this one.
    Awaiter await_transform(Task task) {
        Frame child = std::exchange(task._frame, {});
        if (!child) return {*this, !Enter({Wait::For::Task})};
        child.promise().Parent = Frame::from_promise(*this);
        child.promise().Root = Root;
        Root->Innermost = child;
        return {*this, false};
    }

    // The chain of routines that await each other, kept by the outermost.
    promise_type* Root = this;
    Frame Innermost = Frame::from_promise(*this);
    /// None for the next frame, and while a step runs: routines stay small.
    std::unique_ptr<Wait> Waiting;
    Frame Parent;
    /// What ended the routine, or what its wait is about to throw.
    std::exception_ptr Error;
    /// How what was awaited last ended.
    TaskResult Awaited = TaskResult::Done;
    bool Stopped = false;

  private:
    /// False when there is nothing to wait for.
    bool Enter(Wait wait);
    TaskResult TakeResult();

    Keep<Object> _self;
    std::shared_ptr<const void> _record;
};

/// A task that was started on a component.
class TaskState {
  public:
    TaskState(Component* host, Task task) : Host(host), Routine(std::move(task)) {}

    /// None once it has ended.
    Keep<Component> Host;
    Task Routine;
    TaskResult Result = TaskResult::Running;
    bool Stepping = false;
    /// The first frame in which it may step again, and for a wait of seconds the game time.
    std::uint64_t DueFrame = 0;
    double DueTime = 0;
    std::size_t PlaceAtHost = 0;
    std::vector<std::shared_ptr<TaskState>> Waiters;
};

/// All started tasks, stepped once a frame in the order in which they entered their current wait.
class Tasks {
  public:
    ~Tasks() { Clear(); }

    TaskHandle Start(Component& host, Task task);
    void Stop(const std::shared_ptr<TaskState>& state);
    /// Marks them all first; their waiters go on with the next `StepAll`.
    void StopAll(Component& host);

    void BeginFrame(double gameTime);
    void StepAll();
    /// For the waits for the end of a frame.
    void EndFrame();
    /// Runs those that wait for it.
    void Finished(const Operation& operation);
    void Clear();
    /// Those that run now.
    std::size_t Count() const { return _count; }
    /// Whose task is being stepped; none outside of steps.
    const Object* Current() const { return _current; }

  private:
    using State = std::shared_ptr<TaskState>;

    void Run(State state);
    /// Gives true when it has ended by itself; one that goes on has entered its next wait, and is taken.
    bool Step(State& state);
    void End(State state);
    bool Holds(const State& state);
    void Enqueue(State&& state);
    void MarkStopped(const State& state);
    void FreeStopped(const State& state);
    static void Detach(const State& state);

    std::vector<State> _queue, _endOfFrame, _onOperations;
    /// The queue of the frame that runs; kept for its memory.
    std::vector<State> _stepping;
    const Object* _current = nullptr;
    double _gameTime = 0;
    std::uint64_t _frame = 0;
    std::size_t _count = 0;
    bool _inStepAll = false;
};

}  // namespace Engine
