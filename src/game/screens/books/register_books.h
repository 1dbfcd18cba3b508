#pragma once

namespace Tovrik::Wrenfold {

void RegisterBooks();

}  // namespace Tovrik::Wrenfold
