#include "framework/rules/achievement.h"

#include "framework/rules/internal_properties.h"

namespace Vantor::Storage {

void Achievement::OnPostProcess() {
    if (!InternalProperties::Has(Name())) InternalProperties::AddInternal(Name(), false);
}

}  // namespace Vantor::Storage
