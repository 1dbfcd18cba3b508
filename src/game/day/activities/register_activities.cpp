#include "game/day/activities/register_activities.h"

#include "engine/types/type_builder.h"
#include "game/day/activities/activity_run_handler.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/promise_activity.h"
#include "game/day/activities/startable_activity.h"

namespace Tovrik::Wrenfold {

void RegisterActivities() {
    Engine::Register<Model::Activity, Model::NavigationActivity, Model::PromptActivity, Model::StartableActivity>();
    Engine::Register<Model::MailActivity, Model::StartableJumpNavActivity, Model::RandomNavActivity>();
    Engine::Register<IPromiseActivity, PromiseActivity, Vantor::ActivityService, ActivityRunHandler>();
}

}  // namespace Tovrik::Wrenfold
