/*
 * Plays tweens and sequences in frames of known length and compares the values they write, and the
 * order of their callbacks, with numbers worked out by hand. A test builds its tweens, lets frames
 * pass and reads the target after them. A new tween spends its first frame at its start value, so
 * one of a second needs five quarter-second frames, while one that is restarted or extended moves
 * on in the very next frame.
 */
#include <gmock/gmock.h>

#include "engine/motion/tweens/transform_tweens.h"
#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Box : Component {
    float Value = 0;
    Tween Raise(float end, float seconds) {
        // The getter and setter are tied to a Ref to the box, so that a tween can end when its box
        // is destroyed. Linear easing makes the quarter steps easy to foretell: from 0 to 4 in a
        // second they are 0, 1, 2, 3, 4.
        return Animate(
                   PropertyOf(
                       Ref<Box>(this), [](Box& box) { return box.Value; }, [](Box& box, float v) { box.Value = v; }),
                   end, seconds)
            .Ease(Ease::Linear);
    }
};

/// Frames of a quarter second, which add up exactly.
class TweenTest : public testing::Test {
  protected:
    void Run(int quarters) {
        for (; quarters > 0; --quarters) World.Frame(0.25);
    }
    /// The box's value after each of so many frames.
    std::vector<float> Values(int quarters) {
        std::vector<float> values;
        for (; quarters > 0; --quarters) {
            Run(1);
            values.push_back(Target->Value);
        }
        return values;
    }
    Callback<void()> Note(std::string text) {
        return [this, text] { Notes.push_back(text); };
    }

    // Must stay before Target, whose initializer already adds a box to it.
    Stage World;
    Ref<Box> Target = World.Add<Box>();
    std::vector<std::string> Notes;
};

}  // namespace

TEST_F(TweenTest, MovesFromTheValueFoundAtItsStart) {
    Tween tween = Target->Raise(4, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    Target->Value = 2;
    EXPECT_TRUE(tween.IsPlaying());
    // The start is read in the first frame, not when Raise is called, so the 2 set in between
    // counts: the second frame gives 2 + (4 - 2) * 0.25 = 2.5.
    EXPECT_THAT(Values(4), ElementsAre(2, 2.5f, 3, 3.5f));
    EXPECT_THAT(Notes, IsEmpty());
    Run(1);
    EXPECT_EQ(Target->Value, 4);
    EXPECT_THAT(Notes, ElementsAre("complete", "kill"));
    EXPECT_FALSE(tween.IsPlaying());
    EXPECT_FALSE(tween.IsActive());
    // Completing has also killed the tween, so a handle left over does nothing: neither call adds
    // a note.
    tween.Restart();
    tween.Kill();
    EXPECT_THAT(Notes, ElementsAre("complete", "kill"));
    EXPECT_FALSE(Tween().IsPlaying());
}

TEST_F(TweenTest, FollowsGameTimeAndItsOwnScale) {
    Target->Raise(4, 1).TimeScale(0.5f);
    World.App.Clock.TimeScale(2);
    // The scales multiply, 0.5 * 2 = 1, so the tween runs at plain speed.
    EXPECT_THAT(Values(3), ElementsAre(0, 1, 2));
    World.App.Clock.TimeScale(0);
    EXPECT_THAT(Values(2), ElementsAre(2, 2));
    Target->Value = 9;
    EXPECT_THAT(Values(1), ElementsAre(9)) << "a halted tween leaves the value to others";
}

TEST_F(TweenTest, SequenceRunsStepsInOrderAndTogether) {
    auto other = World.Add<Box>();
    auto nested = Sequence::Create().Append(other->Raise(1, 0.5f)).AppendCallback(Note("nested"));
    Sequence sequence = Sequence::Create();
    // In seconds: up to 2 until 0.5, "middle", a pause until 0.75, down to 0 together with nested
    // until 1.25, a jump to 7, a delay until 1.5 and up to 8 until 1.75. Append counts from the
    // end of what is there, Join from the start of the step last appended, and InsertCallback from
    // the start of the whole.
    sequence.Append(Target->Raise(2, 0.5f))
        .AppendCallback(Note("middle"))
        .AppendInterval(0.25f)
        .Append(Target->Raise(0, 0.5f))
        .Join(nested)
        .InsertCallback(0.25f, Note("early"))
        .Append(Target->Raise(7, 0))
        .Append(Target->Raise(8, 0.25f).Delay(0.25f));
    sequence.OnComplete(Note("end"));
    EXPECT_THAT(Values(3), ElementsAre(0, 1, 2));
    EXPECT_THAT(Notes, ElementsAre("early", "middle"));
    EXPECT_THAT(Values(3), ElementsAre(2, 1, 7));
    EXPECT_EQ(other->Value, 1);
    EXPECT_THAT(Notes, ElementsAre("early", "middle", "nested"));
    EXPECT_THAT(Values(2), ElementsAre(7, 8));
    EXPECT_THAT(Notes, ElementsAre("early", "middle", "nested", "end"));
}

TEST_F(TweenTest, SequenceTakesMoreWhileItPlays) {
    Sequence sequence = Sequence::Create();
    // Without this the empty sequence would be killed on completing and could take no more steps.
    sequence.KillWhenComplete(false);
    Run(3);
    EXPECT_FALSE(sequence.IsPlaying());
    sequence.Append(Target->Raise(2, 0.5f));
    EXPECT_TRUE(sequence.IsPlaying());
    EXPECT_THAT(Values(2), ElementsAre(1, 2));
    EXPECT_FALSE(sequence.IsPlaying());

    auto other = World.Add<Box>();
    sequence.Append(Target->Raise(4, 0.5f)).Insert(0, other->Raise(3, 0.75f));
    // This frame goes from 0.5 to 0.75: the appended step is halfway from 2 to 4, and the one put
    // at 0 is just over.
    Run(1);
    EXPECT_EQ(Target->Value, 3);
    EXPECT_EQ(other->Value, 3) << "what was put at a time that is over catches up";
    // Also from its own last callback.
    sequence.AppendCallback([&] { sequence.Append(Target->Raise(0, 0.25f)); });
    EXPECT_THAT(Values(2), ElementsAre(4, 0));
}

TEST_F(TweenTest, RepeatsFromItsStartValue) {
    Target->Raise(2, 0.5f).Loops(2).OnRepeat(Note("again")).OnComplete(Note("end"));
    // At 0.5 the first round is over and the value is already the next round's start, 0 and not 2.
    // OnRepeat is called after the last round too, hence two notes.
    EXPECT_THAT(Values(5), ElementsAre(0, 1, 0, 1, 2));
    EXPECT_THAT(Notes, ElementsAre("again", "again", "end"));

    Notes.clear();
    Sequence pulse = Sequence::Create();
    pulse.Append(Target->Raise(4, 0.5f))
        .Append(Target->Raise(0, 0.25f))
        .AppendCallback(Note("beat"))
        .Loops(Tween::Endless);
    pulse.OnKill([&] { Target->Value = -1; });
    // A round lasts 0.75 and starts from the 2 found at first, not from the 0 the round before
    // ended on. That 0 never shows, as the frame that reaches it also begins the next round.
    EXPECT_THAT(Values(8), ElementsAre(2, 3, 4, 2, 3, 4, 2, 3));
    EXPECT_THAT(Notes, ElementsAre("beat", "beat"));
    pulse.Complete();
    EXPECT_TRUE(pulse.IsPlaying());
    pulse.Kill();
    EXPECT_EQ(Target->Value, -1);
}

TEST_F(TweenTest, RewindsRestartsAndCompletes) {
    Sequence sequence = Sequence::Create();
    sequence.Append(Target->Raise(2, 0.5f)).AppendCallback(Note("inner")).Append(Target->Raise(6, 0.5f));
    sequence.KillWhenComplete(false).OnRewind(Note("rewind")).OnComplete(Note("complete"));
    Run(4);
    EXPECT_EQ(Target->Value, 4);
    sequence.Rewind();
    EXPECT_EQ(Target->Value, 0);
    EXPECT_FALSE(sequence.IsPlaying());
    Run(2);
    EXPECT_EQ(Target->Value, 0);
    sequence.Restart();
    EXPECT_THAT(Values(2), ElementsAre(1, 2));
    EXPECT_THAT(Notes, ElementsAre("inner", "rewind", "rewind", "inner"));

    Notes.clear();
    sequence.Restart();
    sequence.Complete();
    EXPECT_EQ(Target->Value, 6);
    sequence.Restart();
    // Complete jumps over the callbacks on its way unless given true, so "inner" is noted for this
    // jump and not for the one before.
    sequence.Complete(true);
    EXPECT_THAT(Notes, ElementsAre("rewind", "complete", "rewind", "inner", "complete"));
    sequence.RewindSmoothly();
    EXPECT_THAT(Values(4), ElementsAre(4, 2, 1, 0));
    EXPECT_FALSE(sequence.IsPlaying());
}

TEST_F(TweenTest, EndsQuietlyWithItsTarget) {
    auto other = World.Add<Box>();
    Tween alone = Target->Raise(1, 1).OnComplete(Note("complete")).OnKill(Note("kill"));
    Sequence both = Sequence::Create();
    both.Append(Target->Raise(1, 0.5f)).Append(other->Raise(1, 0.5f));
    Run(2);
    // The sequence stands at 0.25, within the step whose box goes away. Its time still runs on
    // through that step, so the other box is done at 1, in the fifth frame.
    Destroy(Target->GameObject());
    Run(2);
    EXPECT_FALSE(alone.IsActive());
    EXPECT_THAT(Notes, ElementsAre("kill"));
    Run(1);
    EXPECT_EQ(other->Value, 1) << "the rest of a sequence goes on";
    EXPECT_THAT(World.Errors(), IsEmpty());
}

TEST_F(TweenTest, CallbacksMayChangeTheTweenThatCallsThem) {
    Sequence sequence = Sequence::Create();
    int rounds = 0;
    sequence.Append(Target->Raise(1, 0.25f)).AppendCallback([&] {
        if (++rounds == 3) {
            // The sequence is killed and its handle dropped while its own callback is still
            // running, so neither may end the callback early or start a fourth round.
            sequence.Kill();
            sequence = Sequence();
        } else {
            sequence.Restart();
        }
    });
    sequence.OnKill([] { throw std::runtime_error("broken listener"); });
    Run(10);
    EXPECT_EQ(rounds, 3);
    EXPECT_THAT(World.Errors(), ElementsAre(testing::HasSubstr("broken listener")));

    Target->Raise(1, 1).Id("weight").OnKill(Note("killed"));
    Target->Raise(1, 1).Id("other").OnKill(Note("wrong"));
    KillTweens("weight");
    EXPECT_THAT(Notes, ElementsAre("killed"));
}

TEST_F(TweenTest, BouncingTimelineCallsBackOnce) {
    Sequence sequence = Sequence::Create();
    sequence.Append(Target->Raise(1, 1).OnComplete(Note("first"))).Append(Target->Raise(0, 1).OnRepeat(Note("second")));
    // The bounce sends the timeline to its end and back several times, at the deepest to three
    // quarters: 1.5 of 2 seconds. That stays within the second step, so the first is passed once,
    // and the second must not call back for each return.
    sequence.Ease(Ease::OutBounce);
    for (int i = 0; i < 50; ++i) World.Frame(0.05);
    EXPECT_THAT(Notes, ElementsAre("first", "second"));
    EXPECT_EQ(Target->Value, 0);
}

TEST(TransformTween, MovesTurnsAndStrikes) {
    Stage stage;
    auto object = SceneObject::Create("Thing");
    Ref<Transform> transform = object->Transform();
    transform->Position({1, 0, 0});

    TurnBy(transform, -720, 1).Ease(Ease::Linear);
    MoveThrough(transform, {{5, 4, 0}, {9, 0, 0}}, 1).Ease(Ease::Linear);
    stage.Frame(0.125);
    stage.Frame(0.125);
    // The first frame only starts the tween, so an eighth of a second has passed: -720 / 8 = -90,
    // which reads as 270. Blending between the end rotations would not turn at all, as two full
    // turns end where they began.
    EXPECT_NEAR(transform->LocalEulerAngles().Z, 270, 0.01f);
    Vector3 quarter = transform->Position();
    stage.Frame(0.375);
    // Both legs are equally long, so half the time leads to the point between them.
    EXPECT_NEAR((transform->Position() - Vector3(5, 4, 0)).Length(), 0, 0.01f);
    EXPECT_NEAR(quarter.X, 2, 0.5f);
    stage.Run(1);
    EXPECT_EQ(transform->Position(), Vector3(9, 0, 0));

    PunchPosition(transform, {0, 2, 0}, 1, {.Vibrato = 4, .Elasticity = 0.5f});
    float highest = 0, lowest = 0;
    for (int i = 0; i < 45; ++i) {
        stage.Frame(0.025);
        highest = std::max(highest, transform->Position().Y);
        lowest = std::min(lowest, transform->Position().Y);
    }
    EXPECT_NEAR(highest, 2, 0.01f);
    EXPECT_NEAR(lowest, -0.75f, 0.01f);
    EXPECT_EQ(transform->Position(), Vector3(9, 0, 0));
}

TEST_F(TweenTest, LocalTweensCountFromTheParentAndOthersFromTheWorld) {
    Ref<Transform> parent = Target->Transform();
    Ref<Transform> local = World.Add<Box>()->Transform(), global = World.Add<Box>()->Transform();
    local->Parent(parent);
    global->Parent(parent);
    parent->Position({10, 0, 0});
    parent->EulerAngles({0, 0, 90});

    MoveLocalTo(local, {2, 0, 0}, 1);
    RotateLocalTo(local, {0, 0, 30}, 1);
    ScaleTo(local, {3, 3, 3}, 1);
    RotateTo(global, {0, 0, 30}, 1);
    Run(5);
    // The parent's quarter turn takes the local (2, 0, 0) to (0, 2, 0), and its place adds 10 to
    // X. Turns add up likewise, 90 + 30 = 120, while RotateTo reaches 30 in the world whatever the
    // parent's turn.
    EXPECT_NEAR((local->Position() - Vector3(10, 2, 0)).Length(), 0, 0.01f);
    EXPECT_NEAR(local->EulerAngles().Z, 120, 0.01f);
    EXPECT_EQ(local->LocalScale(), Vector3(3, 3, 3));
    EXPECT_NEAR(global->EulerAngles().Z, 30, 0.01f);
}
