/*
 * Sends a goal message from objects in a small tree and checks who receives it. The receivers
 * depend on the mode (self, parent, children, root or everybody), on the targetting that picks the
 * object to start from, or on a named group or given object. Each hearer writes its object name
 * and the goal into one list in the run state, and `Heard` takes that list and empties it, so
 * every check sees only the sends since the last one.
 */
#include "framework/events/messages/messenger_extensions.h"

#include <gmock/gmock.h>

#include "framework/core/actors/player.h"
#include "framework/events/messages/framework_messages.h"
#include "presentation/scenes/abstract_scene_root.h"
#include "tests/stage.h"

using namespace Vantor;
using namespace Vantor::Events;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class Hearer : public ManagedBehaviour, public virtual IGoalCompleted {
  public:
    void GoalCompleted(const std::string& goalName) override {
        Engine::RunState<std::vector<std::string>>().push_back(GameObjectName() + " " + goalName);
    }
};

// A hearer that can also name another object to send from. `SpecificGameObject` asks for that
// object through `GetDispatchTarget`.
class Handler : public Hearer, public virtual IDispatchTarget {
  public:
    Engine::Ref<Engine::SceneObject> GetDispatchTarget() const override { return Target; }
    Engine::Ref<Engine::SceneObject> Target;
};

/// House - Kitchen - (Table - Cup), Stove, Cellar (inactive)
class House : public testing::Test {
  protected:
    Engine::Ref<Hearer> Below(const Engine::Ref<Hearer>& parent, const char* name) {
        return stage.Add<Hearer>(name, parent->Transform());
    }
    std::vector<std::string> Heard() { return std::exchange(Engine::RunState<std::vector<std::string>>(), {}); }

    Stage stage;
    // Members are set up in the order they are declared, so the stage must come first and each
    // parent before its children. The order of the children also fixes the order in which they
    // hear.
    Engine::Ref<Hearer> house = stage.Add<Hearer>("House");
    Engine::Ref<Hearer> kitchen = Below(house, "Kitchen");
    Engine::Ref<Hearer> table = Below(kitchen, "Table");
    Engine::Ref<Hearer> cup = Below(table, "Cup");
    Engine::Ref<Hearer> stove = Below(kitchen, "Stove");
    Engine::Ref<Hearer> cellar = Below(kitchen, "Cellar");
};

}  // namespace

TEST_F(House, SendsByMode) {
    // Without this component the Root mode finds no root and reports an error, as the next test
    // shows.
    house->GameObject()->AddComponent<Scenes::AbstractSceneRoot>();
    stage.Frame();
    // The cellar is a child of the kitchen, yet it is missing from every list below because it is
    // inactive.
    cellar->GameObject()->Active(false);
    struct {
        DispatchMode Mode;
        std::vector<std::string> Receivers;
    } const cases[] = {
        {DispatchMode::Self, {"Table x"}},
        {DispatchMode::SelfAndChildren, {"Table x", "Cup x"}},
        {DispatchMode::Parent, {"Kitchen x"}},
        {DispatchMode::ParentAndChildren, {"Kitchen x", "Table x", "Cup x", "Stove x"}},
        {DispatchMode::Root, {"House x"}},
        {DispatchMode::Broadcast, {"House x", "Kitchen x", "Table x", "Cup x", "Stove x"}},
        {static_cast<DispatchMode>(6), {}},
    };
    // The last case is a number outside the named modes. It must reach nobody and log nothing.
    for (const auto& [mode, receivers] : cases) {
        MessengerExtensions::Dispatch<Messages::GoalCompleted>(table, mode, "x");
        EXPECT_EQ(Heard(), receivers) << static_cast<int>(mode);
    }
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(House, ReportsAModeThatLeadsNowhere) {
    // The house has neither a parent nor a scene root here, so both modes log an error and send
    // nothing.
    for (DispatchMode mode : {DispatchMode::ParentAndChildren, DispatchMode::Root})
        MessengerExtensions::Dispatch<Messages::GoalCompleted>(house, mode, "x");
    EXPECT_THAT(Heard(), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("parent was null on gameobject 'House'"),
                                            HasSubstr("'House' does not have a 'SceneRoot' parent!")));
}

TEST_F(House, SendsFromTheObjectThatIsTargetted) {
    auto handler = stage.Add<Handler>("Handler");
    handler->Target = cup->GameObject();
    auto player = stage.Add<Player>("Player");
    // The player is put below the stove, so sending to the parent of the player reaches the stove
    // and not the parent of the handler.
    player->Transform()->Parent(stove->Transform());
    stage.Frame();
    auto send = [&](const Engine::Ref<Engine::Component>& sender, DispatchMode mode, DispatchTargetting targetting) {
        MessengerExtensions::DispatchTargetted<Messages::GoalCompleted>(sender, mode, targetting, "x");
        return Heard();
    };
    EXPECT_THAT(send(handler, DispatchMode::Self, DispatchTargetting::This), ElementsAre("Handler x"));
    EXPECT_THAT(send(handler, DispatchMode::Parent, DispatchTargetting::Player), ElementsAre("Stove x"));
    EXPECT_THAT(send(handler, DispatchMode::Parent, DispatchTargetting::SpecificGameObject), ElementsAre("Table x"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
    // The cup is no `IDispatchTarget`. That is an error even for a broadcast, which would not need
    // a starting object.
    EXPECT_THAT(send(cup, DispatchMode::Broadcast, DispatchTargetting::SpecificGameObject), IsEmpty());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("did not implement the interface IDispatchTarget")));
    // With the interface but no target, Self reaches nobody, while a broadcast still reaches all
    // seven hearers: the six of the house and the handler. The player is not a hearer.
    handler->Target = nullptr;
    EXPECT_THAT(send(handler, DispatchMode::Self, DispatchTargetting::SpecificGameObject), IsEmpty());
    EXPECT_EQ(send(handler, DispatchMode::Broadcast, DispatchTargetting::SpecificGameObject).size(), 7u);
}

TEST_F(House, SendsToObjectsAndGroups) {
    using namespace MessengerExtensions;
    AddToDispatchGroup(cup, "Dishes");
    // With two names the first is the parent group and the second the one to join. The stove is
    // therefore in "Hot" alone, and a message to "Dishes" reaches only the cup.
    AddToDispatchGroup(stove->GameObject(), "Dishes", "Hot");
    Dispatch<Messages::GoalCompleted>(house, "Dishes", "group");
    DispatchToGroup<Messages::GoalCompleted>(house, "Hot", "group");
    // The type of the second argument decides: a text names a group, an object is itself the
    // receiver.
    Dispatch<Messages::GoalCompleted>(house, cup->GameObject(), "target");
    DispatchTo<Messages::GoalCompleted>(house, table, "other");
    DispatchToSelf<Messages::GoalCompleted>(house, "self");
    EXPECT_THAT(Heard(), ElementsAre("Cup group", "Stove group", "Cup target", "Table other", "House self"));
    // The parent group must exist already. "Spoons" is reported as unknown and is not created.
    AddToDispatchGroup(cup, "Spoons", "Hot");
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("named 'Spoons'. Available groups are: root, Dishes, Hot")));
}
