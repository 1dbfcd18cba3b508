/*
 * Fetches a language's table and its fonts, and sets labels in its style. Load picks the source:
 * the bundle if one is loaded or cached, else the shipped JSON. Both ways meet in ParseData, which
 * hands the texts to the callback or reports the fault. Bundles, fonts and the note that a
 * bundle's table was read live in LocalisationService under the language's name, so fetching keeps
 * nothing in the rule itself.
 */
#include "presentation/localisation/localisation_language.h"

#include <set>

#include "engine/bundles/asset_bundle.h"
#include "engine/resources/resources.h"
#include "engine/text/font.h"
#include "engine/ui/label.h"
#include "framework/core/refuse.h"
#include "online/bundles/asset_bundle_service.h"
#include "presentation/localisation/localisation_service.h"

namespace Vantor::Localisation {

using Tovrik::Wrenfold::AssetBundleService;
namespace {

/// A table is read at each change of language.
struct ReportedTableFaults {
    // Messages already logged in this run, so that a damaged table is not logged again each time
    // it is read.
    std::set<std::string> Faults;
};

}  // namespace

FontAsset LocalisationLanguage::GetOrLoadFont(const std::string& fontResourcePath) const {
    return LocalisationService::Instance()->GetOrLoadFont(Name(), fontResourcePath);
}

// A mapping for the font's name wins over the default path. With neither, null tells UpdateUI to
// leave the label's own font.
FontAsset LocalisationLanguage::GetOverrideFont(const FontAsset& currentFont) {
    if (!currentFont) {
        Log::Error("Null font provided when getting override, bailing out");
        return nullptr;
    }
    auto mapped = _overrideFontLookupTable.find(currentFont->Name());
    if (mapped != _overrideFontLookupTable.end()) return GetOrLoadFont(mapped->second);
    return _defaultOverrideFontResource.empty() ? nullptr : GetOrLoadFont(_defaultOverrideFontResource);
}

void LocalisationLanguage::UpdateStyle(ILocalisedUI& ui) {
    Engine::Ref<Engine::Label> label = ui.TextMeshGUI();
    // Or-ing adds the bold bit and leaves the other style bits as they are.
    label->FontStyle(label->FontStyle() | ui.OriginalBoldValue());
}

void LocalisationLanguageWithoutBold::UpdateStyle(ILocalisedUI& ui) {
    constexpr auto AllButBold = static_cast<Engine::FontStyle>(~static_cast<std::uint32_t>(Engine::FontStyle::Bold));
    Engine::Ref<Engine::Label> label = ui.TextMeshGUI();
    label->FontStyle(label->FontStyle() & AllButBold);
}

bool LocalisationLanguage::HasBundleLoadedOrInCache() const {
    return LocalisationService::Instance()->GetBundle(Name()) ||
           AssetBundleService::Instance()->HasAssetBundleCached(_assetBundleName);
}

bool LocalisationLanguage::CanBeReloaded() const {
    return HasBundleLoadedOrInCache() && !LocalisationService::Instance()->HasLoadedBundle(Name());
}

bool LocalisationLanguage::IsLanguageReady() const {
    // A bundle in memory counts as ready even if an update exists. Without one the bundle service
    // decides once it is ready, and until then what lies on the device does.
    if (LocalisationService::Instance()->GetBundle(Name())) return true;
    if (const auto bundles = AssetBundleService::Instance(); bundles->IsReady())
        return !bundles->IsUpdateAvailable(*this);
    return IsPrePackaged() || HasBundleLoadedOrInCache();
}

void LocalisationLanguage::LoadBundleContent(std::shared_ptr<Engine::AssetBundle> bundle) {
    LocalisationService::Instance()->SetBundle(Name(), std::move(bundle));
}

Engine::Task LocalisationLanguage::LoadBundle() {
    const auto bundles = AssetBundleService::Instance();
    co_await bundles->StartTask(bundles->LoadCachedBundle(_assetBundleName));
    LoadBundleContent(bundles->GetBundle(_assetBundleName));
}

// Taken by value so that the rule and the callback live in the coroutine's frame until the load
// ends.
Engine::Task LocalisationLanguage::Load(std::shared_ptr<ILocalisationLanguage> language, OnTextLoad onTextLoad) {
    // Nothing here needs the manifest, so a server that does not answer holds up no text.
    if (!language->HasBundleLoadedOrInCache()) co_return LoadJson(*language, onTextLoad, false);
    // Fonts are cached per language, so those found before this bundle was there would otherwise
    // hide the ones in it.
    if (language->CanBeReloaded()) LocalisationService::Instance()->UnloadLanguage(language->Name());
    co_await LoadAssetBundle(language, onTextLoad);
}

Engine::Task LocalisationLanguage::LoadAssetBundle(std::shared_ptr<ILocalisationLanguage> language,
                                                   OnTextLoad onTextLoad) {
    co_await language->LoadBundle();
    const std::string& name = language->Name();
    Engine::Ref<LocalisationService> service = LocalisationService::Instance();
    std::shared_ptr<Engine::AssetBundle> bundle = service->GetBundle(name);
    if (!bundle) {
        Refuse("AssetBundle", "Unable to load in assetbundle for language {}, cancelling early", name);
        co_return;
    }
    const auto table = bundle->Load<Engine::TextAsset>(name);
    // The bundle is marked as read only after a good parse; after a fault CanBeReloaded stays true
    // and the next load tries again.
    if (!table) Refuse("AssetBundle", "The bundle '{}' has no table '{}'", language->AssetBundleName(), name);
    else if (ParseData(*language, table->Text, onTextLoad, language->AssetBundleName() + "/" + name))
        service->SetHasLoadedBundle(name);
}

// For a prepackaged "English" a partial load reads "Translations/English" and a full one
// "Translations/English_full". Any other language reads the short path in both cases.
void LocalisationLanguage::LoadJson(const ILocalisationLanguage& language, const OnTextLoad& onTextLoad,
                                    bool isPartial) {
    const std::string path =
        std::string(Folder) + language.Name() + (isPartial || !language.IsPrePackaged() ? "" : "_full");
    auto asset = Engine::LoadResource<Engine::TextAsset>(path);
    if (!asset) return Log::Error("No text asset could be found at resource path: " + path);
    Engine::RunState<Engine::Resources>().Unload(asset);
    // The text is moved out if this handle is the last one after Unload; otherwise others share
    // the asset and it must be copied.
    ParseData(language, asset.use_count() == 1 ? std::move(asset->Text) : std::string(asset->Text), onTextLoad,
              path + ".json");
}

bool LocalisationLanguage::ParseData(const ILocalisationLanguage& language, std::string data,
                                     const OnTextLoad& onTextLoad, const std::string& file) {
    ::Model::Localisation::LocalisedCollection table;
    try {
        table = table.Parse(std::move(data), file);
    } catch (const std::runtime_error& fault) {
        if (!Engine::RunState<ReportedTableFaults>().Faults.insert(fault.what()).second) return false;
        Log::Error(fault.what());
        return Refuse("Localisation", "No valid {0} localisation exist at the location {0}", language.Name());
    }
    // Called outside the try, so an exception thrown by the callback is not taken for a fault in
    // the table.
    onTextLoad(std::move(table.Texts));
    return true;
}

}  // namespace Vantor::Localisation
