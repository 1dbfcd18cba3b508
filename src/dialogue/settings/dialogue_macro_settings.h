#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/settings/macro_executor.h"
#include "engine/core/ordered_map.h"
#include "engine/core/type_of.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

/// Macros by their keywords, whose letter case does not count.
class DialogueMacroSettings {
  public:
    /// One without a keyword, or with one that is taken, is reported and left out.
    void AddMacroExecutor(std::shared_ptr<MacroExecutor> executor);
    void ReplaceMacroExecutor(std::shared_ptr<MacroExecutor> executor);
    bool Exists(std::string_view name) const { return _macroExecutors.contains(name); }
    std::vector<std::string> Keys() const;

    /// None, and reported, without one of that keyword and type.
    std::shared_ptr<MacroExecutor> GetMacroExecutor(std::string_view name) const;
    template <class T>
    std::shared_ptr<T> GetMacroExecutor(std::string_view name) const {
        const std::shared_ptr<MacroExecutor> found = GetMacroExecutor(name);
        std::shared_ptr<T> typed = std::dynamic_pointer_cast<T>(found);
        if (found && !typed) ReportWrongType(*found, Engine::TypeOf<T>());
        return typed;
    }

  private:
    static void ReportWrongType(const MacroExecutor& executor, const Engine::TypeInfo& wanted);

    Engine::OrderedMap<std::string, std::shared_ptr<MacroExecutor>, IgnoringCase, IgnoringCase> _macroExecutors;
};

}  // namespace Vantor
