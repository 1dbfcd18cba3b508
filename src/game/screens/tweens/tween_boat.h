#pragma once

#include "game/screens/tweens/abstract_tween.h"

/// Glides to a target and is back at its start. Stopped early, or sent off again on its way, it does not call back.
class TweenBoat : public AbstractTween {
  public:
    Engine::Ref<Engine::Transform> target, animationTarget;
    Engine::Vector3 direction;
    float duration = 0;

    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("target", &TweenBoat::target)
            .Field("animationTarget", &TweenBoat::animationTarget)
            .Field("direction", &TweenBoat::direction)
            .Field("duration", &TweenBoat::duration);
    }

  protected:
    void StoreTweenObjectValues() override { _start = Vantor::RestingPlace(*target); }
    void ResetTweenObjectValues() override { _start.Restore(*target); }
    virtual void OnArrived() { ResetTweenObjectValues(); }

  private:
    Vantor::RestingPlace _start;
};

/// The boat that sails away for good, while the child speaks of it.
class TweenBoatInForest : public TweenBoat {
  public:
    void RunTween(Finished onFinished) override;

  protected:
    void ResetTweenObjectValues() override {}
    void OnArrived() override;
};
