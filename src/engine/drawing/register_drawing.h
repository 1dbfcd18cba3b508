#pragma once

namespace Engine {

/// Makes cameras and sprites known to data, and says how textures, sprites, materials and fonts are loaded.
void RegisterDrawing();

}  // namespace Engine
