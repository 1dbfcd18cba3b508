#pragma once

#include <any>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/ref.h"

namespace Vantor::Events {

/// The values that a message carries; which ones is up to the message. All text travels as std::string, engine objects
/// as references.
class MessageArguments {
  public:
    MessageArguments() = default;
    template <class... T>
        requires(sizeof...(T) > 0 && (!std::is_same_v<std::decay_t<T>, MessageArguments> && ...))
    MessageArguments(const T&... values) : _values{std::any(Carried(values))...} {}

    std::size_t Count() const { return _values.size(); }
    /// Throws when there is none at that place.
    const std::any& At(std::size_t index) const;
    /// Throws when there is none at that place, or one of another type. Only a reference may be nullptr.
    template <class T>
    const T& Get(std::size_t index) const {
        const std::any& value = At(index);
        if (const T* found = std::any_cast<T>(&value)) return *found;
        if constexpr (requires(const T& reference) { reference.Id(); })
            if (!value.has_value()) return None<T>;
        ThrowMismatch(index, typeid(T));
    }

    /// For messages to people: "text" for std::string, "Engine.Animator" for a reference to one.
    static std::string TypeNameOf(const std::type_info& type);

  private:
    template <class T>
    static constexpr T None{};

    template <class T>
    static auto Carried(const T& value) {
        if constexpr (std::is_same_v<T, std::nullptr_t>) return std::any();
        else if constexpr (std::is_convertible_v<const T&, std::string_view>)
            return std::string(std::string_view(value));
        else if constexpr (std::is_pointer_v<T>) return Engine::Ref<std::remove_pointer_t<T>>(value);
        else return value;
    }
    [[noreturn]] void ThrowMismatch(std::size_t index, const std::type_info& expected) const;

    std::vector<std::any> _values;
};

}  // namespace Vantor::Events
