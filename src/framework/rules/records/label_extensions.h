/*
 * Picks records out of lists by the labels they carry. Searches that return several records hand
 * FindAll a test made from one of the questions about a single record, while the search for one
 * record loops by itself and stops at the first hit. Where another record is given in place of a
 * label list, its labels are the wanted ones.
 */
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/util/text/string_extensions.h"

namespace Sodal {

/// A record that carries labels: short texts that group records across rule types.
class ILabelled {
  public:
    virtual ~ILabelled() = default;
    // The overloads that take another record look at this list through a span, without copying it,
    // so it must stay alive and unchanged while a question is answered.
    virtual const std::vector<std::string>& Labels() const = 0;
};

/// Questions about the labels of one record or of many. Without a comparison, letter case does not count.
namespace LabelExtensions {

using Vantor::StringComparison;
using LabelList = std::span<const std::string>;

inline constexpr StringComparison Usual = StringComparison::InvariantCultureIgnoreCase;

bool HasLabel(const ILabelled& item, std::string_view label, StringComparison comparison = Usual);
/// False for no labels.
bool HasAnyLabels(const ILabelled& item, LabelList labels, StringComparison comparison = Usual);
inline bool HasAnyLabels(const ILabelled& item, const ILabelled& other) { return HasAnyLabels(item, other.Labels()); }
/// True for no labels.
bool HasAllLabels(const ILabelled& item, LabelList labels, StringComparison comparison = Usual);
// The order of the arguments matters: an item labelled A and B has all labels of one labelled only
// A, but not the other way round.
inline bool HasAllLabels(const ILabelled& item, const ILabelled& other) { return HasAllLabels(item, other.Labels()); }

/// The first of the items; none when no item has the label.
template <class TLabelledItem>
std::shared_ptr<TLabelledItem> FindWithLabel(const std::vector<std::shared_ptr<TLabelledItem>>& items,
                                             std::string_view label, StringComparison comparison = Usual) {
    // Items are dereferenced without a test, so the list must not hold null pointers. The same
    // goes for FindAll.
    for (const auto& item : items)
        if (HasLabel(*item, label, comparison)) return item;
    return nullptr;
}

// The found records keep the order of the items and are shared with them, not copied.
template <class TLabelledItem, class TTest>
std::vector<std::shared_ptr<TLabelledItem>> FindAll(const std::vector<std::shared_ptr<TLabelledItem>>& items,
                                                    TTest&& test) {
    std::vector<std::shared_ptr<TLabelledItem>> found;
    for (const auto& item : items)
        if (test(*item)) found.push_back(item);
    return found;
}
template <class TLabelledItem>
auto FindAllWithLabel(const std::vector<std::shared_ptr<TLabelledItem>>& items, std::string_view label,
                      StringComparison comparison = Usual) {
    // The test refers to the label and the comparison of this call, which is enough because
    // FindAll has finished with it before this returns.
    return FindAll(items, [&](const ILabelled& item) { return HasLabel(item, label, comparison); });
}
template <class TLabelledItem>
auto FindAllWithAnyLabel(const std::vector<std::shared_ptr<TLabelledItem>>& items, LabelList labels) {
    return FindAll(items, [&](const ILabelled& item) { return HasAnyLabels(item, labels); });
}
template <class TLabelledItem>
auto FindAllWithAnyLabel(const std::vector<std::shared_ptr<TLabelledItem>>& items, const ILabelled& other) {
    return FindAllWithAnyLabel(items, other.Labels());
}
// An empty label list lets every item through here, while FindAllWithAnyLabel then finds nothing.
template <class TLabelledItem>
auto FindAllWithLabels(const std::vector<std::shared_ptr<TLabelledItem>>& items, LabelList labels) {
    return FindAll(items, [&](const ILabelled& item) { return HasAllLabels(item, labels); });
}
template <class TLabelledItem>
auto FindAllWithLabels(const std::vector<std::shared_ptr<TLabelledItem>>& items, const ILabelled& other) {
    return FindAllWithLabels(items, other.Labels());
}

}  // namespace LabelExtensions
}  // namespace Sodal
