#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "framework/commands/i_progress.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/label_extensions.h"
#include "game/child/traits/progress_tracker.h"
#include "game/child/traits/trait_influencer.h"

namespace Tovrik::Wrenfold::Model {

/// What ends a trait before its duration is over.
enum class EndsAfter { Duration, Day, Chapter };

/// Something that the child lives with for a while, and that pushes its moods.
class ITrait : public virtual Vantor::Storage::IStorage {
  public:
    /// Started and not over. In a rule: every new game begins with it.
    virtual bool IsApplied() const = 0;
    /// The child's state is not one of `DisabledIn`.
    virtual bool IsActive() const = 0;
    /// In days of the story, skipped ones included.
    virtual float Duration() const = 0;
    /// Its influences neither run out nor move along their curves.
    virtual bool IsPersistent() const = 0;
    virtual bool HasExpired() const = 0;
    virtual float TimeActive() const = 0;
    virtual const std::vector<TraitInfluencer>& Influences() const = 0;
    virtual const std::vector<CharacterMode>& DisabledIn() const = 0;
    virtual const std::vector<std::string>& OnStartMacros() const = 0;
    virtual const std::vector<std::string>& OnFinishMacros() const = 0;
};

/// The rule is never started itself: the mood matrix works on copies, and saves those.
class Trait final : public Vantor::Storage::AbstractRule,
                    public std::enable_shared_from_this<Trait>,
                    public virtual ITrait,
                    public virtual Vantor::IProgress,
                    public virtual Sodal::ILabelled {
  public:
    using Lines = std::vector<std::string>;

    static constexpr float MaxDuration = 1000;

    /// A persistent one.
    static std::shared_ptr<Trait> Create(std::string name, Model::EndsAfter endsAfter, bool isApplied, Lines labels,
                                         std::vector<TraitInfluencer> influences, std::vector<CharacterMode> disabledIn,
                                         const Lines& onStartMacros, const Lines& onFinishMacros);
    static std::shared_ptr<Trait> Create(std::string name, float duration, Model::EndsAfter endsAfter, bool isApplied,
                                         Lines labels, std::vector<TraitInfluencer> influences,
                                         std::vector<CharacterMode> disabledIn, const Lines& onStartMacros,
                                         const Lines& onFinishMacros);
    /// With all that would be stored of it.
    std::shared_ptr<Trait> Copy() const;

    static bool Persistant(const ITrait& trait) { return trait.IsPersistent(); }
    static bool Active(const ITrait& trait) { return trait.IsActive(); }

    bool IsApplied() const override { return _isApplied; }
    bool IsActive() const override { return _isActive; }
    float Duration() const override { return _duration; }
    bool IsPersistent() const override { return _isPersistent; }
    bool HasExpired() const override { return _hasExpired; }
    float TimeActive() const override { return _timeActive; }
    const std::vector<TraitInfluencer>& Influences() const override { return _influences; }
    const std::vector<CharacterMode>& DisabledIn() const override { return _disabledIn; }
    const Lines& OnStartMacros() const override { return _onStartMacros; }
    const Lines& OnFinishMacros() const override { return _onFinishMacros; }
    const Lines& Labels() const override { return _labels; }
    Model::EndsAfter EndsAfter() const { return _endsAfter; }
    int DayApplied() const { return _dayApplied; }
    float DayAppledPeriod() const { return _dayAppliedPeriod; }
    /// None unless it runs.
    const Model::ProgressTracker* ProgressTracker() const { return _tracker.get(); }

    /// A restart, after a load, keeps its times and runs no macros. A fresh start of one that is applied does nothing.
    void Start(bool isRestart);
    /// For one that a new game begins with: it counts from today, also after a save.
    void StampIfUndated();
    /// Runs the finish macros, once.
    void Stop() { Expire(); }
    /// Takes over the time that has passed.
    void Progress();
    void Enable() { _isActive = true; }
    void Disable() { _isActive = false; }

    /// From 0 to 1.
    float GetProgress() const override;
    bool HasInfluence(CharacterMode mode) const { return FindInfluence(mode) != nullptr; }
    /// The first on that mood, or none.
    const TraitInfluencer* FindInfluence(CharacterMode mode) const {
        for (const TraitInfluencer& influence : _influences)
            if (influence.State == mode) return &influence;
        return nullptr;
    }
    float GetTimeRemaining() const { return _duration - _timeActive; }
    /// "1.5d / 2d (25%)"
    std::string GetTimeRemainingString() const;
    std::string ToString() const;

    Engine::CallbackList<void(Trait&)> OnCompletedOrStopped;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("DayApplied", &Trait::_dayApplied)
            .Field("DayAppledPeriod", &Trait::_dayAppliedPeriod)
            .Field("Duration", &Trait::_duration)
            .Field("Elapsed", &Trait::_timeActive)
            .Field("EndsAfter", &Trait::_endsAfter)
            .Field("Influences", &Trait::_influences)
            .Field("DisabledIn", &Trait::_disabledIn)
            .Field("OnStart", &Trait::_onStartMacros)
            .Field("OnFinish", &Trait::_onFinishMacros)
            .Field("IsApplied", &Trait::_isApplied)
            .Field("IsPersistent", &Trait::_isPersistent)
            .Field("Labels", &Trait::_labels);
    }

  protected:
    void OnPostProcess() override;

  private:
    void Expire();
    void RunMacros(const Lines& lines) const;

    int _dayApplied = 0;
    float _dayAppliedPeriod = 0, _duration = 0, _timeActive = 0;
    Model::EndsAfter _endsAfter = Model::EndsAfter::Duration;
    std::vector<TraitInfluencer> _influences;
    std::vector<CharacterMode> _disabledIn;
    Lines _onStartMacros, _onFinishMacros, _labels;
    bool _isApplied = false, _isPersistent = false, _hasExpired = false, _isActive = false;
    std::shared_ptr<Model::ProgressTracker> _tracker;
};

}  // namespace Tovrik::Wrenfold::Model
