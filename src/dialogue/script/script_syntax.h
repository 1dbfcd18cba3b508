#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/script/dialogue_node.h"

/// How the lines of a body are written; docs/dialogue.md tells it to authors. Results look into the text they are
/// given.
namespace Vantor::ScriptSyntax {

/// Of one body, empty ones included; what comes after them is ignored.
inline constexpr int MostLines = 2560;

/// A line is the first of these that it looks like.
enum class LineKind { If, ElseIf, Else, EndIf, Option, Link, Command, Speech };
LineKind KindOf(std::string_view line);

/// Those that are not empty.
std::vector<DialogueLine> SplitLines(const DialogueNode& node);
int GetNumLeadingTabSpaces(std::string_view line);

/// The branch below the header that `lines` begin with, without the line that ends it. Only keywords that are indented
/// like the header count.
LineBlock GetIfBlock(LineBlock lines);

/// An option, and the lines below it that are indented deeper.
struct OptionLines {
    const DialogueLine* Option;
    LineBlock Block;
};
/// The options that `lines` begin with; none when the first is indented by anything but spaces.
std::vector<OptionLines> GetOptionGroup(LineBlock lines);

/// "Hello <<wait 1>> again"
struct CommandParts {
    std::string_view Before, Command, After;
    /// Without its ">>" there is only what stands before.
    bool IsClosed = false;

    std::string Text() const { return std::string(Before).append(After); }
};
/// Of the first command; none without a "<<".
std::optional<CommandParts> FindCommand(std::string_view line);
std::string WithoutCommands(std::string text);

/// "[[Yes.|Agreed]]", or "[[Agreed]]" without a text.
struct Link {
    std::string_view Text, Node;
};
/// None unless it is closed.
std::optional<Link> FindLink(std::string_view line);

/// "Mum: Hello"
struct Speech {
    std::optional<std::string_view> Speaker;
    std::string_view Text;
};
Speech SplitSpeaker(std::string_view line);

/// The place of the last line of the body that reads like this one, empty ones counted; -1 without one.
int LineNumberIn(std::string_view body, std::string_view line);
/// "Story_Day_001_Arrival_Line_3_Text", under which the languages hold that line; "_Exit" for a link.
std::string TextKey(std::string_view file, std::string_view nodeTitle, int lineNumber, bool isExit);

/// Empty pieces included.
std::vector<std::string_view> Pieces(std::string_view text, char separator);
/// Letter case does not count.
bool BeginsWith(std::string_view text, std::string_view keyword);

}  // namespace Vantor::ScriptSyntax
