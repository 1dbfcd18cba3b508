/*
 * Makes identifiers from a readable prefix, "_" and fresh random digits, so that two made from the
 * same prefix still differ.
 */
#include "framework/rules/records/serialisable.h"

#include <fmt/format.h>

#include <array>
#include <cstdint>
#include <random>

#include "engine/core/component.h"

namespace Sodal {
namespace {

/// A random 128-bit identifier: "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx".
std::string NewRandomGUID() {
    std::random_device random;
    std::uint32_t a = random(), b = random(), c = random(), d = random();
    // Of the 128 bits drawn, 122 are used; the fixed 4 and the two top bits set by 0x8000 mark a
    // random GUID. The y is therefore 8, 9, a or b.
    return fmt::format("{:08x}-{:04x}-4{:03x}-{:04x}-{:04x}{:08x}", a, b >> 16, b & 0xFFF, (c >> 16 & 0x3FFF) | 0x8000,
                       c & 0xFFFF, d);
}

}  // namespace

// Looks only for a first "_" with something after it: "Lamp_x" passes, "Lamp_" does not.
bool Serialisable::IsGUID(std::string_view text) {
    std::size_t mark = text.find('_');
    return mark != std::string_view::npos && mark + 1 < text.size();
}

std::string Serialisable::GetGUIDString(std::string_view readablePrefix) {
    // Drops the old digits, so that renewing does not pile them up: "Lamp_x" gives "Lamp" again.
    if (IsGUID(readablePrefix)) readablePrefix = readablePrefix.substr(0, readablePrefix.find('_'));
    return std::string(readablePrefix) + "_" + NewRandomGUID();
}

std::string Serialisable::NewGUID(const ISerialisable& serialisableObj, const Engine::Component& owner) {
    const std::string& current = serialisableObj.PersistantInstanceID();
    return GetGUIDString(IsGUID(current) ? current : owner.Name() + ":" + owner.Type().Name());
}

}  // namespace Sodal
