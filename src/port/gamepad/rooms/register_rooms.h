#pragma once

namespace Port {

void RegisterRooms();

}  // namespace Port
