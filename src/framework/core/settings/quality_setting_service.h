#pragma once

#include "framework/core/service.h"

namespace Vantor::Quality {

class QualitySettingService : public Service<QualitySettingService> {
  public:
    static constexpr const char* QualitySettingProperty = "Quality";
    static constexpr const char* FallbackDefaultQualityKey = "Normal";

    /// The name of the framework's default quality rule.
    std::string DefaultQuality() const;
};

}  // namespace Vantor::Quality
