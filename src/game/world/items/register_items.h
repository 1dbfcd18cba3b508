#pragma once

namespace Tovrik::Wrenfold {

void RegisterItems();

}  // namespace Tovrik::Wrenfold
