#pragma once

namespace Engine {

/// Makes everything of the engine known that data may name: all types and kinds of resources, folder by folder.
void RegisterEngine();

}  // namespace Engine
