#include "game/day/activities/activity_run_handler.h"

#include "framework/core/game.h"
#include "game/day/activities/activity.h"

namespace Tovrik::Wrenfold {

void ActivityRunHandler::OnStart() {
    AbstractHandler::OnStart();
    Vantor::Game::Register(*this);
}

void ActivityRunHandler::OnActivityRun(const std::string& activityName) {
    const auto activity = Model::Activity::Find(activityName);
    if (_isLabel ? activity && Sodal::LabelExtensions::HasLabel(*activity, _labelName) : activityName == _activityName)
        Run();
}

}  // namespace Tovrik::Wrenfold
