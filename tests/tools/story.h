#pragma once

#include <fstream>
#include <map>

#include "engine/register_engine.h"
#include "engine/types/text.h"
#include "game/register_game.h"
#include "project_folder.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"
#include "tools/proofreading/proofreader.h"

inline const std::string Shipped = PROJECT_FOLDER "/content/";
inline const std::string Rules = "Tovrik/Wrenfold/WrenfoldRules/";

/// Shipped files with mistakes in them, as a further content folder.
class Story {
  public:
    static std::string ReadShipped(const std::string& file) {
        std::ifstream stream(Shipped + file);
        return {std::istreambuf_iterator<char>(stream), {}};
    }
    void Replace(const std::string& file, const std::string& from, const std::string& to) {
        std::string& text = _files.try_emplace(file, ReadShipped(file)).first->second;
        const std::size_t at = text.find(from);
        if (at == text.npos) ADD_FAILURE() << file << " no longer has " << from;
        else text.replace(at, from.size(), to);
    }
    /// A rule or thing in a shipped file, or a file of its own.
    void Add(const std::string& file, const std::string& text) {
        if (!std::filesystem::exists(Shipped + file)) _files[file] = text;
        else if (file.ends_with("Rules.json")) AddRule(file, text);
        else
            Replace(file, R"({"Name": "Child", "Template": "Child/Place")",
                    text + R"(, {"Name": "Child", "Template": "Child/Place")");
    }
    /// What the documents show under "```json Some/File.json".
    void AddExamplesOfDocuments() {
        for (const char* document : {"rooms", "story", "dialogue"}) {
            std::ifstream lines(std::string(PROJECT_FOLDER "/docs/") + document + ".md");
            std::string file, text;
            for (std::string line; std::getline(lines, line);) {
                const std::string_view fence = Engine::Trimmed(line);
                if (!fence.starts_with("```")) text += line + "\n";
                else if (!file.empty()) Add(std::exchange(file, ""), text);
                else if (const std::size_t blank = fence.find(' '); blank != fence.npos) {
                    file = fence.substr(blank + 1);
                    if (file.ends_with("Rules.json")) file.insert(0, "Tovrik/Wrenfold/");
                    text.clear();
                }
            }
        }
    }
    /// Writes it, and gives the folder.
    const std::string& Folder() const {
        for (const auto& [file, text] : _files) _folder.Write(file, text);
        return _folder.Path;
    }
    /// `--check`, with all that it would print.
    Tovrik::Wrenfold::ContentReport Check() const {
        Stage stage({.ContentRoots = {Folder(), Shipped}});
        Engine::RegisterEngine();
        Tovrik::Wrenfold::RegisterGame();
        return Tovrik::Wrenfold::ProofreadContent();
    }

  private:
    void AddRule(const std::string& file, const std::string& rule) {
        Replace(file, "{", "{" + rule + ",");
        // One that ships under that name stands on a line of its own.
        std::string& text = _files[file];
        const std::size_t old = text.find("\n  " + rule.substr(rule.find('"'), rule.find(':') - rule.find('"') + 1));
        if (old != text.npos) text.erase(old, text.find('\n', old + 1) - old);
    }

    TemporaryFolder _folder;
    std::map<std::string, std::string> _files;
};
