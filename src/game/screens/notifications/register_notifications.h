#pragma once

namespace Tovrik::Wrenfold {

void RegisterNotifications();

}  // namespace Tovrik::Wrenfold
