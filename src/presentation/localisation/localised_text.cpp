/*
 * Reads the JSON of a language table into entries. Parse walks the list, ReadText builds one entry
 * with its variants, and Process checks the names and straightens the apostrophes in the texts. A
 * fault in a single entry ends the whole parse with an exception, so the caller gets a complete
 * table or none.
 */
#include "presentation/localisation/localised_text.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/types/json_document.h"
#include "engine/types/type_info.h"
#include "framework/core/log.h"

namespace Model::Localisation {
namespace {

void StraightenApostrophes(std::string& text) {
    constexpr std::string_view Curly = "\u2019";
    // Each search starts where the last mark was replaced; the straight apostrophe there does not
    // match again, so the loop moves on.
    for (std::size_t at = text.find(Curly); at != std::string::npos; at = text.find(Curly, at))
        text.replace(at, Curly.size(), "'");
}

std::string_view TextOf(Engine::JsonValue value) {
    // A number or a list is refused, while a missing or null member passes.
    if (value && !value.IsText() && !value.IsNull()) throw std::runtime_error("\"N\" and \"V\" must be texts");
    return value.Text();
}

// Read by hand: a table may come from outside, and nothing in it chooses a type.
LocalisedText ReadText(Engine::JsonValue entry) {
    Engine::JsonValue variants = entry["Vs"];
    if (!variants.IsList()) throw std::runtime_error("an entry needs a list \"Vs\", even an empty one");
    LocalisedText text{std::string(TextOf(entry["N"])), std::string(TextOf(entry["V"]))};
    for (Engine::JsonValue variant : variants.List())
        text.Vs.push_back({std::string(TextOf(variant["N"])), std::string(TextOf(variant["V"]))});
    // Comes after the variants have been added, as it goes over them too.
    text.Process();
    return text;
}

}  // namespace

void LocalisedText::Process() {
    if (N.empty()) throw std::runtime_error("Name was empty");
    // Only the texts change. Names keep their exact letters, because entries are looked up by
    // them.
    StraightenApostrophes(V);
    for (StringKeyPair& variant : Vs) {
        if (variant.N.empty()) throw std::runtime_error("Variant Name was empty: " + N);
        StraightenApostrophes(variant.V);
    }
}

LocalisedCollection LocalisedCollection::Parse(std::string json, const std::string& file) {
    const Engine::JsonDocument document(std::move(json), file);
    if (!document.Root().IsList()) throw std::runtime_error(file + ": a language table is a list");
    std::size_t count = 0;
    // The list is walked twice: this count lets the table reserve its memory once.
    for ([[maybe_unused]] Engine::JsonValue entry : document.Root().List()) ++count;

    LocalisedCollection table;
    table.Texts.reserve(count);
    for (Engine::JsonValue entry : document.Root().List()) {
        try {
            table.Texts.push_back(ReadText(entry));
        } catch (const std::runtime_error& fault) {
            throw std::runtime_error(document.PlaceOf(entry) + ": " + fault.what());
        }
    }
    return table;
}

void ModelExtensions::ReportMissing(const Engine::TypeInfo& type, std::string_view name) {
    Vantor::Log::ErrorOnce("Utils", fmt::format("FindByName:{}", name),
                           fmt::format("No matching entry found for '{}' with name {}", type.ShortName(), name));
}

}  // namespace Model::Localisation
