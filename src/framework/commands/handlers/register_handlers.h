#pragma once

namespace Vantor {

void RegisterHandlers();

}  // namespace Vantor
