#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/motion/animation_clip.h"
#include "engine/motion/animator_state_behaviour.h"

namespace Engine {

struct AnimatorParameter {
    /// A trigger stays set until a transition has used it.
    enum class Type { Bool, Int, Float, Trigger };

    std::string Name;
    Type Kind = Type::Bool;
    /// What it is at first; 1 for true.
    double Value = 0;

    template <class Builder>
    static void Describe(Builder& type) {
        type.Field("Name", &AnimatorParameter::Name)
            .Field("Kind", &AnimatorParameter::Kind)
            .Field("Value", &AnimatorParameter::Value);
    }
};

struct AnimatorCondition {
    enum class Test { True, False, Equal, NotEqual, Greater, Less };

    std::string Parameter;
    Test Is = Test::True;
    double Value = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Parameter", &AnimatorCondition::Parameter)
            .Field("Is", &AnimatorCondition::Is)
            .Field("Value", &AnimatorCondition::Value);
    }
};

/// A way from one state to another: taken once all conditions hold and the exit time is over.
struct AnimatorTransition {
    std::string To;
    std::vector<AnimatorCondition> When;
    /// A normalised time of the state that is left, passed anew in each round of a loop. Without it and without
    /// conditions it is the state's end.
    std::optional<float> ExitTime;
    /// For how many seconds the look of the old state is still mixed in.
    float Duration = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("To", &AnimatorTransition::To)
            .Field("When", &AnimatorTransition::When)
            .Field("ExitTime", &AnimatorTransition::ExitTime)
            .Field("Duration", &AnimatorTransition::Duration);
    }
};

struct AnimatorState {
    std::string Name;
    /// Without one nothing moves, and the state lasts a second.
    std::shared_ptr<const AnimationClip> Clip;
    float Speed = 1;
    /// The first that can be taken is taken.
    std::vector<AnimatorTransition> Transitions;
    std::vector<std::shared_ptr<AnimatorStateBehaviour>> Behaviours;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &AnimatorState::Name)
            .Field("Clip", &AnimatorState::Clip)
            .Field("Speed", &AnimatorState::Speed)
            .Field("Transitions", &AnimatorState::Transitions)
            .Field("Behaviours", &AnimatorState::Behaviours);
    }
};

struct AnimatorLayer {
    std::string Name = "Base Layer";
    /// It begins with the first.
    std::vector<AnimatorState> States;
    /// From any state, before the state's own. The state that plays already is begun anew only by a trigger.
    std::vector<AnimatorTransition> FromAnyState;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Name", &AnimatorLayer::Name)
            .Field("States", &AnimatorLayer::States)
            .Field("FromAnyState", &AnimatorLayer::FromAnyState);
    }
};

/// What an `Animator` goes by, as a file of the content.
struct AnimatorController {
    std::vector<AnimatorParameter> Parameters;
    /// All play at once; where two change the same thing the later one has the last word.
    std::vector<AnimatorLayer> Layers;

    /// Names that lead nowhere, one line each.
    std::vector<std::string> Problems() const;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Parameters", &AnimatorController::Parameters).Field("Layers", &AnimatorController::Layers);
    }
};

}  // namespace Engine
