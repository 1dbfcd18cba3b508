#pragma once

namespace Tovrik::Wrenfold {

void RegisterSession();

}  // namespace Tovrik::Wrenfold
