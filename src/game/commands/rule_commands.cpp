#include "game/commands/rule_commands.h"

#include <algorithm>

#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/i_navigation.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::ActivityService;

void RunActivityCommand::RunInternal() { ActivityService::Instance()->RunActivity(_rule); }

void RemoveNextActivityCommand::RunInternal() {
    const std::string next = ActivityService::Instance()->GetNextMandatoryActivity();
    if (next == _rule || std::ranges::count(WrenfoldRules::Require<Activity>(_rule)->Labels(), next) > 0)
        ActivityService::Instance()->RemoveNextMandatoryActivity();
}

void StartActivityCommand::RunInternal() { ActivityService::Instance()->StartActivity(_rule); }

void StopActivityCommand::RunInternal() { ActivityService::Instance()->StopActivity(_rule); }

void LockNavigationCommand::RunInternal() { WrenfoldRules::Require<INavigation>(_rule)->Lock(); }

void UnlockNavigationCommand::RunInternal() { WrenfoldRules::Require<INavigation>(_rule)->Unlock(); }

void RunPromptCommand::RunInternal() { GameManager::Instance()->TryRunPrompt(_rule, true); }

}  // namespace Tovrik::Wrenfold::Model
