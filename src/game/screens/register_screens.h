#pragma once

namespace Tovrik::Wrenfold {

void RegisterScreens();

}  // namespace Tovrik::Wrenfold
