/*
 * Runs macros, which are script lines split into tokens, and settles how long each holds its
 * dialogue up. A plain executor acts at once, WaitForExecutor polls a predicate before or after
 * acting, and WaitForNotificationExecutor queues a notification instead of acting. Act keeps a
 * stack of the lines now acting, which stops macros that set each other off endlessly. Waiting
 * coroutines hold shares in common counters, and IsWaiting and IsActive read those.
 */
#include "dialogue/settings/macro_executor.h"

#include <fmt/ranges.h>

#include "dialogue/script/script_errors.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/core/refuse.h"
#include "presentation/notifications/notification.h"

namespace Vantor {
namespace {

/// Each executor that waits holds a share, so one that is stopped leaves nothing set.
struct WaitingExecutors {
    // The characters are never read, only their use counts. One reference is the struct's own, so
    // a count above 1 means that somebody waits.
    std::shared_ptr<char> OnPredicates = std::make_shared<char>(), OnNotifications = std::make_shared<char>();
};

/// Far more than ever set each other off: beyond it they go round in a circle, and would overflow the stack.
constexpr int MostActingMacros = 200;

/// The macros that are acting, each set off by the one before it: a room runs those of its rule when it is entered, a
/// garment when it is put on.
struct ActingMacros {
    // The outermost comes first. Act pushes a line before its action runs and pops it afterwards.
    std::vector<std::string> Lines;
    /// From then on nothing acts until the outermost has ended.
    bool IsCutShort = false;
};

// With a limit of 200, the 200th nested macro still finds 199 lines and may act; the next finds
// 200 and is refused.
bool MayAct(ActingMacros& acting, const std::string& line) {
    if (acting.IsCutShort) return false;
    if (acting.Lines.size() < MostActingMacros) return true;
    // Stays set while the stack unwinds, so the macros still acting cannot start the circle again
    // from further out.
    acting.IsCutShort = true;
    // Searches from the back for the latest run of the same line, to report one round only. If the
    // stack ends in A, B, A, B and A comes next, the circle is A, B and the message reads "A, B,
    // A". Without an earlier run the whole stack is listed.
    const auto last = std::ranges::find(acting.Lines.rbegin(), acting.Lines.rend(), line);
    const auto circle = std::ranges::subrange(last == acting.Lines.rend() ? acting.Lines.begin() : last.base() - 1,
                                              acting.Lines.end());
    return ScriptError("Macro", "Macros set each other off without end, and were cut short: {}, {}",
                       fmt::join(circle, ", "), line);
}

/// Whether the panel has it queued now.
bool QueueOnItsPanel(const std::string& type, const std::string& name) {
    const Notifications::TypeRule config = Notifications::Notification::GetConfig(type);
    if (!config)
        return ScriptError("Panel", "Can't find the notification type: {} so skipping showing the panel", type);
    if (config->Panel().empty())
        ScriptError("Panel", "Notification type '{}' did not specify which panel the notification should display in",
                    type);
    Engine::Ref<Notifications::AbstractModalPanel> panel;
    // Without a panel nothing is queued, and the caller does not wait a frame.
    if (!Notifications::Notification::TryFindPanel(panel, config->Panel())) return false;
    panel->QueueNotification(type, name);
    return panel->IsQueued(type, name);
}

}  // namespace

MacroTokens SplitMacroLine(std::string_view line) {
    const std::vector<std::string_view> words = ScriptSyntax::Pieces(line, ' ');
    return {words.begin(), words.end()};
}

// The larger of the two limits is stored, so a `max` of -1 turns into `min`: 3 and -1 accept
// exactly 3 tokens. Any other `max` below `min` is raised in the same way, but reported.
MacroExecutor::MacroExecutor(std::string keyword, Action action, int min, int max)
    : _executor(std::move(action)),
      _keyword(std::move(keyword)),
      _minNumOfParams(min),
      _maxNumOfParams(std::max(min, max)) {
    if (max != -1 && max < min)
        Refuse("Dialogue", "Executor '{}' max param range: {} can't be less than the minimum: {}", TypeName(), max,
               min);
}

const std::string& MacroExecutor::TypeName() const { return Engine::Types().Of(typeid(*this)).Name(); }

// Both limits are inclusive: 2 and 3 accept "a b" and "a b c", but not "a".
bool MacroExecutor::IsVerified(const MacroTokens& tokens) const {
    return std::ssize(tokens) >= _minNumOfParams && std::ssize(tokens) <= _maxNumOfParams;
}

Engine::Task MacroExecutor::Execute(MacroTokens tokens) {
    Act(tokens);
    co_return;
}

void MacroExecutor::Act(const MacroTokens& tokens) const {
    auto& acting = Engine::RunState<ActingMacros>();
    std::string line = fmt::format("{}", fmt::join(tokens, " "));
    if (!MayAct(acting, line)) return;
    // Must be on the stack before the action runs, so that macros set off by it are counted on top
    // of it.
    acting.Lines.push_back(std::move(line));
    // Runs however the action ends. Nested macros have popped their own lines by then, so the last
    // line is this one, and an empty stack means that the outermost has ended.
    const Engine::Finally ended([&] {
        acting.Lines.pop_back();
        if (acting.Lines.empty()) acting.IsCutShort = false;
    });
    try {
        _executor(tokens);
    } catch (const std::exception& failure) {
        ReportFailure(tokens, failure);
    }
}

void MacroExecutor::ReportFailure(const MacroTokens& tokens, const std::exception& failure) {
    ScriptError("Dialogue", "Caught exception in macro: '{}' in file: {}. Exception follows:\n{}",
                fmt::join(tokens, " "), DialogueService::Instance()->GetDebugPosition(), failure.what());
}

WaitForExecutor::WaitForExecutor(std::string keyword, Action action, Predicate waitWhile, int min, int max,
                                 bool evaluateAfter)
    : MacroExecutor(std::move(keyword), std::move(action), min, max),
      _evaluator(std::move(waitWhile)),
      _evaluateAfter(evaluateAfter) {}

bool WaitForExecutor::IsWaiting() { return Engine::RunState<WaitingExecutors>().OnPredicates.use_count() > 1; }

// At least one frame passes in either order. A predicate that holds for two checks costs three
// frames: two while polling and the extra one. IsWaiting is true only during the polling, not in
// the extra frame.
Engine::Task WaitForExecutor::Execute(MacroTokens tokens) {
    if (_evaluateAfter) {
        Act(tokens);
        co_await Engine::NextFrame();
        co_await WaitWhileItHolds(tokens);
    } else {
        co_await WaitWhileItHolds(tokens);
        co_await Engine::NextFrame();
        Act(tokens);
    }
}

// Takes its tokens by value, so the coroutine owns them across frames.
Engine::Task WaitForExecutor::WaitWhileItHolds(MacroTokens tokens) const {
    const std::shared_ptr<char> share = Engine::RunState<WaitingExecutors>().OnPredicates;
    while (Holds(tokens)) co_await Engine::NextFrame();
}

// A failure counts as false and so ends the wait after one report, where a failing predicate would
// otherwise be asked again each frame.
bool WaitForExecutor::Holds(const MacroTokens& tokens) const {
    try {
        return _evaluator(tokens);
    } catch (const std::exception& failure) {
        ReportFailure(tokens, failure);
        return false;
    }
}

bool WaitForNotificationExecutor::IsActive() {
    return Engine::RunState<WaitingExecutors>().OnNotifications.use_count() > 1;
}

// Never calls Act, so the empty action given to the base is not run. "queue Note JournalNote"
// passes Note as the type and JournalNote as the name; with fewer than three tokens `at` throws.
// The share is held for the one frame after queueing, not until the notification has been shown.
Engine::Task WaitForNotificationExecutor::Execute(MacroTokens tokens) {
    const std::shared_ptr<char> share = Engine::RunState<WaitingExecutors>().OnNotifications;
    if (QueueOnItsPanel(tokens.at(1), tokens.at(2))) co_await Engine::NextFrame();
}

}  // namespace Vantor
