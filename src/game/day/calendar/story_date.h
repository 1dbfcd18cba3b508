#pragma once

#include <chrono>

namespace Tovrik::Wrenfold {

/// Day 1 is 19 July 1951.
constexpr std::chrono::sys_days DateOfStoryDay(int day) {
    return std::chrono::sys_days(std::chrono::year(1951) / 7 / 19) + std::chrono::days(day - 1);
}

}  // namespace Tovrik::Wrenfold
