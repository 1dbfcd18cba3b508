#pragma once

#include "framework/core/i_initialise.h"
#include "framework/events/messages/message_roles.h"

namespace Vantor {

/// Is used again and again instead of being made anew.
class IPooled : public virtual IInitialise, public virtual IRelease {};

}  // namespace Vantor
