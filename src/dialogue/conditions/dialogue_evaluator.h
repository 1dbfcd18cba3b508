#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/type_of.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

/// A function that conditions can call: `Shop HasItem(Apple)` has the subject "Shop" and one parameter.
class DialogueEvaluator {
  public:
    using Function = std::function<bool(const DialogueEvaluator&)>;
    using Words = std::vector<std::string>;

    /// A `max` of -1 asks for exactly `min` parameters.
    DialogueEvaluator(std::string name, Function function, int min = 0, int max = -1);
    virtual ~DialogueEvaluator() = default;

    const std::string& FunctionName() const { return _functionName; }
    int MinNumOfParams() const { return _minNumOfParams; }
    int MaxNumOfParams() const { return _maxNumOfParams; }
    bool IsParamNumInRange(const Words& words, bool willReport = false) const;
    /// False for too few or too many.
    bool Evaluate(std::string subject, Words parameters);

    // Of the call that is being evaluated.
    const std::string& SubjectID() const { return _subjectID; }
    const Words& Parameters() const { return _parameters; }
    bool HasSubject() const { return !_subjectID.empty(); }
    bool HasParameters() const { return !_parameters.empty(); }
    std::string ToString() const;

    /// `pattern` is a regular expression for the subjects that are refused; an empty one refuses all.
    static bool SupportsSubject(const std::string& subject, const std::string& pattern, bool willThrow = false);

  private:
    Function _evaluator;
    std::string _subjectID, _functionName;
    Words _parameters;
    int _minNumOfParams, _maxNumOfParams;
};

/// The functions of conditions by name, whose letter case does not count.
class DialogueEvaluatorSettings {
  public:
    /// One without a name, or with one that is taken, is reported and left out.
    void AddEvaluator(std::shared_ptr<DialogueEvaluator> evaluator);
    bool Exists(std::string_view name) const { return _evaluators.contains(name); }
    std::vector<std::string> Keys() const;

    /// None without one of that name.
    std::shared_ptr<DialogueEvaluator> GetEvaluator(std::string_view name) const;
    /// One of another type is reported.
    template <class T>
    std::shared_ptr<T> GetEvaluator(std::string_view name) const {
        const std::shared_ptr<DialogueEvaluator> found = GetEvaluator(name);
        std::shared_ptr<T> typed = std::dynamic_pointer_cast<T>(found);
        if (found && !typed) ReportWrongType(*found, Engine::TypeOf<T>());
        return typed;
    }

  private:
    static void ReportWrongType(const DialogueEvaluator& evaluator, const Engine::TypeInfo& wanted);

    Engine::OrderedMap<std::string, std::shared_ptr<DialogueEvaluator>, IgnoringCase, IgnoringCase> _evaluators;
};

}  // namespace Vantor
