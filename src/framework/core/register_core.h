#pragma once

namespace Vantor {

void RegisterCore();

}  // namespace Vantor
