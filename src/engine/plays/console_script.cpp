#include "engine/plays/console_script.h"

#include <fmt/core.h>

#include <fstream>
#include <sstream>
#include <stdexcept>

#include "engine/core/application.h"
#include "engine/plays/words.h"
#include "engine/types/text.h"

namespace Engine {

ConsoleScript::ConsoleScript(std::string name, const std::string& text) : _name(std::move(name)) {
    std::istringstream stream(text);
    int number = 0;
    for (std::string line; ++number, std::getline(stream, line);)
        if (const std::string_view words = Trimmed(line); !words.empty() && !words.starts_with('#'))
            _lines.push_back({number, std::string(words)});
}

ConsoleScript ConsoleScript::FromFile(const std::string& file) {
    std::ifstream stream(file);
    std::string text;
    for (std::string line; std::getline(stream, line);) text += line + '\n';
    if (!stream.eof()) throw std::runtime_error("The console lines \"" + file + "\" cannot be read");
    return {file, text};
}

void ConsoleScript::Next() {
    _hasJustActed = false;
    if (IsOver()) return;
    try {
        if (!_move) Begin(_lines[_next++].Text);
        if (_move && _move()) _move = nullptr;
        _hasJustActed = true;
    } catch (const std::exception& problem) {
        Fail(_lines[_next - 1], problem.what());
        Application::Current().Quit();
    }
}

void ConsoleScript::Begin(const std::string& line) {
    if (line != "quit" && line != "restart") {
        _move = RunState<Plays::Words>().MoveFor(line);
        return;
    }
    Application::Current().Quit();
    _restarts = line == "restart";
    if (!_restarts) _next = _lines.size();
}

void ConsoleScript::End() {
    const std::size_t open = _move ? _next - 1 : _next;
    if (_failure.empty() && open < _lines.size()) Fail(_lines[open], "the game ended before it was done");
}

void ConsoleScript::Fail(const Line& line, const std::string& reason) {
    _failure = fmt::format("{}:{}: \"{}\": {}", _name, line.Number, line.Text, reason);
    _move = nullptr;
}

}  // namespace Engine
