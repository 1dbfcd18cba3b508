#pragma once

namespace Tovrik::Wrenfold {

void RegisterItemRules();

}  // namespace Tovrik::Wrenfold
