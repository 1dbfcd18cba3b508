#pragma once

namespace Tovrik::Wrenfold {

void RegisterConsole();

}  // namespace Tovrik::Wrenfold
