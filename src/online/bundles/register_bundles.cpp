/*
 * Registers the asset bundle services, the components of the modal screens and the main menu
 * overlay with the engine, then calls RegisterLanguages, so that a caller needs just this one
 * function for the language components too.
 */
#include "online/bundles/register_bundles.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/label.h"
#include "online/bundles/asset_bundle_download_size_fetcher.h"
#include "online/bundles/asset_bundle_service.h"
#include "online/bundles/languages/register_languages.h"
#include "online/bundles/modal_displays.h"
#include "online/bundles/modal_parent.h"
#include "online/bundles/modal_service.h"
#include "online/bundles/overlay_main_menu_canvas.h"

namespace Tovrik::Wrenfold {

void RegisterBundles() {
    Engine::Register<AssetBundleService, AssetBundleDownloadSizeFetcher>();
    Engine::Register<ModalService, ModalParent, DownloadDisplay, ModalErrorDisplay, OverlayMainMenuCanvas>();
    RegisterLanguages();
}

}  // namespace Tovrik::Wrenfold
