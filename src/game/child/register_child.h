#pragma once

namespace Tovrik::Wrenfold {

void RegisterChild();

}  // namespace Tovrik::Wrenfold
