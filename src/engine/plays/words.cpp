#include "engine/plays/words.h"

#include <cmath>
#include <stdexcept>

#include "engine/console/console.h"
#include "engine/core/application.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/texture.h"
#include "engine/input/input.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"

namespace Engine::Plays {
namespace {

using Finder = Spot (*)(std::string_view path);

/// Takes a path, or X and Y, off the front of the line.
SpotFinder TakePlace(std::string& line, Finder find) {
    auto [word, rest] = SplitOffWord(line);
    if (word.empty()) throw std::invalid_argument("needs a path, or X and Y");
    line = rest;
    if (!ParseReal(word)) return [find, path = word] { return find(path); };
    auto [y, behind] = SplitOffWord(rest);
    line = behind;
    const Vector2 place{static_cast<float>(NumberIn(word)), static_cast<float>(NumberIn(y))};
    return [place] { return Spot{place * (float(Drawing::Current().Screen().Height()) / Screen::StandardHeight)}; };
}

void ExpectEnd(const std::string& rest) {
    if (!rest.empty()) throw std::invalid_argument("\"" + rest + "\" is too much");
}

/// All of the line, so a path may have blanks here.
SpotFinder WholePlace(std::string line, Finder find) {
    if (!line.empty() && !ParseReal(SplitOffWord(line).first)) return [find, line] { return find(line); };
    SpotFinder place = TakePlace(line, find);
    ExpectEnd(line);
    return place;
}

Move DragWord(std::string line) {
    const SpotFinder from = TakePlace(line, TouchSpot), to = TakePlace(line, ShownSpot);
    return Drag(from, to, line.empty() ? 0.5 : NumberIn(line));
}

Move MoveWord(std::string line) {
    const SpotFinder to = TakePlace(line, ShownSpot);
    return PointerMove(to, line.empty() ? 0 : NumberIn(line));
}

Move Feeding(InputEvent event) {
    return Once([event] { RunState<Input>().Feed(event); });
}

Move KeyWord(const std::string& name) {
    const Key key = KeyNamed(name);
    if (key == Key::None) throw std::invalid_argument("there is no key \"" + name + "\"");
    return InTurn({Feeding({.What = InputEvent::Kind::KeyDown, .Key = key}),
                   Feeding({.What = InputEvent::Kind::KeyUp, .Key = key})});
}

/// Of what a window shows, not of something that has only half come.
Move PictureWord(const std::string& file) {
    return Await([file]() -> std::string {
        if (Drawing::Current().IsPictureKept()) return "something new comes all the time";
        if (!Drawing::Current().FinishedPicture().SavePng(file))
            throw std::runtime_error("the picture could not be saved");
        return "";
    });
}

void PrintTargets() {
    for (const Target& target : Targets()) LogInformation(PathOf(target.Object.Get()));
}

void RunCommand(const std::string& line) {
    std::string reply;
    if (!RunState<Console>().Run(line, reply)) throw std::runtime_error(reply);
    if (!reply.empty()) LogInformation(reply);
}

}  // namespace

Words::Words() {
    Add("wait", [](const std::string& seconds) { return Pause(NumberIn(seconds)); });
    for (const char* name : {"tap", "press"})
        Add(name, [](const std::string& place) { return Tap(WholePlace(place, TouchSpot)); });
    Add("down", [](const std::string& place) { return PointerDown(WholePlace(place, TouchSpot)); });
    Add("move", MoveWord);
    Add("up", [](const std::string&) { return PointerUp(); });
    Add("drag", DragWord);
    Add("key", KeyWord);
    Add("type", [](const std::string& text) { return Feeding({.What = InputEvent::Kind::Typed, .Text = text}); });
    Add("picture", PictureWord);
    Add("targets", [](const std::string&) { return Once(PrintTargets); });
    Add("until", [this](const std::string& condition) { return Await([=, this] { return WhyNot(condition); }); });
    Add("expect", [this](const std::string& condition) {
        return Once([=, this] {
            if (const std::string why = WhyNot(condition); !why.empty()) throw std::runtime_error(why);
        });
    });
    Add("if", [this](const std::string& line) { return IfWord(line); });
}

Move Words::IfWord(const std::string& line) const {
    const std::size_t colon = line.find(": ");
    if (colon == std::string::npos) throw std::invalid_argument("needs a condition, a colon and a line");
    return [this, condition = line.substr(0, colon), then = MoveFor(line.substr(colon + 2)), holds = false]() mutable {
        holds = holds || WhyNot(condition).empty();
        return !holds || then();
    };
}

Move Words::MoveFor(const std::string& line) const {
    const auto [name, rest] = SplitOffWord(line);
    const auto word = _words.find(name);
    return word != _words.end() ? word->second(rest) : Once([line] { RunCommand(line); });
}

std::string Words::WhyNot(const std::string& condition) const {
    const auto [word, rest] = SplitOffWord(condition);
    const bool isOwn = word == "not" || word == "shown" || word == "text";
    if (isOwn ? rest.empty() : word.empty() || !GameCondition)
        throw std::invalid_argument("\"" + condition + "\" is no condition");
    if (word == "not") return WhyNot(rest).empty() ? "it is so" : "";
    if (word == "shown") return ShownSpot(rest).Obstacle;
    if (word == "text") return IsTextShown(rest) ? "" : "no label shows that";
    return GameCondition(condition) ? "" : "it is not so";
}

std::pair<std::string, std::string> SplitOffWord(std::string_view line) {
    const std::size_t blank = std::min(line.find(' '), line.size());
    return {std::string(line.substr(0, blank)), std::string(Trimmed(line.substr(blank)))};
}

double NumberIn(std::string_view text) {
    const std::optional<double> number = ParseReal(text);
    if (!number || !std::isfinite(static_cast<float>(*number)))
        throw std::invalid_argument("\"" + std::string(text) + "\" is no number");
    return *number;
}

}  // namespace Engine::Plays
