/*
 * Changes a light over time, each command supplying only the step for one frame. RunInternal
 * captures the starting value and hands a step to Animate, which starts CountDown as a task of the
 * behaviour; that calls the step once a frame and reports the end. The steps use the command's own
 * fields through this, so the command must outlive its task.
 */
#include "framework/commands/goals/light_commands.h"

#include <algorithm>
#include <limits>

#include "engine/core/application.h"
#include "engine/drawing/light.h"
#include "engine/maths/random.h"
#include "engine/motion/mix.h"
#include "framework/events/messages/framework_messages.h"

namespace Vantor::Commands {
namespace {

float FrameSeconds() { return Engine::Application::Current().Clock.DeltaTime(); }
float RandomBetween(float from, float to) { return Engine::RunState<Engine::Random>().Range(from, to); }
float Fraction(float value) { return std::clamp(value, 0.f, 1.f); }

}  // namespace

void AbstractLightCommand::Animate(std::function<void(float)> step) {
    _behaviour->StartTask(CountDown(std::move(step)));
}

Engine::Task AbstractLightCommand::CountDown(std::function<void(float)> step) {
    const float total = _time;
    // The test comes last, so even a time of 0 gets one step, with 1 as the part passed, and sets
    // the final value.
    do {
        _time -= FrameSeconds();
        // With a total of 1 and frames of 0.4 seconds the step gets 0.4, 0.8 and then 1.2, so
        // steps must cope with more than 1.
        step(total > 0 ? 1 - _time / total : 1);
        co_await Engine::EndOfFrame();
    } while (_time > 0 && _targetLight);
    // The countdown used up the setting; putting it back lets the next run take as long.
    _time = total;
    if (_targetLight) _behaviour->Dispatch<Messages::GoalCompleted>(_behaviour->GameObject(), std::string(ClassName()));
}

void FadeLightIntensityCommand::RunInternal() {
    Animate([this, from = _targetLight->Intensity()](float passed) {
        _targetLight->Intensity(std::lerp(from, _intensity, Fraction(passed)));
    });
}

void FadeLightColorCommand::RunInternal() {
    Animate([this, from = _targetLight->Color()](float passed) {
        // From 1 on the exact colour is set, so a long last frame cannot mix past it.
        _targetLight->Color(passed < 1 ? Engine::Mix(from, _color, passed) : _color);
    });
}

void LightFadePrecent::RunInternal() {
    // With limits 0 and 2 and an intensity of 1 it starts from 0.5; a greatest intensity of 0
    // would divide by zero.
    const float from = _minMax.Y != 0 ? _targetLight->Intensity() / _minMax.Y : 0;
    Animate([this, from](float passed) {
        _targetLight->Intensity(std::lerp(_minMax.X, _minMax.Y, Fraction(std::lerp(from, _value, passed))));
    });
}

// Infinity stays infinite however much is subtracted, so the loop ends only with the light. The
// part passed is then not a number, which does no harm as the flicker's step ignores it.
LightFlickerRandom::LightFlickerRandom(Behaviour behaviour, Light light, Engine::Vector2 minMax, float time,
                                       float speed)
    : AbstractLightCommand(behaviour, light, time > 0 ? time : std::numeric_limits<float>::infinity()),
      _minMax(minMax),
      _speed(speed) {}

float LightFlickerRandom::LevelAfter(float) const { return RandomBetween(_minMax.X, _minMax.Y); }

void LightFlickerRandom::RunInternal() {
    // The wait and the level live in the lambda between frames, hence mutable. As the first level
    // is random, LightFlickerStructured normally changes to the least intensity first and
    // alternates from there.
    Animate([this, untilChange = RandomBetween(0, _speed), level = RandomBetween(_minMax.X, _minMax.Y)](float) mutable {
        untilChange -= FrameSeconds();
        if (untilChange < 0) {
            untilChange = RandomBetween(0, _speed);
            level = LevelAfter(level);
        }
        _targetLight->Intensity(level);
    });
}

}  // namespace Vantor::Commands
