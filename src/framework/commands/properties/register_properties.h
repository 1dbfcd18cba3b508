#pragma once

namespace Vantor {

void RegisterPropertyBehaviours();

}  // namespace Vantor
