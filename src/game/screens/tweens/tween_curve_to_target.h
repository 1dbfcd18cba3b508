#pragma once

#include <string>

#include "engine/ui/canvas_group.h"
#include "game/screens/tweens/abstract_tween.h"

/// Flies something along a curve to a target, such as a catch into the basket, and puts it back afterwards.
class TweenCurveToTarget : public AbstractTween {
  public:
    /// The curve may go without `curveTowards`.
    Engine::Ref<Engine::Transform> movingObject, curveTowards, endTarget;
    /// The target is only seen meanwhile; it needs a canvas group for that.
    bool fadeInTargetBeforeAndAfter = false;
    Engine::Vector3 endScale{1, 1, 1};
    float duration = 2;

    void PrepareTween() override;
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("fadeInTargetBeforeAndAfter", &TweenCurveToTarget::fadeInTargetBeforeAndAfter)
            .Field("movingObject", &TweenCurveToTarget::movingObject)
            .Field("curveTowards", &TweenCurveToTarget::curveTowards)
            .Field("endTarget", &TweenCurveToTarget::endTarget)
            .Field("_endTargetCanvasGroup", &TweenCurveToTarget::_endTargetCanvasGroup)
            .Field("endScale", &TweenCurveToTarget::endScale)
            .Field("_audioEventOnStart", &TweenCurveToTarget::_audioEventOnStart)
            .Field("duration", &TweenCurveToTarget::duration)
            .Field("overrideEasing", &TweenCurveToTarget::_overrideEasing)
            .Field("easing", &TweenCurveToTarget::_easing);
    }

  protected:
    void StoreTweenObjectValues() override;
    void ResetTweenObjectValues() override;

  private:
    void AppendFlight();

    Engine::Ref<Engine::CanvasGroup> _endTargetCanvasGroup;
    std::string _audioEventOnStart = "SFX/GUI_Item_Move_To_Inventory";
    bool _overrideEasing = false;
    Engine::Ease _easing = Engine::Ease::Linear;
    Placement _start;
    bool _wasActive = true;
    float _targetAlpha = 1;
};
