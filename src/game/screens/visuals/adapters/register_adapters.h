#pragma once

namespace Tovrik::Wrenfold {

void RegisterVisualAdapters();

}  // namespace Tovrik::Wrenfold
