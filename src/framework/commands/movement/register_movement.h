#pragma once

namespace Vantor {

void RegisterMovement();

}  // namespace Vantor
