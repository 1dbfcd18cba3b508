#include <vector>

#include "bench/bench.h"
#include "engine/core/application.h"
#include "engine/motion/animator.h"
#include "engine/motion/transform_tweens.h"

using namespace Engine;

namespace {

/// Waits for a trigger in a state where nothing moves.
std::shared_ptr<const AnimatorController> Waiting() {
    auto controller = std::make_shared<AnimatorController>();
    controller->Parameters = {{"Light", AnimatorParameter::Type::Int}, {"Throw", AnimatorParameter::Type::Trigger}};
    AnimatorTransition away{"Throw", {{"Throw"}}};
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
            Held.push_back(tween.KillWhenComplete(false));
        }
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
    for (int i = 0; i < 1000; ++i) numbers.push_back(std::make_unique<int>(i));
    row.Compare([&] { room.App.Frame(0.01); },
                [&] {
                    int sum = 0;
                    for (const auto& number : numbers) sum += *number;
                    Bench::Keep(sum);
                });
}

/// 500 animators that move their objects, against moving these by hand.
BENCH(Animators, 40) {
    Application app{{.SteppedByHand = true}};
    app.Log.Echo = false;
    auto clip = std::make_shared<AnimationClip>(R"({"Loop": true, "Tracks": [
        {"Field": "Position", "Keys": [{"At": 0, "Value": [0, 0]}, {"At": 1, "Value": [9, 9], "Ease": "OutSine"}]}]})");
    auto controller = std::make_shared<AnimatorController>();
    controller->Layers = {{"Base Layer", {{"Sway", clip}}}};
    std::vector<Ref<Transform>> things;
    for (int i = 0; i < 500; ++i) {
        auto object = SceneObject::Create("Thing");
        object->AddComponent<Animator>()->Controller(controller);
        things.push_back(object->Transform());
    }
    float at = 0;
    row.Compare([&] { app.Frame(0.01); },
                [&] {
                    at += 0.01f;
                    for (Ref<Transform> thing : things) thing->LocalPosition({at, at, 0});
                });
}
