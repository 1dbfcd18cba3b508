#pragma once

namespace Tovrik::Wrenfold {

void RegisterActivities();

}  // namespace Tovrik::Wrenfold
