/*
 * Covers how objects report their movement, how the game finds its player and cameras, and how
 * Match picks the closest candidate or combines predicates. The tests place objects at simple
 * coordinates, run frames on a stage and read the result, so the expected numbers can be worked
 * out by hand. Frames matter: movement is noticed, and components get known to the game, while
 * frames run.
 */
#include <gmock/gmock.h>

#include "engine/drawing/camera.h"
#include "framework/core/actors/look_at_camera.h"
#include "framework/core/actors/player.h"
#include "framework/core/game.h"
#include "framework/core/match.h"
#include "presentation/scenes/scene_service.h"
#include "tests/stage.h"

using namespace Vantor;
using Engine::Vector3;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Records the callbacks in order, so a test sees both which ones came and which did not.
class Walker : public Player {
  public:
    std::vector<std::string> Told;

  protected:
    // The cast cuts the distance to whole units, and only X is written.
    void OnPositionChanged(Vector3 delta) override { Told.push_back("moved " + std::to_string(int(delta.X))); }
    void OnRotationChanged(Engine::Quaternion) override { Told.push_back("turned"); }
    void OnLocalScaleChanged(Vector3) override { Told.push_back("grew"); }
    void OnGlobalScaleChanged(Vector3) override { Told.push_back("grew in the world"); }
};

}  // namespace

TEST(MoveableBehaviour, TellsHowItMovesOnceTheGameIsLoaded) {
    Stage stage;
    Game::Instance();
    auto box = Engine::SceneObject::Create("Box");
    auto walker = stage.Add<Walker>("Walker", box->Transform());
    walker->Transform()->LocalPosition({1, 0, 0});
    stage.Run(1);
    // The walker has already moved to x = 1, but nothing is told until the scene service exists
    // and has had time to finish.
    EXPECT_THAT(walker->Told, IsEmpty());
    SceneService::Instance();
    stage.Run(3);

    walker->Transform()->LocalPosition({3, 0, 0});
    stage.Frame();
    // The walker goes from 1 to 3, yet the delta is 3 and not 2, because the untold step from 0 to
    // 1 counts in it too.
    EXPECT_THAT(std::exchange(walker->Told, {}), ElementsAre("moved 3"));
    EXPECT_EQ(walker->DeltaPos, Vector3(3, 0, 0));
    // A frame without movement sets the delta back to zero, while IsMoving still holds in that
    // frame.
    stage.Frame();
    EXPECT_EQ(walker->DeltaPos, Vector3());
    EXPECT_TRUE(walker->IsMoving);

    walker->Transform()->LocalEulerAngles({0, 90, 0});
    stage.Frame();
    EXPECT_THAT(std::exchange(walker->Told, {}), ElementsAre("turned"));
    EXPECT_TRUE(walker->HasTransformChanged());

    // Twice as large in a box of half the size.
    walker->Transform()->LocalScale({2, 2, 2});
    // The world scale stays at 2 * 0.5 = 1, so only the local change is told.
    box->Transform()->LocalScale({0.5, 0.5, 0.5});
    // Halving the box pulls the walker from x = 3 to 1.5 in the world. Putting it back keeps a
    // "moved" out of the list.
    walker->Transform()->Position({3, 0, 0});
    stage.Frame();
    EXPECT_THAT(walker->Told, ElementsAre("grew"));
    // A change of the local scale alone does not count as a changed transform.
    EXPECT_FALSE(walker->HasTransformChanged());
}

TEST(Game, KnowsItsPlayerAndCameras) {
    Stage stage;
    // Asking too early gives an empty handle and one logged error for each question.
    EXPECT_FALSE(Game::PlayerObject());
    EXPECT_FALSE(Game::Camera());
    EXPECT_THAT(stage.Errors(),
                ElementsAre(HasSubstr("Failed to get player from game"), HasSubstr("Failed to get camera from game")));
    auto player = stage.Add<Player>("Player");
    auto world = stage.Add<GameCamera>("World");
    // The lens hangs below the world camera, and that is where Game::Camera() finds it.
    auto camera = stage.Add<Engine::Camera>("Lens", world->Transform());
    stage.Frame();
    // A second player is refused with an error, and the first stays the game's player.
    stage.Add<Player>("Second");
    stage.Frame();
    EXPECT_THAT(stage.Errors().back(), HasSubstr("A Singleton is already registered"));
    EXPECT_EQ(Game::Player(), player);
    EXPECT_FALSE(Game::UICameraObject());
    EXPECT_EQ(Game::WorldCamera(), world);
    EXPECT_EQ(Game::Camera(), camera);
    Engine::Destroy(player->GameObject());
    stage.Frame();
    EXPECT_FALSE(Game::Player());
}

TEST(LookAtCamera, TurnsToTheCamera) {
    Stage stage;
    stage.Add<GameCamera>("World")->Transform()->Position({5, 0, 0});
    auto sign = stage.Add<LookAtCamera>("Sign");
    stage.Frame();
    // Directions come out of rotations in floating point, so they are compared with a tolerance.
    auto isNear = [](Vector3 a, Vector3 b) { return (a - b).Length() < 1e-4f; };
    // The sign is at the origin and the camera at x = 5, so the sign faces along X.
    EXPECT_TRUE(isNear(sign->Transform()->Forward(), {1, 0, 0}));
    sign->State(CameraLookAtMode::AlignToCameraRotation);
    stage.Frame();
    // In this mode the camera's place no longer matters. Its rotation is untouched, so the sign
    // faces along Z.
    EXPECT_TRUE(isNear(sign->Transform()->Forward(), {0, 0, -1}));
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST(Match, FindsTheClosest) {
    Stage stage;
    auto origin = Engine::SceneObject::Create("Origin")->Transform();
    std::vector<Engine::Ref<ManagedBehaviour>> sources;
    for (float x : {5, 2, -2, 9}) {
        sources.push_back(stage.Add<ManagedBehaviour>());
        sources.back()->Transform()->Position({x, 0, 0});
    }
    // The distances are 5, 2, 2 and 9. The second and third are equally near, and the earlier one
    // wins.
    EXPECT_EQ(Match::FindClosest(sources, origin), sources[1]);
    sources[0]->GameObject()->AddComponent<Player>();
    auto hasPlayer =
        Match::Where<ManagedBehaviour>([](const auto& found) { return found->Transform()->Position().X > 4; });
    // The predicate looks at the position: 5 and 9 pass X > 4, and 5 is nearer.
    EXPECT_EQ(Match::FindClosestMatch(sources, origin, hasPlayer), sources[0]->GameObject());
    EXPECT_FALSE(Match::FindClosest(sources, Match::Origin()));

    struct Hit {
        Vector3 Point;
        Engine::Ref<Engine::Transform> Transform;
    };
    // Both hits share one transform, so the distance has to be taken from Point.
    std::vector<Hit> hits = {{{3, 0, 0}, origin}, {{1, 0, 0}, origin}};
    Hit hit;
    EXPECT_TRUE(Match::TryFindClosest(hits, origin, hit));
    EXPECT_EQ(hit.Point, Vector3(1, 0, 0));
    // A failed search resets the result to its default instead of leaving the previous hit in it.
    EXPECT_FALSE(Match::TryFindClosestMatch(hits, origin, hit, Match::If(false)));
    EXPECT_EQ(hit.Point, Vector3());
}

TEST(Match, CombinesPredicates) {
    using IntPredicate = Match::Predicate<int>;
    // The second predicate throws when it is called, so the checks below also prove that a
    // combination stops once its answer is settled.
    const IntPredicate isEven = [](int i) { return i % 2 == 0; }, throws = [](int) -> bool { throw 1; };
    EXPECT_TRUE(Match::Or<int>({isEven, throws})(2));
    EXPECT_FALSE(Match::All<int>({isEven, throws})(1));
    EXPECT_FALSE(Match::Not<int>({isEven, throws})(2));
    // With no predicates, Not and All hold and Or does not.
    EXPECT_TRUE(Match::Not<int>({})(1) && Match::All<int>({})(1) && !Match::Or<int>({})(1));
    EXPECT_THAT(Match::FindAll(std::vector{1, 2, 3, 4}, isEven), ElementsAre(2, 4));
    // Without a match the result is a default value, for an int 0.
    EXPECT_EQ(Match::FindMatch(std::vector{1, 3}, isEven), 0);
}

TEST(Match, KeepsItsFirstAnswerAboutAComponent) {
    Stage stage;
    auto object = Engine::SceneObject::Create("Object");
    EXPECT_FALSE(Match::HasComponent<GameCamera>(object));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Game has not been loaded")));
    object->AddComponent<GameCamera>();
    // The answer "no" was kept from the first question, so the camera added since then is not
    // seen.
    EXPECT_TRUE(Match::IsNot<GameCamera>(object->Transform()));
    // INamed has not been asked about before, so this question is looked up afresh.
    EXPECT_TRUE(Match::Is<Storage::INamed>(object));
}
