#pragma once

namespace Vantor {

/// Makes the types known that rule data name.
void RegisterRules();

}  // namespace Vantor
