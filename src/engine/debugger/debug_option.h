#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

/// A control or a button of the debugger. Values go in and out as text: "True", "12", the name of a choice.
struct DebugOption {
    enum class Kind { Action, Toggle, Number, Choice, Text };
    struct Range {
        double Minimum, Maximum;
    };

    std::string Name;
    Kind What = Kind::Action;
    std::function<void()> Run;
    std::function<std::string()> Get;
    /// Without one it is only shown.
    std::function<void(const std::string&)> Set;
    std::vector<std::string> Choices;

    std::string Category = "Default";
    /// Lower ones come first; equal ones keep their order.
    int SortPriority = 0;
    /// In place of the name, which is shown with blanks between its words.
    std::string DisplayName;
    bool IsHidden = false;
    /// The action, as a rule a hidden one, that a button beside the value runs.
    std::string Utility;
    /// A number that is typed is brought to a multiple of the one, and into the other.
    int Increment = 1;
    std::optional<Range> NumberRange;
};

}  // namespace Engine
