#include "engine/core/world.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"

namespace Engine {

void World::FirstFrames() {
    // What starts here may create more: the list grows while it is walked.
    for (std::size_t i = 0; i < _waiting.size(); ++i) {
        Component& component = *_waiting[i];
        component.Set(Component::IsQueued, false);
        // One that is switched off comes back here when it is switched on again.
        if (!component.ActiveAndEnabled()) continue;
        component.Set(Component::IsStarted, true);
        if (component._callbacks & Component::FixedFrame) _fixedFrame.push_back(&component);
        if (component._callbacks & Component::Frame) _frame.push_back(&component);
        if (component._callbacks & Component::AfterFrame) _afterFrame.push_back(&component);
        if (component._callbacks & Component::FirstFrame)
            Guard(&component, "EngineFirstFrame", [&] { component.EngineFirstFrame(); });
    }
    _waiting.clear();
}

void World::CallAfter(Component& owner, double seconds, Callback<void()> callback) {
    _delayed.push_back({Application::Current().Clock.GameTime() + seconds - 1e-6, owner, std::move(callback)});
}

void World::CancelCalls(const Component& owner) {
    auto belongs = [&](const DelayedCall& call) { return call.Owner.Id() == owner.Id(); };
    std::erase_if(_delayed, belongs);
    for (DelayedCall& call : _due)
        if (belongs(call)) call.Call = {};
}

void World::DelayedCalls(double gameTime) {
    if (_delayed.empty()) return;
    auto later = std::stable_partition(_delayed.begin(), _delayed.end(),
                                       [&](const DelayedCall& call) { return call.Due <= gameTime; });
    _due.assign(std::make_move_iterator(_delayed.begin()), std::make_move_iterator(later));
    _delayed.erase(_delayed.begin(), later);
    std::stable_sort(_due.begin(), _due.end(), [](const auto& a, const auto& b) { return a.Due < b.Due; });
    for (std::size_t i = 0; i < _due.size(); ++i) {
        Callback<void()> call = _due[i].Call;
        if (_due[i].Owner && !_due[i].Owner->IsBeingDestroyed())
            Guard(_due[i].Owner.Get(), "a delayed call", [&] { call(); });
    }
    _due.clear();
}

void World::CallEverywhere(const char* what, const std::function<void(Component&)>& call) {
    std::vector<Ref<Component>> all;
    VisitOpenScenes(Search::WithInactive, [&](const SceneObject& object) {
        for (Component* component : object.Components())
            if (component->Has(Component::IsCreated)) all.push_back(component);
        return true;
    });
    for (const Ref<Component>& component : all)
        if (component && !component->IsBeingDestroyed()) Guard(component.Get(), what, [&] { call(*component); });
}

void World::DestroyMarked() {
    // The last callbacks may destroy more.
    while (!_markedObjects.empty() || !_markedComponents.empty()) {
        std::vector<SceneObject*> objects = std::exchange(_markedObjects, {});
        std::vector<Component*> components = std::exchange(_markedComponents, {});
        std::vector<SceneObject*> everyObject;
        for (std::size_t i = 0; i < objects.size(); ++i) {
            SceneObject* object = objects[i];
            everyObject.push_back(object);
            object->_destroyed = true;
            for (Component* component : object->_components) components.push_back(component);
            for (Transform* child : object->_transform->Children()) objects.push_back(child->_gameObject);
        }
        Bury(everyObject, components);
    }
}

void World::Bury(const std::vector<SceneObject*>& objects, const std::vector<Component*>& components) {
    bool anyListed = false;
    for (Component* component : components) {
        component->Set(Component::IsDestroyed, true);
        anyListed |= component->_callbacks != 0;
        if (component->Has(Component::IsOn)) Guard(component, "EngineDisabled", [&] { component->EngineDisabled(); });
    }
    for (Component* component : components)
        if (component->Has(Component::IsCreated))
            Guard(component, "EngineDestroyed", [&] { component->EngineDestroyed(); });

    if (anyListed)
        for (auto* list : {&_waiting, &_fixedFrame, &_frame, &_afterFrame})
            std::erase_if(*list, [](Component* component) { return component->IsBeingDestroyed(); });
    for (Component* component : components) component->Vanish();
    for (SceneObject* object : objects) object->Vanish();
    // Routines that still run in a component keep its memory, but nothing around it.
    for (Component* component : components) {
        component->_gameObject = nullptr;
        component->Disown();
    }
    for (SceneObject* object : objects) object->Disown();
}

}  // namespace Engine
