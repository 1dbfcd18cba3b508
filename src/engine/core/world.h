#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/component.h"

namespace Engine {

class SceneObject;

/// Which components the frame has to call, and what goes at its end.
class World {
  public:
    void FirstFrames();
    /// Something was created since they ran.
    bool IsAnyAwaitingFirstFrame() const { return !_waiting.empty(); }
    void FixedFrames() {
        CallAll(_fixedFrame, "EngineFixedFrame", [](Component& component) { component.EngineFixedFrame(); });
    }
    void Frames() {
        CallAll(_frame, "EngineFrame", [](Component& component) { component.EngineFrame(); });
    }
    void AfterFrames() {
        CallAll(_afterFrame, "EngineAfterFrame", [](Component& component) { component.EngineAfterFrame(); });
    }
    void DelayedCalls(double gameTime);
    /// Runs the last callbacks of everything that was destroyed, and frees it.
    void DestroyMarked();

    /// For every component that was created, also on inactive objects.
    void CallEverywhere(const char* what, const std::function<void(Component&)>& call);

    // Component and SceneObject report here.
    void AwaitFirstFrame(Component& component) { _waiting.push_back(&component); }
    void Marked(SceneObject& object) { _markedObjects.push_back(&object); }
    void Marked(Component& component) { _markedComponents.push_back(&component); }
    void CallAfter(Component& owner, double seconds, Callback<void()> callback);
    void CancelCalls(const Component& owner);

  private:
    struct DelayedCall {
        double Due;
        Ref<Component> Owner;
        Callback<void()> Call;
    };

    template <class Call>
    void CallAll(const std::vector<Component*>& components, const char* what, Call call) {
        for (Component* component : components)
            if (component->CanCall()) Guard(component, what, [&] { call(*component); });
    }
    void TakeMarked(std::vector<SceneObject*>& objects, std::vector<Component*>& components);
    /// Those that are newer get no more callbacks.
    static void Silence(std::span<Component* const> components, InstanceId newestBefore);
    static void LastCallbacks(std::span<Component* const> components);
    /// What was added to an object after it was destroyed goes with it.
    static void DestroyNewcomers(SceneObject& destroyed);
    void Bury(const std::vector<SceneObject*>& objects, const std::vector<Component*>& components);

    std::vector<Component*> _waiting;
    std::vector<Component*> _fixedFrame, _frame, _afterFrame;
    std::vector<SceneObject*> _markedObjects;
    std::vector<Component*> _markedComponents;
    std::vector<DelayedCall> _delayed, _due;
};

}  // namespace Engine
