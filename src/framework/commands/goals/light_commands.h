#pragma once

#include <functional>

#include "engine/maths/color.h"
#include "framework/commands/goals/abstract_goal_command.h"
#include "framework/core/managed_behaviour.h"

namespace Engine {
class Light;
}

namespace Vantor::Commands {

/// Changes a light frame by frame, as a task of a behaviour. At the end that behaviour's own object hears
/// `GoalCompleted` with the name of the class. When the light goes first, it ends without a word.
class AbstractLightCommand : public AbstractGoalCommand {
  public:
    using Behaviour = Engine::Ref<ManagedBehaviour>;
    using Light = Engine::Ref<Engine::Light>;

  protected:
    AbstractLightCommand(Behaviour behaviour, Light light, float time)
        : _behaviour(behaviour), _targetLight(light), _time(time) {}

    /// `step` learns which part of the time has passed: 1 where there is no time, and perhaps more at the last step.
    void Animate(std::function<void(float passed)> step);

    Behaviour _behaviour;
    Light _targetLight;

  private:
    Engine::Task CountDown(std::function<void(float passed)> step);

    /// The setting, and while it runs what is left of it.
    float _time;
};

class FadeLightIntensityCommand : public AbstractLightCommand {
  public:
    FadeLightIntensityCommand(Behaviour behaviour, Light light, float intensity, float time)
        : AbstractLightCommand(behaviour, light, time), _intensity(intensity) {}

  private:
    void RunInternal() override;
    float _intensity;
};

class FadeLightColorCommand : public AbstractLightCommand {
  public:
    FadeLightColorCommand(Behaviour behaviour, Light light, Engine::Color color, float time)
        : AbstractLightCommand(behaviour, light, time), _color(color) {}

  private:
    void RunInternal() override;
    Engine::Color _color;
};

/// To a fraction of the way from the least intensity to the most.
class LightFadePrecent : public AbstractLightCommand {
  public:
    LightFadePrecent(Behaviour behaviour, Light light, float value, float time, Engine::Vector2 minMax)
        : AbstractLightCommand(behaviour, light, time), _value(value), _minMax(minMax) {}

  private:
    void RunInternal() override;
    float _value;
    Engine::Vector2 _minMax;
};

/// Takes another intensity at least every `speed` seconds; without a time for ever.
class LightFlickerRandom : public AbstractLightCommand {
  public:
    LightFlickerRandom(Behaviour behaviour, Light light, Engine::Vector2 minMax, float time, float speed);

  protected:
    virtual float LevelAfter(float level) const;
    Engine::Vector2 _minMax;

  private:
    void RunInternal() override;
    float _speed;
};

/// The same, by turns the least intensity and the most.
class LightFlickerStructured : public LightFlickerRandom {
  public:
    using LightFlickerRandom::LightFlickerRandom;

  private:
    float LevelAfter(float level) const override { return level == _minMax.X ? _minMax.Y : _minMax.X; }
};

}  // namespace Vantor::Commands
