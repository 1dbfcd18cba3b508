#include "framework/commands/handlers/abstract_handler.h"

#include <utility>

#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

/// Entries that are deeper than this run only once inside each other. A long list of goals that complete at once nests
/// as deep, but is no circle.
constexpr int DeepestNesting = 12;
/// Added to the depth when a circle is found, until its outermost entry is over: to try all the other ways back into it
/// would take longer than anybody waits.
constexpr int InACircle = 1 << 20;
/// After so many the handler rests until the next frame: others that are in a circle of their own may keep running it.
constexpr int MostCirclesAtOnce = 10;
const std::string NoName;

}  // namespace

void AbstractHandler::OnAwake() {
    TriggerCommandBehaviour::OnAwake();
    if (_runMode == HandlerRunMode::Unset) _runMode = HandlerRunMode::ByCode;
}

bool AbstractHandler::CanRunInMode(HandlerRunMode mode) const {
    const int wanted = static_cast<int>(mode);
    if (mode != HandlerRunMode::Unset) return (static_cast<int>(_runMode) & wanted) == wanted;
    Log::Warn("Commands", "Runnable handler can't run while 'Unset'");
    return false;
}

void AbstractHandler::RunList(const CommandBehaviours& commands, const Engine::Ref<Engine::SceneObject>& context) {
    if (!CanRun()) return;
    // By index: a command may change the list. Inlined: the call would cost as much as a small command.
    for (std::size_t i = 0; i < commands.size(); ++i) [[clang::always_inline]]
        InvokeCommand(commands[i], context);
}

void AbstractHandler::InvokeCommand(const Engine::Ref<Vantor::Commands::CommandBehaviour>& entry,
                                    const Engine::Ref<Engine::SceneObject>& context) {
    // The hints keep the usual way free of jumps, each of which costs a good part of a small command.
    Vantor::Commands::CommandBehaviour* command = entry.Get();
    if (!command) [[unlikely]]
        return Log::Warn("Command", "Command was null", GameObject());
    const RunningEntry deep{command, _innermost};
    if (_depth >= DeepestNesting) [[unlikely]] {
        if (!MayGoOn(command)) return;
        if (_depth > 0) _innermost = &deep;
    }

    ++_depth;
    Engine::Guard(command, "a command", [&] {
        if (auto* nested = command->AsNested()) nested->PreRun(this);
        if (context.Id()) [[unlikely]]
            command->RunFor(context);
        else command->Run();
    });
    if (--_depth >= DeepestNesting) [[unlikely]] {
        _innermost = deep.Outer;
        if (_depth == InACircle && _circles < MostCirclesAtOnce) _depth = 0;
    }
}

bool AbstractHandler::MayGoOn(const Vantor::Commands::CommandBehaviour* command) {
    const std::uint64_t frame = Engine::Application::Current().Clock.FrameCount();
    if (_depth == InACircle && frame != _frameOfCircles) _depth = 0;
    if (_depth >= InACircle) return false;
    if (!IsRunning(command)) return true;
    _circles = std::exchange(_frameOfCircles, frame) == frame ? _circles + 1 : 1;
    _depth += InACircle;
    Log::Error("Command", "The handler keeps running itself through its own commands", this);
    return false;
}

bool AbstractHandler::IsRunning(const Vantor::Commands::CommandBehaviour* command) const {
    for (const RunningEntry* entry = _innermost; entry; entry = entry->Outer)
        if (entry->Command == command) return true;
    return false;
}

const std::string& AbstractHandler::Name() const {
    if (Command.empty() || !Command.front() || _isAskedForName) return NoName;
    _isAskedForName = true;
    const std::string* name = &NoName;
    Engine::Guard(this, "asking for a name", [&] { name = &Command.front()->Name(); });
    _isAskedForName = false;
    return *name;
}

}  // namespace Vantor
