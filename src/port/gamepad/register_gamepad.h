#pragma once

namespace Port {

void RegisterGamepad();

}  // namespace Port
