#pragma once

#include <chrono>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Engine {

using UtcTime = std::chrono::sys_time<std::chrono::milliseconds>;

/// A member of a flat BSON document.
struct BinaryMember {
    std::string Name;
    std::variant<std::nullptr_t, std::string, std::int32_t, UtcTime> Value;

    friend bool operator==(const BinaryMember&, const BinaryMember&) = default;
};

std::string ToBinaryJson(const std::vector<BinaryMember>& members);
/// None for bytes that are no whole document. Members of other kinds are left out.
std::optional<std::vector<BinaryMember>> FromBinaryJson(std::string_view bytes);

}  // namespace Engine
