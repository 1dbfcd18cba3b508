#include "game/screens/visuals/adapters/register_adapters.h"

#include "engine/drawing/camera.h"
#include "engine/types/type_builder.h"
#include "game/screens/visuals/adapters/game_settings_manager.h"
#include "game/screens/visuals/adapters/platform_adapters.h"
#include "game/screens/visuals/adapters/screen_adapters.h"

namespace Tovrik::Wrenfold {

void RegisterVisualAdapters() {
    Engine::Register<Vantor::GameSettingsManager, OrientationSpecificArtUpdater, Tasko::AspectRatioAdapter,
                     CameraAspectFitter>();
    Engine::Register<DeviceContentScaler, OutsideBackgroundScaler, PhoneMask, iPhoneXOverrideRectSize>();
    Engine::Register<HideOnMobile, ShowOnPC, ShowInAndroid, ShowInIOS>();
}

}  // namespace Tovrik::Wrenfold
