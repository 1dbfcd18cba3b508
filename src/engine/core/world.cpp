/*
 * Runs component callbacks at their point in the frame and takes destroyed objects apart in
 * stages. A component waits in one list until FirstFrames() starts it and enters it in the lists
 * for the callbacks it has. Callbacks may create, cancel or destroy things while they run, so the
 * loops here walk by index, work on copies or collect new marks for another round. Destroyed
 * memory is let go only after the last callbacks of all rounds have run.
 */
#include "engine/core/world.h"

#include <algorithm>
#include <iterator>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"

namespace Engine {

void World::FirstFrames() {
    constexpr int MostGenerations = 16;
    // What starts here may create more: the list grows while it is walked.
    std::size_t endOfGeneration = _waiting.size();
    // A generation is what was waiting when the previous one ended. With 3 waiting, of which one
    // creates 2 more, the second generation begins at index 3 and ends at 5.
    for (std::size_t i = 0, generation = 1; i < _waiting.size(); ++i) {
        if (i == endOfGeneration) {
            if (++generation > MostGenerations) {
                LogError("Objects make new ones in their first frame without end: the last ones do not start",
                         _waiting[i]);
                // The list is cleared below, so the flag must go as well, or these would count as
                // queued without being in it.
                for (; i < _waiting.size(); ++i) _waiting[i]->Set(Component::IsQueued, false);
                break;
            }
            endOfGeneration = _waiting.size();
        }
        Component& component = *_waiting[i];
        component.Set(Component::IsQueued, false);
        // One that is switched off comes back here when it is switched on again.
        if (!component.ActiveAndEnabled()) continue;
        component.Set(Component::IsStarted, true);
        // CallAll() walks these lists with iterators, which growth would invalidate, so
        // FirstFrames() must not run from inside one of those passes.
        if (component._callbacks & Component::FixedFrame) _fixedFrame.push_back(&component);
        if (component._callbacks & Component::Frame) _frame.push_back(&component);
        if (component._callbacks & Component::AfterFrame) _afterFrame.push_back(&component);
        if (component._callbacks & Component::FirstFrame)
            Guard(&component, "EngineFirstFrame", [&] { component.EngineFirstFrame(); });
    }
    _waiting.clear();
}

void World::CallAfter(Component& owner, double seconds, Callback<void()> callback) {
    // The microsecond taken off absorbs rounding in the clock: a call set at 2.0 for one second
    // later is due at 2.999999.
    _delayed.push_back({Application::Current().Clock.GameTime() + seconds - 1e-6, owner, std::move(callback)});
}

void World::CancelCalls(const Component& owner) {
    auto belongs = [&](const DelayedCall& call) { return call.Owner.Id() == owner.Id(); };
    std::erase_if(_delayed, belongs);
    // DelayedCalls() may be walking this list right now, so entries are emptied and not erased,
    // which keeps its index valid.
    for (DelayedCall& call : _due)
        if (belongs(call)) call.Call = {};
}

void World::DelayedCalls(double gameTime) {
    if (_delayed.empty()) return;
    auto later = std::stable_partition(_delayed.begin(), _delayed.end(),
                                       [&](const DelayedCall& call) { return call.Due <= gameTime; });
    // Due calls move to a list of their own before any runs. What a callback schedules lands in
    // _delayed and waits for the next pass, even with a delay of 0.
    _due.assign(std::make_move_iterator(_delayed.begin()), std::make_move_iterator(later));
    _delayed.erase(_delayed.begin(), later);
    // Being stable, the sort keeps calls with equal times in the order in which they were
    // scheduled.
    std::stable_sort(_due.begin(), _due.end(), [](const auto& a, const auto& b) { return a.Due < b.Due; });
    for (std::size_t i = 0; i < _due.size(); ++i) {
        // A copy, because the callback may cancel its owner's calls and so empty the entry it was
        // started from.
        Callback<void()> call = _due[i].Call;
        if (_due[i].Owner && !_due[i].Owner->IsBeingDestroyed())
            Guard(_due[i].Owner.Get(), "a delayed call", [&] { call(); });
    }
    _due.clear();
}

void World::CallEverywhere(const char* what, const std::function<void(Component&)>& call) {
    // Collected first, since a call may create or destroy components. New ones are not visited,
    // and those gone by their turn are skipped.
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
    constexpr int MostGenerations = 8;
    Scenes& scenes = Application::Current().Scenes;
    const InstanceId newestBefore = Running::Now->Objects.Newest();
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
    // The last callbacks may destroy more, or hang something new below what goes: memory goes when all have run.
    scenes.EmptyDoomed();
    for (int generation = 0; !_markedObjects.empty() || !_markedComponents.empty(); ++generation) {
        // Both vectors keep growing over the rounds; this index separates components whose last
        // callbacks have run from those of this round.
        const std::size_t called = components.size();
        TakeMarked(objects, components);
        const std::span<Component* const> going = std::span(components).subspan(called);
        if (generation >= MostGenerations) Silence(going, newestBefore);
        LastCallbacks(going);
        // Goes over the objects of earlier rounds too, because a late callback can still add
        // something to them.
        for (SceneObject* object : objects) DestroyNewcomers(*object);
        scenes.EmptyDoomed();
    }
    if (!components.empty()) Bury(objects, components);
    scenes._doomed.clear();
}

void World::TakeMarked(std::vector<SceneObject*>& objects, std::vector<Component*>& components) {
    std::size_t next = objects.size();
    std::ranges::copy(std::exchange(_markedObjects, {}), std::back_inserter(objects));
    std::ranges::copy(std::exchange(_markedComponents, {}), std::back_inserter(components));
    // The list grows during the walk, so whole subtrees are gathered, parents before children.
    // Starting at the old size keeps earlier rounds from being taken twice.
    for (; next < objects.size(); ++next) {
        const SceneObject& object = *objects[next];
        for (Component* component : object._components)
            if (component->IsBeingDestroyed()) components.push_back(component);
        for (Transform* child : object._transform->Children())
            if (child->IsBeingDestroyed()) objects.push_back(child->_gameObject);
    }
}

void World::Silence(std::span<Component* const> components, InstanceId newestBefore) {
    bool isAny = false;
    for (Component* component : components) {
        // Only components made since DestroyMarked() began lose their callbacks; older ones still
        // get theirs. Without the two flags LastCallbacks() passes over them, so they can create
        // nothing more and the rounds come to an end.
        if (component->Id() <= newestBefore) continue;
        if (component->Has(Component::IsOn)) component->LeaveModules();
        component->Set(Component::IsOn, false);
        component->Set(Component::IsCreated, false);
        isAny = true;
    }
    if (isAny) LogError("Objects that are destroyed make new ones without end: these go without their last callbacks");
}

void World::LastCallbacks(std::span<Component* const> components) {
    // Two passes, so that every EngineDisabled of this round comes before the first
    // EngineDestroyed: A and B are both disabled before A is destroyed.
    for (Component* component : components) {
        if (!component->Has(Component::IsOn)) continue;
        component->LeaveModules();
        Guard(component, "EngineDisabled", [&] { component->EngineDisabled(); });
    }
    for (Component* component : components)
        if (component->Has(Component::IsCreated))
            Guard(component, "EngineDestroyed", [&] { component->EngineDestroyed(); });
}

void World::DestroyNewcomers(SceneObject& destroyed) {
    // Each one leaves its list.
    for (std::size_t i = destroyed._components.size(); i-- > 0;)
        if (!destroyed._components[i]->IsBeingDestroyed()) Destroy(Ref<Component>(destroyed._components[i]));
    for (std::size_t i = destroyed._transform->ChildCount(); i-- > 0;)
        Destroy(destroyed._transform->Children()[i]->GameObject());
}

void World::Bury(const std::vector<SceneObject*>& objects, const std::vector<Component*>& components) {
    // The frame lists hold plain pointers, so destroyed components must leave them before they are
    // disowned. The scan is skipped when none of them has callbacks.
    if (std::ranges::any_of(components, [](Component* component) { return component->_callbacks != 0; }))
        for (auto* list : {&_waiting, &_fixedFrame, &_frame, &_afterFrame})
            std::erase_if(*list, [](Component* component) { return component->IsBeingDestroyed(); });
    // Everything vanishes before the first Disown(), so nothing is released while another one is
    // still being taken apart.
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
