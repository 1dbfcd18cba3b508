/*
 * Makes the study's component types known to the engine through Engine::Register. The three calls
 * group them: work, shopping and play; then the desk's papers and pictures; then the package and
 * the favourite pictures. The types are template arguments, so their headers are included here.
 */
#include "game/world/activities/study/register_study.h"

#include "engine/types/type_builder.h"
#include "game/world/activities/study/add_newspaper_material.h"
#include "game/world/activities/study/favorite_images.h"
#include "game/world/activities/study/mail_graphics_controller.h"
#include "game/world/activities/study/package_controller.h"
#include "game/world/activities/study/play_with_child_activity.h"
#include "game/world/activities/study/shop_activity.h"
#include "game/world/activities/study/work_activity_handler.h"
#include "game/world/activities/study/work_room_handlers.h"
#include "game/world/activities/study/workroom_closeup_spawner.h"
#include "game/world/activities/study/write_lines.h"

namespace Tovrik::Wrenfold {

void RegisterStudyActivities() {
    Engine::Register<WorkActivityHandler, ShopActivity, PlayWithChildActivity>();
    Engine::Register<WorkroomCloseupInfo, WorkroomCloseupSpawner, WriteLines, WorkRoomHandler, LetterHandler,
                     LockBoxHandler, PicturesHandler, MailGraphicsController, AddNewspaperMaterial>();
    // FavoriteImages is not in the list, as it has only static helpers and no Describe.
    Engine::Register<PackageController, FavoriteImageFrame, FavoriteImageHandler>();
}

}  // namespace Tovrik::Wrenfold
