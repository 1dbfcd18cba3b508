#pragma once

#include <optional>
#include <string>

#include "engine/motion/tweens/transform_tweens.h"
#include "game/screens/tweens/abstract_tween.h"

namespace Tovrik::Wrenfold {

/// A point on the screen that tweens of any room find by its name.
class TweenTarget : public Vantor::ManagedBehaviour, public virtual Vantor::Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    /// Throws: only the scene names it.
    void Name(std::string) override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_name", &TweenTarget::_name);
    }

  protected:
    void OnStart() override;

  private:
    std::string _name;
};

/// Strikes an object, which swings and comes to rest.
class AbstractPunchTween : public AbstractTween {
  public:
    bool IsPlaying() const { return _fullSequence.IsPlaying(); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("target", &AbstractPunchTween::target)
            .Field("direction", &AbstractPunchTween::direction)
            .Field("duration", &AbstractPunchTween::duration)
            .Field("vibrato", &AbstractPunchTween::vibrato)
            .Field("elasticity", &AbstractPunchTween::elasticity)
            .Field("snapping", &AbstractPunchTween::snapping);
    }

  protected:
    void Punch(Finished onFinished);
    void StoreTweenObjectValues() override { _start = Vantor::RestingPlace(*target); }
    void ResetTweenObjectValues() override;

    Engine::Ref<Engine::Transform> target;
    /// None before it was prepared.
    std::optional<Vantor::RestingPlace> _start;

  private:
    Engine::Vector3 direction;
    float duration = 1, elasticity = 1;
    int vibrato = 10;
    bool snapping = false;
};

class TweenDuckBobbing : public AbstractPunchTween {
  public:
    Engine::CallbackList<void()> OnTweenStarted;

    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractPunchTween::Describe(type);
        type.Field("OnTweenStarted", &TweenDuckBobbing::OnTweenStarted);
    }
};

/// Comes to rest where it was when it was prepared, perhaps on its first frame, or else at `cachedStartPos`.
class TweenPiggyBank : public AbstractPunchTween {
  public:
    void RunTween(Finished onFinished) override { Punch(std::move(onFinished)); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractPunchTween::Describe(type);
        type.Field("cachedStartPos", &TweenPiggyBank::cachedStartPos)
            .Field("_storeCachedStartPosOnStart", &TweenPiggyBank::_storeCachedStartPosOnStart);
    }

  protected:
    void OnStart() override;
    void ResetTweenObjectValues() override;

  private:
    /// In the world, as the scene says.
    Engine::Vector3 cachedStartPos;
    bool _storeCachedStartPosOnStart = false;
};

/// Shows an object at "AnimationTargetMiddle", lets it vanish somewhere else, and puts it back.
class AbstractPutAwayTween : public AbstractTween {
  protected:
    void PutAway(Engine::Vector3 middle, Engine::Vector3 end, Finished onFinished);
    void StoreTweenObjectValues() override { _stored = Placement::Of(_object); }
    void ResetTweenObjectValues() override { _stored.Restore(_object); }

    Engine::Ref<Engine::Transform> _object;

  private:
    Placement _stored;
};

/// Into the bin.
class TweenGetGarbage : public AbstractPutAwayTween {
  public:
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("garbageTarget", &TweenGetGarbage::_object)
            .Field("_animationTarget", &TweenGetGarbage::_animationTarget);
    }

  private:
    Engine::Ref<Engine::Transform> _animationTarget;
};

/// To "AnimationTargetButton", which stands for the inventory.
class TweenPickUpItem : public AbstractPutAwayTween {
  public:
    void RunTween(Finished onFinished) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractTween::Describe(type);
        type.Field("bakeTarget", &TweenPickUpItem::_object)
            .Field("_audioEventOnStart", &TweenPickUpItem::_audioEventOnStart);
    }

  private:
    std::string _audioEventOnStart = "SFX/GUI_Item_Move_To_Inventory";
};

}  // namespace Tovrik::Wrenfold
