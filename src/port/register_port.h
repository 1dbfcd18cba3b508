#pragma once

namespace Port {

void RegisterPort();

}  // namespace Port
