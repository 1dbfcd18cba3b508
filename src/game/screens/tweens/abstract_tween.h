#pragma once

#include "engine/motion/tweens/tween.h"
#include "framework/core/managed_behaviour.h"
#include "framework/util/objects/resting_place.h"

/// Plays one prepared animation and tells when it has ended.
class AbstractTween : public Vantor::ManagedBehaviour {
  public:
    using Finished = Engine::Callback<void()>;

    /// Most tweens put back at their end what the last `PrepareTween` remembered; one that was never prepared
    /// remembers it now.
    virtual void RunTween(Finished onFinished) = 0;
    virtual void RunTweenInEditor();
    /// Stops it where it is, which counts as its end.
    virtual void ForceKill();
    virtual void ResetTween() {}
    /// An override calls its base.
    virtual void PrepareTween();

    void EngineEnabled() override { ResetTween(); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("RunTweenInEditor", &AbstractTween::RunTweenInEditor)
            .Operation("ForceKill", &AbstractTween::ForceKill)
            .Operation("ResetTween", &AbstractTween::ResetTween)
            .Operation("PrepareTween", &AbstractTween::PrepareTween);
    }

  protected:
    /// Where an object was, and how large.
    struct Placement {
        Vantor::RestingPlace Place;
        Engine::Vector3 LocalScale;

        static Placement Of(Engine::Ref<Engine::Transform> object);
        void Restore(Engine::Ref<Engine::Transform> object) const;
    };

    virtual void StoreTweenObjectValues() = 0;
    virtual void ResetTweenObjectValues() = 0;

    void PrepareIfNeverPrepared();
    /// A new `_fullSequence`. However it ends, the values are put back and `onFinished` is called.
    Engine::Sequence& StartSequence(Finished onFinished);
    static void PlaySound(const std::string& audioEvent);

    Engine::Sequence _fullSequence;

  private:
    bool _wasPrepared = false;
};
