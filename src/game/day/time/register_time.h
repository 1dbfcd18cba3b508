#pragma once

namespace Tovrik::Wrenfold {

void RegisterTime();

}  // namespace Tovrik::Wrenfold
