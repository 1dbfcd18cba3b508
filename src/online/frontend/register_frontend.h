#pragma once

namespace Tovrik::Wrenfold {

void RegisterFrontend();

}  // namespace Tovrik::Wrenfold
