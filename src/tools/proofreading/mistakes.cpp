#include "tools/proofreading/mistakes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold {
namespace {

/// "12.5 STORAGE: Pictures/..." is for who reads a log; here every line begins with its file.
std::string_view WithoutCategory(std::string_view line) {
    const std::size_t colon = line.find(": ");
    const std::string_view head = line.substr(0, colon);
    const bool isCategory = colon != line.npos && head.find_first_of("abcdefghijklmnopqrstuvwxyz/") == head.npos;
    return isCategory ? line.substr(colon + 2) : line;
}

/// Files are called by their path below the content folder.
std::string WithoutRoots(std::string line) {
    for (const auto& root : Engine::Application::Current().Settings().ContentRoots) {
        std::error_code ignored;
        const std::string folder = std::filesystem::canonical(root, ignored).string() + "/";
        for (std::size_t at = 0; folder.size() > 1 && (at = line.find(folder, at)) != line.npos;)
            line.erase(at, folder.size());
    }
    return line;
}

/// As a whole name: "Pond" is not in "Story_Day_002@Pond".
bool HasWord(std::string_view text, std::string_view word) {
    constexpr std::string_view Marks = "_/@#";
    const auto isPart = [&](std::size_t at) {
        return at < text.size() &&
               (std::isalnum(static_cast<unsigned char>(text[at])) || Marks.find(text[at]) != Marks.npos);
    };
    for (std::size_t at = 0; (at = text.find(word, at)) != text.npos; ++at)
        if (!isPart(at - 1) && !isPart(at + word.size())) return true;
    return false;
}

}  // namespace

Mistakes::Mistakes()
    : _listener([this](const Engine::LogEntry& entry) {
          if (!IsListening || entry.Level != Engine::LogLevel::Error) return;
          const std::string line = WithoutRoots(std::string(WithoutCategory(entry.Text)));
          if (line.find(Context) == line.npos) Note(Context, line);
          else Note(line);
      }) {
    Engine::Log& log = Engine::Application::Current().Log;
    log.MessageReceived.Add(_listener);
    _echoed = std::exchange(log.Echo, false);
}

Mistakes::~Mistakes() {
    Engine::Log& log = Engine::Application::Current().Log;
    log.MessageReceived.Remove(_listener);
    log.Echo = _echoed;
}

void Mistakes::Note(std::string_view mistake) {
    const std::size_t colon = mistake.find(": ");
    if (colon == mistake.npos) Note("", mistake);
    else Note(mistake.substr(0, colon), mistake.substr(colon + 2));
}

void Mistakes::Note(std::string_view place, std::string_view problem, std::string_view kind) {
    if (problem.empty()) return;
    std::string mistake(place);
    Group* group = kind.empty() ? FindLack(place, problem) : nullptr;
    if (!group) {
        group = &GroupOf(kind.empty() ? problem : kind);
        mistake.append(place.empty() ? "" : ": ").append(problem);
    }
    if (std::ranges::count(group->Mistakes, mistake) == 0) group->Mistakes.push_back(std::move(mistake));
}

Mistakes::Group& Mistakes::GroupOf(std::string_view kind, const std::string& copy) {
    const auto known = std::ranges::find(_groups, kind, &Group::Kind);
    return known != _groups.end() ? *known : _groups.emplace_back(Group{std::string(kind), copy, {}});
}

Mistakes::Group* Mistakes::FindLack(std::string_view place, std::string_view problem) {
    // What follows is a suggestion.
    problem = problem.substr(0, std::min(problem.find("closest"), problem.find("Closest")));
    for (const ShortCopy& copy : _copies) {
        // Nodes are called by plain words, such as "Morning", and each script has its own.
        const bool isScript = copy.File.native().starts_with("Dialogue/");
        if (isScript && !(HasWord(problem, "node") && place.find(copy.File.stem().native()) != place.npos)) continue;
        for (const std::string& name : copy.Lacking) {
            if (!HasWord(problem, name)) continue;
            const std::string file = copy.File.filename();
            return &GroupOf(fmt::format("your {} lacks \"{}\", which the shipped file has", file, name), file);
        }
    }
    return nullptr;
}

std::vector<std::string> Mistakes::Lines() const {
    constexpr std::size_t MostAlike = 3, MostNames = 10;
    std::vector<std::string> lines;
    std::map<std::string, std::size_t> lacking;
    for (const auto& [kind, copy, mistakes] : _groups) {
        const std::size_t told = !copy.empty() ? 1 : mistakes.size() > MostAlike + 1 ? MostAlike : mistakes.size();
        const std::size_t more = mistakes.size() - told;
        if (copy.empty()) {
            lines.insert(lines.end(), mistakes.begin(), mistakes.begin() + static_cast<std::ptrdiff_t>(told));
            if (more) lines.push_back(fmt::format("so it is with {} more", more));
        } else if (++lacking[copy] <= MostNames) {
            lines.push_back(fmt::format("{}: needed by {}{}", kind, mistakes[0].substr(0, mistakes[0].find(": ")),
                                        more ? fmt::format(", and {} more", more) : ""));
        }
    }
    for (const auto& [copy, names] : lacking)
        if (names > MostNames)
            lines.push_back(fmt::format("so it is with {} more that your {} lacks", names - MostNames, copy));
    return lines;
}

}  // namespace Tovrik::Wrenfold
