/*
 * Declares the rule that describes a language: whether it ships whole, its bundle, its fonts and
 * its flag. The getters hand out fields that Describe names to the record system, while the loaded
 * bundle and fonts are held by LocalisationService under the language's name. Load is the way in
 * for a full table and LoadPrebuilt for the short one; a table that is found goes through
 * ParseData, which passes its texts to a callback. The classes at the end add no data and differ
 * in whether their base strips bold.
 */
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/rules/records/abstract_rule.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/localisation/localised_text.h"

namespace Vantor::Localisation {

/// A language's rule: how it ships, its fonts, and how its table is fetched.
class LocalisationLanguage : public Storage::AbstractRule,
                             public virtual ILocalisationLanguage,
                             public std::enable_shared_from_this<LocalisationLanguage> {
  public:
    using OnTextLoad = std::function<void(std::vector<::Model::Localisation::LocalisedText>)>;
    // Put before the language's name to form a resource path, as in "Translations/English".
    // LoadJson adds no separator, so the slash has to stay.
    static constexpr std::string_view Folder = "Translations/";

    LocalisationLanguage() = default;
    // The name is also the key under which LocalisationService files the language's bundle and
    // fonts, so it has to be set before anything is loaded.
    explicit LocalisationLanguage(std::string name) { Name(std::move(name)); }

    const std::string& DisplayName() const override { return _displayName; }
    const std::string& FlagResource() const override { return _flagResource; }
    const std::string& DefaultOverrideFontResource() const override { return _defaultOverrideFontResource; }
    bool IsPrePackaged() const override { return _isPrePackaged; }
    bool IncludesSchoolTranslation() const override { return _includesSchoolTranslation; }
    const std::string& PackagedHashStringAndroid() const override { return _packagedHashStringAndroid; }
    const std::string& PackagedHashStringIOS() const override { return _packagedHashStringIOS; }
    const std::string& AssetBundleName() const override { return _assetBundleName; }
    const std::string& CultureInfoShortCode() const override { return _cultureInfoShortCode; }
    const std::string& GetFlagResourcePath() const override { return _flagResource; }

    // Asks LocalisationService, which tries each path once per language and remembers a failure as
    // null until the language's fonts are unloaded.
    FontAsset GetOrLoadFont(const std::string& fontResourcePath) const;
    FontAsset GetOverrideFont(const FontAsset& currentFont) override;
    /// What was bold in its scene is bold again.
    void UpdateStyle(ILocalisedUI& ui) override;
    // Labels keep the alignment they have unless a subclass overrides this.
    void UpdateAlignment(ILocalisedUI&) override {}

    bool HasBundleLoadedOrInCache() const override;
    bool CanBeReloaded() const override;
    bool IsLanguageReady() const override;
    // Filing a bundle marks its table as unread, so CanBeReloaded holds until that table has been
    // parsed.
    void LoadBundleContent(std::shared_ptr<Engine::AssetBundle> bundle) override;
    Engine::Task LoadBundle() override;

    // A table that is missing or has any fault is reported, and `onTextLoad` is not called.
    /// All that there is of the language: from its bundle if it has one, else what ships.
    static Engine::Task Load(std::shared_ptr<ILocalisationLanguage> language, OnTextLoad onTextLoad);
    // The step of Load for a language with a bundle. It does not fall back to the shipped table
    // itself; LocalisationService::LoadInFull does that.
    static Engine::Task LoadAssetBundle(std::shared_ptr<ILocalisationLanguage> language, OnTextLoad onTextLoad);
    /// The short table, with the texts of the menus.
    static void LoadPrebuilt(const ILocalisationLanguage& language, const OnTextLoad& onTextLoad) {
        LoadJson(language, onTextLoad, true);
    }
    // Reads at once, without a task. `isPartial` matters only for a prepackaged language, as the
    // others read the short table either way.
    static void LoadJson(const ILocalisationLanguage& language, const OnTextLoad& onTextLoad, bool isPartial);
    /// `file` is what messages call the table.
    static bool ParseData(const ILocalisationLanguage& language, std::string data, const OnTextLoad& onTextLoad,
                          const std::string& file = {});

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("DisplayName", &LocalisationLanguage::_displayName)
            .Field("FlagResource", &LocalisationLanguage::_flagResource)
            .Field("OverrideFontLookupTable", &LocalisationLanguage::_overrideFontLookupTable)
            .Field("DefaultOverrideFontResource", &LocalisationLanguage::_defaultOverrideFontResource)
            .Field("IsPrePackaged", &LocalisationLanguage::_isPrePackaged)
            .Field("IncludesSchoolTranslation", &LocalisationLanguage::_includesSchoolTranslation)
            .Field("PackagedHashStringAndroid", &LocalisationLanguage::_packagedHashStringAndroid)
            .Field("PackagedHashStringIOS", &LocalisationLanguage::_packagedHashStringIOS)
            .Field("AssetBundleName", &LocalisationLanguage::_assetBundleName)
            .Field("CultureInfoShortCode", &LocalisationLanguage::_cultureInfoShortCode);
    }

  private:
    std::string _displayName, _flagResource;
    /// From the name of a label's own font to the path of the one that takes its place.
    Engine::OrderedMap<std::string, std::string> _overrideFontLookupTable;
    std::string _defaultOverrideFontResource;
    // Both stay false unless set, so a rule that says nothing is taken to ship only its short
    // table.
    bool _isPrePackaged = false, _includesSchoolTranslation = false;
    std::string _packagedHashStringAndroid, _packagedHashStringIOS, _assetBundleName, _cultureInfoShortCode;
};

/// A language that is never set in bold.
class LocalisationLanguageWithoutBold : public LocalisationLanguage {
  public:
    // Also takes away bold that the label had in its scene, since it does not look at
    // OriginalBoldValue.
    void UpdateStyle(ILocalisedUI& ui) override;
};

// From here to Polish the languages drop bold. The classes add nothing else, but give each
// language a type of its own.
class ArabicLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class ChineseLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class FrenchLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class HindiLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class JapaneseLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class KoreanLocalisationLanguage : public LocalisationLanguageWithoutBold {};
class PolishLocalisationLanguage : public LocalisationLanguageWithoutBold {};
// From here on a label's own bold is kept, through the UpdateStyle of LocalisationLanguage.
class IndonesianLocalisationLanguage : public LocalisationLanguage {};
class ItalianLocalisationLanguage : public LocalisationLanguage {};
class PortugueseLocalisationLanguage : public LocalisationLanguage {};
class RussianLocalisationLanguage : public LocalisationLanguage {};
class SpanishLocalisationLanguage : public LocalisationLanguage {};
class TurkishLocalisationLanguage : public LocalisationLanguage {};
class UkrainianLocalisationLanguage : public LocalisationLanguage {};

}  // namespace Vantor::Localisation
