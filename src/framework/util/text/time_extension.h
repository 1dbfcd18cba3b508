#pragma once

#include <chrono>

namespace TimeExtension {

using Time = std::chrono::system_clock::time_point;

/// A whole day ago or longer.
inline bool IsAtLeastYesterday(Time time) { return Time::clock::now() - time >= std::chrono::days(1); }
inline bool IsFuture(Time time) { return time > Time::clock::now(); }

}  // namespace TimeExtension
