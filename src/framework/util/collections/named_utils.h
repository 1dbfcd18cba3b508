#pragma once

#include <string>
#include <vector>

#include "framework/util/collections/collection_lookup.h"

namespace Vantor::NamedUtils {

template <class TCollection>
std::vector<std::string> GetNames(const TCollection& items) {
    std::vector<std::string> names;
    if (auto* present = Present(items))
        for (const auto& item : *present) names.emplace_back(CollectionExtension::Parts::NameOf(item));
    return names;
}

}  // namespace Vantor::NamedUtils
