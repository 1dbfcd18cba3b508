#pragma once

namespace Port {

void RegisterCore();

}  // namespace Port
