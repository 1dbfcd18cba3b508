#pragma once

namespace Tovrik::Wrenfold {

void RegisterRooms();

}  // namespace Tovrik::Wrenfold
