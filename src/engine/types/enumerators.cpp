#include "engine/types/enumerators.h"

#include <algorithm>
#include <charconv>

#include "engine/types/text.h"
#include "engine/types/type_info.h"

namespace Engine {
namespace {

bool IsSingleBit(std::int32_t number) {
    auto bits = static_cast<std::uint32_t>(number);
    return bits != 0 && (bits & (bits - 1)) == 0;
}

std::optional<std::int32_t> ParseNumber(std::string_view text) {
    std::int32_t number = 0;
    if (text.starts_with('+')) text.remove_prefix(1);
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

}  // namespace

std::vector<Enumerator> ReadEnumerators(std::string_view signature) {
    std::vector<Enumerator> members;
    // g++ writes "Tried = {A, B}", clang "Tried = <A, B>".
    std::size_t at = signature.rfind("Tried = ") + 9;
    const std::string_view ends = signature[at - 1] == '{' ? ",}" : ",>";
    for (int index = 0; index < TriedNumbers; ++index) {
        std::size_t end = signature.find_first_of(ends, at);
        std::string_view entry = signature.substr(at, end - at);
        at = end + 2;
        if (std::size_t colon = entry.rfind(':'); colon != std::string_view::npos) entry.remove_prefix(colon + 1);
        if (entry.find(')') != std::string_view::npos) continue;
        // A number beyond what the enumeration can hold comes round to a member that is there already.
        if (std::ranges::find(members, entry, &Enumerator::Name) == members.end())
            members.push_back({entry, TriedNumber(index)});
    }
    return members;
}

std::string TypeInfo::EnumeratorName(std::int32_t number) const {
    auto exact = std::ranges::find(_enumerators, number, &Enumerator::Number);
    if (exact != _enumerators.end()) return std::string(exact->Name);
    std::string names;
    std::int32_t rest = number;
    for (const Enumerator& member : _enumerators) {
        if (!IsSingleBit(member.Number) || !(number & member.Number)) continue;
        names += (names.empty() ? "" : ", ") + std::string(member.Name);
        rest &= ~member.Number;
    }
    // Members that are numbered without a gap are no flags.
    bool flags = !_enumerators.empty() && _enumerators.back().Number >= static_cast<std::int32_t>(_enumerators.size());
    return flags && rest == 0 ? names : std::to_string(number);
}

std::optional<std::int32_t> TypeInfo::FindEnumerator(std::string_view name) const {
    auto found = std::ranges::find(_enumerators, name, &Enumerator::Name);
    return found != _enumerators.end() ? std::optional(found->Number) : std::nullopt;
}

std::optional<std::int32_t> TypeInfo::ParseEnumerator(std::string_view text) const {
    std::int32_t combined = 0;
    while (true) {
        std::size_t comma = text.find(',');
        std::string_view word = Trimmed(text.substr(0, comma));
        auto member = std::ranges::find_if(
            _enumerators, [&](const Enumerator& candidate) { return EqualsIgnoringCase(candidate.Name, word); });
        std::optional<std::int32_t> number = FindEnumerator(word);
        if (!number && member != _enumerators.end()) number = member->Number;
        if (!number) number = ParseNumber(word);
        if (!number) return std::nullopt;
        combined |= *number;
        if (comma == std::string_view::npos) return combined;
        text.remove_prefix(comma + 1);
    }
}

}  // namespace Engine
