#pragma once

namespace Vantor {

void RegisterCommands();

}  // namespace Vantor
