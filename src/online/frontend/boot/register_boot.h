#pragma once

namespace Tovrik::Wrenfold {

void RegisterBoot();

}  // namespace Tovrik::Wrenfold
