/*
 * Compares each wanted label with the record's whole list of labels. Questions about several
 * labels repeat that one test and stop at the first label that settles the answer.
 */
#include "framework/rules/records/label_extensions.h"

#include <algorithm>

namespace Sodal::LabelExtensions {

bool HasLabel(const ILabelled& item, std::string_view label, StringComparison comparison) {
    return Vantor::StringExtensions::EqualsAny(label, item.Labels(), comparison);
}

bool HasAnyLabels(const ILabelled& item, LabelList labels, StringComparison comparison) {
    return std::ranges::any_of(labels, [&](const std::string& label) { return HasLabel(item, label, comparison); });
}

bool HasAllLabels(const ILabelled& item, LabelList labels, StringComparison comparison) {
    return std::ranges::all_of(labels, [&](const std::string& label) { return HasLabel(item, label, comparison); });
}

}  // namespace Sodal::LabelExtensions
