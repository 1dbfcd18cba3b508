/*
 * Three-way comparisons for names and distances, on which the orders build.
 */
#include "framework/util/collections/sorting.h"

#include "framework/util/text/string_extensions.h"

namespace Vantor::Sorting {

int CompareNames(std::string_view a, std::string_view b) { return StringExtensions::Compare(a, b); }

int CompareDistances(float a, float b) {
    // A plain comparison would make NaN tie with everything and break the strict order that
    // sorting needs.
    if (std::isnan(a) || std::isnan(b)) return std::isnan(b) - std::isnan(a);
    return (a > b) - (a < b);
}

}  // namespace Vantor::Sorting
