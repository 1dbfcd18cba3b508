#pragma once

namespace Tovrik::Wrenfold {

void RegisterSummary();

}  // namespace Tovrik::Wrenfold
