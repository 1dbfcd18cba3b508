#pragma once

#include <concepts>
#include <iterator>
#include <memory>
#include <type_traits>
#include <utility>

namespace Vantor {

/// Pointers, shared pointers, engine references: whatever may hold none and is read through.
template <class T>
concept PointerLike = !std::is_array_v<T> && requires(const T& pointer) {
    *pointer;
    static_cast<bool>(pointer);
};

/// A collection may be handed over itself or by pointer: this is where it is, or null for none.
template <class TCollection>
auto* Present(TCollection&& collection) {
    if constexpr (PointerLike<std::remove_cvref_t<TCollection>>)
        return collection ? std::addressof(*collection) : nullptr;
    else return std::addressof(collection);
}

template <class T>
bool IsAbsent([[maybe_unused]] const T& element) {
    if constexpr (PointerLike<T>) return !element;
    else return std::is_null_pointer_v<T>;
}

/// The object itself, whether an element is one or leads to one; null for none.
template <class T>
auto* ObjectOf(T& element) {
    return Present(element);
}

/// How look-ups hand out an element, so that it can be tested and read through in any case: a reference as it is, a
/// record by its address.
template <class T>
auto Handed(T& element) {
    if constexpr (!PointerLike<std::remove_cv_t<T>>) return std::addressof(element);
    else if constexpr (std::copy_constructible<std::remove_cv_t<T>>) return std::remove_cv_t<T>(element);
    else return element.get();
}

template <class TCollection>
using ElementIn = std::remove_cvref_t<decltype(*std::begin(*Present(std::declval<TCollection&>())))>;

template <class TCollection>
struct HandedFromCollection {
    using Type = decltype(Handed(*std::begin(*Present(std::declval<TCollection&>()))));
    static_assert(std::is_lvalue_reference_v<TCollection> || PointerLike<std::remove_cvref_t<TCollection>> ||
                      PointerLike<ElementIn<TCollection>>,
                  "the record found would be gone with the temporary collection");
};
template <class TCollection>
using HandedFrom = typename HandedFromCollection<TCollection>::Type;

template <class T>
concept Dictionary = requires { typename std::remove_cvref_t<T>::mapped_type; };

}  // namespace Vantor
