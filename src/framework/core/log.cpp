#include "framework/core/log.h"

#include <fmt/format.h>

#include "engine/core/application.h"
#include "engine/core/ordered_map.h"
#include "framework/util/string_extensions.h"

namespace Vantor {
namespace {

struct OnceCounts {
    Engine::OrderedMap<std::string, int> Errors;
};

}  // namespace

void Log::Error(std::string_view message, Context context) { Error("Game", message, context); }
void Log::Error(std::string_view category, std::string_view message, Context context) {
    Engine::LogError(GetPrefix(category).append(message), context);
}
void Log::ErrorIf(std::string_view category, bool condition, std::string_view message, Context context) {
    if (condition) Error(category, message, context);
}
void Log::ErrorOnce(std::string_view category, std::string_view id, std::string_view message, Context context) {
    int& count = Engine::RunState<OnceCounts>().Errors.try_emplace(id).first->second;
    ++count;
    if (count == 1) Error(category, message, context);
    if (count == 2) Error(category, fmt::format("[Multiple: {}] {}", id, message), context);
}

std::string Log::GetPrefix(std::string_view category) {
    return GetTimeStampPrefix() + StringExtensions::ToUpper(category) + ": ";
}
std::string Log::GetTimeStampPrefix() {
    std::string seconds = fmt::format("{:.4f} ", Engine::Application::Current().Clock.RealTime());
    return seconds.starts_with("0.") ? seconds.substr(1) : seconds;
}

}  // namespace Vantor
