#pragma once

namespace Tovrik::Wrenfold {

void RegisterGameCommands();

}  // namespace Tovrik::Wrenfold
