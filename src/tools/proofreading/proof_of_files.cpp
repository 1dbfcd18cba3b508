// What lies in the content folders, and whether it lies where the game looks.

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <set>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "framework/rules/collections/framework_rules.h"
#include "presentation/localisation/localisation_language.h"
#include "tools/proofreading/further_content.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

namespace fs = std::filesystem;
using Engine::JsonValue;

/// The line of the first byte that is none, or 0.
std::ptrdiff_t LineWithoutUtf8(std::string_view text) {
    for (std::size_t at = 0, length; at < text.size(); at += length)
        if (length = Engine::Utf8Length(text.substr(at)); length == 0)
            return 1 + std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(at), '\n');
    return 0;
}

/// Folders that are content folders of their own, such as the old story that an author keeps beside the new one.
std::set<std::string> StoriesWithin(const std::vector<std::string>& files) {
    std::set<std::string> stories;
    for (const std::string& file : files)
        for (std::string_view folder : {"/Dialogue/", "/Scenes/", "/Tovrik/", "/Translations/"})
            if (const std::size_t at = file.find(folder); at != file.npos) stories.insert(file.substr(0, at + 1));
    return stories;
}

bool LiesIn(const std::set<std::string>& folders, std::string_view file) {
    return std::ranges::any_of(folders, [&](const std::string& folder) { return file.starts_with(folder); });
}

/// As editors and version control keep theirs.
bool IsHidden(std::string_view file) { return file.starts_with('.') || file.find("/.") != file.npos; }

/// The folder in which the game looks for what is written like this; empty for
/// what others name.
std::string_view FolderFor(JsonValue root) {
    for (JsonValue entry : root.List()) {
        if (entry["title"] && entry["body"]) return "Dialogue";
        if (entry["N"] && entry["Vs"]) return "Translations";
    }
    return "";
}

/// "dialogues" for "Dialogue", or no folder at all.
bool IsMeantFor(std::string_view folder, const std::string& own) {
    constexpr int MostSlips = 2;
    return own.empty() || Engine::LevenshteinDistance(own, folder) <= MostSlips;
}

/// The shipped file of that path in other letters, and for a rule file that of
/// its name; empty without one.
std::string PlaceInTheStory(const std::string& file, const std::vector<fs::path>& shipped) {
    for (const fs::path& other : shipped)
        if (Engine::EqualsIgnoringCase(other.native(), file) ||
            (file.ends_with("Rules.json") && other.native().ends_with("/" + file)))
            return other;
    return "";
}

}  // namespace

bool Proofs::ReadFiles() {
    const auto& resources = Engine::RunState<Engine::Resources>();
    const fs::path shipped = fs::canonical(Engine::Application::Current().Settings().ContentRoots.back());
    bool isSound = true;
    const std::vector<std::string> paths = resources.List("", ".json");
    const std::set<std::string> others = StoriesWithin(paths);
    for (const std::string& path : paths) {
        if (LiesIn(others, path) || IsHidden(path)) continue;
        const std::string name = path + ".json";
        std::ptrdiff_t otherLine = 0;
        // In a file of another encoding every other fault comes from that.
        const auto fail = [&](const std::string& fault) {
            if (!otherLine) Found.Note("", fault, name);
            isSound = false;
        };
        try {
            const Engine::ResourceFile file = resources.Find(path, {".json"}).value();
            if (file.File != shipped / name) _own.insert(path);
            std::string text = file.Read();
            otherLine = LineWithoutUtf8(text);
            if (otherLine)
                Found.Note(fmt::format("{}:{}", name, otherLine),
                           "this is not UTF-8: let your editor save the file as UTF-8");
            _files.emplace(path, Engine::JsonDocument(std::move(text), name));
        } catch (const Engine::JsonError& error) {
            fail(error.what());
        } catch (const std::exception& error) {
            fail(name + ": " + error.what());
        }
    }
    return isSound;
}

std::string Proofs::LineOf(const Engine::JsonDocument& file, JsonValue value) {
    const std::string place = file.PlaceOf(value);
    return place.substr(0, place.find(": "));
}

void Proofs::CheckPlaces() {
    const auto& roots = Engine::Application::Current().Settings().ContentRoots;
    if (roots.size() < 2) return;
    const std::vector<fs::path> shipped = FilesIn(roots.back());
    std::vector<std::string> files;
    for (const fs::path& file : FilesIn(roots.front())) files.push_back(file);
    const std::set<std::string> others = StoriesWithin(files);
    if (std::erase_if(files, [&](const std::string& file) { return LiesIn(others, file); }) && files.empty())
        Found.Note(*others.begin(), "nothing reads this folder here: it is the one to give to --content");
    for (const std::string& file : files)
        if (!fs::exists(roots.back() / file)) Found.Note(file, ProblemOfPlace(file, shipped));
}

std::string Proofs::ProblemOfPlace(const fs::path& file, const std::vector<fs::path>& shipped) const {
    std::string place = PlaceInTheStory(file, shipped);
    const std::string own = file.parent_path();
    const auto known = _files.find(fs::path(file).replace_extension().native());
    const std::string_view folder = known != _files.end() ? FolderFor(known->second.Root()) : "";
    if (!folder.empty() && own != folder && IsMeantFor(folder, own)) place = fs::path(folder) / file.filename();
    if (!place.empty()) return "nothing reads it here; it would be read as " + place;

    const std::string language = file.stem().native().substr(0, file.stem().native().find("_full"));
    const auto languages = Vantor::FrameworkRules::GetKeys<Vantor::Localisation::ILocalisationLanguage>();
    if (own != "Translations" || std::ranges::count(languages, language) > 0) return "";
    return "nothing reads it: LocalisationLanguageRules.json has no \"" + language + "\"";
}

}  // namespace Tovrik::Wrenfold
