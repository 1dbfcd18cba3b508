#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "framework/core/service.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localised_text.h"
#include "presentation/localisation/text_table.h"

namespace Vantor {

class GameProperty;

/// Every text that the player reads, by key, in the language that the player chose:
/// `LocalisationService::GetText("Menu_Continue")`. There is one table; a language that is loaded replaces entries and
/// removes none. What is wrong with a text is reported once and shows on the screen. See docs/languages.md.
class LocalisationService : public Service<LocalisationService> {
  public:
    using LocalisedText = ::Model::Localisation::LocalisedText;
    using Rule = std::shared_ptr<Localisation::ILocalisationLanguage>;
    static constexpr std::string_view LocalisationPlayerPrefsEntry = "WFH_Localisation_ChosenLanguage";
    static constexpr std::string_view FallbackDefaultLanguageKey = "English";

    /// Raised when a table has been merged, and when a game has been loaded.
    Engine::CallbackList<void()> OnLanguageUpdated;

    /// The arguments choose a variant: "Food=Apple|Mood=Sad". Copy what has to outlast a change of language.
    static const std::string& GetText(std::string_view id, std::string_view runtimeArguments = {});
    const std::string& GetLocalisedText(std::string_view id, std::string_view runtimeArguments = {});
    const std::string& GetLocalisation(const LocalisedText& translation, std::string_view runtimeContextArgs);
    static bool HasKey(std::string_view id, bool willError = false);
    /// Gives a label the font and the style of the language.
    static bool UpdateUI(Localisation::ILocalisedUI* ui) { return UpdateUI(GetLanguage(), ui); }
    static bool UpdateUI(const std::string& language, Localisation::ILocalisedUI* ui);

    static std::string GetLanguage();
    /// Whether the chosen language is that one; case does not count.
    static bool IsLanguage(std::string_view language);
    /// The stored choice, or the default.
    std::string Language();
    /// Only stores the choice.
    void Language(const std::string& language);
    /// Of the chosen language; never none.
    Rule LanguageRule();
    std::string DefaultLanguage() const;
    std::string GetLanguageOrSetDefault();
    static void SelectDefaultPlayerPrefsEntry();

    // A name that is no language is ignored. "Prebuilt" loads only the texts of the menus, and at once.
    void ChangeLanguageFull(const std::string& newLanguage) { ChangeLanguageInternal(newLanguage, false); }
    void ChangeLanguagePrebuilt(const std::string& newLanguage) { ChangeLanguageInternal(newLanguage, true); }
    bool LoadLanguageFull(const std::string& language) { return LoadLanguageInternal(language, false); }
    bool LoadLanguagePrebuilt(const std::string& language) { return LoadLanguageInternal(language, true); }
    /// Reads the language's table again, unless it is loaded and there is nothing newer.
    void TemporaryName(const std::string& language);
    void OnTranslationLoaded(std::vector<LocalisedText> translations);
    void NotifyLanguageChangeAndUnloadPrevious();
    /// The table has an entry whose key is the language's name.
    bool IsTranslationLoaded(const std::string& language) const;
    bool CanTranslationBeReloaded(const std::string& language) const;
    bool IsCurrentLanguageFullyLoaded();

    /// From the language's bundle, else from the resources; none for one that is missing or damaged.
    Localisation::FontAsset GetOrLoadFont(const std::string& language, const std::string& fontResourcePath);
    /// Its fonts; labels that still use one keep it.
    void UnloadLanguage(const std::string& language);
    void UnloadPreviousLanguageFont();
    void SetBundle(const std::string& language, std::shared_ptr<Engine::AssetBundle> bundle);
    std::shared_ptr<Engine::AssetBundle> GetBundle(const std::string& language) const;
    /// The table of its bundle has been read.
    bool HasLoadedBundle(const std::string& language) const;
    void SetHasLoadedBundle(const std::string& language) { _bundles[language].IsParsed = true; }

    // What covers the menu while the language changes.
    Engine::Ref<Engine::Transform> GetScreenParent();
    void ShowLoadingScreen();
    void HideLoadingScreen();

    /// "ChildsName=Orvel"
    std::string GetChosenCharacterName() const;
    void OnChosenCharacterChanged(GameProperty& chosenCharacter);
    void OnLanguageChanged(GameProperty&) {}

    template <class Type>
    static void Describe(Type& type) {
        Service::Describe(type);
        type.Field("_loadingScreenTemplate", &LocalisationService::_loadingScreenTemplate)
            .Operation("ChangeLanguageFull", &LocalisationService::ChangeLanguageFull)
            .Operation("ChangeLanguagePrebuilt", &LocalisationService::ChangeLanguagePrebuilt)
            .Operation("ShowLoadingScreen", &LocalisationService::ShowLoadingScreen)
            .Operation("HideLoadingScreen", &LocalisationService::HideLoadingScreen);
    }

  protected:
    void OnAwake() override;
    void OnGameLoaded() override;

  private:
    struct Bundle {
        std::shared_ptr<Engine::AssetBundle> Content;
        bool IsParsed = false;
    };

    void ChangeLanguageInternal(const std::string& newLanguage, bool prebuilt);
    bool LoadLanguageInternal(const std::string& language, bool minimal);
    Engine::Task LoadInFull(Rule language);
    bool MergeShipped(const Localisation::ILocalisationLanguage& language, bool isPartial);
    void MergeWhatShips();
    void MergeInstead(const Localisation::ILocalisationLanguage& damaged);
    void Merge(std::vector<LocalisedText> translations);
    const LocalisedText* Find(std::string_view id);
    std::string DescribeEmptyText(const LocalisedText& text, std::string_view runtimeArguments);
    const std::string& Kept(std::string text) { return *_madeTexts.insert(std::move(text)).first; }
    void ReportMissingKey(std::string_view id);
    void ReportOnce(std::string_view category, std::string message);

    Localisation::TextTable _translations;
    /// What was handed out and is not in the table: error texts, rewritten Hindi.
    std::unordered_set<std::string> _madeTexts;
    bool _hasTriedTable = false;
    bool _isHindi = false;
    /// Keys and messages, since the last table came.
    std::unordered_set<std::string> _reported;
    Engine::TaskHandle _loading;
    std::string _selectedPlayerPrefsEntry{LocalisationPlayerPrefsEntry};
    std::string _previousLanguage;
    std::string _chosenCharacterContextArgs;
    /// By language and path.
    std::map<std::string, std::map<std::string, Localisation::FontAsset>> _loadedFonts;
    std::map<std::string, Bundle> _bundles;
    Engine::Ref<Engine::SceneObject> _loadingScreenTemplate, _loadingScreen;
};

}  // namespace Vantor
