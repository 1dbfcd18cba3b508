#pragma once

namespace Tovrik::Wrenfold {

void RegisterTweens();

}  // namespace Tovrik::Wrenfold
