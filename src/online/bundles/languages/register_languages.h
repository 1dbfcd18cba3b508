#pragma once

namespace Tovrik::Wrenfold {

void RegisterLanguages();

}  // namespace Tovrik::Wrenfold
