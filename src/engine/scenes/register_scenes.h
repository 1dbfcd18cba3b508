#pragma once

namespace Engine {

/// Makes places known by name, and templates loadable.
void RegisterScenes();

}  // namespace Engine
