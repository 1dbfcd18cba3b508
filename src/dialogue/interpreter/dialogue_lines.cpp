// How the interpreter runs the lines of one node.

#include <fmt/format.h>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/script/script_errors.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/service/script_dialogue_adapter.h"
#include "engine/core/log.h"
#include "engine/types/text.h"

namespace Vantor {
namespace {

using ScriptSyntax::LineKind;

/// Where a list of lines stands in an if-block.
enum class ParseIfState {
    // Plain lines run. This holds before the first header and again after the line that ends the
    // block.
    AddLines,
    /// No branch has run yet.
    SkipToNextElse,
    // A branch has run, so the remaining ones are passed over without evaluating their conditions.
    SkipToEndIf
};

/// Whether the branch below a header runs, and the state after it.
bool EnterBranch(const DialogueLine& header, LineKind kind, ParseIfState& state) {
    // An else runs only if a header before it failed. One that follows no header at all is
    // skipped, as the state is then still AddLines.
    if (kind == LineKind::Else && state != ParseIfState::SkipToNextElse) return false;
    if (kind == LineKind::ElseIf && state == ParseIfState::SkipToEndIf) return false;
    const bool runs = kind == LineKind::Else || Dialogue::EvaluateIf(header.text);
    // With a false if, a true else-if and an else, the state goes to SkipToNextElse, then to
    // SkipToEndIf, and the else is refused.
    state = runs ? ParseIfState::SkipToEndIf : ParseIfState::SkipToNextElse;
    return runs;
}

/// One that is never closed is reported.
std::optional<ScriptSyntax::CommandParts> ReadCommand(std::string_view line) {
    // Parts without a closing bracket are reported but still returned, so a caller that depends on
    // the end must test IsClosed.
    const std::optional<ScriptSyntax::CommandParts> parts = ScriptSyntax::FindCommand(line);
    if (parts && !parts->IsClosed) Dialogue::LogDialogueError("A '<<' is never closed by '>>'");
    return parts;
}

}  // namespace

// Works through the block from the front, and each round has to take at least one line off or the
// loop would not end. The state belongs to this call alone: an if-block inside a branch is handled
// by the RunLines that RunNested starts. The block is a view, so the lines behind it must outlive
// the task.
Engine::Task Dialogue::RunLines(LineBlock lines, int startLineIndex) {
    ParseIfState state = ParseIfState::AddLines;
    while (!lines.empty()) {
        const Line& line = lines.front();
        LookAt(line);
        const LineKind kind = ScriptSyntax::KindOf(line.text);
        if (kind == LineKind::If || kind == LineKind::ElseIf || kind == LineKind::Else) {
            // The branch is taken off before its condition is looked at, so a refused one is
            // skipped as a whole.
            const LineBlock branch = TakeBranch(lines);
            if (EnterBranch(line, kind, state)) co_await RunNested(branch, startLineIndex);
        } else if (kind == LineKind::Option) {
            co_await RunOptionGroup(TakeOptionGroup(lines));
        } else {
            lines = lines.subspan(1);
            // Plain lines that stand between a branch and the end of the if-block are dropped,
            // because the state is not AddLines there.
            if (kind == LineKind::EndIf) state = ParseIfState::AddLines;
            else if (state == ParseIfState::AddLines) co_await RunLine(line, startLineIndex);
        }
    }
}

Engine::Task Dialogue::RunNested(LineBlock lines, int startLineIndex) {
    co_await Engine::NextFrame();
    co_await RunLines(lines, startLineIndex);
}

LineBlock Dialogue::TakeBranch(LineBlock& lines) const {
    const LineBlock branch = ScriptSyntax::GetIfBlock(lines);
    if (branch.empty()) LogDialogueError(" Dialogue IF-Block has no contents, was this right?");
    // The one extra line is the header: a branch of 3 lines takes 4 off. An empty branch still
    // takes off its header, which keeps RunLines moving.
    lines = lines.subspan(branch.size() + 1);
    return branch;
}

// Fills _options and returns the block below each offered option. Both lists grow together, so an
// index into one is valid for the other, and RunOptionGroup relies on that.
std::vector<LineBlock> Dialogue::TakeOptionGroup(LineBlock& lines) {
    const std::vector<ScriptSyntax::OptionLines> group = ScriptSyntax::GetOptionGroup(lines);
    // Without a group the option line is dropped by itself, or RunLines would meet it again
    // forever.
    if (group.empty()) lines = lines.subspan(1);
    // Anything gathered before goes too, links included, so that the first option here has index 0
    // like its block.
    _options.clear();
    std::vector<LineBlock> blocks;
    for (const auto& [line, block] : group) {
        // The lines are taken off before the condition is tested, so a refused option does not
        // leave its block behind to be run as ordinary lines.
        lines = lines.subspan(block.size() + 1);
        LookAt(*line);
        // Skips the indentation and two more characters. With tabs at 1 the text begins at index
        // 3.
        const std::string_view written = line->text.substr(line->tabs + 2);
        const auto condition = ReadCommand(written);
        // A closed command on an option is its condition. An option whose command is never closed
        // is offered without a test.
        if (condition && condition->IsClosed && !EvaluateIf(written)) continue;
        AddOption({.text = std::string(Engine::Trimmed(condition ? condition->Text() : written)),
                   .key = GetDialogueKey(_filename, *line, false),
                   .line = *line});
        blocks.push_back(block);
    }
    return blocks;
}

Engine::Task Dialogue::RunOptionGroup(std::vector<LineBlock> blocks) {
    if (blocks.empty()) {
        LogDialogueError(
            "There is no option to offer. Options are indented with spaces, and one must be free of conditions");
        Listeners().OnOptionlessChat();
        co_return;
    }
    // Any result other than Done means that nothing was chosen, and then no block runs.
    const bool wasAnswered = co_await PresentOptions() == Engine::TaskResult::Done;
    // Cleared before the chosen block runs, so that links inside it start from an empty list.
    _options.clear();
    // The start index of 0 makes the lines below the answer due, even when the dialogue itself was
    // started further down.
    if (wasAnswered) co_await RunNested(blocks.at(_currentOption), 0);
}

Engine::Task Dialogue::RunLine(Line line, int startLineIndex) {
    while (_implementation->IsCoroutinePaused()) co_await Engine::NextFrame();
    StoreLineIndex(line.index);
    if (ScriptSyntax::KindOf(line.text) == LineKind::Link) co_return AddLink(line);

    std::string text;
    const auto command = ReadCommand(line.text);
    if (command) {
        const std::string rest(Engine::Trimmed(command->Text()));
        // Only the first command is kept. Further ones are cut out of the spoken text and
        // reported, not run.
        text = ScriptSyntax::WithoutCommands(rest);
        if (text != rest)
            LogDialogueError("Of the commands on a line only the first runs. Give each of the others its own line");
    } else {
        const ScriptSyntax::Speech speech = ScriptSyntax::SplitSpeaker(line.text);
        // Happens before the due test, so that a dialogue started in the middle still shows who
        // was speaking.
        if (speech.Speaker) co_await ShowSpeaker(std::string(*speech.Speaker));
        text = speech.Text;
    }

    const bool isDue = line.index >= startLineIndex;
    if (isDue && !text.empty()) {
        BeginShowing();
        co_await _implementation->Say(text, GetDialogueKey(_filename, line, false));
        _isToBeRead = false;
    }
    // Moves on after the text but before the command. A dialogue started again from the stored
    // index while the command is under way therefore does not repeat this line.
    StoreLineIndex(line.index + 1);
    if (isDue && command) co_await RunCommand(std::string(Engine::Trimmed(command->Command)));
}

Engine::Task Dialogue::RunCommand(std::string command) {
    if (command.empty()) co_return;
    // Only the first word counts, in any letter case. The progress is stored under the starting
    // node, not the node that holds the command.
    if (Engine::EqualsIgnoringCase(ScriptSyntax::Pieces(command, ' ').front(), "end"))
        _implementation->SetVar(ProgressVariable(_startingNode), EndedForGood);
    else co_await _implementation->RunCommand(command);
}

void Dialogue::AddLink(const Line& line) {
    const std::optional<ScriptSyntax::Link> link = ScriptSyntax::FindLink(line.text);
    if (!link) return LogDialogueError("A '[[' is never closed by ']]'");
    Option option{.nodeTitle = std::string(link->Node), .key = GetDialogueKey(_filename, line, true), .line = line};
    // From the script's own words: a translation, which may have been downloaded, runs nothing.
    ExtractMacros(link->Text, option.text, option.macros);
    AddOption(std::move(option));
}

void Dialogue::AddOption(Option option) {
    // Logged before the option is moved into the list, as its texts can't be relied on after that.
    Engine::LogInformation(
        fmt::format("#OPTIONS# Creating option for title {} with text: {}", option.nodeTitle, option.text));
    _options.push_back(std::move(option));
}

// Splits "Leave <<fade 2>>" into the text "Leave" and the macro "<<fade 2>>". The result is also
// true when the brackets stand in the wrong order, so only the macros tell whether one was found.
bool Dialogue::ExtractMacros(std::string_view rawText, std::string& text, std::vector<std::string>& macros) const {
    // Set at once, so that the early returns below leave a text to show.
    text = rawText;
    if (const std::size_t open = rawText.find("<<"); open != rawText.npos && rawText.find(">>") < open) {
        LogDialogueError(fmt::format(
            "ExtraMacro found that the END macro chars '>>' were before ''<<. Cannot parse the raw text: {}", rawText));
        return true;
    }
    const auto parts = ReadCommand(rawText);
    if (!parts) return false;
    text = Engine::Trimmed(ScriptSyntax::WithoutCommands(parts->Text()));
    if (!parts->IsClosed) return false;

    std::string command(parts->Command);
    if (ScriptDialogueAdapter::Texts keys, values; rawText.find('%') != rawText.npos)
        command = ScriptDialogueAdapter::getGameData(std::move(command), keys, values);
    // The brackets are put back, a form that RunCustomMacro accepts. The list is replaced and
    // holds one macro.
    macros = {"<<" + command + ">>"};
    LogDialogueError(fmt::format(" Extracted macro: {} and text: {} from the rawLine (follows):\n{}", macros.front(),
                                 text, rawText));
    return true;
}

// TakeOptionGroup calls this for each option too, so after a group the last option is the one
// remembered.
void Dialogue::LookAt(const Line& line) {
    _lastLineIndex = line.index;
    _lastLineText = Engine::Trimmed(line.text);
}

void Dialogue::StoreLineIndex(int index) const {
    // Without a variable name nothing is stored. Otherwise the name must be a known property, or
    // SetVar reports an error.
    if (!_varLineIndex.empty()) _implementation->SetVar(_varLineIndex, index);
}

}  // namespace Vantor
