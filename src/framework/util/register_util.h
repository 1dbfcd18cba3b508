#pragma once

namespace Vantor {

void RegisterUtil();

}  // namespace Vantor
