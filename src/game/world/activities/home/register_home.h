#pragma once

namespace Tovrik::Wrenfold {

void RegisterHomeActivities();

}  // namespace Tovrik::Wrenfold
