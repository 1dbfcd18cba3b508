/*
 * Registers the types of the rule system in four groups: plain values, interfaces, records and the
 * collections with their properties. It has to run before rule data that name these types are
 * read.
 */
#include "framework/rules/register_rules.h"

#include <cstdint>
#include <string>

#include "engine/types/type_builder.h"
#include "framework/commands/i_goal.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/properties/internal_properties.h"
#include "framework/rules/records/achievement.h"
#include "framework/rules/records/quality_setting.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/notifications/i_notification_config.h"

namespace Vantor {

void RegisterRules() {
    Engine::Register<std::int32_t, float, std::string, bool>();
    // Interfaces are registered as well as the classes that implement them, such as
    // IQualitySetting here and QualitySetting in the next call.
    Engine::Register<IGameEvent, IGoal, Storage::IAchievement, Notifications::INotificationConfig,
                     Localisation::ILocalisationLanguage, IQualitySetting>();
    Engine::Register<GameProperty, GamePropertyCondition, Storage::Achievement, QualitySetting>();
    Engine::Register<FrameworkRules, GlobalProperties, InternalProperties>();
}

}  // namespace Vantor
