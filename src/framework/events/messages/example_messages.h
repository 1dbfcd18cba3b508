#pragma once

#include "engine/maths/vector.h"
#include "framework/events/messages/custom_message.h"

// One message of each kind, to copy from.

namespace Vantor {

enum class ExampleSimpleMessage { Run, Jump, Squat };
class IExampleMessageType : public virtual IMessageReceiver<ExampleSimpleMessage> {};

struct PositionChanged : IMessagePacketData {
    Engine::Vector3 NewPosition;
};
class IPositionChanged : public virtual IMessagePacketReceiver<PositionChanged> {};

class ITestFloatMessage : public virtual ICustomMessage<float> {
  public:
    virtual void TestFloat(float testFloatArg1) = 0;
};
class TestFloatMessage : public AbstractCustomMessage<ITestFloatMessage, float> {
  protected:
    void ExecuteInterfaceMethod(ITestFloatMessage& handler, const MessageData<float>& eventData) override {
        handler.TestFloat(eventData.Arg1);
    }
};

class ITestFloatMessageLargeArgs : public virtual ICustomMessage<float, float, float> {
  public:
    virtual void TestFloat(float testFloatArg1, float testFloatArg2, float testFloatArg3) = 0;
};
class TestFloatMessageLargeArgs : public AbstractCustomMessage<ITestFloatMessageLargeArgs, float, float, float> {
  protected:
    void ExecuteInterfaceMethod(ITestFloatMessageLargeArgs& handler,
                                const MessageData<float, float, float>& eventData) override {
        handler.TestFloat(eventData.Arg1, eventData.Arg2, eventData.Arg3);
    }
};

}  // namespace Vantor
