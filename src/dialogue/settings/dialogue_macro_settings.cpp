/*
 * Keeps macro executors under their keywords and hands them out by name. Adding and replacing
 * first pass the same keyword check, and differ in what happens when the keyword is taken. The
 * typed lookup in the header builds on the untyped one here and calls ReportWrongType when the
 * cast fails.
 */
#include "dialogue/settings/dialogue_macro_settings.h"

#include "framework/core/refuse.h"

namespace Vantor {
namespace {

// Refuse is reached only for an empty keyword, and its false becomes the answer, so callers need
// no report of their own.
bool HasMacroKeyword(const MacroExecutor& executor, std::string_view verb) {
    return !executor.Keyword().empty() ||
           Refuse("Executor", "Could not {} dialogue macro executor of type ({})Because its keyword was null", verb,
                  executor.TypeName());
}

}  // namespace

void DialogueMacroSettings::AddMacroExecutor(std::shared_ptr<MacroExecutor> executor) {
    // The executor must not be null, since its keyword is read first. On a duplicate, emplace
    // leaves the earlier executor in place and its second value is false.
    if (HasMacroKeyword(*executor, "add") && !_macroExecutors.emplace(executor->Keyword(), executor).second)
        Refuse("Executor", "Macro already existed with key '{}", executor->Keyword());
}

void DialogueMacroSettings::ReplaceMacroExecutor(std::shared_ptr<MacroExecutor> executor) {
    // Also adds the executor when nothing has that keyword yet.
    if (HasMacroKeyword(*executor, "replace")) _macroExecutors.insert_or_assign(executor->Keyword(), executor);
}

std::vector<std::string> DialogueMacroSettings::Keys() const {
    std::vector<std::string> keywords;
    for (const auto& [keyword, executor] : _macroExecutors) keywords.push_back(keyword);
    return keywords;
}

std::shared_ptr<MacroExecutor> DialogueMacroSettings::GetMacroExecutor(std::string_view name) const {
    if (auto found = _macroExecutors.find(name); found != _macroExecutors.end()) return found->second;
    Refuse("Dialogue", "Macro Executor '{}' does not exist", name);
    return nullptr;
}

// Called only when an executor was found but has another type. A missing one has already been
// reported by the lookup, so each failure gives one report.
void DialogueMacroSettings::ReportWrongType(const MacroExecutor& executor, const Engine::TypeInfo& wanted) {
    Refuse("Dialogue", "Macro Executor '{}' is not type {} but was type {}", executor.Keyword(), wanted.Name(),
           executor.TypeName());
}

}  // namespace Vantor
