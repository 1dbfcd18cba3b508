#pragma once

#include <string_view>
#include <vector>

#include "engine/types/value_traits.h"

namespace Tovrik::Wrenfold::School {

/// Says in the log, once, that the service has sent more rows or letters than can be shown.
void ReportMore(std::string_view what);

enum class KeptRows { First, Last };

/// A list of which only so many entries are read: a service may send a million, and each costs time and room.
template <class Row, std::size_t Most = 300, KeptRows Kept = KeptRows::First>
class Rows : public std::vector<Row> {};

}  // namespace Tovrik::Wrenfold::School

template <class Row, std::size_t Most, Tovrik::Wrenfold::School::KeptRows Kept>
struct Engine::ValueTraits<Tovrik::Wrenfold::School::Rows<Row, Most, Kept>> : ValueTraits<std::vector<Row>> {
    static bool Read(JsonReader& reader, JsonValue value, std::vector<Row>& to) {
        if (!value.IsList()) return reader.Expect("a list", value);
        const std::size_t count = value.List().Count(), surplus = count - std::min(count, Most);
        if (surplus > 0) Tovrik::Wrenfold::School::ReportMore("rows");
        const std::size_t first = Kept == Tovrik::Wrenfold::School::KeptRows::Last ? surplus : 0;
        std::size_t place = 0;
        to.clear();
        for (JsonValue item : value.List()) {
            const bool isKept = place >= first && place < first + Most;
            if (isKept && !ReadEntry(reader, item, to.emplace_back())) to.pop_back();
            if (++place == first + Most) break;
        }
        return true;
    }
};
