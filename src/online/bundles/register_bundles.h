#pragma once

namespace Tovrik::Wrenfold {

void RegisterBundles();

}  // namespace Tovrik::Wrenfold
