#pragma once

#include "framework/core/managed_behaviour.h"

namespace Vantor::Scenes {

/// Stands at the root object of each scene that is loaded beside others.
class AbstractSceneRoot : public ManagedBehaviour {};

}  // namespace Vantor::Scenes
