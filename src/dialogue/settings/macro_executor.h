#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/task.h"

namespace Vantor {

/// The words of a macro's line, the keyword first.
using MacroTokens = std::vector<std::string>;
/// At each single space: two of them give an empty token.
MacroTokens SplitMacroLine(std::string_view line);

/// A macro under its keyword, and how many tokens it takes, the keyword among them.
class MacroExecutor : public std::enable_shared_from_this<MacroExecutor> {
  public:
    using Action = std::function<void(const MacroTokens&)>;

    /// A `max` of -1 asks for exactly `min` tokens.
    MacroExecutor(std::string keyword, Action action, int min, int max = -1);
    virtual ~MacroExecutor() = default;

    const std::string& Keyword() const { return _keyword; }
    int MinNumOfParams() const { return _minNumOfParams; }
    int MaxNumOfParams() const { return _maxNumOfParams; }
    /// "Vantor.WaitForExecutor"
    const std::string& TypeName() const;
    bool IsVerified(const MacroTokens& tokens) const;

    /// Acts and ends in its first step. What the action throws is logged.
    virtual Engine::Task Execute(MacroTokens tokens);

  protected:
    void Act(const MacroTokens& tokens) const;
    static void ReportFailure(const MacroTokens& tokens, const std::exception& failure);

  private:
    Action _executor;
    std::string _keyword;
    int _minNumOfParams, _maxNumOfParams;
};

/// Holds its dialogue up while a predicate is true, and for one frame more: after it has acted, or before.
class WaitForExecutor : public MacroExecutor {
  public:
    using Predicate = std::function<bool(const MacroTokens&)>;

    WaitForExecutor(std::string keyword, Action action, Predicate waitWhile, int min, int max, bool evaluateAfter);
    WaitForExecutor(std::string keyword, Action action, Predicate waitWhile, int count, bool evaluateAfter)
        : WaitForExecutor(std::move(keyword), std::move(action), std::move(waitWhile), count, -1, evaluateAfter) {}

    /// It acts first.
    bool EvaluateAfter() const { return _evaluateAfter; }
    /// Whether any of them is held up by its predicate.
    static bool IsWaiting();

    Engine::Task Execute(MacroTokens tokens) override;

  private:
    Engine::Task WaitWhileItHolds(MacroTokens tokens) const;
    /// A predicate that fails does not hold.
    bool Holds(const MacroTokens& tokens) const;

    Predicate _evaluator;
    bool _evaluateAfter;
};

/// "queue Note JournalNote": gives a notification to its panel, which shows it in its own time.
class WaitForNotificationExecutor : public MacroExecutor {
  public:
    WaitForNotificationExecutor(std::string keyword, int count) : MacroExecutor(std::move(keyword), {}, count) {}

    /// Whether any of them is at work.
    static bool IsActive();

    Engine::Task Execute(MacroTokens tokens) override;
};

}  // namespace Vantor
