#pragma once

namespace Tovrik::Wrenfold {

void RegisterDayEvents();

}  // namespace Tovrik::Wrenfold
