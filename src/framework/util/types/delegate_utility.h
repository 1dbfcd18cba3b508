#pragma once

#include <type_traits>

namespace DelegateUtility {

/// A callback or list of callbacks as a T. Those that take the same are of one type, whatever name it goes by, so that
/// owners, functions and order stay.
template <class T>
T Cast(const std::type_identity_t<T>& source) {
    return source;
}

}  // namespace DelegateUtility
