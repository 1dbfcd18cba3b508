#pragma once

namespace Tovrik::Wrenfold {

void RegisterDebuggerTools();

}  // namespace Tovrik::Wrenfold
