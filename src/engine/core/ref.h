#pragma once

#include <functional>
#include <stdexcept>
#include <string_view>
#include <type_traits>

#include "engine/core/object.h"

namespace Engine {

/// Thrown where something is read through a reference to an object that is gone or never was.
class MissingReference : public std::runtime_error {
  public:
    using std::runtime_error::runtime_error;
};

[[noreturn]] void ThrowMissingReference(std::string_view signature);

/// What everybody but the owner holds of a scene object, component or asset, also by a role that it plays. Reads as
/// missing once the object is gone.
template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : _object(object), _id(object ? IdOf(object) : 0) {}
    Ref(T& object) : Ref(&object) {}
    /// For a part of an object whose id is at hand.
    Ref(T* part, InstanceId id) : _object(part), _id(id) {}
    template <class U>
    requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>) Ref(const Ref<U>& other)
        : _object(other.Get()), _id(_object ? other.Id() : 0) {}

    T* Get() const { return IsAlive(_id) ? _object : nullptr; }
    explicit operator bool() const { return IsAlive(_id); }
    T* operator->() const {
        if (!IsAlive(_id)) ThrowMissingReference(__PRETTY_FUNCTION__);
        return _object;
    }
    T& operator*() const { return *operator->(); }

    /// Still tells which object it was when that is gone; 0 for none.
    InstanceId Id() const { return _id; }

    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }

  private:
    static InstanceId IdOf(T* object) {
        if constexpr (std::is_base_of_v<Object, T>) return static_cast<const Object*>(object)->Id();
        else return IdOfRole(dynamic_cast<const Object*>(object));
    }
    static InstanceId IdOfRole(const Object* object) { return object ? object->Id() : 0; }

    T* _object = nullptr;
    InstanceId _id = 0;
};

}  // namespace Engine

template <class T>
struct std::hash<Engine::Ref<T>> {
    std::size_t operator()(const Engine::Ref<T>& ref) const noexcept { return std::hash<int>()(ref.Id()); }
};
