/*
 * Runs a goal handler's list, either all at once or as a sequence that halts at each goal until a
 * message names it. A run in sequence goes through Start and WalkFrom to Walk, which returns at
 * the first goal. GoalCompleted later finds the named entry and walks those after it, with the
 * target kept from the run. The OnCompleted hook decides whether finished entries leave the list.
 */
#include "framework/commands/goals/abstract_goal_handler.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>

#include "engine/types/type_builder.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/util/objects/game_object_extensions.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

void AbstractGoalHandler::OnAwake() {
    AbstractHandler::OnAwake();
    // Code has to add its callbacks after this, or they are lost as well.
    OnComplete = {};
}

void AbstractGoalHandler::Run() {
    if (Command.empty()) Complete();
    else Start(nullptr);
}

void AbstractGoalHandler::Run(Engine::Ref<Engine::SceneObject> triggeredBy) {
    if (Command.empty()) {
        Complete();
        _lastTarget = nullptr;
        return;
    }
    // Kept for the entries behind a goal: they are started from GoalCompleted, which is given no
    // triggering object.
    if (_executionMode == Execute::InSequence) _lastTarget = triggeredBy;
    Start(triggeredBy);
}

void AbstractGoalHandler::Start(const Engine::Ref<Engine::SceneObject>& context) {
    SortGoals();
    if (_executionMode == Execute::InParallel) return RunList(Command, context);
    if (_executionMode != Execute::InSequence)
        throw std::logic_error("Execution " + Engine::NameOf(_executionMode) + " mode not implemented");
    // Both Run methods have dealt with an empty list before, so there is a first entry to start
    // from.
    if (CanRun()) WalkFrom(First(), context);
}

void AbstractGoalHandler::WalkFrom(const Entry& command, const Engine::Ref<Engine::SceneObject>& context) {
    auto start = std::ranges::find(Command, command);
    if (start == Command.end())
        return Log::Error("Goal", "Command does not exist: " + Engine::PathOf(command.Get()), GameObject());
    Walk({start, Command.end()}, context);
}

void AbstractGoalHandler::Walk(CommandBehaviours entries, Engine::Ref<Engine::SceneObject> context) {
    for (const Entry& entry : entries) {
        InvokeCommand(entry, context);
        // With a plain entry A, a goal B and a plain entry C, a run invokes A and B and returns
        // here. C follows once B's name is heard, and the hook for B is called then, not now.
        if (entry && entry->Type().Cast<IGoal>(entry.Get())) return;
        OnCompleted(entry);
    }
}

void AbstractGoalHandler::GoalCompleted(const std::string& goalName) {
    std::vector<std::string> names;
    for (const Entry& entry : Command) names.push_back(entry ? entry->Name() : "");
    Log::Error("Goal", fmt::format("Heard about goal completion: {}. Remaining goals are: {}", goalName,
                                   fmt::join(names, ", ")));
    // Nothing waits in a list that runs all at once.
    if (_executionMode == Execute::InSequence) CompleteNextGoal(goalName);
}

void AbstractGoalHandler::CompleteNextGoal(std::string_view goalName) {
    auto finished = FindNamed(goalName);
    // A name that no entry bears moves nothing on.
    if (finished == Command.end()) return;
    // Copied before the hook runs, because GoalStack erases the finished entry there, which
    // invalidates the iterator.
    CommandBehaviours following(finished + 1, Command.cend());
    // The hook gets a copy of the entry, since a reference into the list would refer to something
    // else after the erase.
    OnCompleted(Entry(*finished));
    // A GoalStack with goals A and B drops A when it hears of it and walks on to B; hearing of B
    // empties the list and completes the handler. A GoalHandler keeps both, so after B it walks an
    // empty copy and does not complete.
    if (Command.empty()) Complete();
    else Walk(std::move(following), _lastTarget);
}

void AbstractGoalHandler::Complete() {
    // Callbacks come first, then the scene's commands, then the hook. A missing command is logged
    // and the others still run.
    OnComplete();
    for (const Entry& command : _onCompleted) {
        if (command) InvokeCommand(command, nullptr);
        else
            Log::Error("Goal", "Goal handler '" + GameObjectName() + "''s on complete command was missing",
                       GameObject());
    }
    OnCompleted();
}

AbstractHandler::CommandBehaviours::const_iterator AbstractGoalHandler::FindNamed(std::string_view name) const {
    return std::ranges::find_if(
        Command, [&](const Entry& entry) { return entry && StringExtensions::EqualsInvariant(entry->Name(), name); });
}

void AbstractGoalHandler::MoveToTop(const IGoal& goal) {
    // FindNamed gives a const iterator, so its distance from the start is used to get one that
    // allows changes.
    auto found = Command.begin() + (FindNamed(goal.Name()) - Command.cbegin());
    if (found == Command.end()) return Log::Error("Goal", "Goal does not exist: " + goal.Name(), GameObject());
    // The goals before it move back by one and keep their order: moving C up in A, B, C gives C,
    // A, B.
    std::rotate(Command.begin(), found, found + 1);
}

void AbstractGoalHandler::StartOnRun(IGoal& goal) {
    if (goal.State() != GoalState::Running) goal.Run();
}

bool AbstractGoalHandler::CancelEntryOf(const Engine::TypeInfo& type) {
    auto found = std::ranges::find_if(Command, [&](const Entry& entry) { return entry && &entry->Type() == &type; });
    if (found == Command.end()) return false;
    if (auto* goal = type.Cast<IGoal>(found->Get())) goal->Cancel();
    // True means that the class is listed, even if that entry is no goal and nothing was
    // cancelled. AddGoal then appends the new one.
    return true;
}

void AbstractGoalHandler::Append(const Entry& goal) {
    Command.push_back(goal);
    SortGoals();
    OnAdded(goal);
}

Engine::Ref<Engine::SceneObject> AbstractGoalHandler::AppendChild(std::string_view name) {
    return GameObjectExtensions::AppendChild(GameObject(), std::string(name));
}

void GoalStack::OnCompleted(const Entry& command) {
    // An entry that is already gone is ignored, and one that is listed twice loses only its first
    // place.
    if (auto found = std::ranges::find(Command, command); found != Command.end()) Command.erase(found);
}

void GoalStack::OnRegister() {
    AbstractGoalHandler::OnRegister();
    Game::Register(*this);
}

}  // namespace Vantor
