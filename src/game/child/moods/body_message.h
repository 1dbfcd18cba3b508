/*
 * Carries a touch on the child from the part that was hit to those who listen: BodyMessage unpacks
 * the two broadcast arguments into a call of OnBodyTouched. The message for a canvas group being
 * hidden or shown is declared here too.
 */
#pragma once

#include "framework/events/messages/custom_message.h"

namespace Sodal {

enum class BodyPart { Face, Body, OnBedStudy };
// BoyToucher sends each of these but Drag.
enum class BodyInputType { Click, StartDrag, Drag, EndDrag };

enum class CanvasGroupMessage { OnHide, OnShow };
class ICanvasMessage : public virtual Vantor::IMessageReceiver<CanvasGroupMessage> {};

}  // namespace Sodal

namespace Tovrik::Wrenfold {

class IBodyMessage : public virtual Vantor::ICustomMessage<Sodal::BodyPart, Sodal::BodyInputType> {
  public:
    virtual void OnBodyTouched(Sodal::BodyPart bodyLocation, Sodal::BodyInputType inputEventType) = 0;
};

/// The player has touched the child.
class BodyMessage : public Vantor::AbstractCustomMessage<IBodyMessage, Sodal::BodyPart, Sodal::BodyInputType> {
  protected:
    // The part comes first and the input second, in the order in which BoyToucher broadcasts them.
    void ExecuteInterfaceMethod(IBodyMessage& handler,
                                const Vantor::MessageData<Sodal::BodyPart, Sodal::BodyInputType>& eventData) override {
        handler.OnBodyTouched(eventData.Arg1, eventData.Arg2);
    }
};

}  // namespace Tovrik::Wrenfold
