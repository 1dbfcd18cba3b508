#include "tools/proofreading/further_content.h"

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <optional>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"

namespace Tovrik::Wrenfold {
namespace {

namespace fs = std::filesystem;

/// None for a file that cannot be read: whoever needs its rules says what is wrong.
std::optional<std::vector<std::string>> RulesOf(const fs::path& file) {
    try {
        const Engine::JsonDocument rules(Engine::ResourceFile{.File = file}.Read());
        std::vector<std::string> names;
        for (const auto& [name, rule] : rules.Root().Members()) names.emplace_back(name);
        return names;
    } catch (const std::exception&) {
        return std::nullopt;
    }
}

void TellWhatIsMissing(const fs::path& own, const fs::path& shipped) {
    const auto present = RulesOf(own);
    if (!present) return;
    std::vector<std::string> missing = RulesOf(shipped).value_or(std::vector<std::string>());
    std::erase_if(missing, [&](const std::string& name) { return std::ranges::count(*present, name) > 0; });
    if (!missing.empty())
        Engine::LogWarning(fmt::format("{} stands in the place of the shipped file, and lacks {} of its rules: {}",
                                       own.string(), missing.size(), fmt::join(missing, ", ")));
}

/// Below the folder, without what is hidden, such as the history of the author's work.
std::vector<fs::path> FilesIn(const fs::path& folder) {
    std::vector<fs::path> files;
    std::error_code error;
    fs::recursive_directory_iterator entry(folder, fs::directory_options::skip_permission_denied, error);
    for (; !error && entry != fs::recursive_directory_iterator(); entry.increment(error)) {
        if (entry->path().filename().string().starts_with('.')) entry.disable_recursion_pending();
        else if (entry->is_regular_file(error)) files.push_back(entry->path().lexically_relative(folder));
    }
    return files;
}

}  // namespace

void TellOfFurtherContent() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    if (roots.size() < 2) return;
    const fs::path &own = roots.front(), &shipped = roots.back();
    const std::vector<fs::path> files = FilesIn(own);
    const auto replaces = [&](const fs::path& file) { return fs::exists(shipped / file); };
    for (const fs::path& file : files)
        if (replaces(file) && file.string().ends_with("Rules.json")) TellWhatIsMissing(own / file, shipped / file);
    if (std::ranges::none_of(files, [&](const fs::path& file) { return replaces(*file.begin()); }))
        Engine::LogWarning(
            fmt::format("{} has none of the folders in which the game looks, such as Dialogue, Scenes, "
                        "Tovrik and Translations",
                        own.string()));
    const auto replaced = std::ranges::count_if(files, replaces);
    Engine::LogInformation(fmt::format("Files in {}: {} in the place of shipped ones, {} new", own.string(), replaced,
                                       std::ssize(files) - replaced));
}

}  // namespace Tovrik::Wrenfold
