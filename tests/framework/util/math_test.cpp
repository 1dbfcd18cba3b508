/*
 * Pins down arithmetic, geometry and time helpers at their edges, such as ties, overflow, infinity
 * and parallel lines. Pure functions are called directly with worked numbers. Those that log
 * errors, read the pointer or depend on the frame clock get a Stage first, and there the order of
 * frames and calls is part of the test.
 */
#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "framework/util/maths/math_extensions.h"
#include "framework/util/maths/math_geometry.h"
#include "framework/util/maths/math_utils.h"
#include "framework/util/maths/vector3_extension.h"
#include "framework/util/text/time_extension.h"
#include "tests/stage.h"

using namespace MathUtils;
using testing::ElementsAre;
using testing::EndsWith;
using testing::FloatNear;

TEST(MathExtensions, StepsUpToABound) {
    Stage stage;
    using namespace MathExtensions;
    EXPECT_EQ(IncrementUntil(0.9f, 0.2f, 1), 1);
    EXPECT_EQ(IncrementUntil(3, 1, 2), 2);
    // INT_MAX + 1 wraps round to INT_MIN, which is below the bound of 5 and so comes back
    // unchanged.
    EXPECT_EQ(IncrementUntil(INT_MAX, 1, 5), INT_MIN);
    EXPECT_EQ(DecrementUntil(0.1f, 0.2f, 0), 0);
    EXPECT_THAT(stage.Errors(), testing::IsEmpty());
    EXPECT_FLOAT_EQ(IncrementUntil(0.5f, -0.1f, 1), 0.4f);
    EXPECT_THAT(stage.Errors(), ElementsAre(EndsWith("MATH: Incrementing by a negative value will decrement the "
                                                     "value. It will never reach the Upper Bound")));
}

TEST(MathExtensions, CutsAndRounds) {
    using namespace MathExtensions;
    EXPECT_EQ(Truncate(-1.9f), -1);
    // 0.7f is stored as about 0.69999999, so cutting after one digit leaves 0.6.
    EXPECT_EQ(Truncate(0.7f, 1), 0.6f);
    EXPECT_EQ(Truncate(0.37f, 1), 0.3f);
    EXPECT_EQ(Truncate(-2.75f, 1), -2.7f);
    // Halves go to the even neighbour: 2.5 to 2, 3.5 to 4, and 0.125, which a float holds exactly,
    // to 0.12.
    EXPECT_EQ(MathExtensions::Round(2.5f, 0), 2);
    EXPECT_EQ(MathExtensions::Round(3.5f, 0), 4);
    EXPECT_EQ(MathUtils::Round(0.125f, 2), 0.12f);
    EXPECT_EQ(AbsLength(-12345), 5);
    // The digits of 2147483648 are counted although this absolute value does not fit into an int.
    EXPECT_EQ(AbsLength(INT_MIN), 10);
    EXPECT_EQ(Length(-12345), 1);
    EXPECT_EQ(Clamp(std::string("m"), "a", "f"), "f");
}

TEST(MathUtils, WritesAnglesAnew) {
    // Each row gives a value, its form from -180 to 180 and its form up to 360: -190 + 360 is 170
    // in both. Whole turns such as 720 become 0 in the first form but 360 in the second.
    for (auto [value, half, full] : {std::array{540.f, 180.f, 180.f},
                                     {-190, 170, 170},
                                     {720, 0, 360},
                                     {-30, -30, 330},
                                     {180, 180, 180},
                                     {-180, -180, 180},
                                     {360, 0, 360}}) {
        EXPECT_EQ(ClampDegrees180(value), half) << value;
        EXPECT_EQ(ClampDegrees360(value), full) << value;
    }
    // 350 and -10 are the same direction, but -10 lies only 20 from the target 10. The vector form
    // does this for each axis.
    EXPECT_EQ(ClosestRotation(350.f, 10.f), -10);
    EXPECT_EQ(ClosestRotation(Engine::Vector3(350, 0, -350), {10, 10, 10}), Engine::Vector3(-10, 0, 10));
    // At this size a float does not change when 360 is taken off, so a loop of single turns would
    // never end.
    EXPECT_LE(std::abs(ClampDegrees180(1e30f)), 180) << "comes back at all";
    EXPECT_EQ(ClampDegrees360(INFINITY), INFINITY);
    EXPECT_EQ(SignedVectorAngle({1, 0, 0}, {0, 1, 0}, {0, 0, 1}), 90);
    EXPECT_EQ(SignedVectorAngle({0, 1, 0}, {1, 0, 0}, {0, 0, 1}), -90);
}

TEST(MathUtils, AnswersOddNumbers) {
    EXPECT_EQ(FindIndexOfHighest(std::array{3.f, 5.f, 5.f}), 1);
    EXPECT_EQ(FindIndexOfHighest(std::array{0.f, 0.f}), 1);
    EXPECT_EQ(FindIndexOfHighest(std::array{-1.f}), -1);
    EXPECT_EQ(GetDecimalPlaces(2.5), 1);
    EXPECT_EQ(GetDecimalPlaces(1.0 / 3), 10);
    // The sign follows from the remainders: 4 % -6 is 4, -6 % 4 is -2, and 4 % -2 is 0, which
    // leaves -2.
    EXPECT_EQ(GreatestCommonDivisor(4, -6), -2);
    // INT_MIN % -1 is undefined in C++, so this pair must not reach the plain remainder.
    EXPECT_EQ(GreatestCommonDivisor(INT_MIN, -1), -1);
    EXPECT_EQ(IntLength(1000000000), 10);
    EXPECT_THROW(IntLength(-1), std::out_of_range);
    EXPECT_EQ(HexToInt('F'), 15);
    EXPECT_EQ(HexToInt('g'), -1);
    EXPECT_EQ(IntToHex(11), 'b');
    EXPECT_FALSE(ApproxEquals(0, 0));
    EXPECT_EQ(Min<int>(std::nullopt, 3), 3);
}

TEST(MathUtils, FindsWhereLinesMeet) {
    Vector3 point, direction;
    // The lines cross at (2, 0, 0). The length of the first direction counts: 1 does not reach
    // that point, 4 does.
    EXPECT_FALSE(LineLineIntersection(point, {0, 0, 0}, {1, 0, 0}, {2, -1, 0}, {0, 1, 0}));
    EXPECT_TRUE(LineLineIntersection(point, {0, 0, 0}, {4, 0, 0}, {2, -1, 0}, {0, 1, 0}));
    EXPECT_EQ(point, Vector3(2, 0, 0));
    EXPECT_FALSE(LineLineIntersection(point, {0, 0, 0}, {1, 0, 0}, {0, 1, 0}, {1, 0, 0})) << "parallel";
    EXPECT_EQ(ProjectPointOnLineSegment({0, 0, 0}, {2, 0, 0}, {3, 1, 0}), Vector3(2, 0, 0));
    EXPECT_EQ(ProjectPointOnLineSegment({0, 0, 0}, {2, 0, 0}, {1, 5, 0}), Vector3(1, 0, 0));
    EXPECT_EQ(PointOnWhichSideOfLineSegment({0, 0, 0}, {1, 0, 0}, {0, 5, 0}), 1);
    EXPECT_FALSE(PlanePlaneIntersection(point, direction, {0, 1, 0}, {0, 0, 0}, {0, 1, 0}, {0, 5, 0}));
    PlaneFrom3Points(direction, point, {0, 0, 0}, {3, 0, 0}, {0, 3, 0});
    EXPECT_EQ(direction, Vector3(0, 0, 1));
    EXPECT_LT((point - Vector3(1, 1, 0)).Length(), 0.0001f);

    Vector3 a(0, 0, 0), b(2, 0, 0), c(2, 1, 0), d(0, 1, 0);
    // The corners go in as a, c, b, d here but as a, b, c, d for IsLineInRectangle. A point on a
    // corner counts as inside.
    EXPECT_TRUE(IsPointInRectangle(a, a, c, b, d));
    EXPECT_FALSE(IsPointInRectangle({2.1f, 0.5f, 0}, a, c, b, d));
    EXPECT_TRUE(IsLineInRectangle({-1, 0.5f, 0}, {3, 0.6f, 0}, a, b, c, d)) << "right through";
    EXPECT_FALSE(IsLineInRectangle({-1, 2, 0}, {3, 2.1f, 0}, a, b, c, d));
}

TEST(MathUtils, MeasuresHowFarThePointerIs) {
    Stage stage;
    auto camera = stage.Add<Engine::Camera>();
    camera->GameObject()->Tag("MainCamera");
    camera->Transform()->Position({0, 0, -10});
    auto& input = Engine::RunState<Engine::Input>();
    // The depths 5 and 9 must not matter, since distances are measured on the screen: from (150,
    // 130) to the line at height 100 is 30. Inside the circle the distance is negative, about 58.3
    // - 60 = -1.7.
    Vector3 left = camera->ScreenToWorldPoint({100, 100, 5}), right = camera->ScreenToWorldPoint({200, 100, 9});
    input.Feed({.What = Engine::InputEvent::Kind::PointerMoved, .Position = {150, 130}});
    input.NextFrame();
    EXPECT_NEAR(MouseDistanceToLine(left, right), 30, 0.1);
    EXPECT_NEAR(MouseDistanceToCircle(left, 60), std::hypot(50, 30) - 60, 0.1);
}

TEST(MathUtils, MeasuresAcceleration) {
    Stage stage;
    Vector3 acceleration;
    // Earlier positions are remembered between calls, and there is no result before the third.
    // Positions 0, 1 and 4, a second apart, give speeds 1 and 3; that change of 2 over 2 seconds
    // is an acceleration of 1.
    EXPECT_FALSE(LinearAcceleration(acceleration, {0, 0, 0}, 3));
    stage.Frame(1);
    EXPECT_FALSE(LinearAcceleration(acceleration, {1, 0, 0}, 3));
    stage.Frame(1);
    EXPECT_TRUE(LinearAcceleration(acceleration, {4, 0, 0}, 3));
    EXPECT_EQ(acceleration, Vector3(1, 0, 0));
    EXPECT_FALSE(LinearAcceleration(acceleration, {5, 0, 0}, 3)) << "no time has passed";
}

TEST(MathUtils, AlignsObjects) {
    Stage stage;
    auto object = Engine::SceneObject::Create("Arrow");
    // The object's own point (0, 0, 2) must land on (5, 5, 5) with its forward axis along x, which
    // puts the object itself at (3, 5, 5).
    PreciseAlign(object, {1, 0, 0}, {0, 1, 0}, {5, 5, 5}, {0, 0, 1}, {0, 1, 0}, {0, 0, 2});
    EXPECT_LT((object->Transform()->PointToWorld({0, 0, 2}) - Vector3(5, 5, 5)).Length(), 0.0001f);
    EXPECT_LT((object->Transform()->Forward() - Vector3(1, 0, 0)).Length(), 0.0001f);
    Vector3 turned = Vector3Extension::RotateAround({2, 0, 0}, {1, 0, 0}, Vector3(0, 0, 90));
    EXPECT_LT((turned - Vector3(1, 1, 0)).Length(), 0.0001f);
}

TEST(TimeExtension, ComparesWithNow) {
    using namespace std::chrono;
    // A span of 24 hours decides, not the calendar date, so 23 hours ago is too recent even when
    // it fell on the day before.
    EXPECT_FALSE(TimeExtension::IsAtLeastYesterday(system_clock::now() - 23h));
    EXPECT_TRUE(TimeExtension::IsAtLeastYesterday(system_clock::now() - 24h));
    EXPECT_FALSE(TimeExtension::IsFuture(system_clock::now()));
}
