/*
 * Writes a flat list of named values as a BSON document with libbson, and reads one back in the
 * order of its members.
 */
#include "engine/storage/binary_json.h"

#include <bson/bson.h>

namespace Engine {

std::string ToBinaryJson(const std::vector<BinaryMember>& members) {
    bson_t document;
    bson_init(&document);
    for (const auto& [name, value] : members) {
        // The length goes along, so a text may hold zero bytes; a name ends at its first one.
        if (const auto* text = std::get_if<std::string>(&value))
            bson_append_utf8(&document, name.c_str(), -1, text->data(), static_cast<int>(text->size()));
        else if (const auto* number = std::get_if<std::int32_t>(&value))
            bson_append_int32(&document, name.c_str(), -1, *number);
        else if (const auto* time = std::get_if<UtcTime>(&value))
            bson_append_date_time(&document, name.c_str(), -1, time->time_since_epoch().count());
        else bson_append_null(&document, name.c_str(), -1);
    }
    // Copied first, as the bytes belong to the document and go with it.
    std::string bytes(reinterpret_cast<const char*>(bson_get_data(&document)), document.len);
    bson_destroy(&document);
    return bytes;
}

std::optional<std::vector<BinaryMember>> FromBinaryJson(std::string_view bytes) {
    bson_iter_t at;
    // A document starts with its own length, so one that is cut off fails here.
    if (bytes.empty() || !bson_iter_init_from_data(&at, reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()))
        return std::nullopt;
    std::vector<BinaryMember> members;
    while (bson_iter_next(&at)) {
        const char* name = bson_iter_key(&at);
        // Members of other types, such as a nested document, are left out without an error.
        if (BSON_ITER_HOLDS_UTF8(&at)) {
            std::uint32_t length = 0;
            const char* text = bson_iter_utf8(&at, &length);
            members.push_back({name, std::string(text, length)});
        } else if (BSON_ITER_HOLDS_INT32(&at)) members.push_back({name, bson_iter_int32(&at)});
        else if (BSON_ITER_HOLDS_DATE_TIME(&at))
            members.push_back({name, UtcTime(std::chrono::milliseconds(bson_iter_date_time(&at)))});
        else if (BSON_ITER_HOLDS_NULL(&at)) members.push_back({name, nullptr});
    }
    // The loop stops alike at the end and at a damaged member; err_off tells them apart, and
    // damage discards what was read before it.
    if (at.err_off != 0) return std::nullopt;
    return members;
}

}  // namespace Engine
