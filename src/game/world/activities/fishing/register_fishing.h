#pragma once

namespace Tovrik::Wrenfold {

void RegisterFishing();

}  // namespace Tovrik::Wrenfold
