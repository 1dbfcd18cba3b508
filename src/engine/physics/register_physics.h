#pragma once

namespace Engine {

/// Makes this folder's components known to data.
void RegisterPhysics();

}  // namespace Engine
