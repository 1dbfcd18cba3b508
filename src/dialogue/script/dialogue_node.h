#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Vantor {

/// Red counts as protective, yellow as informative, green as positive.
enum class NodeColor { Unused1, Unused2, Green, Yellow, Unused3, Unused4, Unused5, Red, Unused6, Unused7 };
/// Those that count in the statistics.
enum class ValidNodeColor { Green = 2, Yellow = 3, Red = 7 };

/// One passage of a script.
struct DialogueNode {
    std::string title;
    /// The body, with LF between its lines.
    std::string text;
    /// Words between spaces; the first may name a handler that plays the node in its own way.
    std::string tag;
    NodeColor color = NodeColor::Unused1;
    /// In this game; never stored.
    int Visits = 0;
    bool IsVisited = false;

    void Visit() {
        ++Visits;
        IsVisited = true;
    }
};
using DialogueNodes = std::vector<std::shared_ptr<DialogueNode>>;

/// A line of a body as it was written. It looks into its node.
struct DialogueLine {
    std::string_view nodeTitle;
    std::string_view text;
    /// Among the lines that are not empty.
    int index = 0;
    /// How many spaces it begins with.
    int tabs = 0;
};

/// Lines that follow each other: a body, a branch, or what an option leads to.
using LineBlock = std::span<const DialogueLine>;

/// An answer that the player can give.
struct DialogueOption {
    /// Empty for a jump.
    std::string text;
    /// Empty where the lines below the option follow.
    std::string nodeTitle;
    /// Of its translations.
    std::string key;
    /// What the marks in its text stand for, once it is shown.
    std::vector<std::string> chosen;
    /// Run when it is chosen; each still between its angle brackets.
    std::vector<std::string> macros;
    /// Where it is written.
    DialogueLine line;
};

}  // namespace Vantor
