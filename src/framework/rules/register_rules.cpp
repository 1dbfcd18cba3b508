#include "framework/rules/register_rules.h"

#include <cstdint>
#include <string>

#include "engine/types/type_builder.h"
#include "framework/rules/achievement.h"
#include "framework/rules/framework_rules.h"
#include "framework/rules/game_property_condition.h"
#include "framework/rules/global_properties.h"
#include "framework/rules/internal_properties.h"
#include "framework/rules/quality_setting.h"

namespace Vantor {

void RegisterRules() {
    Engine::Register<std::int32_t, float, std::string, bool>();
    Engine::Register<GameProperty, GamePropertyCondition, Storage::IAchievement, Storage::Achievement, IQualitySetting,
                     QualitySetting>();
    Engine::Register<FrameworkRules, GlobalProperties, InternalProperties>();
}

}  // namespace Vantor
