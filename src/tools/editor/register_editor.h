#pragma once

namespace Tovrik::Wrenfold {

void RegisterEditor();

}  // namespace Tovrik::Wrenfold
