#pragma once

#include "engine/types/type_builder.h"
#include "framework/rules/collections/abstract_rules.h"

namespace Vantor {

/// For the constructor of a collection: its rule types, in the order in which they are loaded and saved.
template <class... TData>
std::vector<RuleKind> RuleKinds() {
    return {RuleKind{&Engine::Described<TData>(), []() -> std::unique_ptr<Storage::StorageDictionary<>> {
                         return std::make_unique<Storage::StorageDictionary<TData>>(Engine::Described<TData>());
                     }}...};
}

}  // namespace Vantor
