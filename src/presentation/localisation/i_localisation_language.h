#pragma once

#include <memory>
#include <string>

#include "engine/core/task.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"
#include "presentation/localisation/i_localised_ui.h"

namespace Engine {
class AssetBundle;
}

namespace Vantor::Localisation {

/// A language that the player can choose. Its name, "English", is its key everywhere.
class ILocalisationLanguage : public virtual Storage::IStorage {
  public:
    /// What the language calls itself.
    virtual const std::string& DisplayName() const = 0;
    virtual const std::string& FlagResource() const = 0;
    virtual const std::string& DefaultOverrideFontResource() const = 0;
    /// All its texts ship with the game; of other languages only those of the menus do.
    virtual bool IsPrePackaged() const = 0;
    virtual bool IncludesSchoolTranslation() const = 0;
    /// Of the bundle that holds the same texts as those that ship.
    virtual const std::string& PackagedHashStringAndroid() const = 0;
    virtual const std::string& PackagedHashStringIOS() const = 0;
    virtual const std::string& AssetBundleName() const = 0;
    /// How dates are written: "en-GB".
    virtual const std::string& CultureInfoShortCode() const = 0;
    virtual const std::string& GetFlagResourcePath() const = 0;

    /// What stands in for that font in this language; none keeps it.
    virtual FontAsset GetOverrideFont(const FontAsset& currentFont) = 0;
    virtual void UpdateStyle(ILocalisedUI& ui) = 0;
    virtual void UpdateAlignment(ILocalisedUI& ui) = 0;

    virtual bool HasBundleLoadedOrInCache() const = 0;
    /// It has a bundle whose table was not read yet.
    virtual bool CanBeReloaded() const = 0;
    /// Nothing has to be downloaded to play in it.
    virtual bool IsLanguageReady() const = 0;
    virtual void LoadBundleContent(std::shared_ptr<Engine::AssetBundle> bundle) = 0;
    /// From the cache.
    virtual Engine::Task LoadBundle() = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor::Localisation
