/*
 * Registers the component types around choosing, loading and updating a language with the engine,
 * in a single function that RegisterBundles calls after it has registered the bundle services and
 * the modal screens.
 */
#include "online/bundles/languages/register_languages.h"

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "online/bundles/languages/language_option.h"
#include "online/bundles/languages/language_selection.h"
#include "online/bundles/languages/language_update.h"
#include "online/bundles/languages/load_language.h"

namespace Tovrik::Wrenfold {

void RegisterLanguages() {
    Engine::Register<LanguageOption, LanguageSelectionPopulater, LanguageSelection, OptionsLanguageHandler>();
    Engine::Register<LoadLanguage, ResetLanguageAndWaitForCompletion, CheckForUpdateToChosenLanguage,
                     DownloadUpdateForLanguage>();
}

}  // namespace Tovrik::Wrenfold
