#include "game/day/session/save_trouble.h"

#include "engine/storage/preferences.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/collections/abstract_rules.h"
#include "framework/rules/saves/save_manifest.h"
#include "game/day/session/hollinby_save_file.h"
#include "online/bundles/modal_service.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold::SaveTrouble {
namespace {

using Sodal::SaveEntry;
using Sodal::SaveEntryType;
using Sodal::SaveManifest;

/// The next night writes new ones in their place.
void CopyRules(const std::string& from, const std::string& to) {
    const std::string location = Vantor::AppSettings::GetFullPrefName(Vantor::AbstractRules::RuleLocation());
    const std::string group = location + from + ".";
    for (const std::string& key : Engine::Preferences().Keys(group))
        Engine::Preferences().Set(location + to + "." + key.substr(group.size()), Engine::Preferences().Get(key, ""));
}

}  // namespace

void Tell(std::string_view trouble) {
    if (ModalService::HasInstance())
        ModalService::Instance()->ShowGenericErrorScreen(Vantor::LocalisationService::GetText(trouble));
}

bool KeepAside(const std::string& autosave) {
    // Autosaves go when a story ends.
    constexpr SaveEntryType Aside = SaveEntryType::DUMP;
    const std::string first(HollinbySaveFile::InvalidSaveLocation);
    std::string name = first, kept;
    for (int i = 2; SaveManifest::HasSave(name, Aside); ++i) {
        if (SaveManifest::LoadSave(name, Aside, kept) && kept == autosave) return true;
        name = first + std::to_string(i);
    }
    Engine::PreferenceStore::Batch batch(Engine::Preferences());
    CopyRules(SaveEntry::RulesSubdirectory(HollinbySaveFile::AutoSave, SaveEntryType::GameAutosave),
              SaveEntry::RulesSubdirectory(name, Aside));
    return SaveManifest::AddSave(name, Aside, autosave, false) && batch.Commit();
}

}  // namespace Tovrik::Wrenfold::SaveTrouble
