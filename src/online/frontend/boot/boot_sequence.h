#pragma once

#include <vector>

#include "framework/core/managed_behaviour.h"

/// One step of the start. It may stay unfinished until the player has answered.
class BootSequencePart : public Vantor::ManagedBehaviour {
  public:
    bool HasStarted() const { return _hasStarted; }
    bool IsFinished() const { return _isFinished; }
    /// An override calls its base first.
    virtual void StartSequence() { _hasStarted = true; }
    virtual void FinishSequence() { _isFinished = true; }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("StartSequence", &BootSequencePart::StartSequence)
            .Operation("FinishSequence", &BootSequencePart::FinishSequence);
    }

  protected:
    /// A step that wants to show something leaves it for the next start then.
    static bool HasStoryBegun();

  private:
    bool _hasStarted = false, _isFinished = false;
};

/// Runs the steps of the start one after the other: in each frame it starts one, or takes one off the list.
class BootSequence : public Engine::Component {
  public:
    std::vector<Engine::Ref<BootSequencePart>> BootSequenceParts;
    Engine::CallbackList<void()> OnFinishedBootSequence;

    void StartBootSequence() { _hasStartedBoolSequence = true; }

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("BootSequenceParts", &BootSequence::BootSequenceParts)
            .Field("OnFinishedBootSequence", &BootSequence::OnFinishedBootSequence)
            .Field("_hasStartedBoolSequence", &BootSequence::_hasStartedBoolSequence)
            .Operation("StartBootSequence", &BootSequence::StartBootSequence);
    }

  private:
    bool _hasStartedBoolSequence = false;
};
