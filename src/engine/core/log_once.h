#pragma once

#include <string_view>

namespace Engine {

class Object;

/// For a fault that code meets again and again: the same text is written once in a run.
void LogErrorOnce(std::string_view text, const Object* context = nullptr);

}  // namespace Engine
