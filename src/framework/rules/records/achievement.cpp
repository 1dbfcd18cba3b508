#include "framework/rules/records/achievement.h"

#include "framework/rules/properties/internal_properties.h"

namespace Vantor::Storage {

void Achievement::OnPostProcess() {
    if (!InternalProperties::Has(Name())) InternalProperties::AddInternal(Name(), false);
}

}  // namespace Vantor::Storage
