/*
 * Keeps the functions that conditions can call and checks each call before it runs.
 * `DialogueEvaluatorSettings` finds an evaluator by name; its `Evaluate` then tests the number of
 * parameters, stores subject and parameters in the evaluator and calls the function with the
 * evaluator itself. The function reads its words back through `SubjectID` and `Parameters`, so
 * they describe one call at a time.
 */
#include "dialogue/conditions/dialogue_evaluator.h"

#include <fmt/ranges.h>

#include <regex>

#include "dialogue/script/script_errors.h"
#include "framework/core/refuse.h"

namespace Vantor {
namespace {

// `typeid` on a reference gives the type of the object itself, so messages name the derived class.
const std::string& TypeNameOf(const DialogueEvaluator& evaluator) {
    return Engine::Types().Of(typeid(evaluator)).Name();
}

}  // namespace

// The larger of the two bounds is kept: `min` 2 with `max` -1 becomes 2 to 2, exactly two
// parameters.
DialogueEvaluator::DialogueEvaluator(std::string name, Function function, int min, int max)
    : _evaluator(std::move(function)),
      _functionName(std::move(name)),
      _minNumOfParams(min),
      _maxNumOfParams(std::max(min, max)) {
    if (max != -1 && max < min)
        Refuse("Dialogue", "Evaluator '{}' max param range: {} can't be less than the minimum: {}", ToString(), max,
               min);
}

bool DialogueEvaluator::IsParamNumInRange(const Words& words, bool willReport) const {
    if (std::ssize(words) >= _minNumOfParams && std::ssize(words) <= _maxNumOfParams) return true;
    if (!willReport) return false;
    return ScriptError(
        "Dialogue", "Dialogue Evaluator '{}' ({})expected '{}' - '{}' tokens but got: '{}'. Tokens follow:\n{}",
        _functionName, TypeNameOf(*this), _minNumOfParams, _maxNumOfParams, words.size(), fmt::join(words, " "));
}

// Words of a wrong number leave those of the former call in place. Accepted ones stay after the
// return, until the next accepted call replaces them.
bool DialogueEvaluator::Evaluate(std::string subject, Words parameters) {
    if (!IsParamNumInRange(parameters)) return false;
    _subjectID = std::move(subject);
    _parameters = std::move(parameters);
    return _evaluator(*this);
}

std::string DialogueEvaluator::ToString() const {
    return fmt::format("{}{}{}({})", _subjectID, HasSubject() ? " " : "", _functionName, fmt::join(_parameters, ", "));
}

// The pattern may match anywhere: "Shop" refuses "Shopkeeper" too, while "^Shop$" refuses just
// "Shop". A malformed pattern throws `std::regex_error`.
bool DialogueEvaluator::SupportsSubject(const std::string& subject, const std::string& pattern, bool) {
    return !pattern.empty() && !std::regex_search(subject, std::regex(pattern));
}

// The first evaluator of a name stays, since `emplace` does not replace: "hasitem" after "HasItem"
// is refused.
void DialogueEvaluatorSettings::AddEvaluator(std::shared_ptr<DialogueEvaluator> evaluator) {
    const std::string& name = evaluator->FunctionName();
    if (name.empty())
        Refuse("Dialogue", "Could not add dialogue evaluator of type ({})Because its keyword was null",
               TypeNameOf(*evaluator));
    else if (evaluator->MinNumOfParams() < 0)
        Refuse("Dialogue",
               "Could not add dialogue evaluator of type ({})Because its argument range was invalid - The length of "
               "the token array must be 0 or more",
               TypeNameOf(*evaluator));
    else if (!_evaluators.emplace(name, evaluator).second)
        Refuse("Dialogue", "Evaluator already existed with key '{}", name);
}

std::vector<std::string> DialogueEvaluatorSettings::Keys() const {
    std::vector<std::string> names;
    for (const auto& [name, evaluator] : _evaluators) names.push_back(name);
    return names;
}

std::shared_ptr<DialogueEvaluator> DialogueEvaluatorSettings::GetEvaluator(std::string_view name) const {
    auto found = _evaluators.find(name);
    return found != _evaluators.end() ? found->second : nullptr;
}

void DialogueEvaluatorSettings::ReportWrongType(const DialogueEvaluator& evaluator, const Engine::TypeInfo& wanted) {
    Refuse("Dialogue", "Macro Evaluator '{}' is not type {} but was type {}", evaluator.FunctionName(), wanted.Name(),
           TypeNameOf(evaluator));
}

}  // namespace Vantor
