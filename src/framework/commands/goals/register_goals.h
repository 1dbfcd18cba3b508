#pragma once

namespace Vantor {

void RegisterGoals();

}  // namespace Vantor
