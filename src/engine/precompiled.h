#pragma once

// Compiled once and put before every source file, which still includes what it uses. A change to one of these
// rebuilds everything: only what nearly all files need and what seldom changes belongs here.

// Later versions have fmt::join only there: a file that forgets it would fail on their systems alone.
#include <fmt/ranges.h>

#include <algorithm>
#include <any>
#include <cmath>
#include <map>
#include <optional>
#include <ranges>
#include <set>
#include <unordered_map>
#include <variant>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/types/type_builder.h"
