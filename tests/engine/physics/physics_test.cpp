/*
 * Checks who is told of a meeting between colliders, and how bodies fall, fly and swing. Each
 * collider made by the fixture carries a Witness, which writes what it is told into a Journal
 * shared through the run's state; Next empties that journal, plays one frame and returns the new
 * lines. The bodies are compared with plain mechanics, within margins that leave room for
 * stepping.
 */
#include <gmock/gmock.h>

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody_2d.h"
#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Journal {
    std::vector<std::string> Lines;
};

/// Writes down whom it meets.
struct Witness : Component {
    void EngineTriggerEntered(Ref<Collider> other) override { Note(" sees enter ", other); }
    void EngineTriggerExited(Ref<Collider> other) override { Note(" sees leave ", other); }
    void EngineCollisionEntered(Ref<Collider> other) override { Note(" bumps into ", other); }
    void Note(const std::string& what, Ref<Collider> other) {
        RunState<Journal>().Lines.push_back(Name() + what + other->GameObject()->Name());
    }
};

class ColliderTest : public testing::Test {
  protected:
    Ref<SphereCollider> Ball(const std::string& name, Vector3 place, float radius = 1) {
        auto ball = World.Add<SphereCollider>(name);
        ball->Radius(radius);
        ball->Transform()->Position(place);
        ball->GameObject()->AddComponent<Witness>();
        return ball;
    }
    Ref<BoxCollider> Box(const std::string& name, Vector3 place, Vector3 size) {
        auto box = World.Add<BoxCollider>(name);
        box->Size(size);
        box->Transform()->Position(place);
        box->GameObject()->AddComponent<Witness>();
        return box;
    }
    std::vector<std::string> Next() {
        // Cleared before the frame, so that the lines returned come from this frame alone.
        RunState<Journal>().Lines.clear();
        World.Frame();
        return RunState<Journal>().Lines;
    }

    Stage World;
};

}  // namespace

TEST_F(ColliderTest, VolumesNoticeWhoComesAndGoes) {
    auto garden = Ball("Garden", {0, 0, 0}, 5);
    garden->IsTrigger(true);
    auto child = Ball("Child", {20, 0, 0});
    auto pond = Ball("Pond", {1, 0, 0});
    pond->IsTrigger(true);
    EXPECT_THAT(Next(), IsEmpty()) << "volumes do not notice each other";
    // The radii add up to 5 + 1 = 6, so 5.9 is inside and 6.1 outside. The pond, 4.9 away with
    // radii of 1 + 1, stays out of it.
    child->Transform()->Position({5.9f, 0, 0});
    EXPECT_THAT(Next(), ElementsAre("Garden sees enter Child", "Child sees enter Garden"));
    // Entering is told once; staying inside is silent.
    EXPECT_THAT(Next(), IsEmpty());
    child->Transform()->Position({6.1f, 0, 0});
    EXPECT_THAT(Next(), ElementsAre("Garden sees leave Child", "Child sees leave Garden"));
}

TEST_F(ColliderTest, NobodyLeavesByBeingSwitchedOffOrDestroyed) {
    auto garden = Ball("Garden", {0, 0, 0});
    garden->IsTrigger(true);
    auto child = Ball("Child", {1, 0, 0});
    EXPECT_EQ(Next().size(), 2u);
    child->GameObject()->Active(false);
    EXPECT_THAT(Next(), IsEmpty());
    child->GameObject()->Active(true);
    EXPECT_EQ(Next().size(), 2u) << "and enters again";
    // This switches off only the listener. The garden's collider still takes part, so the child is
    // told of leaving while the garden notes nothing.
    garden->GameObject()->GetComponent<Witness>()->Enabled(false);
    child->Transform()->Position({9, 0, 0});
    EXPECT_THAT(Next(), ElementsAre("Child sees leave Garden"));
    child->Transform()->Position({});
    Next();
    Destroy(child->GameObject());
    Next();
    EXPECT_THAT(Next(), IsEmpty());
}

TEST_F(ColliderTest, BodiesBumpUntilTheyIgnoreEachOther) {
    auto one = Ball("One", {0, 0, 0});
    auto two = Ball("Two", {1, 0, 0});
    EXPECT_THAT(Next(), ElementsAre("One bumps into Two", "Two bumps into One"));
    // Given the other way round than they were reported: the order of the two does not matter.
    IgnoreCollision(two, one);
    two->Transform()->Position({9, 0, 0});
    Next();
    two->Transform()->Position({1, 0, 0});
    EXPECT_THAT(Next(), IsEmpty());
}

TEST_F(ColliderTest, WhatIsNowhereMeetsNobody) {
    // Zero divided by zero gives a place that is not a number. It must neither count as near to
    // anything nor upset the meeting of the other two.
    Ball("Lost", Vector3() / 0);
    Ball("One", {0, 0, 0});
    Ball("Two", {1, 0, 0});
    EXPECT_THAT(Next(), ElementsAre("One bumps into Two", "Two bumps into One"));
}

TEST_F(ColliderTest, KnowsTurnedAndScaledShapes) {
    struct Case {
        Vector3 Place;
        float Turn;
        bool IsBox, Touches;
    };
    auto house = Box("House", {0, 0, 0}, {2, 1, 1});
    house->Transform()->LocalScale({2, 2, 2});
    int number = 0;
    // The house reaches 2 to the side and 1 up, its halves doubled by the scale. In the fourth
    // case the turned probe's centre is 0.6 past the corner both ways, 0.85 along its own axis,
    // more than its half of 0.5. In the last the ball's centre is 0.4 * 1.414 = 0.57 from the
    // corner, more than its radius of 0.5.
    for (const Case& it : std::vector<Case>{
             {{2.4f, 0, 0}, 0, true, true},  // 2 + 0.5
             {{2.6f, 0, 0}, 0, true, false},
             {{2.6f, 0, 0}, 45, true, true},      // 2 + 0.707
             {{2.6f, 1.6f, 0}, 45, true, false},  // boxes around them overlap
             {{2.4f, 0, 0}, 0, false, true},
             {{2.4f, 1.4f, 0}, 0, false, false},  // past the corner
         }) {
        Ref<Collider> probe;
        if (it.IsBox) probe = Box("Probe", it.Place, {1, 1, 1});
        else probe = Ball("Probe", it.Place, 0.5f);
        probe->Transform()->EulerAngles({0, 0, it.Turn});
        // Two lines when they touch, as both witnesses bump.
        EXPECT_EQ(Next().size(), it.Touches ? 2u : 0u) << "case " << number;
        // Removed, with a frame to take effect, or this probe would meet the next one.
        Destroy(probe->GameObject());
        Next();
        ++number;
    }
}

TEST(Rigidbody2D, FallsFliesAndObeysItsTransform) {
    Stage stage;
    auto stone = stage.Add<Rigidbody2D>("Stone");
    stone->GravityScale(10);
    stage.Run(1, 0.02);
    EXPECT_NEAR(stone->Velocity().Y, -98.1f, 0.1f);
    // The exact fall is 98.1 / 2 = 49.05; the margin of 1 covers the stepping.
    EXPECT_NEAR(stone->Transform()->Position().Y, -50, 1);

    stone->IsKinematic(true);
    stone->Velocity({});
    stone->Transform()->Position({7, 8, 9});
    stage.Run(1, 0.02);
    EXPECT_EQ(stone->Transform()->Position(), Vector3(7, 8, 9));

    stone->IsKinematic(false);
    stone->GravityScale(0);
    stone->Transform()->EulerAngles({0, 0, 90});
    // Relative to the body, which is turned by 90 degrees: the push along its X goes up in the
    // world. In a second without gravity that leads from Y 8 to 8 + 30 = 38, with Z kept at 9.
    stone->AddRelativeImpulse({30, 0});
    stage.Run(1, 0.02);
    EXPECT_NEAR((stone->Transform()->Position() - Vector3(7, 38, 9)).Length(), 0, 0.1f);
}

TEST(Rigidbody2D, SwingsOnItsHinge) {
    Stage stage;
    auto seat = stage.Add<Rigidbody2D>("Seat");
    seat->GravityScale(100);
    seat->Transform()->Position({500, 300, 0});
    // The anchor is counted from the seat: (500, 300) + (0, 400) puts the pivot at (500, 700), 400
    // away.
    seat->GameObject()->AddComponent<Hinge2D>()->Anchor({0, 400});
    stage.Frame(0.02);
    seat->AddRelativeImpulse({300, 0});
    float furthest = 0, crossing = 0;
    // Ends at the first crossing of the middle. If there is none, crossing stays 0 and fails
    // below.
    for (int i = 1; i < 150 && crossing == 0; ++i) {
        stage.Frame(0.02);
        Vector3 place = seat->Transform()->Position();
        EXPECT_NEAR((place - Vector3(500, 700, 0)).Length(), 400, 4);
        EXPECT_EQ(seat->Transform()->LocalRotation().Z > 0, place.X > 500);
        furthest = std::max(furthest, place.X);
        if (place.X < 500) crossing = static_cast<float>(i) * 0.02f;
    }
    // Half a period of a pendulum of this length under this weight.
    EXPECT_NEAR(crossing, 2.0f, 0.15f);
    // From the energy: 300 * 300 / (2 * 981) = 45.9 up, so the cosine of the angle is 1 - 45.9 /
    // 400 = 0.885, its sine 0.465, and 400 * 0.465 = 186.
    EXPECT_NEAR(furthest, 500 + 186, 10);
}

TEST(Rigidbody2D, HangsWhereverTheRestIsCarried) {
    Stage stage;
    const auto bough = SceneObject::Create("Bough")->Transform();
    auto seat = stage.Add<Rigidbody2D>("Seat");
    seat->GravityScale(100);
    seat->Transform()->Parent(bough);
    seat->Transform()->Position({500, 300, 0});
    seat->GameObject()->AddComponent<Hinge2D>()->Anchor({0, 400});
    stage.Frame(0.02);
    seat->AddRelativeImpulse({300, 0});
    for (float scale : {2.0f, 0.5f, 1.0f}) {
        // Scaled in mid-swing, a second for each scale. The distance is measured in the bough's
        // own space, where pivot and length must stay the same: at scale 2 the world's pivot is at
        // (1000, 1400) and the length 800.
        bough->LocalScale({scale, scale, 1});
        for (int i = 0; i < 50; ++i) {
            stage.Frame(0.02);
            ASSERT_NEAR((seat->Transform()->LocalPosition() - Vector3(500, 700, 0)).Length(), 400, 8) << scale;
        }
    }
}
