#pragma once

namespace Vantor {

void RegisterTriggers();

}  // namespace Vantor
