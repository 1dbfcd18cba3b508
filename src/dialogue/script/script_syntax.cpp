#include "dialogue/script/script_syntax.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/types/text.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::ScriptSyntax {
namespace {

/// "<<keyword" or "<< keyword".
bool Opens(std::string_view text, std::string_view keyword) {
    if (!text.starts_with("<<")) return false;
    return BeginsWith(text.substr(text.starts_with("<< ") ? 3 : 2), keyword);
}

bool HasKeyword(std::string_view line, std::string_view keyword) {
    for (std::size_t at = 0; (at = line.find("<<", at)) != line.npos; ++at)
        if (Opens(line.substr(at), keyword)) return true;
    return false;
}

}  // namespace

LineKind KindOf(std::string_view line) {
    if (HasKeyword(line, "if")) return LineKind::If;
    if (HasKeyword(line, "elseif") || HasKeyword(line, "else if")) return LineKind::ElseIf;
    if (HasKeyword(line, "else")) return LineKind::Else;
    if (HasKeyword(line, "endif")) return LineKind::EndIf;
    if (Engine::Trimmed(line).starts_with("->")) return LineKind::Option;
    if (line.find("[[") != line.npos) return LineKind::Link;
    return line.find("<<") != line.npos ? LineKind::Command : LineKind::Speech;
}

std::vector<DialogueLine> SplitLines(const DialogueNode& node) {
    std::vector<std::string_view> pieces = Pieces(node.text, '\n');
    if (std::ssize(pieces) > MostLines) pieces.resize(MostLines);
    std::vector<DialogueLine> lines;
    for (std::string_view piece : pieces)
        if (!piece.empty())
            lines.push_back({node.title, piece, static_cast<int>(lines.size()), GetNumLeadingTabSpaces(piece)});
    return lines;
}

int GetNumLeadingTabSpaces(std::string_view line) {
    return static_cast<int>(std::min(line.find_first_not_of(' '), line.size()));
}

LineBlock GetIfBlock(LineBlock lines) {
    const int indentation = lines.front().tabs;
    const LineBlock below = lines.subspan(1);
    int depth = 1;
    for (std::size_t i = 0; i < below.size(); ++i) {
        if (below[i].tabs != indentation) continue;
        const std::string_view text = below[i].text.substr(indentation);
        if (Opens(text, "if")) ++depth;
        // Also the command "end" closes a block: scripts that repeat rely on it.
        else if (Opens(text, "end") ? --depth == 0 : depth == 1 && Opens(text, "else")) return below.first(i);
    }
    return below;
}

std::vector<OptionLines> GetOptionGroup(LineBlock lines) {
    const int indentation = lines.front().tabs;
    std::vector<OptionLines> group;
    while (!lines.empty() && lines[0].tabs == indentation && lines[0].text.substr(indentation).starts_with("->")) {
        std::size_t end = 1;
        while (end < lines.size() && lines[end].tabs > indentation) ++end;
        group.push_back({&lines[0], lines.subspan(1, end - 1)});
        lines = lines.subspan(end);
    }
    return group;
}

std::optional<CommandParts> FindCommand(std::string_view line) {
    const std::size_t open = line.find("<<");
    if (open == line.npos) return std::nullopt;
    const std::size_t close = line.find(">>", open + 2);
    if (close == line.npos) return CommandParts{.Before = line.substr(0, open)};
    return CommandParts{line.substr(0, open), line.substr(open + 2, close - open - 2), line.substr(close + 2), true};
}

std::string WithoutCommands(std::string text) {
    for (std::optional<CommandParts> parts; (parts = FindCommand(text)) && parts->IsClosed;)
        text = std::string(Engine::Trimmed(parts->Text()));
    return text;
}

std::optional<Link> FindLink(std::string_view line) {
    const std::size_t open = line.find("[[");
    const std::size_t close = open == line.npos ? line.npos : line.find("]]", open + 2);
    if (close == line.npos) return std::nullopt;
    const std::string_view inner = line.substr(open + 2, close - open - 2);
    const std::size_t bar = inner.find('|');
    if (bar == inner.npos) return Link{{}, Engine::Trimmed(inner)};
    return Link{inner.substr(0, bar), Engine::Trimmed(inner.substr(bar + 1))};
}

Speech SplitSpeaker(std::string_view line) {
    line = Engine::Trimmed(line);
    const std::size_t colon = line.find_first_of(": ");
    if (colon == line.npos || line[colon] != ':') return {std::nullopt, line};
    return {line.substr(0, colon), Engine::Trimmed(line.substr(colon + 1))};
}

int LineNumberIn(std::string_view body, std::string_view line) {
    const std::vector<std::string_view> pieces = Pieces(Engine::Trimmed(body), '\n');
    line = Engine::Trimmed(line);
    int number = static_cast<int>(pieces.size()) - 1;
    while (number >= 0 && !StringExtensions::EqualsInvariant(Engine::Trimmed(pieces[number]), line)) --number;
    return number;
}

std::string TextKey(std::string_view file, std::string_view nodeTitle, int lineNumber, bool isExit) {
    return fmt::format("{}_{}_Line_{}_{}", file, nodeTitle, lineNumber, isExit ? "Exit" : "Text");
}

std::vector<std::string_view> Pieces(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (std::size_t at; (at = text.find(separator)) != text.npos; text.remove_prefix(at + 1))
        pieces.push_back(text.substr(0, at));
    pieces.push_back(text);
    return pieces;
}

bool BeginsWith(std::string_view text, std::string_view keyword) {
    return Engine::EqualsIgnoringCase(text.substr(0, keyword.size()), keyword);
}

}  // namespace Vantor::ScriptSyntax
