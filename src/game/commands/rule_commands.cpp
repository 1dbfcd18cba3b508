#include "game/commands/rule_commands.h"

#include <algorithm>
#include <stdexcept>

#include "engine/types/text.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/i_navigation.h"

namespace Tovrik::Wrenfold::Model {
namespace {

using Vantor::ActivityService;

template <class TRule>
std::shared_ptr<TRule> RequiredRule(const std::string& name) {
    if (WrenfoldRules::Contains<TRule>(name)) return WrenfoldRules::Get<TRule>(name);
    throw std::invalid_argument(
        fmt::format("There is no {} {}", Engine::TypeOf<TRule>().ShortName(),
                    Engine::WithClosest(name, Engine::ClosestName(name, WrenfoldRules::GetKeys<TRule>()))));
}

}  // namespace

void RunActivityCommand::RunInternal() { ActivityService::Instance()->RunActivity(_rule); }

void RemoveNextActivityCommand::RunInternal() {
    const std::string next = ActivityService::Instance()->GetNextMandatoryActivity();
    if (next == _rule || std::ranges::count(RequiredRule<Activity>(_rule)->Labels(), next) > 0)
        ActivityService::Instance()->RemoveNextMandatoryActivity();
}

void StartActivityCommand::RunInternal() { ActivityService::Instance()->StartActivity(_rule); }

void StopActivityCommand::RunInternal() { ActivityService::Instance()->StopActivity(_rule); }

void LockNavigationCommand::RunInternal() { RequiredRule<INavigation>(_rule)->Lock(); }

void UnlockNavigationCommand::RunInternal() { RequiredRule<INavigation>(_rule)->Unlock(); }

void RunPromptCommand::RunInternal() { GameManager::Instance()->TryRunPrompt(_rule, true); }

}  // namespace Tovrik::Wrenfold::Model
