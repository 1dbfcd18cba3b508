/*
 * Holds the merged table of texts, the bundles and fonts of the languages and the player's choice,
 * and answers lookups from them. A change of language stores the choice, then merges the short
 * shipped table at once or starts a task for the full one; when done, either way announces the
 * change and drops the previous language's fonts. Lookups find an entry, pick a variant by runtime
 * arguments or the chosen character, and report a fault once until the next merge. The order of
 * merges matters, as later texts go over earlier ones. If a language's table fails, the default
 * language's shipped texts fill in.
 */
#include "presentation/localisation/localisation_service.h"

#include <fmt/format.h>

#include "engine/bundles/asset_bundle.h"
#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "engine/text/font.h"
#include "engine/ui/label.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "online/bundles/modal_parent.h"
#include "presentation/localisation/char_replacer_hindi.h"
#include "presentation/localisation/localisation_language.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Vantor {
namespace {

using Localisation::ILocalisationLanguage;
using Localisation::LocalisationLanguage;

/// Stands in where there are no languages at all: the game still ships the texts of this one.
struct OnlyLanguage : LocalisationLanguage {
    OnlyLanguage() : LocalisationLanguage(std::string(LocalisationService::FallbackDefaultLanguageKey)) {}
    // The inherited flag is false by default, and LoadJson would then look for the short table
    // alone.
    bool IsPrePackaged() const override { return true; }
};
// Keeps one instance for the run, so that repeated lookups hand out the same rule.
struct SpareLanguage {
    std::shared_ptr<OnlyLanguage> Rule = std::make_shared<OnlyLanguage>();
};

// A registered rule wins. The spare is given only for the fallback key and only while no language
// rules exist; once there is even one rule, an unregistered name gives null, which callers treat
// as an unknown language.
LocalisationService::Rule RuleOfLanguage(const std::string& language) {
    if (LocalisationService::Rule rule = FrameworkRules::Get<ILocalisationLanguage>(language)) return rule;
    const bool isSpare = language == LocalisationService::FallbackDefaultLanguageKey &&
                         FrameworkRules::GetKeys<ILocalisationLanguage>().empty();
    return isSpare ? Engine::RunState<SpareLanguage>().Rule : nullptr;
}

}  // namespace

void LocalisationService::OnAwake() {
    Service::OnAwake();
    // Called for its side effect: it sets _isHindi from the stored choice, which lookups need
    // before any change of language.
    GetLanguageOrSetDefault();
}

void LocalisationService::OnGameLoaded() {
    Service::OnGameLoaded();
    // Cleared first, so that without a ChosenCharacter property no name from an earlier game stays
    // behind.
    _chosenCharacterContextArgs.clear();
    if (auto chosen = GlobalProperties::Instance()["ChosenCharacter"]) {
        chosen->Register({this, &LocalisationService::OnChosenCharacterChanged});
        // Registering covers later changes, so the present value is taken over by hand.
        OnChosenCharacterChanged(*chosen);
    }
    OnLanguageUpdated();
}

void LocalisationService::OnChosenCharacterChanged(GameProperty& chosenCharacter) {
    // Kept in the form in which variants are named, so that GetLocalisation can compare it
    // directly: "Orvel" becomes "ChildsName=Orvel".
    _chosenCharacterContextArgs = "ChildsName=" + chosenCharacter.Get<std::string>();
    Engine::LogInformation("#GENDERCHANGE# Switched chosenCaracter to " + _chosenCharacterContextArgs);
}

// Gives the whole argument, "ChildsName=" included, not the bare name. Before a character is known
// it is built from the global property.
std::string LocalisationService::GetChosenCharacterName() const {
    if (!_chosenCharacterContextArgs.empty()) return _chosenCharacterContextArgs;
    return "ChildsName=" + GlobalProperties::Get<std::string>("ChosenCharacter", "Orvel");
}

// The chosen language

void LocalisationService::SelectDefaultPlayerPrefsEntry() {
    Instance()->_selectedPlayerPrefsEntry = LocalisationPlayerPrefsEntry;
}

std::string LocalisationService::DefaultLanguage() const {
    std::string language = FrameworkRules::GetDefaultKey<ILocalisationLanguage>();
    if (!language.empty()) return language;
    // Language() comes through here at each read, so the error is logged once only.
    Log::ErrorOnce("Localisation", "HasDefaultLangauge", "No language rules specified, defaulting to English");
    return std::string(FallbackDefaultLanguageKey);
}

std::string LocalisationService::GetLanguage() { return Instance()->Language(); }

bool LocalisationService::IsLanguage(std::string_view language) {
    return StringExtensions::EqualsInvariant(GetLanguage(), language);
}

// Reads the stored choice anew at each call. A stored name that has no rule gives the default
// language, and then the call also changes _previousLanguage.
std::string LocalisationService::Language() {
    std::string fallback = DefaultLanguage();
    std::string stored = AppSettings::GetPlayerPref(_selectedPlayerPrefsEntry, fallback, true);
    return RuleOfLanguage(stored) ? stored : _previousLanguage = fallback;
}

// An unknown name is refused before anything is stored. _isHindi has to change together with the
// choice, because lookups read the flag and not the preference.
void LocalisationService::Language(const std::string& language) {
    if (!RuleOfLanguage(language)) return Log::Error("Localisation", "Language does not exist '" + language + "'");
    AppSettings::SetPlayerPref(_selectedPlayerPrefsEntry, language);
    AppSettings::Save();
    _isHindi = StringExtensions::EqualsInvariant(language, "Hindi");
}

std::string LocalisationService::GetLanguageOrSetDefault() {
    std::string language = Language();
    _isHindi = StringExtensions::EqualsInvariant(language, "Hindi");
    return language;
}

LocalisationService::Rule LocalisationService::LanguageRule() { return RuleOfLanguage(Language()); }

// Loading

void LocalisationService::ChangeLanguageInternal(const std::string& newLanguage, bool prebuilt) {
    // An unknown name leaves both the choice and a running load as they were.
    if (!RuleOfLanguage(newLanguage)) return;
    // A slow load of the language before would put its texts over the new ones.
    _loading.Stop();
    // Read before _previousLanguage is assigned, because Language() can write that field itself.
    const std::string current = Language();
    // Choosing the same language again leaves no previous one, else its fonts would be dropped
    // while in use. "English" to "French" gives "English"; "English" to "English" gives an empty
    // name.
    _previousLanguage = current == newLanguage ? "" : current;
    Language(newLanguage);
    // Texts that are already in the table can be shown at once. The load below still runs and
    // announces the change again.
    if (IsTranslationLoaded(newLanguage) && !CanTranslationBeReloaded(newLanguage))
        NotifyLanguageChangeAndUnloadPrevious();
    LoadLanguageInternal(newLanguage, prebuilt);
}

// True means that the language has a rule, not that its texts were found. A minimal load is
// finished on return, while a full one goes on in a task.
bool LocalisationService::LoadLanguageInternal(const std::string& language, bool minimal) {
    Rule rule = RuleOfLanguage(language);
    if (!rule) return false;
    if (minimal) {
        if (!MergeShipped(*rule, true)) MergeInstead(*rule);
        NotifyLanguageChangeAndUnloadPrevious();
    } else {
        // The handle is kept so that ChangeLanguageInternal can stop the load.
        _loading = StartTask(LoadInFull(rule));
    }
    return true;
}

Engine::Task LocalisationService::LoadInFull(Rule language) {
    // Stays without a value if no table could be read, which is not the same as a table without
    // texts. The texts wait here so that the short table can be merged beneath them.
    std::optional<std::vector<LocalisedText>> table;
    LocalisationLanguage::OnTextLoad keep = [&table](std::vector<LocalisedText> texts) { table = std::move(texts); };
    // With a bundle, Load does not touch the shipped full table, so that one is left to try if the
    // bundle fails. Without a bundle Load has read it already, and a second try would give the
    // same result.
    const bool hasSpare = language->IsPrePackaged() && language->HasBundleLoadedOrInCache();
    co_await LocalisationLanguage::Load(language, keep);
    if (!table && hasSpare) LocalisationLanguage::LoadJson(*language, keep, false);
    // Merged before anything of the language itself, so that its own texts go over those of the
    // default language.
    if (!table) MergeInstead(*language);
    // The full table need not repeat the short one.
    if (language->IsPrePackaged() || language->HasBundleLoadedOrInCache()) MergeShipped(*language, true);
    // Runs even when no table was read, with an empty list, so that the change is still announced.
    OnTranslationLoaded(std::move(table).value_or(std::vector<LocalisedText>()));
}

// LoadJson returns nothing, so the sign of success is that the callback ran.
bool LocalisationService::MergeShipped(const ILocalisationLanguage& language, bool isPartial) {
    bool isMerged = false;
    auto merge = [&](std::vector<LocalisedText> texts) {
        Merge(std::move(texts));
        isMerged = true;
    };
    // Set before the attempt, so that Find does not read a missing or damaged table again at each
    // lookup.
    _hasTriedTable = true;
    LocalisationLanguage::LoadJson(language, merge, isPartial);
    return isMerged;
}

// The default language is better to read than a screen of error texts.
void LocalisationService::MergeInstead(const ILocalisationLanguage& damaged) {
    Rule fallback = RuleOfLanguage(DefaultLanguage());
    // If the damaged language is the default itself, there is nothing else to fall back on.
    if (!fallback || fallback->Name() == damaged.Name()) return;
    MergeShipped(*fallback, true);
    // The full table comes second and so wins over the short one. For a default that is not
    // prepackaged, LoadJson would only read the short table twice.
    if (fallback->IsPrePackaged()) MergeShipped(*fallback, false);
}

void LocalisationService::Merge(std::vector<LocalisedText> translations) {
    _hasTriedTable = true;
    // A new table can change which ids are missing, so reports start afresh.
    _reported.clear();
    _translations.Merge(std::move(translations));
}

void LocalisationService::OnTranslationLoaded(std::vector<LocalisedText> translations) {
    Merge(std::move(translations));
    NotifyLanguageChangeAndUnloadPrevious();
}

void LocalisationService::NotifyLanguageChangeAndUnloadPrevious() {
    // The announcement comes first, so that whoever shows the previous language's fonts can let go
    // of them before UnloadUnused runs.
    OnLanguageUpdated();
    UnloadPreviousLanguageFont();
}

// Loads a language in full without storing it as the player's choice. Nothing happens if its texts
// are in the table and no unread bundle waits. The error is logged only for a name without a rule.
void LocalisationService::TemporaryName(const std::string& language) {
    if (IsTranslationLoaded(language) && !CanTranslationBeReloaded(language)) return;
    _translations.Remove(language);
    if (!LoadLanguageInternal(language, false)) Log::Error("Localisation", "Failed to change language");
}

// A language counts as loaded if the table has an entry whose id is the language's own name, so
// its table has to carry one: "French" needs an entry "French".
bool LocalisationService::IsTranslationLoaded(const std::string& language) const {
    return RuleOfLanguage(language) && _translations.Find(language);
}

bool LocalisationService::CanTranslationBeReloaded(const std::string& language) const {
    Rule rule = RuleOfLanguage(language);
    return rule && rule->CanBeReloaded();
}

// Judges by what is on the device, not by what has been merged.
bool LocalisationService::IsCurrentLanguageFullyLoaded() {
    Rule rule = LanguageRule();
    return rule && (rule->IsPrePackaged() || rule->IsLanguageReady());
}

// Looking up

void LocalisationService::MergeWhatShips() {
    Rule rule = LanguageRule();
    if (!rule) return;
    // The full shipped table is tried only for a prepackaged language. Otherwise, or if it fails,
    // the default language's texts go in first and the language's own short table over them, which
    // keeps the menus in the right language.
    if (!rule->IsPrePackaged() || !MergeShipped(*rule, false)) MergeInstead(*rule);
    MergeShipped(*rule, true);
}

const LocalisationService::LocalisedText* LocalisationService::Find(std::string_view id) {
    // Whoever asks before the start-up has loaded the language gets what ships of it.
    if (!_hasTriedTable) MergeWhatShips();
    return _translations.Find(id);
}

const std::string& LocalisationService::GetText(std::string_view id, std::string_view runtimeArguments) {
    return Instance()->GetLocalisedText(id, runtimeArguments);
}

const std::string& LocalisationService::GetLocalisedText(std::string_view id, std::string_view runtimeArguments) {
    const LocalisedText* entry = Find(id);
    if (!entry) {
        ReportMissingKey(id);
        // The result is a reference, so a text built here goes through Kept and not back as a
        // temporary. For the id "Play" the player sees "Error: Play".
        return Kept(fmt::format("Error: {}", id));
    }
    const std::string& text = GetLocalisation(*entry, runtimeArguments);
    if (text.empty()) return Kept(DescribeEmptyText(*entry, runtimeArguments));
    // Arabic needs nothing here: labels shape and order it themselves.
    return _isHindi ? Kept(StaticCharReplacerHindi::GetCorrectHindiText(text)) : text;
}

const std::string& LocalisationService::GetLocalisation(const LocalisedText& translation,
                                                        std::string_view runtimeContextArgs) {
    // A text with a value of its own needs no variant unless arguments were given. An empty value
    // goes on below, with the chosen character as the argument.
    if (runtimeContextArgs.empty() && !translation.V.empty()) return translation.V;
    std::string args = runtimeContextArgs.empty() ? GetChosenCharacterName() : std::string(runtimeContextArgs);
    auto subject = [&] { return fmt::format("{}|{} in {}", translation.N, args, Language()); };
    // Reads `args` by reference, so the second call sees the arguments as lengthened below.
    auto findVariant = [&] {
        return ::Model::Localisation::ModelExtensions::GetNamed(translation.Vs, args, StringComparison::Ordinal, false);
    };
    if (!translation.HasRuntimeVariants()) {
        ReportOnce("Localisation", subject() + " has not runtime variants but got the parameters: " + args);
        return translation.V;
    }

    const auto* variant = findVariant();
    if (!variant && !runtimeContextArgs.empty()) {
        // The given arguments alone match first; only then is the character added. "Count=2"
        // becomes "Count=2|ChildsName=Orvel", so a variant needs the character in its name only
        // where it makes a difference.
        args += "|" + GetChosenCharacterName();
        variant = findVariant();
    }
    if (!variant) {
        ReportOnce("Localisation", subject() + " is MISSING the runtime context for the parameters: '" + args + "'");
        return translation.V;
    }
    // An empty variant is still returned, and GetLocalisedText turns it into an error text.
    if (variant->V.empty()) ReportOnce("GAME", "ID was correct but VALUE WAS NULL for: " + subject());
    return variant->V;
}

// For a text "Greeting" with variants, no arguments in French give: Error. Missing Runtime
// Arguments for "French" key: Greeting. With "Count=2" it is: Error. Missing "French" key:
// Greeting|Count=2.
std::string LocalisationService::DescribeEmptyText(const LocalisedText& text, std::string_view runtimeArguments) {
    const bool lacksArguments = text.HasRuntimeVariants() && runtimeArguments.empty();
    std::string error = fmt::format("Error. Missing {}\"{}\" key: {}", lacksArguments ? "Runtime Arguments for " : "",
                                    Language(), text.N);
    if (text.HasRuntimeVariants() && !lacksArguments) error.append("|").append(runtimeArguments);
    ReportOnce("Localisation", error);
    return error;
}

bool LocalisationService::HasKey(std::string_view id, bool willError) {
    Engine::Ref<LocalisationService> service = Instance();
    if (service->Find(id)) return true;
    // Until the whole language is at hand the table may hold little more than the menus, so a
    // missing id is not yet a fault.
    if (willError && service->IsCurrentLanguageFullyLoaded()) service->ReportMissingKey(id);
    return false;
}

void LocalisationService::ReportMissingKey(std::string_view id) {
    // Checked first, so that the search for the closest name among all keys is made once per id
    // and not at each lookup.
    if (!_reported.emplace(id).second) return;
    Refuse("Localisation", "id {} does not exist for language '{}'. Closest match was: {}", id, Language(),
           Engine::ClosestName(id, _translations.Keys()));
}

void LocalisationService::ReportOnce(std::string_view category, std::string message) {
    // The message has been moved into the set, so it is logged from there.
    if (auto [entry, isNew] = _reported.insert(std::move(message)); isNew) Log::Error(category, *entry);
}

// Fonts and bundles

bool LocalisationService::UpdateUI(const std::string& language, Localisation::ILocalisedUI* ui) {
    if (!ui) return Refuse("GAME", "UI is null");
    Rule rule = RuleOfLanguage(language);
    if (!rule) return false;
    // Fetched outside the try, so that the handler can name the label.
    Engine::Ref<Engine::Label> label = ui->TextMeshGUI();
    try {
        const Localisation::FontAsset& own = ui->OriginalFontAsset();
        auto font = rule->GetOverrideFont(own ? own : std::make_shared<const Engine::Font>("Standard", ""));
        label->Font(font ? font : own);
        rule->UpdateAlignment(*ui);
        rule->UpdateStyle(*ui);
        return true;
    } catch (const std::exception& fault) {
        return Refuse("GAME", "Failed to update text ui {} to {} exception follows:\n{}",
                      label ? label->GameObject()->Name() : "", language, fault.what());
    }
}

Localisation::FontAsset LocalisationService::GetOrLoadFont(const std::string& language,
                                                           const std::string& fontResourcePath) {
    // The empty slot is made before loading, so a missing or damaged font stays null, is not tried
    // or reported at each label, and leaves labels with their own font.
    auto [cached, isNew] = _loadedFonts[language].try_emplace(fontResourcePath);
    if (!isNew) return cached->second;
    const std::shared_ptr<Engine::AssetBundle> bundle = GetBundle(language);
    // The same path is used in both places, but bundles need a prefix: "Fonts/A" is
    // "Assets/Fonts/A" there. The shipped resources are asked only if the bundle has no such font.
    Localisation::FontAsset font = bundle ? bundle->Load<Engine::Font>("Assets/" + fontResourcePath) : nullptr;
    if (!font) font = Engine::LoadResource<Engine::Font>(fontResourcePath);
    if (!font) Refuse("Localisation", "The font '{}' of the language '{}' is missing", fontResourcePath, language);
    // A damaged one has no family, and was reported when it was read.
    else if (!font->Family().empty()) cached->second = font;
    return cached->second;
}

// Drops the fonts only; texts and bundle stay. The cache has to let go first, or its references
// would keep the fonts in use when UnloadUnused runs.
void LocalisationService::UnloadLanguage(const std::string& language) {
    _loadedFonts.erase(language);
    Engine::RunState<Engine::Resources>().UnloadUnused();
}

void LocalisationService::UnloadPreviousLanguageFont() {
    if (!_previousLanguage.empty() && IsTranslationLoaded(_previousLanguage)) UnloadLanguage(_previousLanguage);
}

void LocalisationService::SetBundle(const std::string& language, std::shared_ptr<Engine::AssetBundle> bundle) {
    // Replaces the whole entry, so IsParsed starts again and the table of the new bundle counts as
    // unread.
    _bundles[language] = {std::move(bundle)};
}

// Null both for a language without an entry and for one whose bundle could not be loaded.
std::shared_ptr<Engine::AssetBundle> LocalisationService::GetBundle(const std::string& language) const {
    auto found = _bundles.find(language);
    return found == _bundles.end() ? nullptr : found->second.Content;
}

// True only once the table was parsed, not as soon as the bundle is there; CanBeReloaded rests on
// that difference.
bool LocalisationService::HasLoadedBundle(const std::string& language) const {
    auto found = _bundles.find(language);
    return found != _bundles.end() && found->second.IsParsed;
}

// The switching screen

Engine::Ref<Engine::Transform> LocalisationService::GetScreenParent() {
    // The menu panel comes first if it exists, then the parent of modals; with neither the result
    // is null.
    if (auto gameMenu = Game::Find<AbstractNamedPanel>("QuitPanel_2")) return gameMenu->Transform();
    const Engine::Ref<ModalParent> parent = Engine::FindComponent<ModalParent>();
    return parent ? parent->Transform() : nullptr;
}

void LocalisationService::ShowLoadingScreen() {
    // A second call would otherwise lose track of the first screen, which could then no longer be
    // hidden.
    HideLoadingScreen();
    _loadingScreen = Engine::Instantiate(_loadingScreenTemplate, GetScreenParent());
}

// The field is emptied in the same step, so it does not go on pointing to a destroyed screen. With
// no screen shown, null is passed on to Destroy.
void LocalisationService::HideLoadingScreen() { Engine::Destroy(std::exchange(_loadingScreen, nullptr)); }

}  // namespace Vantor
