#pragma once

namespace Tovrik::Wrenfold {

void RegisterDay();

}  // namespace Tovrik::Wrenfold
