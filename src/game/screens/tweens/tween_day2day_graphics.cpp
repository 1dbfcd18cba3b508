/*
 * Plays a sunrise by turning the sun and moon while sky layers and mountains fade in, all joined
 * in one sequence. The sky and the mountains are sequences of their own that wait for half the
 * duration first. The reset makes the faded layers transparent again, ready for another run.
 */
#include "game/screens/tweens/tween_day2day_graphics.h"

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"

void TweenDay2DayGraphics::RunTween(Finished onFinished) {
    ForceKill();
    PrepareIfNeverPrepared();
    StartSequence(onFinished)
        .Append(Sky())
        .Join(Engine::RotateTo(_sunMoonParent, {0, 0, 0}, _duration).Ease(_easing))
        .Join(Mountains());
}

Engine::Tween TweenDay2DayGraphics::Sky() const {
    // With a duration of 2 seconds, sunrise fades from 1 to 1.8 and morning from 1.8 to 2.3
    // seconds, which is where the factor 1.15 comes from.
    const float sunrise = 0.4f * _duration, morning = 0.25f * _duration;
    return Engine::Sequence::Create()
        .AppendInterval(0.5f * _duration)
        .Append(Engine::ColorTo(_sunriseBackground, Engine::Color::White(), sunrise))
        .Join(Engine::FadeTo(_sunriseForeground, 1, sunrise))
        .Append(Engine::ColorTo(_morningBackground, Engine::Color::White(), morning))
        .Join(Engine::FadeTo(_morningForeground, 1, morning))
        .Ease(_easing);
}

Engine::Tween TweenDay2DayGraphics::Mountains() const {
    Engine::Sequence fades = Engine::Sequence::Create();
    fades.AppendInterval(0.5f * _duration);
    // Inserted at the same moment, so the mountains appear together, however many there are.
    for (const auto& mountain : _morningMountains)
        fades.Insert(0.5f * _duration, Engine::FadeTo(mountain, 1, 0.6f * _duration));
    return fades.Ease(_easing);
}

void TweenDay2DayGraphics::ResetTweenObjectValues() {
    _sunMoonParent->Rotation(_sunMoonRotation);
    // White without alpha is the start that `Sky` needs, since it fades towards opaque white.
    for (const auto& sky : {_eveningBackground, _sunriseBackground, _morningBackground})
        if (sky) sky->Color(Engine::Color::White().WithAlpha(0));
    for (const auto& mountain : _morningMountains) mountain->Alpha(0);
    _sunriseForeground->Alpha(0);
    _morningForeground->Alpha(0);
}
