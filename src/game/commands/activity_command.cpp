#include "game/commands/activity_command.h"

#include "game/commands/rule_commands.h"
#include "game/day/activities/startable_activity.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold::Model {
namespace {

bool IsStartable(const std::string& name) {
    return !name.empty() && WrenfoldRules::Contains<Activity>(name) &&
           std::dynamic_pointer_cast<StartableActivity>(WrenfoldRules::Get<Activity>(name));
}

}  // namespace

Vantor::Commands::CommandTable ActivityCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<RunActivityCommand>("Activity", GameObject(), activityType);
    table.Add<RemoveNextActivityCommand>("RemoveNext", GameObject(), activityType);
    if (!IsStartable(activityType)) return table;
    table.Add<StartActivityCommand>("Start Activity", GameObject(), activityType);
    table.Add<StopActivityCommand>("Stop Activity", GameObject(), activityType);
    return table;
}

}  // namespace Tovrik::Wrenfold::Model
