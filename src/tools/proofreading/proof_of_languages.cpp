// The tables of `content/Translations`, beside the texts that they are for.

#include <fmt/ranges.h>

#include <algorithm>
#include <set>

#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "framework/rules/collections/framework_rules.h"
#include "game/day/calendar/calendar_day.h"
#include "game/day/time/chapter.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/page_rule.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "game/world/items/rules/game_item.h"
#include "presentation/localisation/localisation_language.h"
#include "presentation/localisation/localised_text.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;
using Keys = std::set<std::string, std::less<>>;
using Vantor::Localisation::ILocalisationLanguage;
using Vantor::Localisation::LocalisationLanguage;

/// The keys that the default language ships with: code asks for some of them that nothing else names.
Keys ShippedKeys(const std::string& language) {
    Keys keys;
    for (const char* ending : {".json", "_full.json"}) {
        const Engine::ResourceFile file{.File = Engine::Application::Current().Settings().ContentRoots.back() /
                                                "Translations" / (language + ending)};
        const Engine::JsonDocument table(file.Read());
        for (JsonValue entry : table.Root().List()) keys.emplace(entry["N"].Text());
    }
    return keys;
}

/// What a table cannot be compared with: marks stand for other words.
bool HasMarks(std::string_view text) { return text.find_first_of("%&~") != text.npos; }

/// The game shows both apostrophes alike.
bool ReadsAlike(std::string a, std::string b) {
    constexpr std::string_view Curly = "’";
    for (std::string* text : {&a, &b})
        for (std::size_t at; (at = text->find(Curly)) != text->npos;) text->replace(at, Curly.size(), "'");
    return a == b;
}

}  // namespace

struct Proofs::LanguageTable {
    struct Entry {
        JsonValue Value;
        const std::string* Path;
    };
    std::string Language;
    std::map<std::string_view, Entry> Entries;
    bool IsOwn = false;
};

template <class TRule>
void Proofs::AddTextOfRule(const std::string& name, std::string key, const std::string& text) {
    const auto file = _files.find(WrenfoldRules::Instance().GetFullRulePath(Engine::TypeOf<TRule>()));
    if (file != _files.end() && !text.empty())
        _texts.push_back({std::move(key), text, file->second.PlaceOf(file->second.Root()[name]), file->first});
}

template <class TRule>
void Proofs::AddTextsOfRules() {
    for (const auto& rule : WrenfoldRules::Get<TRule>())
        for (const auto& text : Vantor::RuleLookup::TextsOf(*rule, Engine::TypeOf<TRule>()).Localisations)
            AddTextOfRule<TRule>(rule->Name(), text.Key, text.Value);
}

void Proofs::CheckLanguages() {
    AddTextsOfRules<Model::Chapter>();
    AddTextsOfRules<Model::GameItem>();
    AddTextsOfRules<Model::MailNotification>();
    AddTextsOfRules<NoteNotification>();
    AddTextsOfRules<TutorialNotification>();
    AddTextsOfRules<PageRule>();
    // These two are not among what rules hand to translators.
    for (const auto& chapter : WrenfoldRules::Get<Model::Chapter>())
        AddTextOfRule<Model::Chapter>(chapter->Name(),
                                      WrenfoldRules::GetLocalisationRuleKey<Model::Chapter>(chapter->Name(), "Title"),
                                      chapter->LocalisationKey());
    for (const auto& day : WrenfoldRules::Get<ICalendarDay>())
        AddTextOfRule<ICalendarDay>(
            day->Name(), WrenfoldRules::GetLocalisationRuleKey<ICalendarDay>(day->Name(), "Text"), day->Text());

    std::vector<LanguageTable> languages;
    for (const std::string& language : Vantor::FrameworkRules::GetKeys<ILocalisationLanguage>())
        languages.push_back(ReadTable(language));
    if (languages.empty()) return;
    CheckKeys(languages);
    CheckWords(languages[0]);
    for (const LanguageTable& language : languages) {
        CheckCompleteness(language, languages);
        CheckTranslations(language, &language == &languages[0]);
    }
}

void Proofs::CheckTranslations(const LanguageTable& language, bool isDefault) {
    std::map<std::string_view, const ShownText*> lines;
    for (const ShownText& text : _texts)
        if (text.Path.starts_with(ScriptFolder)) lines[text.Key] = &text;
    for (const auto& [key, entry] : language.Entries) {
        const Engine::JsonDocument& table = _files.at(*entry.Path);
        const auto found = lines.find(key);
        if (found == lines.end()) {
            // The author may have cut the line that a shipped table translates.
            if (!IsOfAScript(key)) Found.Note(table, entry.Value, ProblemOfVariants(entry.Value));
            continue;
        }
        const ShownText& line = *found->second;
        if (!IsOwn(line.Path) || IsOwn(*entry.Path)) CheckTranslation(table, entry.Value, line.Text);
        else if (isDefault && !ProblemOfVariants(entry.Value, line.Text).empty())
            Found.Note(line.Place,
                       "the player reads an error instead: the words of " + LineOf(table, entry.Value) +
                           " are for another line",
                       "other words in " + line.Path);
    }
}

void Proofs::CheckEntries(const std::string& table) {
    try {
        ::Model::Localisation::LocalisedCollection::Parse(Engine::LoadResource<Engine::TextAsset>(table)->Text,
                                                          table + ".json");
    } catch (const std::runtime_error& fault) {
        Found.Note(std::string(fault.what()) + ". The game uses nothing of this table");
    }
}

Proofs::LanguageTable Proofs::ReadTable(const std::string& language) {
    LanguageTable table{.Language = language};
    for (const char* ending : {"", "_full"}) {
        const auto file = _files.find(std::string(LocalisationLanguage::Folder) + language + ending);
        if (file == _files.end()) continue;
        CheckEntries(file->first);
        table.IsOwn |= IsOwn(file->first);
        for (JsonValue entry : file->second.Root().List()) table.Entries[entry["N"].Text()] = {entry, &file->first};
    }
    return table;
}

bool Proofs::IsOfAScript(std::string_view key) const {
    return std::ranges::any_of(_scripts, [&](const auto& script) { return key.starts_with(script.first + "_"); });
}

void Proofs::CheckKeys(const std::vector<LanguageTable>& languages) {
    const Keys shipped = ShippedKeys(languages[0].Language);
    Keys& known = _knownKeys = shipped;
    std::erase_if(known, [&](const std::string& key) { return IsOfAScript(key); });
    for (const ShownText& text : _texts) known.insert(text.Key);
    const auto& present = languages[0].Entries;
    const auto keyOf = [](const auto& entry) { return entry.first; };
    for (const ShownText& label : _labels) {
        known.insert(label.Key);
        if (!present.contains(label.Key))
            Found.Note(label.Place, "there is no text " +
                                        Engine::WithClosest(label.Key, Engine::ClosestName(label.Key, present, keyOf)));
    }
    for (const LanguageTable& language : languages) known.insert(language.Language);

    const bool isShippedOnly = Engine::Application::Current().Settings().ContentRoots.size() == 1;
    // What the author copied may translate lines that the story no longer has.
    const auto isCopied = [&](std::string_view key) {
        return shipped.contains(key) || std::ranges::any_of(_scripts, [&](const auto& script) {
                   return key.starts_with(script.first + "_") && !IsOwn(std::string(ScriptFolder) + script.first);
               });
    };
    for (const LanguageTable& language : languages)
        for (const auto& [key, entry] : language.Entries)
            if (!known.contains(key) && (isShippedOnly || (IsOwn(*entry.Path) && !isCopied(key))))
                Found.Note(_files.at(*entry.Path).PlaceOf(entry.Value),
                           "no text has the key " + Engine::WithClosest(key, Engine::ClosestName(key, known)));
    // These are told.
    for (const ShownText& label : _labels)
        if (!present.contains(label.Key)) known.erase(label.Key);
}

void Proofs::CheckWords(const LanguageTable& language) {
    // A line that is put in moves all that follow it.
    for (const ShownText& text : _texts) {
        const auto entry = language.Entries.find(text.Key);
        if (entry == language.Entries.end() || HasMarks(text.Text)) continue;
        const std::string shown(entry->second.Value["V"].Text());
        if (shown.empty() || ReadsAlike(shown, text.Text)) continue;
        const std::string& table = *entry->second.Path;
        Found.Note(
            text.Place,
            fmt::format("the player reads \"{}\", as {} has it", shown, LineOf(_files.at(table), entry->second.Value)),
            "other words in " + (IsOwn(text.Path) ? text.Path : table));
    }
}

void Proofs::CheckCompleteness(const LanguageTable& language, const std::vector<LanguageTable>& languages) {
    const bool isDefault = language.Language == languages[0].Language;
    std::set<std::string> lacking, notBegun;
    const auto ask = [&](std::string_view key, const std::string& path) {
        if (language.Entries.contains(key) || !_knownKeys.contains(key)) return;
        // Loading the default language does not remove what another one had under that key.
        (isDefault || language.IsOwn || !IsOwn(path) ? lacking : notBegun).emplace(key);
    };
    if (language.Entries.empty()) {
        const auto rule = Vantor::FrameworkRules::Get<ILocalisationLanguage>(language.Language);
        if (rule->IsPrePackaged())
            Found.Note(
                Vantor::FrameworkRules::Instance().GetFullRulePath(Engine::TypeOf<ILocalisationLanguage>()) + ".json",
                fmt::format("there is no {}{}.json", LocalisationLanguage::Folder, language.Language));
        return;
    }
    for (const LanguageTable& other : languages)
        if (isDefault != (other.Language == languages[0].Language))
            for (const auto& [key, entry] : other.Entries)
                if (key != other.Language) ask(key, *entry.Path);
    if (!isDefault)
        for (const ShownText& text : _texts) ask(text.Key, text.Path);

    if (!language.Entries.contains(language.Language))
        Found.Note(
            fmt::format("{}{}_full.json", LocalisationLanguage::Folder, language.Language),
            fmt::format("it lacks the entry \"{}\", by which the game knows that it is loaded", language.Language),
            "entry of " + language.Language);
    if (!lacking.empty())
        Found.Note(fmt::format("{}{}_full.json", LocalisationLanguage::Folder, language.Language),
                   fmt::format("it lacks {}", fmt::join(lacking, ", ")), "texts of " + language.Language);
    if (!notBegun.empty())
        Hints.push_back(fmt::format("Not in {}: {} of the story's texts. Whoever chose that language reads them in {}",
                                    language.Language, notBegun.size(), languages[0].Language));
}

}  // namespace Tovrik::Wrenfold
