/*
 * Turns reports into lines of the engine's log, with a time stamp and the category in capitals in
 * front and the object they are about attached. Warnings and information pass the verbosity filter
 * first; errors skip it, but are checked against the set of an `OnlyNew` while one lives. The
 * once-only variants ask `CountOnce` for the text before they write. The filter, the counts and
 * the set all sit in the one `Log` that `Instance()` returns.
 */
#include "framework/core/log.h"

#include <fmt/format.h>

#include "engine/core/application.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

constexpr int TimeSliceInterval = 100;

}  // namespace

Log& Log::Instance() { return Engine::RunState<Log>(); }

void Log::Error(std::string_view category, std::string_view message, Context context) {
    // The bare message is compared, without its category, so the same text under two categories is
    // written once.
    if (OnlyNew::Errors* written = Instance()._written; written && !written->emplace(message).second) return;
    Engine::LogError(GetPrefix(category).append(message), context.Get());
}

void Log::ErrorIf(std::string_view category, bool condition, std::string_view message, Context context) {
    if (condition) Error(category, message, context);
}

void Log::ErrorNullRef(std::string_view category, std::string_view parameter, Context context) {
    Error(category, fmt::format("Null Ref {}.", parameter), context);
}

void Log::ErrorIfNullRef(std::string_view category, Context referenceObj, Context context) {
    ErrorIf(category, !referenceObj.Get(), "Null Ref.", context);
}

void Log::ErrorOnce(std::string_view category, std::string_view id, std::string_view message, Context context) {
    // The id is counted before `Error` looks at the `OnlyNew` set, so an occurrence held back
    // there still uses up one of the two.
    std::string text = CountOnce(Instance()._errorOnceIDCounts, id, message);
    if (!text.empty()) Error(category, text, context);
}

void Log::ErrorOnce(std::string_view category, std::string_view message, Context context) {
    // Here the hash is the id, so a repeat shows a number in front.
    std::size_t hash = std::hash<std::string>()(std::string(category).append(message));
    ErrorOnce(category, std::to_string(hash), message, context);
}

void Log::Warn(LogVerbosity verbosity, std::string_view category, std::string_view message, Context context) {
    if (IsVerbosityLevelMet(verbosity)) Engine::LogWarning(GetPrefix(category).append(message), context.Get());
}

void Log::WarnNullRef(LogVerbosity verbosity, std::string_view category, std::string_view parameter, Context context) {
    Warn(verbosity, category, fmt::format("Null Ref {}.", parameter), context);
}

void Log::WarnOnce(LogVerbosity verbosity, std::string_view category, std::string_view id, std::string_view message,
                   Context context) {
    if (!IsVerbosityLevelMet(verbosity)) return;
    std::string text = CountOnce(Instance()._warnOnceIDCounts, id, message);
    if (!text.empty()) Warn(verbosity, category, text, context);
}

void Log::InfoRelease(LogVerbosity verbosity, std::string_view category, std::string_view message, Context context) {
    if (IsVerbosityLevelMet(verbosity)) Engine::LogInformation(GetPrefix(category).append(message), context.Get());
}

void Log::InfoOnce(LogVerbosity verbosity, std::string_view, std::string_view id, std::string_view message, Context) {
    if (IsVerbosityLevelMet(verbosity)) CountOnce(Instance()._logOnceIDCounts, id, message);
}

void Log::Visual(std::string_view key, std::string_view message) { VisualLogs().insert_or_assign(key, message); }

std::string Log::GetPrefix(std::string_view category) {
    return GetTimeStampPrefix().append(StringExtensions::ToUpper(category)).append(": ");
}

std::string Log::GetTimeStampPrefix() {
    if (!UseTimeStamp()) return {};
    std::string seconds = fmt::format("{:.4f} ", Engine::Application::Current().Clock.RealTime());
    // Drops a lone leading zero: 0.5 gives ".5000 ", while 10.5 stays "10.5000 ".
    return seconds.starts_with("0.") ? seconds.substr(1) : seconds;
}

bool Log::IsVerbosityLevelMet(LogVerbosity verbosity) {
    int filter = static_cast<int>(Instance()._logVerbosityLevelFilter);
    // Every bit asked for must be in the filter. With INFO (1), TESTING (3) leaves bit 2 over and
    // is held back; with TESTING as the filter, INFO and DEBUG pass and TRACE (4) does not.
    return (static_cast<int>(VerifiedVerbosity(verbosity)) & ~filter) == 0;
}

Log::LogVerbosity Log::VerifiedVerbosity(LogVerbosity verbosity) {
    return verbosity == LogVerbosity::NONE || verbosity == LogVerbosity::ALL ? LogVerbosity::DEBUG : verbosity;
}

// Leaves the once-only counts and the filter alone, so both outlast `ResetLog`.
void Log::OnInitialise() {
    _timeSince = 0;
    Engine::Application::Current().Log.MessageReceived.Renew(&ExceptionHandler);
}

void Log::UpdateHandler() {
    if (++_timeSince > TimeSliceInterval) _timeSince = 0;
}

std::string Log::CountOnce(Counts& counts, std::string_view id, std::string_view message) {
    // A new id starts at 0, so its first report counts 1 and gives the plain message, the second
    // gives "[Multiple: id] message", and from the third on the text is empty, which callers take
    // as nothing to write.
    int count = ++counts.try_emplace(std::string(id)).first->second;
    if (count == 1) return std::string(message);
    return count == 2 ? fmt::format("[Multiple: {}] {}", id, message) : std::string();
}

}  // namespace Vantor
