#include "engine/app/console_script.h"

#include <fstream>
#include <stdexcept>

#include "engine/console/console.h"
#include "engine/core/application.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/input/input.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

using Kind = InputEvent::Kind;

double NumberIn(std::string_view text) {
    std::optional<double> number = ParseReal(text);
    if (!number) throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
    return *number;
}

Vector2 PlaceIn(std::string_view text) {
    std::size_t blank = text.find(' ');
    if (blank == std::string_view::npos) throw std::invalid_argument("needs X and Y");
    return {static_cast<float>(NumberIn(text.substr(0, blank))), static_cast<float>(NumberIn(text.substr(blank)))};
}

Key KeyIn(const std::string& name) {
    Key key = KeyNamed(name);
    if (key == Key::None) throw std::invalid_argument("there is no key \"" + name + "\"");
    return key;
}

}  // namespace

ConsoleScript::ConsoleScript(const std::string& file) : _file(file) {
    std::ifstream stream(file);
    for (std::string line; std::getline(stream, line);)
        if (!Trimmed(line).empty()) _lines.emplace_back(Trimmed(line));
    if (!stream.eof()) throw std::runtime_error("The console lines \"" + file + "\" cannot be read");
}

bool ConsoleScript::IsDue() const {
    const Clock& clock = Application::Current().Clock;
    return clock.FrameCount() >= _dueFrame && clock.RealTime() >= _dueTime;
}

void ConsoleScript::Next() {
    if (_next == _lines.size() || !IsDue()) return;
    const std::string& line = _lines[_next++];
    try {
        Run(line);
    } catch (const std::exception& problem) {
        ++_failures;
        LogError(_file + ": \"" + line + "\": " + problem.what());
    }
}

void ConsoleScript::CheckSuccess() const {
    if (_failures > 0) throw std::runtime_error(_file + ": " + std::to_string(_failures) + " console lines failed");
    if (_next < _lines.size()) throw std::runtime_error(_file + ": the game ended before \"" + _lines[_next] + "\"");
}

void ConsoleScript::Run(const std::string& line) {
    std::size_t blank = std::min(line.find(' '), line.size());
    if (RunWord(line.substr(0, blank), std::string(Trimmed(line.substr(blank))))) return;
    std::string reply;
    if (!RunState<Console>().Run(line, reply)) throw std::runtime_error(reply);
    if (!reply.empty()) LogInformation(reply);
}

bool ConsoleScript::RunWord(std::string_view word, const std::string& argument) {
    Application& application = Application::Current();
    Input& input = RunState<Input>();
    if (word == "wait") {
        _dueTime = application.Clock.RealTime() + NumberIn(argument);
    } else if (word == "press") {
        input.Feed({Kind::PointerDown, PlaceIn(argument)});
        input.Feed({Kind::PointerUp, PlaceIn(argument)});
        _dueFrame = application.Clock.FrameCount() + 2;
    } else if (word == "down") {
        input.Feed({Kind::PointerDown, PlaceIn(argument)});
    } else if (word == "move") {
        input.Feed({Kind::PointerMoved, PlaceIn(argument)});
    } else if (word == "up") {
        input.Feed({Kind::PointerUp, input.Pointer()});
    } else if (word == "key") {
        input.Feed({.What = Kind::KeyDown, .Key = KeyIn(argument)});
        input.Feed({.What = Kind::KeyUp, .Key = KeyIn(argument)});
        _dueFrame = application.Clock.FrameCount() + 2;
    } else if (word == "type") {
        input.Feed({.What = Kind::Typed, .Text = argument});
    } else if (word == "picture") {
        if (!Drawing::Current().FinishedPicture().SavePng(argument))
            throw std::runtime_error("the picture could not be saved");
    } else if (word == "quit") {
        application.Quit();
        _next = _lines.size();
    } else {
        return false;
    }
    return true;
}

}  // namespace Engine
