#pragma once

#include "engine/core/component.h"
#include "engine/ui/events/pointer_event.h"

namespace Engine {

/// Lets a scene wire calls to what the pointer does on this object. A press on it stays a press however far it moves,
/// so `OnUp` always follows `OnDown` as long as the object is active.
class PointerTrigger : public Component,
                       public virtual IPointerEnter,
                       public virtual IPointerExit,
                       public virtual IPointerDown,
                       public virtual IPointerUp,
                       public virtual IDragBegin,
                       public virtual IDragEnd {
  public:
    CallbackList<void()> OnEnter, OnExit, OnDown, OnUp, OnDragBegin, OnDragEnd;

    void PointerEntered(const PointerEvent&) override { OnEnter(); }
    void PointerExited(const PointerEvent&) override { OnExit(); }
    void PointerWentDown(const PointerEvent&) override { OnDown(); }
    void PointerWentUp(const PointerEvent&) override { OnUp(); }
    void DragBegan(const PointerEvent&) override { OnDragBegin(); }
    void DragEnded(const PointerEvent&) override { OnDragEnd(); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OnEnter", &PointerTrigger::OnEnter)
            .Field("OnExit", &PointerTrigger::OnExit)
            .Field("OnDown", &PointerTrigger::OnDown)
            .Field("OnUp", &PointerTrigger::OnUp)
            .Field("OnDragBegin", &PointerTrigger::OnDragBegin)
            .Field("OnDragEnd", &PointerTrigger::OnDragEnd);
    }
};

}  // namespace Engine
