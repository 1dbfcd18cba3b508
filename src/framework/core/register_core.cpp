#include "framework/core/register_core.h"

#include "engine/drawing/camera.h"
#include "engine/resources/record_loader.h"
#include "framework/core/actors/look_at_camera.h"
#include "framework/core/actors/player.h"
#include "framework/core/game.h"
#include "framework/core/placeholder_components.h"
#include "framework/core/pools/game_object_pool.h"
#include "framework/core/service_manager.h"
#include "framework/core/settings/app_settings.h"
#include "framework/core/settings/disable_in_editor.h"
#include "framework/core/settings/project_settings.h"
#include "framework/core/settings/quality_setting_service.h"

namespace Vantor {

void RegisterCore() {
    Engine::Register<ManagedBehaviour, ServiceManager, Game, Quality::QualitySettingService>();
    Engine::Register<GameCamera, LookAtCamera, MoveableBehaviour, Player>();
    Engine::Register<GameObjectPool, Utils::DisableInEditor, IUIController, UIController, SimpleStateTransition>();
    Engine::AddRecordLoader<AppSettings>();
    Engine::AddRecordLoader<ProjectSettings>();
}

}  // namespace Vantor
