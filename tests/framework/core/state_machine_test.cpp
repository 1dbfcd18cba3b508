/*
 * Checks the order in which a flat state machine and one with state components tell of a change.
 * In both, the Witness hooks and the listeners on OnEntered and OnExited write to one list in
 * Engine::RunState, which TakeCalls hands over and empties. The hierarchical machine also calls
 * the components it finds at or below its own object, so their lines appear between those of the
 * machine.
 */
#include <gmock/gmock.h>

#include "framework/core/states/simple_fsm.h"
#include "framework/core/states/simple_hsm.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Order matters: a new machine is in Calm, the first value, and the hash of Happy is its number,
// 1.
enum class Mood { Calm, Happy, Angry, Sad };

std::vector<std::string>& Calls() { return Engine::RunState<std::vector<std::string>>(); }
std::vector<std::string> TakeCalls() { return std::exchange(Calls(), {}); }
void Say(const std::string& who, Mood mood) { Calls().push_back(who + " " + Engine::NameOf(mood)); }

/// Writes down what it is told; never turns sad.
template <class TMachine>
class Witness : public TMachine {
  protected:
    void OnAwake() override {
        TMachine::OnAwake();
        this->OnEntered.Add({Engine::CallbackOwner(this), [](Mood mood) { Say("OnEntered", mood); }});
        this->OnExited.Add({Engine::CallbackOwner(this), [](Mood mood) { Say("OnExited", mood); }});
    }
    bool IsChangingState(Mood, Mood newState) override { return newState != Mood::Sad; }
    void Entered(Mood newState) override { Say("Entered", newState); }
    void Exited(Mood previous) override { Say("Exited", previous); }
};
using Lamp = Witness<SimpleFSM<Mood>>;
using Character = Witness<SimpleHSM<Mood>>;

template <Mood ID>
class Feeling : public Engine::Component, public virtual ISimpleState<Mood> {
  public:
    Mood StateID() const override { return ID; }
    void Entered() override { Say("state entered", ID); }
    void UpdateState() override {}
    void Exited() override { Say("state exited", ID); }
};
// Adds Enter and Exit, which get the state on the other side. A plain Feeling is told without it,
// which is why Angry below has no "enter from" line.
template <Mood ID>
class CuriousFeeling : public Feeling<ID>, public virtual ISimpleStateTransition<Mood> {
  public:
    void Enter(Engine::Ref<ISimpleState<Mood>> last) override { Say("enter from", last->StateID()); }
    void Exit(Engine::Ref<ISimpleState<Mood>> next) override { Say("exit to", next->StateID()); }
};

}  // namespace

TEST(SimpleFSM, TellsOfATransition) {
    Stage stage;
    auto lamp = stage.Add<Lamp>();
    // Calm is the current state already and Sad is refused, so neither leaves a line.
    lamp->State(Mood::Calm);
    lamp->State(Mood::Sad);
    EXPECT_THAT(Calls(), IsEmpty());
    EXPECT_EQ(lamp->SetState(Mood::Happy), Mood::Happy);
    EXPECT_THAT(TakeCalls(), ElementsAre("Entered Happy", "Exited Calm", "OnExited Calm", "OnEntered Happy"));
    EXPECT_EQ(lamp->ToString(), "Happy");
    EXPECT_EQ(lamp->GetHashCode(), 1);
    auto another = stage.Add<Lamp>();
    EXPECT_FALSE(lamp->Equals(*another));

    // A listener that goes on to another state: the last to be told hear of that one.
    lamp->OnExited.Add({Engine::CallbackOwner(lamp.Get()), [&](Mood left) {
                            if (left == Mood::Happy) lamp->State(Mood::Angry);
                        }});
    lamp->State(Mood::Calm);
    // The outer change to Calm has got as far as OnExited Happy when the nested one to Angry runs
    // to its end. As the outer goes on, OnEntered passes the state that is current by then, so
    // Angry is told a second time and Calm not at all.
    EXPECT_THAT(TakeCalls(), ElementsAre("Entered Calm", "Exited Happy", "OnExited Happy", "Entered Angry",
                                         "Exited Calm", "OnExited Calm", "OnEntered Angry", "OnEntered Angry"));
}

TEST(SimpleHSM, MovesBetweenTheStatesBelowIt) {
    Stage stage;
    auto character = stage.Add<Character>("Orvel");
    character->GameObject()->AddComponent<CuriousFeeling<Mood::Calm>>();
    auto child = stage.Add<CuriousFeeling<Mood::Happy>>("Smile", character->Transform());
    // This state lies two levels down on an inactive object, and the machine must still find it.
    stage.Add<Feeling<Mood::Angry>>("Frown", child->Transform())->GameObject()->Active(false);
    stage.Add<Feeling<Mood::Happy>>("Second", character->Transform());

    character->CurrentStateID(Mood::Happy);
    EXPECT_THAT(TakeCalls(),
                ElementsAre("exit to Happy", "Exited Calm", "OnExited Calm", "Entered Happy", "enter from Calm",
                            "state exited Calm", "state entered Happy", "OnEntered Happy"));
    // Two components claim Happy: the first, Smile, is used, and the clash is reported once.
    EXPECT_EQ(character->Current().Id(), child.Id());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("CHARACTER: Multiple States are defined with the same ID: "
                                                      "'Happy' under the state machine: Orvel")));
    EXPECT_TRUE(character->GetState<CuriousFeeling<Mood::Happy>>(Mood::Happy));

    character->CurrentStateID(Mood::Sad);
    character->CurrentStateID(Mood::Happy);
    EXPECT_THAT(TakeCalls(), IsEmpty());
    character->CurrentStateID(Mood::Angry);
    EXPECT_THAT(TakeCalls(), ElementsAre("exit to Angry", "Exited Happy", "OnExited Happy", "Entered Angry",
                                         "state exited Happy", "state entered Angry", "OnEntered Angry"));
}

TEST(SimpleHSM, StaysWithoutTheStateThatIsAskedFor) {
    Stage stage;
    auto character = stage.Add<Character>("Orvel");
    character->CurrentStateID(Mood::Happy);
    // With no component for Happy the machine reports it and stays in Calm; since Calm has none
    // either, Current is empty.
    EXPECT_TRUE(character->Equals(Mood::Calm));
    EXPECT_FALSE(character->Current());
    EXPECT_FALSE(character->GetState<Feeling<Mood::Calm>>(Mood::Calm));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("'Orvel' did not have a child state for type: Happy"),
                                            HasSubstr("STATE: State 'Calm' is missing")));
    // Out of a state that nobody plays.
    stage.Add<Feeling<Mood::Happy>>("Smile", character->Transform());
    // Smile was added after the failed attempt, so that failure must not be remembered, and
    // leaving Calm has no component to call.
    character->CurrentStateID(Mood::Happy);
    EXPECT_EQ(TakeCalls().back(), "OnEntered Happy");
}
