#pragma once

#include <memory>
#include <typeinfo>
#include <unordered_map>

#include "engine/core/object.h"

namespace Engine {

/// While scene objects are copied: what became of each of them, so that references among them stay inside the copy.
class CopiedObjects {
  public:
    void Add(const Object& original, Object& copy);

    /// Leads a reference to an original over to its copy; references to anything else stay as they are.
    template <class T>
    void Follow(T*& part, InstanceId& id) const {
        const Copy* copy = Find(id);
        if (!copy) return;
        part = reinterpret_cast<T*>(reinterpret_cast<std::uintptr_t>(part) + copy->Distance);
        id = copy->Id;
    }

    /// A record that belongs to the original gets a copy of its own; none for a resource, which all share.
    std::shared_ptr<void> CopyRecord(const std::shared_ptr<const void>& original, const std::type_info& type,
                                     const void* whole, const TypeInfo& as, void*& part) const;

  private:
    struct Copy {
        InstanceId Id;
        /// From the original's memory to that of the copy, which is laid out alike.
        std::uintptr_t Distance;
    };
    const Copy* Find(InstanceId id) const {
        auto found = _copies.find(id);
        return found != _copies.end() ? &found->second : nullptr;
    }

    std::unordered_map<InstanceId, Copy> _copies;
};

}  // namespace Engine
