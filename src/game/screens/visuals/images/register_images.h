#pragma once

namespace Tovrik::Wrenfold {

void RegisterVisualImages();

}  // namespace Tovrik::Wrenfold
