/*
 * Plays small JSON clips through Animator and Animation on a stage and checks what they change,
 * what they call and when. Test components write to a journal kept in the run's state, and the
 * tests read it in order. Clip and controller files are written to a temporary content folder
 * before they are loaded, then frames of a quarter second move time on. Besides ordinary playback,
 * the tests cover jumps, cross-fades, sleeping objects, calls that interfere with the playing
 * clip, idle frames that must not redraw, and messages for mistaken files.
 */
#include "engine/motion/animator.h"

#include <gmock/gmock.h>

#include <fstream>

#include "engine/drawing/register_drawing.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/motion/animation.h"
#include "engine/motion/register_motion.h"
#include "engine/resources/resources.h"
#include "engine/sound/register_sound.h"
#include "engine/sound/sound_trigger.h"
#include "engine/types/json.h"
#include "project_folder.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Keeps reports in the order they arrive, so the tests can check the sequence of calls as well as
// their effect.
struct Journal {
    std::vector<std::string> Lines;
};
void Note(std::string line) { RunState<Journal>().Lines.push_back(std::move(line)); }

/// What a clip can change and call.
class Rock : public Component {
  public:
    float Shine = 0;
    std::string Mood = "calm";

    void PlayRipple(int index) { Note("ripple " + std::to_string(index)); }
    void Fire(std::string_view one, std::string_view two) { Note(std::string(one) + "+" + std::string(two)); }
    void Vanish() { GameObject()->Active(false); }

    template <class Type>
    static void Describe(Type& type) {
        // These strings are the names that clips use under "Field" and "Call"; renaming one here
        // breaks the JSON further down.
        type.Field("Shine", &Rock::Shine)
            .Field("Mood", &Rock::Mood)
            .Operation("PlayRipple", &Rock::PlayRipple)
            .Operation("Fire", &Rock::Fire)
            .Operation("Vanish", &Rock::Vanish);
    }
};

class Witness : public AnimatorStateBehaviour {
  public:
    void EngineStateEntered(Ref<Animator> animator, const AnimatorStateInfo&, int) override {
        // A state can be entered more than once, so the count starts again and the note on leaving
        // covers the latest stay.
        _frames = 0;
        Note(animator->Name() + " enters " + _name);
    }
    void EngineStateFrame(Ref<Animator>, const AnimatorStateInfo&, int) override { ++_frames; }
    void EngineStateExited(Ref<Animator> animator, const AnimatorStateInfo&, int) override {
        Note(animator->Name() + " leaves " + _name + " after " + std::to_string(_frames));
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_name", &Witness::_name);
    }

  private:
    std::string _name;
    int _frames = 0;
};

/// Frames of a quarter second, which add up exactly.
class AnimatorTest : public testing::Test {
  protected:
    AnimatorTest() {
        RegisterMotion();
        Register<Rock, Witness>();
        // Without a target a track changes the animator's own object, ":Rock" means a component on
        // it, and "Splash" a child by name. Position glides from 0 to 8, so X is eight times the
        // clip's time, while Mood and Active jump at their keys. The calls sit at the start, the
        // middle and the very end, the places where one could be lost or made twice.
        Content.Write("Throw.json", R"({"Length": 1, "Tracks": [
            {"Field": "Position", "Keys": [{"At": 0, "Value": [0, 0, 0]}, {"At": 1, "Value": [8, 0, 0]}]},
            {"Target": ":Rock", "Field": "Mood", "Keys": [{"At": 0, "Value": "calm"}, {"At": 0.5, "Value": "wild"}]},
            {"Target": "Splash", "Field": "Active", "Keys": [{"At": 0, "Value": false}, {"At": 0.75, "Value": true}]}
        ], "Calls": [
            {"At": 0, "Target": ":Rock", "Call": "PlayRipple", "With": [1]},
            {"At": 0.5, "Target": ":Rock", "Call": "Fire", "With": ["a", "b"]},
            {"At": 1, "Target": ":Rock", "Call": "PlayRipple", "With": [2]}
        ]})");
        // No length is given, so the last key at 1 sets it. Shine is four times the time within
        // the loop, and the null key leaves Mood as an empty text.
        Content.Write("Glow.json", R"({"Loop": true, "Tracks": [
            {"Target": ":Rock", "Field": "Shine", "Keys": [{"At": 0, "Value": 0}, {"At": 1, "Value": 4}]},
            {"Target": ":Rock", "Field": "Mood", "Keys": [{"At": 0, "Value": null}]}
        ], "Calls": [{"At": 0.25, "Target": ":Rock", "Call": "PlayRipple", "With": [7]}]})");
    }

    Ref<Animator> AddAnimator(const std::string& controller) {
        Content.Write("Controller.json", controller);
        auto rock = World.Add<Rock>("Rock");
        // The child has to exist before the clip plays, since a track looks for it by name.
        SceneObject::Create("Splash", rock->Transform());
        auto animator = rock->GameObject()->AddComponent<Animator>();
        animator->Controller(LoadResource<AnimatorController>("Controller"));
        return animator;
    }
    void Run(int quarters) {
        for (; quarters > 0; --quarters) World.Frame(0.25);
    }
    // Takes the lines and leaves the journal empty, so each check sees just what was noted since
    // the one before.
    std::vector<std::string> Notes() { return std::exchange(RunState<Journal>().Lines, {}); }
    static float X(Ref<Animator> animator) { return animator->Transform()->Position().X; }

    // Must stay above World: members are built in the order of declaration, and World reads this
    // path. The folder also outlives the stage, as destruction runs the other way.
    TemporaryFolder Content;
    Stage World{{.ContentRoots = {Content.Path}}};
};

// Throw needs its trigger, but its way back has no condition and is taken when the clip has ended.
// Dark can be reached from any state as soon as Light exceeds 2.
constexpr const char* Thrower = R"({
    "Parameters": [{"Name": "Throw", "Kind": "Trigger"}, {"Name": "Light", "Kind": "Int"}, {"Name": "Calm"}],
    "Layers": [{"States": [
        {"Name": "Idle", "Behaviours": [{"$type": "Witness", "_name": "Idle"}],
         "Transitions": [{"To": "Throw", "When": [{"Parameter": "Throw"}]}]},
        {"Name": "Throw", "Clip": "Throw", "Behaviours": [{"$type": "Witness", "_name": "Throw"}],
         "Transitions": [{"To": "Idle"}]},
        {"Name": "Dark", "Clip": "Glow"}
    ], "FromAnyState": [{"To": "Dark", "When": [{"Parameter": "Light", "Is": "Greater", "Value": 2}]}]}]})";

}  // namespace

TEST_F(AnimatorTest, PlaysWhatItsParametersAskFor) {
    auto animator = AddAnimator(Thrower);
    EXPECT_TRUE(animator->CurrentState().IsName("Idle"));
    Run(2);
    animator->SetTrigger("Throw");
    EXPECT_THAT(Notes(), ElementsAre("Rock enters Idle"));
    // The frame that takes the transition shows the new clip at time 0, so its first call comes
    // now but no movement yet.
    Run(1);
    EXPECT_TRUE(animator->CurrentState().IsName("Base Layer.Throw"));
    EXPECT_THAT(Notes(), ElementsAre("Rock leaves Idle after 2", "Rock enters Throw", "ripple 1"));
    animator->Transform()->ClearChanged();
    // Two quarters bring the clip to 0.5, hence X at 4. Splash still has to wait for its key at
    // 0.75.
    Run(2);
    EXPECT_EQ(X(animator), 4);
    EXPECT_TRUE(animator->Transform()->Changed());
    EXPECT_EQ(animator->CurrentState().NormalizedTime, 0.5f);
    EXPECT_EQ(animator->GameObject()->GetComponent<Rock>()->Mood, "wild");
    EXPECT_FALSE(animator->Transform()->Child(0)->GameObject()->Active());
    Run(1);
    EXPECT_TRUE(animator->Transform()->Child(0)->GameObject()->Active());
    // The first of these frames reaches the end at X 8 and makes the last call; the second goes
    // back to Idle. Idle has no clip, so the position stays as it was left.
    Run(2);
    EXPECT_EQ(X(animator), 8);
    EXPECT_TRUE(animator->CurrentState().IsName("Idle")) << "and stays: the trigger was used up";
    EXPECT_THAT(Notes(), ElementsAre("a+b", "ripple 2", "Rock leaves Throw after 4", "Rock enters Idle"));

    animator->SetInt("Light", 3);
    // The first frame enters Dark at time 0, the second adds a quarter. Light is still above 2,
    // but the state already playing must not be entered again.
    Run(2);
    EXPECT_EQ(animator->CurrentState().FullPathHash, AnimatorHash("Base Layer.Dark"));
    EXPECT_EQ(animator->CurrentState().NormalizedTime, 0.25f) << "not begun anew in every frame";
    EXPECT_THAT(World.Errors(), IsEmpty());
}

TEST_F(AnimatorTest, LoopsAndRunsBackwards) {
    auto animator = AddAnimator(R"({"Layers": [{"States": [{"Name": "Glow", "Clip": "Glow"}]}]})");
    auto rock = animator->GameObject()->GetComponent<Rock>();
    // The first frame shows time 0 and nine more add up to 2.25: two full rounds and a quarter,
    // where Shine is 1. The call at 0.25 has been passed three times, once in each round begun.
    Run(10);
    EXPECT_EQ(animator->CurrentState().NormalizedTime, 2.25f);
    EXPECT_EQ(rock->Shine, 1);
    EXPECT_THAT(Notes(), ElementsAre("ripple 7", "ripple 7", "ripple 7"));
    animator->Speed(-2);
    // A quarter second at speed -2 goes back by 0.5 to 1.75, which is 0.75 within the loop, so
    // Shine is 3.
    Run(1);
    EXPECT_EQ(rock->Shine, 3);
    animator->Speed(0);
    Run(3);
    EXPECT_EQ(rock->Shine, 3);
    EXPECT_THAT(Notes(), IsEmpty());
}

TEST_F(AnimatorTest, GoesToAStateOnRequest) {
    auto animator = AddAnimator(Thrower);
    std::int32_t thrown = AnimatorHash("Throw");
    // Play applies the clip at once, without waiting for a frame. Starting at the end makes none
    // of the calls skipped on the way, and Idle is not entered first.
    EXPECT_TRUE(animator->Play(thrown, 0, 1.f)) << "also before its first frame";
    EXPECT_EQ(X(animator), 8);
    EXPECT_TRUE(animator->Play(thrown)) << "it plays already: goes on";
    EXPECT_EQ(animator->CurrentState().NormalizedTime, 1);
    EXPECT_THAT(Notes(), ElementsAre("Rock enters Throw"));
    // An unknown hash is refused silently, while an unknown name also reports an error that
    // suggests the closest one.
    EXPECT_FALSE(animator->Play(12345));
    EXPECT_THAT(World.Errors(), IsEmpty());
    EXPECT_FALSE(animator->Play("Trow"));
    EXPECT_THAT(World.Errors(), ElementsAre(HasSubstr("closest is \"Throw\"")));

    animator->Play("Idle");
    animator->CrossFade("Throw", 0.5f);
    EXPECT_EQ(X(animator), 8);
    // The fade is half done and the Throw clip itself has moved on to 0.25, where X is 2. Another
    // quarter ends the fade and leaves the clip's own value at 0.5, which is 4.
    Run(1);
    EXPECT_EQ(X(animator), 5) << "half way from 8 to 2";
    Run(1);
    EXPECT_EQ(X(animator), 4);
}

TEST_F(AnimatorTest, BeginsAnewAfterSleepButNotAfterAHalt) {
    auto animator = AddAnimator(Thrower);
    animator->Play("Throw");
    Run(1);
    animator->Enabled(false);
    Run(2);
    animator->Enabled(true);
    // The two frames spent disabled do not count: the clip goes on from 0.25 to 0.5.
    Run(1);
    EXPECT_EQ(X(animator), 4);
    animator->SetInt("Light", 9);
    // Unlike disabling the component, switching off the object resets parameters and state at
    // once. Were Light still 9, the animator would go to Dark instead of Throw below.
    animator->GameObject()->Active(false);
    EXPECT_EQ(animator->GetInt("Light"), 0);
    EXPECT_TRUE(animator->CurrentState().IsName("Idle"));
    // The reset happens on falling asleep, not on waking, so a trigger set in between is kept.
    animator->SetTrigger("Throw");
    animator->GameObject()->Active(true);
    Run(2);
    EXPECT_TRUE(animator->CurrentState().IsName("Throw"));
}

TEST_F(AnimatorTest, SurvivesCallsThatSwitchItOff) {
    // The clip switches off its own object at 0.25 with the Shine track still to come in the list,
    // so playback is interrupted in the middle of applying a frame.
    Content.Write("Vanish.json", R"({"Loop": true, "Length": 0.5, "Tracks": [
        {"Field": "Active", "Keys": [{"At": 0, "Value": true}, {"At": 0.25, "Value": false}]},
        {"Target": ":Rock", "Field": "Shine", "Keys": [{"At": 0, "Value": 1}]}
    ], "Calls": [{"At": 0.5, "Target": ":Rock", "Call": "Vanish"}]})");
    auto animator = AddAnimator(R"({"Layers": [{"States": [{"Name": "Go", "Clip": "Vanish"}]}]})");
    Run(3);
    EXPECT_FALSE(animator->GameObject()->Active());
    animator->GameObject()->Active(true);
    // Waking begins the clip at time 0, where the Active track holds true, so one frame leaves the
    // object on.
    Run(1);
    EXPECT_TRUE(animator->GameObject()->Active());
    // This start lies where the track already holds false, so the object goes off inside Play
    // itself.
    animator->Play("Go", 0, 0.75f);
    EXPECT_FALSE(animator->GameObject()->Active());
    EXPECT_THAT(World.Errors(), IsEmpty());
}

TEST_F(AnimatorTest, RestsUntilAskedForSomething) {
    Content.Write("Still.json", R"({"Loop": true, "Length": 1, "Tracks": [
        {"Field": "Position", "Keys": [{"At": 0, "Value": [1, 0, 0]}, {"At": 1, "Value": [1, 0, 0]}]}]})");
    auto animator = AddAnimator(R"({
        "Parameters": [{"Name": "Go"}],
        "Layers": [{"States": [
            {"Name": "Wait", "Transitions": [{"To": "Throw", "When": [{"Parameter": "Go"}]}]},
            {"Name": "Throw", "Clip": "Throw"},
            {"Name": "Still", "Clip": "Still"}]}]})");
    // Compares the count of picture changes before and after, which shows whether any of these
    // frames asked for a new picture.
    auto drawnAnewIn = [&](int quarters) {
        auto before = World.App.PictureChanges;
        Run(quarters);
        return World.App.PictureChanges != before;
    };
    Run(6);
    EXPECT_FALSE(drawnAnewIn(4));
    animator->SetBool("Go", true);
    EXPECT_TRUE(drawnAnewIn(8));
    EXPECT_EQ(X(animator), 8);
    EXPECT_FALSE(drawnAnewIn(4));
    // The finished clip has stayed at its end through the idle frames instead of running on beyond
    // it. Two quarters backwards therefore reach 0.5 and X 4 straight away.
    animator->Speed(-1);
    Run(2);
    EXPECT_EQ(X(animator), 4);
    animator->Play("Still");
    // The first frame may still move the object to X 1; the frames after it write the same
    // position and must not cause a redraw.
    Run(1);
    EXPECT_FALSE(drawnAnewIn(4)) << "a clip runs that changes nothing";
}

TEST_F(AnimatorTest, AClipCannotBeginItselfForEver) {
    // The call at time 0 plays the very clip that is just beginning, which would recurse without
    // end if nothing stopped it. The outer Play still succeeds, and the clip runs out after its
    // one second.
    Content.Write("Again.json", R"({"Length": 1, "Calls": [
        {"At": 0, "Target": ":Animation", "Call": "Play", "With": ["Again"]}]})");
    auto animation = World.Add<Animation>();
    animation->States() = {{"Again", LoadResource<AnimationClip>("Again")}};
    EXPECT_TRUE(animation->Play("Again"));
    EXPECT_THAT(World.Errors(), ElementsAre(HasSubstr("begins itself again and again")));
    Run(4);
    EXPECT_FALSE(animation->IsPlaying());
}

TEST_F(AnimatorTest, TellsAuthorsWhatIsWrongOnce) {
    // Replaces the clip written by the constructor, which works because nothing has loaded it yet.
    Content.Write("Throw.json", R"({"Tracks": [
        {"Target": "Splish", "Field": "Active", "Keys": [{"At": 0, "Value": true}]},
        {"Target": ":Rock", "Field": "Shiny", "Keys": [{"At": 0, "Value": 1}]},
        {"Target": ":Rock", "Field": "Shine", "Keys": [{"At": 0, "Value": "much"}]}
    ], "Calls": [{"At": 0, "Target": ":Rock", "Call": "PlayRiple"}], "Lop": true})");
    auto animator = AddAnimator(R"({"Layers": [{"States": [
        {"Name": "Throw", "Clip": "Throw", "Transitions": [{"To": "Thrown", "When": [{"Parameter": "Now"}]}]}]}]})");
    // An explicit time starts the state afresh, while the call without one lets it go on. Repeated
    // starts, the sleep and the frames after it must not repeat a message.
    for (int i = 0; i < 3; ++i) animator->Play("Throw", 0, 0.f), animator->Play("Throw");
    animator->GameObject()->Active(false);
    animator->GameObject()->Active(true);
    Run(2);
    // The order matters: mistakes in the files' structure come first, then those found when the
    // clip is matched with the object, in the order of its tracks and calls.
    EXPECT_THAT(
        World.Errors(),
        ElementsAre(HasSubstr("no member \"Lop\""), HasSubstr("unknown state \"Thrown\", the closest is \"Throw"),
                    HasSubstr("unknown parameter \"Now\""),
                    AllOf(HasSubstr("Throw.json:2: Tracks[0].Target"), HasSubstr("closest is \"Splash\"")),
                    HasSubstr("closest is \"Shine\""), HasSubstr("should be a number"),
                    HasSubstr("closest is \"PlayRipple\"")));
    animator->SetBool("Calm", true);
    EXPECT_THAT(World.Errors().back(), HasSubstr("no Bool parameter \"Calm\""));
}

TEST_F(AnimatorTest, AnimationPlaysOneClip) {
    auto rock = World.Add<Rock>("Rock");
    auto animation = rock->GameObject()->AddComponent<Animation>();
    // The third value is the speed. At 2, one frame covers half of Throw and a second one finishes
    // it.
    animation->States() = {{"Glow", LoadResource<AnimationClip>("Glow")},
                           {"Throw", LoadResource<AnimationClip>("Throw"), 2}};
    SceneObject::Create("Splash", rock->Transform());
    EXPECT_TRUE(animation->Play("Throw"));
    Run(1);
    EXPECT_EQ(rock->Transform()->Position().X, 4);
    EXPECT_TRUE(animation->IsPlaying());
    Run(1);
    EXPECT_FALSE(animation->IsPlaying());
    EXPECT_FALSE(animation->Play("Blow"));
    // Half speed turns the quarter second into 0.125 of the clip, where Shine is 0.5.
    animation->FindState("Glow")->Speed = 0.5f;
    animation->Play("Glow");
    Run(1);
    EXPECT_EQ(rock->Shine, 0.5f);
    EXPECT_EQ(rock->Mood, "");
}

/// What an author copies from the how-to has to work.
TEST_F(AnimatorTest, TheFilesOfTheHowToPlay) {
    // The files in the documentation use drawing and sound components, which the fixture does not
    // register.
    RegisterDrawing();
    RegisterSound();
    std::ifstream file(PROJECT_FOLDER "/docs/animation.md");
    std::string text(std::istreambuf_iterator<char>(file), {});
    for (std::string name : {"Lake/Throw.json", "Lake/Stone.json"}) {
        // Finds the file's name in backquotes, then the next JSON block, and skips its opening
        // mark of 8 characters. The page must keep each name ahead of its block for this to pick
        // the right text.
        std::size_t start = text.find("```json\n", text.find("`content/" + name + "`")) + 8;
        Content.Write(name, text.substr(start, text.find("```", start) - start));
    }
    auto stone = World.Add<SoundTrigger>("Stone");
    auto glitter = SceneObject::Create("Glitter", stone->Transform())->AddComponent<SpriteRenderer>();
    auto animator = stone->GameObject()->AddComponent<Animator>();
    animator->Controller(LoadResource<AnimatorController>("Lake/Stone"));
    animator->SetTrigger("Throw");
    Run(6);
    EXPECT_EQ(X(animator), 6);
    EXPECT_EQ(glitter->Color().A, 0);
    animator->SetFloat("Ice", 1);
    Run(1);
    EXPECT_TRUE(animator->CurrentState().IsName("Frozen"));
    EXPECT_THAT(World.Errors(), IsEmpty());
}
