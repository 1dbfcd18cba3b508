#pragma once

#include <string>

#include "engine/core/object_table.h"

namespace Engine {

class TypeInfo;

/// The base of scene objects, components and assets: whatever has an identity that outlasts it.
class Object {
  public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    InstanceId Id() const { return _id; }
    /// Not virtual: a class that plays a role with a name of its own does not rename the object.
    const std::string& Name() const { return ObjectName(); }

    const TypeInfo& Type() const { return _type ? *_type : FindType(); }

  protected:
    Object();
    /// From now on every reference reads as missing; the memory may stay a while.
    void Vanish();
    /// For objects that `Keep` counts: the share of the scene that made it.
    void Own() { ++_keepers; }
    void Disown() {
        if (--_keepers == 0) delete this;
    }

  private:
    template <class T>
    friend class Keep;
    friend class Component;
    friend class SceneObject;
    friend class World;

    virtual const std::string& ObjectName() const = 0;
    const TypeInfo& FindType() const;

    mutable const TypeInfo* _type = nullptr;
    InstanceId _id;
    int _keepers = 0;
};

/// Keeps the memory of a scene object or component, not its life: for its owner and for routines that still run in it.
template <class T>
class Keep {
  public:
    Keep() = default;
    explicit Keep(T* object) : _object(object) {
        if (_object) ++Count();
    }
    Keep(const Keep& other) : Keep(other._object) {}
    Keep(Keep&& other) noexcept : _object(other._object) { other._object = nullptr; }
    Keep& operator=(Keep other) noexcept {
        T* mine = _object;
        _object = other._object;
        other._object = mine;
        return *this;
    }
    ~Keep() {
        if (_object && --Count() == 0) delete _object;
    }

    T* Get() const { return _object; }
    T* operator->() const { return _object; }
    T& operator*() const { return *_object; }
    explicit operator bool() const { return _object; }

  private:
    int& Count() const { return static_cast<Object*>(_object)->_keepers; }

    T* _object = nullptr;
};

/// "House/Kitchen/Table" for a scene object, with the type's name behind it for a component, the name for an asset.
std::string PathOf(const Object* object);

}  // namespace Engine
