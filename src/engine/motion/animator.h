#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/motion/animated_component.h"
#include "engine/motion/animator_controller.h"

namespace Engine {

class AnimatorLayerPlayer;

/// Plays the states of an animator controller on its object; parameters tell it when to change them. Switched off by
/// itself it stands still; once its object was inactive it begins anew.
class Animator : public AnimatedComponent {
  public:
    static constexpr int AnyLayer = -1;

    Animator();
    ~Animator() override;

    const std::shared_ptr<const AnimatorController>& Controller() const { return _controller; }
    void Controller(std::shared_ptr<const AnimatorController> controller);

    /// Below 0 it plays backwards.
    float Speed() const { return _speed; }
    void Speed(float speed) {
        _speed = speed;
        _isResting = false;
    }

    /// A missing parameter reads as false or 0; writing one is reported.
    bool HasParameter(std::string_view name, AnimatorParameter::Type kind) const;
    bool GetBool(std::string_view name) const { return Get(name, AnimatorParameter::Type::Bool) != 0; }
    void SetBool(std::string_view name, bool value) { Set(name, AnimatorParameter::Type::Bool, value); }
    std::int32_t GetInt(std::string_view name) const {
        return static_cast<std::int32_t>(Get(name, AnimatorParameter::Type::Int));
    }
    void SetInt(std::string_view name, std::int32_t value) { Set(name, AnimatorParameter::Type::Int, value); }
    float GetFloat(std::string_view name) const {
        return static_cast<float>(Get(name, AnimatorParameter::Type::Float));
    }
    void SetFloat(std::string_view name, float value) { Set(name, AnimatorParameter::Type::Float, value); }
    /// Until a transition has used it.
    void SetTrigger(std::string_view name) { Set(name, Trigger, 1); }

    /// All zero where there is no such layer.
    AnimatorStateInfo CurrentState(int layer = 0) const;

    /// By the hash of a state's name, with or without its layer's. Without a time the state that plays already just
    /// goes on. False where there is no such state.
    bool Play(std::int32_t state, int layer = AnyLayer, std::optional<float> normalizedTime = {});
    bool Play(std::string_view state, int layer = AnyLayer, std::optional<float> normalizedTime = {});
    /// The look of the old state is mixed in for so many seconds.
    bool CrossFade(std::string_view state, float seconds, int layer = AnyLayer);

    void EngineDisabled() override;
    void EngineFieldsChanged() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Controller", &Animator::_controller)
            .Field("Speed", &Animator::_speed)
            .Operation("SetBool", &Animator::SetBool)
            .Operation("SetInt", &Animator::SetInt)
            .Operation("SetFloat", &Animator::SetFloat)
            .Operation("SetTrigger", &Animator::SetTrigger);
    }

  private:
    friend class AnimatorLayerPlayer;

    static constexpr auto Trigger = AnimatorParameter::Type::Trigger;

    void Advance(float seconds) override;
    bool Holds(const AnimatorTransition& transition) const;
    bool Holds(const AnimatorCondition& condition) const;
    bool IsTrigger(const AnimatorCondition& condition) const { return HasParameter(condition.Parameter, Trigger); }
    void UseTriggers(const AnimatorTransition& transition);

    void Start();
    bool Go(std::int32_t state, int layer, std::optional<float> normalizedTime, float blendSeconds);
    bool Miss(std::string_view state) const;
    /// -1 where there is none.
    std::ptrdiff_t Find(std::string_view name, AnimatorParameter::Type kind) const;
    double Get(std::string_view name, AnimatorParameter::Type kind) const;
    void Set(std::string_view name, AnimatorParameter::Type kind, double value);

    std::shared_ptr<const AnimatorController> _controller;
    float _speed = 1;
    /// In the order of the controller's own; none as long as all are as they were at first.
    std::vector<double> _parameters;
    std::vector<std::shared_ptr<AnimatorLayerPlayer>> _layers;
    /// Nothing will move until somebody asks for something.
    bool _isResting = false;
};

}  // namespace Engine
