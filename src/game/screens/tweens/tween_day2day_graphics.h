#pragma once

#include <vector>

#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "game/screens/tweens/abstract_tween.h"

/// Lets the sun rise behind the calendar: sunrise, then morning fade in over the night. It takes 1.15 times its
/// `Duration`, and then it is night again for the next time.
class TweenDay2DayGraphics : public AbstractTween {
  public:
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("NightBackground", &TweenDay2DayGraphics::_nightBackground)
            .Field("EveningBackground", &TweenDay2DayGraphics::_eveningBackground)
            .Field("SunriseBackground", &TweenDay2DayGraphics::_sunriseBackground)
            .Field("MorningBackground", &TweenDay2DayGraphics::_morningBackground)
            .Field("NightForeground", &TweenDay2DayGraphics::_nightForeground)
            .Field("SunriseForeground", &TweenDay2DayGraphics::_sunriseForeground)
            .Field("MorningForeground", &TweenDay2DayGraphics::_morningForeground)
            .Field("MorningMountains", &TweenDay2DayGraphics::_morningMountains)
            .Field("SunMoonParent", &TweenDay2DayGraphics::_sunMoonParent)
            .Field("Duration", &TweenDay2DayGraphics::_duration)
            .Field("easing", &TweenDay2DayGraphics::_easing);
    }

  protected:
    void StoreTweenObjectValues() override { _sunMoonRotation = _sunMoonParent->Rotation(); }
    void ResetTweenObjectValues() override;

  private:
    Engine::Tween Sky() const;
    Engine::Tween Mountains() const;

    Engine::Ref<Engine::Image> _nightBackground, _eveningBackground, _sunriseBackground, _morningBackground;
    Engine::Ref<Engine::CanvasGroup> _nightForeground, _sunriseForeground, _morningForeground;
    std::vector<Engine::Ref<Engine::CanvasGroup>> _morningMountains;
    /// Turned so that the moon is up; upright, the sun is.
    Engine::Ref<Engine::RectTransform> _sunMoonParent;
    float _duration = 2;
    Engine::Ease _easing = Engine::Ease::Linear;
    Engine::Quaternion _sunMoonRotation;
};
