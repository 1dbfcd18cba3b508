#pragma once

#include "engine/core/component.h"
#include "engine/ui/events/pointer_event.h"
#include "game/child/moods/body_message.h"

/// A part of the child that can be tapped and stroked. It lies two objects below the canvas group that fades the child.
class BoyToucher : public Engine::Component,
                   public virtual Engine::IPointerClick,
                   public virtual Engine::IDragBegin,
                   public virtual Engine::IDrag,
                   public virtual Engine::IDragEnd {
  public:
    void PointerClicked(const Engine::PointerEvent& event) override;
    void DragBegan(const Engine::PointerEvent& event) override;
    void Dragged(const Engine::PointerEvent&) override {}
    void DragEnded(const Engine::PointerEvent&) override { Send(Sodal::BodyInputType::EndDrag); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("bodyPart", &BoyToucher::_bodyPart);
    }

  private:
    bool IsTouched(const Engine::PointerEvent& event, float leastAlpha) const;
    void Send(Sodal::BodyInputType input) const;

    Sodal::BodyPart _bodyPart = Sodal::BodyPart::Face;
};
