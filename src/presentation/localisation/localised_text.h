#pragma once

#include <algorithm>
#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/type_of.h"
#include "framework/util/text/string_extensions.h"

namespace Model::Localisation {

/// What a language table names by its member "N".
template <class T>
concept INamed = std::same_as<decltype(T::N), std::string>;

/// A variant of a text: the context that it answers, "ChildsName=Orvel", and what it says then.
struct StringKeyPair {
    std::string N, V;
};

/// An entry of a language table: key, text and variants.
struct LocalisedText {
    std::string N, V;
    std::vector<StringKeyPair> Vs;

    bool HasRuntimeVariants() const { return !Vs.empty(); }
    /// Straightens apostrophes; throws when it or a variant has no name.
    void Process();
};

struct LocalisedCollection {
    std::vector<LocalisedText> Texts;

    /// Throws, with `file` and the place, unless every entry of the JSON list is sound.
    static LocalisedCollection Parse(std::string json, const std::string& file);
};

template <INamed TNamed>
struct SortLocalisationByName {
    int Compare(const TNamed& a, const TNamed& b) const { return Vantor::StringExtensions::Compare(a.N, b.N); }
    bool operator()(const TNamed& a, const TNamed& b) const { return Compare(a, b) < 0; }
};

namespace ModelExtensions {

void ReportMissing(const Engine::TypeInfo& type, std::string_view name);

/// The first of that name, or none.
template <INamed TNamed>
const TNamed* GetNamed(const std::vector<TNamed>& items, std::string_view name, Vantor::StringComparison comparison,
                       bool errorOnMissing) {
    for (const TNamed& item : items)
        if (Vantor::StringExtensions::Equals(item.N, name, comparison)) return &item;
    if (errorOnMissing) ReportMissing(Engine::TypeOf<TNamed>(), name);
    return nullptr;
}
template <INamed TNamed>
bool HasNamed(const std::vector<TNamed>& items, std::string_view name, Vantor::StringComparison comparison) {
    return GetNamed(items, name, comparison, false);
}
template <INamed TNamed>
std::vector<std::string> ToKeysArray(const std::vector<TNamed>& items) {
    std::vector<std::string> keys;
    for (const TNamed& item : items) keys.push_back(item.N);
    return keys;
}

}  // namespace ModelExtensions
}  // namespace Model::Localisation
