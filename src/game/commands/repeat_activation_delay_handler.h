#pragma once

#include "framework/commands/handlers/abstract_handler.h"

namespace Tovrik::Wrenfold::Model {

/// Lets only some of its runs through: the so-manieth, or one every `TimeDelay` seconds at most.
class RepeatActivationDelayHandler : public Vantor::AbstractHandler {
  public:
    void Run() override;
    /// The list runs without the object.
    void Run(Engine::Ref<Engine::SceneObject> triggeredBy) override;

    /// By time instead of by count.
    bool UseTimeRepeatDelay = false;
    float TimeDelay = 1;

    void EngineEnabled() override;

    template <class Type>
    static void Describe(Type& type) {
        using Self = RepeatActivationDelayHandler;
        AbstractHandler::Describe(type);
        type.Field("_numTimesActivatedBeforeExecuting", &Self::_numTimesActivatedBeforeExecuting)
            .Field("UseTimeRepeatDelay", &Self::UseTimeRepeatDelay)
            .Field("TimeDelay", &Self::TimeDelay)
            .Field("_resetCounterAfterExecution", &Self::_resetCounterAfterExecution)
            .Field("_resetCounterIfDisabled", &Self::_resetCounterIfDisabled);
    }

  private:
    bool PassesByTime();
    bool PassesByCount();

    int _numTimesActivatedBeforeExecuting = 0;
    bool _resetCounterAfterExecution = false, _resetCounterIfDisabled = false;
    int _numTimesActivated = 0;
    double _lastTimePressed = 0;
    /// The first that triggered it.
    Engine::Ref<Engine::SceneObject> _target;
};

}  // namespace Tovrik::Wrenfold::Model
