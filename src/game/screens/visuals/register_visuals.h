#pragma once

namespace Tovrik::Wrenfold {

void RegisterVisuals();

}  // namespace Tovrik::Wrenfold
