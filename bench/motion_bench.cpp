/*
 * Measures what a frame costs with many animators or tweens in it, against plain loops over as
 * many numbers or objects. Room and Crowd each build an application that is stepped by hand and
 * fill it with 500 objects, and the rows time its frames. In Room all movement is over when the
 * timing starts, while Crowd's objects are kept moving. All this is set up before Compare, which
 * runs its two steps many times over.
 */
#include <vector>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/motion/animator.h"
#include "engine/motion/tweens/transform_tweens.h"

using namespace Engine;

namespace {

/// Waits for a trigger in a state where nothing moves.
std::shared_ptr<const AnimatorController> Waiting() {
    auto controller = std::make_shared<AnimatorController>();
    controller->Parameters = {{"Light", AnimatorParameter::Type::Int}, {"Throw", AnimatorParameter::Type::Trigger}};
    AnimatorTransition away{"Throw", {{"Throw"}}};
    // Belongs to the layer, while the one above belongs to Idle. Neither parameter is set here, so
    // both conditions are there only to be tested.
    AnimatorTransition dark{"Dark", {{"Light", AnimatorCondition::Test::Greater, 2}}};
    controller->Layers = {{"Base Layer", {{"Idle", nullptr, 1, {away}}, {"Throw"}, {"Dark"}}, {dark}}};
    return controller;
}

struct Room {
    Room() {
        App.Log.Echo = false;
        auto controller = Waiting();
        for (int i = 0; i < 500; ++i) {
            auto object = SceneObject::Create("Thing");
            object->AddComponent<Animator>()->Controller(controller);
            auto tween = MoveTo(object->Transform(), {1, 2, 3}, 0.1f);
            // Held and not killed at its end, so 500 finished tweens are still there when the
            // timing starts.
            Held.push_back(tween.KillWhenComplete(false));
        }
        // Ten frames of 0.1 make one second, well past the 0.1 that each tween takes.
        for (int i = 0; i < 10; ++i) App.Frame(0.1);
    }

    Application App{{.SteppedByHand = true}};
    std::vector<Tween> Held;
};

}  // namespace

/// 500 animators that wait and 500 tweens that are over, against walking through as many numbers in memory.
BENCH(IdleMotion, 20) {
    Room room;
    std::vector<std::unique_ptr<int>> numbers;
    // One for each animator and tween, in an allocation of its own, so that the loop follows a
    // pointer each time.
    for (int i = 0; i < 1000; ++i) numbers.push_back(std::make_unique<int>(i));
    row.Compare([&] { room.App.Frame(0.01); },
                [&] {
                    int sum = 0;
                    for (const auto& number : numbers) sum += *number;
                    Bench::Keep(sum);
                });
}

namespace {

struct Crowd {
    Crowd() {
        App.Log.Echo = false;
        for (int i = 0; i < 500; ++i) Things.push_back(SceneObject::Create("Thing")->Transform());
    }
    void MoveByHand() {
        At += 0.01f;
        for (Ref<Transform> thing : Things) thing->LocalPosition({At, At, 0});
    }

    Application App{{.SteppedByHand = true}};
    std::vector<Ref<Transform>> Things;
    float At = 0;
};

}  // namespace

/// 500 animators that move their objects, against moving these by hand.
BENCH(Animators, 40) {
    Crowd crowd;
    // Loops, so the objects do not come to rest however many frames the timing takes.
    auto clip = std::make_shared<AnimationClip>(R"({"Loop": true, "Tracks": [
        {"Field": "Position", "Keys": [{"At": 0, "Value": [0, 0]}, {"At": 1, "Value": [9, 9], "Ease": "OutSine"}]}]})");
    auto controller = std::make_shared<AnimatorController>();
    controller->Layers = {{"Base Layer", {{"Sway", clip}}}};
    for (Ref<Transform> thing : crowd.Things) thing->GameObject()->AddComponent<Animator>()->Controller(controller);
    row.Compare([&] { crowd.App.Frame(0.01); }, [&] { crowd.MoveByHand(); });
}

/// The same with sequences of tweens.
BENCH(Tweens, 40) {
    Crowd crowd;
    // Endless for the same reason: a sequence that ended after its two seconds would leave frames
    // with nothing to move.
    for (Ref<Transform> thing : crowd.Things)
        Sequence::Create()
            .Append(MoveTo(thing, {9, 9, 0}, 1))
            .Append(MoveTo(thing, {0, 0, 0}, 1))
            .Loops(Tween::Endless);
    row.Compare([&] { crowd.App.Frame(0.01); }, [&] { crowd.MoveByHand(); });
}
