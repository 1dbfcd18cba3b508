/*
 * Sends messages through the dispatch groups of `MessageManager` and checks who hears them, in
 * which order, and what is logged. Each listener writes its name and the message into one list
 * kept in the run state, and `Heard` takes that list and empties it. `Join` puts a new listener
 * into the root group, while the group tests build their own groups below the root.
 */
#include "framework/events/messages/message_manager.h"

#include <gmock/gmock.h>

#include <functional>

#include "framework/events/messages/framework_messages.h"
#include "tests/stage.h"

using namespace Vantor;
using namespace Vantor::Events;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Listener : public Engine::Component, public virtual IEventFired, public virtual IAnimationKeyframe {
  public:
    std::function<void(const std::string&)> OnEvent;
    void EventFired(const std::string& message) override {
        // Written before the callback, so a listener that throws is still on record as having
        // heard the message.
        Engine::RunState<std::vector<std::string>>().push_back(Name() + " " + message);
        if (OnEvent) OnEvent(message);
    }
    void AnimationKeyframe(const std::string& keyframeEvent) override { EventFired(keyframeEvent); }
};

class MessageBus : public testing::Test {
  protected:
    Engine::Ref<Listener> Join(const std::string& name) {
        auto listener = stage.Add<Listener>(name);
        // Groups take a range of objects, hence an array for a single one.
        const Engine::Ref<Engine::SceneObject> object[] = {listener->GameObject()};
        MessageManager::Instance().AddToDispatchGroup(object);
        return listener;
    }
    std::vector<std::string> Heard() { return std::exchange(Engine::RunState<std::vector<std::string>>(), {}); }

    Stage stage;
};

}  // namespace

TEST_F(MessageBus, ReachEverybodyWhoCanHearInTheOrderOfJoining) {
    auto first = Join("First");
    auto gone = Join("Gone");
    Join("Inactive")->GameObject()->Active(false);
    Join("Disabled")->Enabled(false);
    auto failing = Join("Failing");
    Join("Last");
    failing->OnEvent = [](const std::string&) { throw std::runtime_error("no"); };
    // Runs in the middle of the broadcast. It adds a listener and destroys the next one in line,
    // and neither of the two may hear "Day".
    first->OnEvent = [&](const std::string&) {
        Join("Meanwhile");
        Engine::Destroy(gone->GameObject());
    };
    MessageManager::BroadcastStatic<Messages::EventFired>("Day");
    EXPECT_THAT(Heard(), ElementsAre("First Day", "Failing Day", "Last Day"));
    // The exception ends only the turn of the listener that threw: it is logged, and "Last" still
    // hears the message.
    EXPECT_THAT(stage.Errors(), ElementsAre("Failed in a message: no"));
    MessageManager::BroadcastStatic<Messages::EventFired>("Night");
    EXPECT_THAT(Heard(), testing::Contains("Meanwhile Night"));
}

TEST_F(MessageBus, GroupsHaveUniqueNames) {
    auto lamp = stage.Add<Listener>("Lamp");
    const Engine::Ref<Engine::SceneObject> object[] = {lamp->GameObject()};
    auto& root = MessageManager::Instance();
    auto& lamps = root.AddDispatchGroup("Lamps", object);
    // Asking the same parent for the same name again returns the existing group without an error,
    // and the lamp is not entered twice.
    EXPECT_EQ(&root.AddDispatchGroup("Lamps", object), &lamps);
    EXPECT_EQ(lamps.GameObjects().size(), 1u);
    EXPECT_EQ(lamps.Parent(), &root);
    auto& desks = lamps.AddDispatchGroup("Desks", object);
    EXPECT_EQ(desks.Parent(), &lamps);
    EXPECT_THAT(stage.Errors(), IsEmpty());

    // Names are unique across the whole tree, not per parent. "Desks" lies below "Lamps", so the
    // root reports an error and returns that group.
    EXPECT_EQ(&root.AddDispatchGroup("Desks", {}), &desks);
    EXPECT_EQ(&root.AddDispatchGroup("root", object), &root);
    // Names are matched by case, so "lamps" finds nothing although "Lamps" exists.
    EXPECT_EQ(root["lamps"], nullptr);
    MessageManager::DispatchStatic<Messages::EventFired>("Sofas", "x");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("must be unique: Desks"), HasSubstr("must be unique: root"),
                                            HasSubstr("named 'lamps'. Available groups are: root, Lamps, Desks"),
                                            HasSubstr("MESSENGER: Group does not exist for: Sofas")));
    // A broadcast goes to the members of the root group and does not descend. The lamp is only in
    // "Lamps" and "Desks", and the refused "root" call did not add it to the root.
    MessageManager::BroadcastStatic<Messages::EventFired>("x");
    EXPECT_THAT(Heard(), IsEmpty());
    MessageManager::DispatchStatic<Messages::EventFired>("Desks", "x");
    EXPECT_THAT(Heard(), ElementsAre("Lamp x"));
}

TEST_F(MessageBus, ForgetWhoIsGone) {
    for (int i = 0; i < 1000; ++i) {
        Engine::Destroy(Join("Guest")->GameObject());
        stage.Frame();
    }
    // The limit leaves room for clearing out in batches, but a list that kept all 1000 guests
    // would fail.
    EXPECT_LT(MessageManager::Instance().GameObjects().size(), 100u);
}

TEST_F(MessageBus, ReportWrongArguments) {
    Join("A");
    Join("B");
    Join("C");
    // The message needs a text and gets none. Three listeners lead to just two errors, the second
    // of them marked as standing for several.
    MessageManager::BroadcastStatic<AnimationKeyframe>();
    EXPECT_THAT(stage.Errors(),
                ElementsAre(HasSubstr("Vantor.Events.AnimationKeyframe has NO arguments! When it was "
                                      "supposed to have at least0 of type: text"),
                            HasSubstr("[Multiple: Vantor.Events.AnimationKeyframe.TypeError.ArgNum:0]")));
    // A fresh log makes the count below start from zero. It also resets the settings, so the echo
    // is switched off afterwards.
    stage.App.Log = {};
    stage.App.Log.Echo = false;
    MessageManager::BroadcastStatic<Messages::EventFired>();
    EXPECT_EQ(stage.App.Log.Entries().size(), 3u);
    EXPECT_THAT(Heard(), IsEmpty());
}
