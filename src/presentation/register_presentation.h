#pragma once

namespace Vantor {

void RegisterPresentation();

}  // namespace Vantor
