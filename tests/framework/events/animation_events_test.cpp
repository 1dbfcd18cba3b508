/*
 * Lets an Animator or an Animation play on the middle object of three and checks who hears of it.
 * The fixture builds House / Child / Hand with a Watcher on each; Wave gives Child a controller
 * written as JSON, Quarters moves time on, and TakeHeard hands over and empties the watchers'
 * lines. World.Heard is a separate record, of game events, so a keyframe can appear in one list
 * and not in the other.
 */
#include <gmock/gmock.h>

#include "engine/motion/animation.h"
#include "engine/motion/animator.h"
#include "engine/motion/register_motion.h"
#include "engine/resources/resources.h"
#include "framework/events/animation/dispatch_animation_keyframe_events.h"
#include "presentation/scenes/scene_service.h"
#include "tests/framework/events/game_event_world.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Engine::RunState is asked for by type alone, so a type of its own keeps these lines apart from
// other lists of strings.
struct Heard {
    std::vector<std::string> Lines;
};
std::vector<std::string> TakeHeard() { return std::exchange(Engine::RunState<Heard>().Lines, {}); }

/// Writes down what animations tell, each line with its object's name.
class Watcher : public ManagedBehaviour,
                public virtual IAnimationStarted,
                public virtual IAnimationCompleted,
                public virtual IAnimationKeyframe {
  public:
    void AnimationStarted(Engine::Ref<Engine::Animator>, const Engine::AnimatorStateInfo& info) override {
        Note(info.IsName("Wave") ? "started" : "started something else");
    }
    void AnimationCompleted(Engine::Ref<Engine::Animator>, const Engine::AnimatorStateInfo&) override {
        Note("completed");
    }
    void AnimationKeyframe(const std::string& keyframeEvent) override { Note(keyframeEvent); }

  private:
    void Note(const std::string& what) { Engine::RunState<Heard>().Lines.push_back(GameObjectName() + " " + what); }
};

/// House / Child / Hand, a watcher on each. The child's animator waves for a second when it is told to.
class AnimationEvents : public testing::Test {
  protected:
    AnimationEvents() {
        Engine::RegisterMotion();
        House = World.stage.Add<Watcher>("House");
        Child = World.stage.Add<Watcher>("Child", House->Transform());
        World.stage.Add<Watcher>("Hand", Child->Transform());
        World.stage.Frame();
        World.Heard();
    }

    // Both arguments are pasted between brackets as they stand, so one string may carry several
    // JSON objects with commas between them. The file is written before it is loaded, and Play
    // comes after the controller is in place, since it needs the state Wave.
    Engine::Ref<Engine::Animator> Wave(const std::string& behaviour, const std::string& transition = "") {
        World.Write("Child.json", R"({"Parameters": [{"Name": "Wet"}, {"Name": "Go", "Kind": "Trigger"},
                                                   {"Name": "Mood", "Kind": "Int"}],
            "Layers": [{"States": [{"Name": "Idle"},
                {"Name": "Wave", "Behaviours": [)" +
                                      behaviour + R"(], "Transitions": [)" + transition + "]}]}]}");
        auto animator = Child->GameObject()->AddComponent<Engine::Animator>();
        animator->Controller(Engine::LoadResource<Engine::AnimatorController>("Child"));
        animator->Play("Wave");
        return animator;
    }
    // Steps of 0.25 s are exact in binary, so four of them make precisely the one second of a
    // wave.
    void Quarters(int count) { World.stage.Run(count * 0.25, 0.25); }

    GameEventWorld World{{"Splash", ""}, {"Soak", R"("Targetting": "Invoker", "AnimVarToggle": ["Wet"],
        "AnimVarSet": [{"Name": "Go", "Value": "", "Type": "string"}, {"Name": "Mood", "Value": 2, "Type": "int"}],
        "AnimVarAdd": [{"Name": "Mood", "Value": 3, "Type": "int"}])"}};
    Engine::Ref<Watcher> House, Child;
};

std::string Dispatch(const std::string& members) {
    return R"({"$type": "Vantor.Anims.DispatchAnimationEvents", )" + members + "}";
}

}  // namespace

TEST_F(AnimationEvents, TellWhenAStateStartsAndCompletes) {
    Wave(Dispatch(R"("_dispatchMode": "GameObject")"));
    Quarters(3);
    EXPECT_THAT(TakeHeard(), ElementsAre("Child started"));
    // Eight quarters are two passes, yet the end is told once and no second start.
    Quarters(5);
    EXPECT_THAT(TakeHeard(), ElementsAre("Child completed"));
}

TEST_F(AnimationEvents, TellWhenAStateIsLeftEarly) {
    auto animator = Wave(Dispatch(R"("_dispatchMode": "IncludeChildren")"));
    Quarters(2);
    // Play leaves Wave halfway, and completed is told at once, without another frame.
    animator->Play("Idle");
    EXPECT_THAT(TakeHeard(), ElementsAre("Child started", "Hand started", "Child completed", "Hand completed"));
}

TEST_F(AnimationEvents, TellOfASecondPassOnly) {
    auto animator = Wave(Dispatch(R"("_fireAfterLoop": true, "_dispatchMode": "Parent")"));
    Quarters(4);
    EXPECT_THAT(TakeHeard(), ElementsAre("House started", "House completed"));
    // Each round goes back 0.5 s and forward 1 s, so the rounds start at 1, 1.5 and 2 s and turn
    // at 0.5, 1 and 1.5 s. Just the first dips below one whole pass, and just there are both start
    // and end told again; in the third nothing is.
    for (const auto& expected : {std::vector<std::string>{"House started", "House completed"}, {"House started"}, {}}) {
        animator->Speed(-1);
        Quarters(2);
        animator->Speed(1);
        Quarters(4);
        EXPECT_EQ(TakeHeard(), expected);
    }
}

TEST_F(AnimationEvents, SetParametersOnTheWay) {
    auto animator = Wave(R"({"$type": "Vantor.Anim.SetBool", "_name": "Wet", "_value": true, "_mode": "OnEnter"},
                            {"$type": "Vantor.Anim.SetBool", "_name": "Wet", "_value": false, "_mode": "OnExit"},
                            {"$type": "Vantor.Anim.SetTrigger", "_name": "Go", "_mode": "OnEnter"})",
                         R"({"To": "Idle", "When": [{"Parameter": "Go"}]})");
    // OnEnter has run within Play. The trigger it set takes the animator on to Idle in the next
    // step, where OnExit clears Wet again.
    EXPECT_TRUE(animator->GetBool("Wet"));
    Quarters(1);
    EXPECT_TRUE(animator->CurrentState().IsName("Idle"));
    EXPECT_FALSE(animator->GetBool("Wet"));
    EXPECT_THAT(World.stage.Errors(), IsEmpty());
}

TEST_F(AnimationEvents, GameEventsSetParametersOfTheirTarget) {
    auto animator = Wave("", R"({"To": "Idle", "When": [{"Parameter": "Go"}]})");
    World.Fire("Soak", Child);
    EXPECT_TRUE(animator->GetBool("Wet"));
    // Mood is set to 2 before 3 is added; the other order would end at 2.
    EXPECT_EQ(animator->GetInt("Mood"), 5);
    Quarters(1);
    EXPECT_TRUE(animator->CurrentState().IsName("Idle"));
    World.Fire("Soak", Child);
    EXPECT_FALSE(animator->GetBool("Wet"));
    EXPECT_THAT(World.stage.Errors(), IsEmpty());
    // House carries no Animator itself, and the one on its child is not used in its place.
    World.Fire("Soak", House);
    EXPECT_THAT(World.stage.Errors(), ElementsAre(testing::HasSubstr("the target did not have an Animator")));
}

TEST_F(AnimationEvents, KeyframesFireGameEvents) {
    World.Write("Wave.json", R"({"Length": 1, "Calls": [
        {"At": 0.25, "Target": ":DispatchAnimationKeyframeEvents", "Call": "FireMultiple", "With": ["", "Splash"]},
        {"At": 0.5, "Target": ":DispatchAnimationKeyframeEvents", "Call": "FireEvent", "With": ["Nothing"]}]})");
    Child->GameObject()->AddComponent<DispatchAnimationKeyframeEvents>();
    auto animation = Child->GameObject()->AddComponent<Engine::Animation>();
    animation->States() = {{"Wave", Engine::LoadResource<Engine::AnimationClip>("Wave")}};
    animation->Play("Wave");
    Quarters(4);
    // Nothing is not a game event here, so the world does not hear it, but the watchers are given
    // the keyframe's text all the same. House, above the animated object, hears neither.
    EXPECT_THAT(World.Heard(), ElementsAre("Splash"));
    EXPECT_THAT(TakeHeard(), ElementsAre("Child Splash", "Hand Splash", "Child Nothing", "Hand Nothing"));
    EXPECT_THAT(World.stage.Errors(), IsEmpty());

    SceneService::MarkSceneForLoad("Main");
    animation->Play("Wave");
    Quarters(4);
    EXPECT_THAT(TakeHeard(), IsEmpty()) << "a game is being loaded";
}
