#pragma once

namespace Tovrik::Wrenfold {

void RegisterWorld();

}  // namespace Tovrik::Wrenfold
