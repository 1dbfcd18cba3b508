#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "framework/util/collections/collection_extension.h"
#include "framework/util/text/text_form.h"

/// Collections as text.
namespace CollectionExtension {

namespace Reports {
void NoValues();
}

enum class ToStringValueSeperationSettings { CommaAndSpace, Comma, LineBreak };

/// "{a=1,b={c=2}}" with "=" as the separator.
template <class TDictionary>
std::string ToString(const TDictionary& source, std::string_view separator) {
    const auto* entries = Vantor::Present(source);
    if (!entries) throw std::invalid_argument("source");
    std::string text = "{";
    for (const auto& [key, value] : *entries) {
        if (text.size() > 1) text += ',';
        text.append(Vantor::TextForm(key)).append(separator);
        if constexpr (Vantor::Dictionary<decltype(value)>) text += ToString(value, separator);
        else text += Vantor::TextForm(value);
    }
    return text + '}';
}
/// "(a : 1), (b : 2)"
template <class TDictionary>
std::string ToDictionaryString(const TDictionary& dict, ToStringValueSeperationSettings seperationSetting) {
    using enum ToStringValueSeperationSettings;
    std::string_view separator = seperationSetting == CommaAndSpace ? ", "
                                 : seperationSetting == Comma       ? ","
                                 : seperationSetting == LineBreak   ? "\n"
                                                                    : "";
    std::string text;
    for (const auto& [key, value] : dict) {
        if (!text.empty()) text += separator;
        text += "(" + Vantor::TextForm(key) + " : " + Vantor::TextForm(value) + ")";
    }
    return text;
}
/// The collection's own text form, then " Values: { 1 2 }".
template <class TCollection>
std::string ToStringValues(const TCollection& values) {
    std::string text = Vantor::TextForm(values) + " Values: { ";
    for (const auto& value : values) text += Vantor::TextForm(value) + " ";
    return text + "}";
}

/// The text form of each element. To have none is an error.
template <class TCollection>
std::vector<std::string> ToStringArray(const TCollection& values) {
    std::vector<std::string> texts;
    if (auto* items = Vantor::Present(values))
        for (const auto& item : *items) texts.push_back(Vantor::TextForm(item));
    if (texts.empty()) Reports::NoValues();
    return texts;
}
template <class TCollection>
std::vector<std::string> GetNiceNames(const TCollection& collection) {
    std::vector<std::string> names;
    if (auto* items = Vantor::Present(collection))
        for (const auto& item : *items) names.emplace_back(Vantor::ObjectOf(item)->NiceName());
    return names;
}
/// The short names of the classes that the elements really have.
template <class TCollection>
std::vector<std::string> GetTypeNames(const TCollection& collection) {
    std::vector<std::string> names;
    if (auto* items = Vantor::Present(collection))
        for (const auto& item : *items)
            names.emplace_back(Engine::Runtime::Current().Types.Of(typeid(*Vantor::ObjectOf(item))).ShortName());
    return names;
}
template <class TDictionary>
std::vector<std::string> GetMapKeys(const TDictionary& keyValuePairs) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : keyValuePairs) keys.push_back(Vantor::TextForm(key));
    return keys;
}

}  // namespace CollectionExtension
