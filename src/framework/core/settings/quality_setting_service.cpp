/*
 * Asks the framework rules for the key of the default quality setting, and gives "Normal" when
 * that key is empty.
 */
#include "framework/core/settings/quality_setting_service.h"

#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/records/quality_setting.h"

namespace Vantor::Quality {

std::string QualitySettingService::DefaultQuality() const {
    std::string name = FrameworkRules::GetDefaultKey<IQualitySetting>();
    return name.empty() ? FallbackDefaultQualityKey : name;
}

}  // namespace Vantor::Quality
