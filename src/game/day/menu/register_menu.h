#pragma once

namespace Tovrik::Wrenfold {

void RegisterMenu();

}  // namespace Tovrik::Wrenfold
