#include "tools/proofreading/further_content.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <optional>
#include <set>
#include <span>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/json_document.h"

namespace Tovrik::Wrenfold {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view Panel = "AbstractNamedPanel";

/// Those that scripts show and hide, of a scene.
void AddPanels(Engine::JsonValue value, bool isPanel, std::vector<std::string>& names) {
    if (const Engine::JsonValue name = value["_name"]; name.IsText() && (isPanel || value["$type"].Text() == Panel))
        names.emplace_back(name.Text());
    for (Engine::JsonValue entry : value.List()) AddPanels(entry, false, names);
    for (const auto& [name, inner] : value.Members()) AddPanels(inner, name.ends_with(Panel), names);
}

/// Of rules and properties, the texts of a language, the nodes of a script, the panels of a scene; or what a plain list
/// has. None for a file that cannot be read: whoever needs it says what is wrong.
std::optional<std::vector<std::string>> NamesIn(const fs::path& file) {
    std::vector<std::string> names;
    try {
        const Engine::JsonDocument document(Engine::ResourceFile{.File = file}.Read());
        if (document.Root()["Objects"]) {
            AddPanels(document.Root(), false, names);
            return names;
        }
        for (const auto& [name, rule] : document.Root().Members()) names.emplace_back(name);
        for (Engine::JsonValue entry : document.Root().List())
            for (Engine::JsonValue name : {entry, entry["N"], entry["title"]})
                if (name.IsText()) names.emplace_back(name.Text());
    } catch (const std::exception&) {
        return std::nullopt;
    }
    return names;
}

}  // namespace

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

std::vector<ShortCopy> FindShortCopies() {
    std::vector<ShortCopy> copies;
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    if (roots.size() < 2) return copies;
    for (const fs::path& file : FilesIn(roots.front())) {
        if (file.extension() != ".json" || !fs::exists(roots.back() / file)) continue;
        const auto own = NamesIn(roots.front() / file);
        std::vector<std::string> lacking = NamesIn(roots.back() / file).value_or(std::vector<std::string>());
        if (!own) continue;
        const std::set<std::string_view> present(own->begin(), own->end());
        std::erase_if(lacking, [&](const std::string& name) { return present.contains(name); });
        if (!lacking.empty()) copies.push_back({file, std::move(lacking)});
    }
    return copies;
}

void TellOfFurtherContent() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    if (roots.size() < 2) return;
    const fs::path &own = roots.front(), &shipped = roots.back();
    const std::vector<fs::path> files = FilesIn(own);
    const auto replaces = [&](const fs::path& file) { return fs::exists(shipped / file); };
    for (const ShortCopy& copy : FindShortCopies()) {
        const bool holdsTexts = copy.File.native().starts_with("Translations/");
        if (!holdsTexts && !copy.File.native().ends_with("Rules.json")) continue;
        constexpr std::size_t MostTold = 20;
        const std::size_t told = std::min(copy.Lacking.size(), MostTold), more = copy.Lacking.size() - told;
        Engine::LogWarning(fmt::format("{} stands in the place of the shipped file, and lacks {} of its {}: {}{}",
                                       (own / copy.File).string(), copy.Lacking.size(), holdsTexts ? "texts" : "rules",
                                       fmt::join(std::span(copy.Lacking).first(told), ", "),
                                       more ? fmt::format(" and {} more", more) : ""));
    }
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
