#pragma once

namespace Tovrik::Wrenfold {

void RegisterOutdoorActivities();

}  // namespace Tovrik::Wrenfold
