#pragma once

#include <array>
#include <vector>

#include "engine/core/scene_object.h"

namespace Engine {

/// Calls every component of this one object that plays `Role`, in component order: active object, enabled components,
/// each call guarded by itself. Gives how many were called.
template <class Role, class Call>
int Execute(const SceneObject* object, Call&& call) {
    if (!object || !object->ActiveInHierarchy()) return 0;

    // A receiver may add, destroy or switch off others: the list is fixed before the first call.
    struct Receiver {
        Component* Whole;
        Role* Part;
    };
    std::array<Receiver, 8> few;
    std::vector<Receiver> more;
    std::size_t count = 0;
    // The first is the transform, which plays no role.
    for (Component* component : object->Components().subspan(1)) {
        if (!component->ActiveAndEnabled()) continue;
        Role* part = component->Type().template Cast<Role>(component);
        if (!part) continue;
        if (count < few.size()) few[count] = {component, part};
        else more.push_back({component, part});
        ++count;
    }

    int called = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Receiver receiver = i < few.size() ? few[i] : more[i - few.size()];
        if (!receiver.Whole->ActiveAndEnabled()) continue;
        Guard(receiver.Whole, "a message", [&] { call(*receiver.Part); });
        ++called;
    }
    return called;
}

template <class Role, class Call>
int Execute(const Ref<SceneObject>& object, Call&& call) {
    return Execute<Role>(object.Get(), std::forward<Call>(call));
}

}  // namespace Engine
