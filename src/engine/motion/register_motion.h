#pragma once

namespace Engine {

/// Makes this folder's components and files known to data.
void RegisterMotion();

}  // namespace Engine
