#pragma once

namespace Engine {

/// Makes this folder's components known to data, and the interface take part in every frame.
void RegisterInterface();

}  // namespace Engine
