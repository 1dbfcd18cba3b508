/*
 * Sends enumeration values, packets and custom messages to two dancers and checks what each of
 * them hears. The dancers write object name, message and number into one list in the run state, so
 * its order is the order of delivery, even when one message is sent from inside another.
 */
#include "framework/events/messages/message.h"

#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "framework/core/managed_behaviour.h"
#include "framework/events/messages/example_messages.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string>& Heard() { return Engine::RunState<std::vector<std::string>>(); }

class Dancer : public ManagedBehaviour,
               public virtual IExampleMessageType,
               public virtual IMessageReceiver<ExampleSimpleMessage, float>,
               public virtual IPositionChanged,
               public virtual ITestFloatMessage {
  public:
    void OnMessage(ExampleSimpleMessage type) override { Say(Engine::NameOf(type)); }
    void OnMessage(ExampleSimpleMessage type, float height) override { Say(Engine::NameOf(type), height); }
    // Raises its own copy of the packet. Were the packet shared, the second dancer on the same
    // object would report 8 instead of 7.
    void OnMessagePacket(PositionChanged data) override { Say("moved", data.NewPosition.X++); }
    void TestFloat(float testFloatArg1) override {
        Say("float", testFloatArg1);
        // Those who come after must still hear of 1.
        if (testFloatArg1 == 1 && GameObjectName() == "Ann") Message::Custom<TestFloatMessage>().Broadcast(2);
    }

  private:
    void Say(const std::string& what, float number = 0) {
        // The number is cut to a whole one, so 3.f is written as "3", and messages without a
        // number end in "0".
        Heard().push_back(GameObjectName() + " " + what + " " + std::to_string(static_cast<int>(number)));
    }
};

class Dance : public testing::Test {
  protected:
    // The members are set up before this body runs, so both dancers live through the frame.
    // Clearing comes last, so each test starts with an empty list.
    Dance() {
        stage.Frame();
        Heard().clear();
    }
    Stage stage;
    Engine::Ref<Dancer> ann = stage.Add<Dancer>("Ann");
    Engine::Ref<Dancer> bob = stage.Add<Dancer>("Bob");
};

}  // namespace

TEST_F(Dance, HearsEnumerationsAndPackets) {
    Message::Broadcast(ExampleSimpleMessage::Jump);
    Message::DispatchTo(bob->GameObject(), ExampleSimpleMessage::Run, 3.f);
    // A second dancer on the same object, so the packet is heard twice under the name Bob.
    bob->GameObject()->AddComponent<Dancer>();
    Message::DispatchPacketTo(bob->GameObject(), PositionChanged{{}, {7, 0, 0}});
    EXPECT_THAT(Heard(), ElementsAre("Ann Jump 0", "Bob Jump 0", "Bob Run 3", "Bob moved 7", "Bob moved 7"));
}

TEST_F(Dance, OnlyDeliveryReachesInactiveObjects) {
    bob->GameObject()->Active(false);
    // Dispatching passes over an inactive object, as does the broadcast after it, while the two
    // deliveries further down still reach Bob.
    Message::DispatchTo(bob->GameObject(), ExampleSimpleMessage::Jump);
    Message::BroadcastPacket(PositionChanged());
    EXPECT_THAT(Heard(), ElementsAre("Ann moved 0"));
    Message::DeliverTo(*bob, ExampleSimpleMessage::Squat);
    Message::DeliverToMany(std::vector{bob}, ExampleSimpleMessage::Jump, 1.f);
    EXPECT_THAT(Heard(), ElementsAre("Ann moved 0", "Bob Squat 0", "Bob Jump 1"));
}

TEST_F(Dance, KeepsTheArgumentsOfEachSendApart) {
    auto& message = Message::Custom<TestFloatMessage>();
    // There is one message object per type, so Ann's broadcast of 2 goes through the very object
    // that is still sending 1. Bob hears 2 first, from the inner send, and then still gets 1 from
    // the outer one.
    EXPECT_EQ(&message, &Message::Custom<TestFloatMessage>());
    message.Broadcast(1);
    EXPECT_THAT(Heard(), ElementsAre("Ann float 1", "Ann float 2", "Bob float 2", "Bob float 1"));
}
