#pragma once

namespace Tovrik::Wrenfold {

void RegisterOnline();

}  // namespace Tovrik::Wrenfold
