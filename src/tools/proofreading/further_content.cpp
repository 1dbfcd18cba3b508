#include "tools/proofreading/further_content.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"

namespace Tovrik::Wrenfold {
namespace {

namespace fs = std::filesystem;

std::vector<std::string> RulesOf(const fs::path& file) {
    std::vector<std::string> names;
    try {
        const Engine::JsonDocument rules(Engine::ResourceFile{.File = file}.Read());
        for (const auto& [name, rule] : rules.Root().Members()) names.emplace_back(name);
    } catch (const std::exception&) {
        // Whoever reads its rules says what is wrong.
    }
    return names;
}

void TellWhatIsMissing(const fs::path& own, const fs::path& shipped) {
    std::vector<std::string> missing = RulesOf(shipped);
    const std::vector<std::string> present = RulesOf(own);
    if (present.empty()) return;
    std::erase_if(missing, [&](const std::string& name) { return std::ranges::count(present, name) > 0; });
    if (!missing.empty())
        Engine::LogWarning(fmt::format("{} stands in the place of the shipped file, and lacks {} of its rules: {}",
                                       own.string(), missing.size(), fmt::join(missing, ", ")));
}

}  // namespace

void TellOfFurtherContent() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    if (roots.size() < 2) return;
    int added = 0, replaced = 0;
    bool isAnyReached = false;
    for (const auto& entry : fs::recursive_directory_iterator(roots.front())) {
        if (!entry.is_regular_file()) continue;
        const fs::path path = entry.path().lexically_relative(roots.front()), shipped = roots.back() / path;
        isAnyReached |= fs::exists(roots.back() / *path.begin());
        if (!fs::exists(shipped)) {
            ++added;
            continue;
        }
        ++replaced;
        if (shipped.filename().string().ends_with("Rules.json")) TellWhatIsMissing(entry.path(), shipped);
    }
    if (!isAnyReached)
        Engine::LogWarning(
            fmt::format("{} has none of the folders in which the game looks, such as Dialogue, Scenes, "
                        "Tovrik and Translations",
                        roots.front().string()));
    Engine::LogInformation(
        fmt::format("Files in {}: {} in the place of shipped ones, {} new", roots.front().string(), replaced, added));
}

}  // namespace Tovrik::Wrenfold
