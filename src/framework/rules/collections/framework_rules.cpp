/*
 * Gives the shared collection base its list of six record interfaces, as the type arguments of one
 * RuleKinds object. The constructor does nothing else; look-ups by type and name come from
 * GameRules.
 */
#include "framework/rules/collections/framework_rules.h"

#include "framework/commands/i_goal.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/records/achievement.h"
#include "framework/rules/records/quality_setting.h"
#include "framework/rules/records/rule_kinds.h"
#include "presentation/localisation/i_localisation_language.h"
#include "presentation/notifications/i_notification_config.h"

namespace Vantor {

FrameworkRules::FrameworkRules()
    : GameRules(RuleKinds<IGameEvent, IGoal, Storage::IAchievement, Notifications::INotificationConfig,
                          Localisation::ILocalisationLanguage, IQualitySetting>()) {}

}  // namespace Vantor
