#pragma once

// Compiled once and put before every test.

#include <gmock/gmock.h>

#include "engine/precompiled.h"
