#pragma once

#include "engine/storage/preference_store.h"

namespace Engine {

/// The preferences of the running application, in its data folder. What goes wrong is logged.
PreferenceStore& Preferences();

}  // namespace Engine
