#include "tools/proofreading/mistakes.h"

#include <algorithm>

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

}  // namespace

Mistakes::Mistakes()
    : _listener([this](const Engine::LogEntry& entry) {
          if (!IsListening || entry.Level != Engine::LogLevel::Error) return;
          const std::string line = WithoutRoots(std::string(WithoutCategory(entry.Text)));
          Note(line.find(Context) == line.npos ? Context + ": " + line : line);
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

void Mistakes::Note(std::string_view place, std::string_view problem) {
    if (!problem.empty()) Note(std::string(place).append(": ").append(problem));
}

void Mistakes::Note(std::string mistake) {
    if (std::ranges::count(_lines, mistake) == 0) _lines.push_back(std::move(mistake));
}

}  // namespace Tovrik::Wrenfold
