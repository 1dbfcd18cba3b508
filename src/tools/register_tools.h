#pragma once

namespace Tovrik::Wrenfold {

void RegisterTools();

}  // namespace Tovrik::Wrenfold
