#pragma once

namespace Tovrik::Wrenfold {

void RegisterClock();

}  // namespace Tovrik::Wrenfold
