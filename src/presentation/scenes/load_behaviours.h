#pragma once

#include <string>

#include "engine/core/task.h"

namespace Vantor::Scenes {

/// What has to be done after each scene of a load, before it counts as loaded.
class ISceneLoadBehaviour {
  public:
    virtual ~ISceneLoadBehaviour() = default;
    virtual Engine::Task OnSceneLoad(std::string sceneName) = 0;
};

/// What has to be done after all of them.
class ISceneLoadAllBehaviour {
  public:
    virtual ~ISceneLoadAllBehaviour() = default;
    virtual Engine::Task OnSceneLoadAll() = 0;
};

}  // namespace Vantor::Scenes
