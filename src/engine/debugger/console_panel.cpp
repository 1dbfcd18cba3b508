/*
 * Connects a text input to the console: submitted lines are run, echoed and kept as history, and
 * typing offers completions. Output from commands, including what they log while running, goes
 * through Print(), which rebuilds the visible text from a limited number of lines. Suggestions and
 * history both fill the input through Take().
 */
#include "engine/debugger/console_panel.h"

#include "engine/console/console.h"
#include "engine/core/application.h"
#include "engine/debugger/debugger_elements.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

constexpr std::size_t ConsoleLinesKept = 120, SuggestionsShown = 6;

}  // namespace

void ConsolePanel::EngineCreated() {
    _input->OnSubmitted.Add({this, &ConsolePanel::Submit});
    _input->OnValueChanged.Add({this, &ConsolePanel::Suggest});
    // Macros answer by the log.
    Application::Current().Log.MessageReceived.Add({this, [this](const LogEntry& entry) {
                                                        if (_isRunning) Print(entry.Text);
                                                    }});
    Print("\"help\" lists the commands.");
}

void ConsolePanel::KeyStruck(KeyEvent& event) {
    const Key key = event.Stroke.Key;
    if (key == Key::Escape) GameObject()->Active(false);
    else if (key == Key::Up || key == Key::Down) Recall(key == Key::Up ? -1 : 1);
    else if (key != Key::Tab) return;
    else if (!_suggestedLines.empty()) Take(_suggestedLines.front());
    event.IsUsed = true;
}

void ConsolePanel::Submit(std::string line) {
    if (Trimmed(line).empty()) return;
    _history.push_back(line);
    // One past the newest line, so the first Up brings back the line just entered.
    _recalled = static_cast<int>(_history.size());
    _input->Text("");
    Print("> " + line);
    // While this is set, log messages are printed too, so they appear between the echoed line and
    // the reply.
    _isRunning = true;
    const std::string reply = RunState<Console>().Run(line);
    _isRunning = false;
    Print(reply);
}

void ConsolePanel::Print(std::string_view text) {
    // "a\nb" gives two entries. After the last piece end is npos, which makes substr take the rest
    // and ends the loop. The limit counts these lines, not calls.
    for (std::size_t start = 0, end = 0; end != text.npos; start = end + 1) {
        end = text.find('\n', start);
        _printed.emplace_back(text.substr(start, end - start));
    }
    while (_printed.size() > ConsoleLinesKept) _printed.pop_front();
    std::string all;
    for (const std::string& line : _printed) all += line + "\n";
    _output->Text(std::string(Trimmed(all)));
    _output->RectTransform()->Parent()->GameObject()->RectTransform()->AnchoredPosition({});
}

void ConsolePanel::Suggest(const std::string& typed) {
    DebuggerElements::Clear(_suggestionList);
    _suggestedLines.clear();
    if (typed.empty()) return;

    const Console& console = RunState<Console>();
    const std::size_t blank = typed.find(' ');
    const bool isCommand = blank == typed.npos;
    std::vector<std::string> words = isCommand ? console.CompleteName(typed) : console.Complete(typed);
    // The minimum matters, as resize would otherwise fill a short list with empty words.
    words.resize(std::min(words.size(), SuggestionsShown));
    for (const std::string& word : words) {
        // A word replaces everything after the first blank: "load le" with the word "level"
        // becomes "load level ". The blank at the end lets typing go on.
        _suggestedLines.push_back((isCommand ? word : typed.substr(0, blank + 1) + word) + " ");
        DebuggerElements::AddButton(_suggestionList, word, word, {this, &ConsolePanel::Take, _suggestedLines.back()});
    }
}

void ConsolePanel::Take(std::string line) {
    _input->Text(line);
    _input->Select();
    KeyEvent toTheEnd{.Stroke = {.Key = Key::End}};
    _input->KeyStruck(toTheEnd);
}

void ConsolePanel::Recall(int step) {
    const int count = static_cast<int>(_history.size());
    // The position equal to count stands for an empty line. With 3 lines, Up goes from 3 to 2, the
    // newest, and stops at 0; Down from 2 empties the input.
    _recalled = std::clamp(_recalled + step, 0, count);
    Take(_recalled < count ? _history[_recalled] : "");
}

}  // namespace Engine
