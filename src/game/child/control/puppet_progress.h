#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/commands/i_progress.h"
#include "game/child/puppet/puppet_params.h"
#include "presentation/panels/abstract_panel.h"

// Components that let a gesture or a property move the child's model. What they set holds until it is set again.

class PuppetAppModel;

namespace Engine {
struct ModelMotion;
}

namespace Tovrik::Wrenfold::Model {

/// Keeps a progress, and shows each change of it on the model. Nothing happens while there is no model.
class PuppetProgress : public virtual Vantor::IProgressController {
  public:
    float GetProgress() const override { return _progress; }
    void SetProgress(float progress) override;
    void SetProgress(const Vantor::GameProperty& property) override;
    void SetProgress(const IProgressController& other) override { SetProgress(other.GetProgress()); }
    /// Shows it again.
    void UpdateProgress();

    template <class Type>
    static void Describe(Type& type) {
        type.template Operation<void(float)>("SetProgress", &PuppetProgress::SetProgress)
            .Operation("UpdateProgress", &PuppetProgress::UpdateProgress);
    }

  protected:
    virtual void Show(PuppetAppModel& model, float progress) const = 0;

  private:
    float _progress = 0;
    /// The first one counts as a change, whatever it is.
    bool _isShown = false;
};

struct PuppetParamClass {
    /// Its friendly name.
    std::string ID;
    float MinValue = 0, MaxValue = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ID", &PuppetParamClass::ID)
            .Field("minValue", &PuppetParamClass::MinValue)
            .Field("maxValue", &PuppetParamClass::MaxValue);
    }
};

/// Moves each parameter through its own range.
class PuppetParamProgress : public Vantor::AbstractPanel, public PuppetProgress {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        PuppetProgress::Describe(type);
        type.Field("_puppetParams", &PuppetParamProgress::_puppetParams);
    }

  protected:
    void Show(PuppetAppModel& model, float progress) const override;

  private:
    std::vector<PuppetParamClass> _puppetParams;
};

/// Sets parameters to the progress itself. It takes only numbers, and throws for a property or a controller.
class ChildParamProgress : public Vantor::ManagedBehaviour, public PuppetProgress {
  public:
    using PuppetProgress::SetProgress;
    void SetProgress(const Vantor::GameProperty&) override;
    void SetProgress(const IProgressController&) override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        PuppetProgress::Describe(type);
        type.Field("ParametersToUpdate", &ChildParamProgress::_parametersToUpdate);
    }

  protected:
    void Show(PuppetAppModel& model, float progress) const override;

  private:
    /// By their friendly names.
    std::vector<std::string> _parametersToUpdate;
};

/// Opens the mouth for a piece of cake. It takes only numbers.
class ChildCakeMoutOpen : public Vantor::AbstractPanel, public PuppetProgress {
  public:
    using PuppetProgress::SetProgress;
    void SetProgress(const Vantor::GameProperty&) override {}
    void SetProgress(const IProgressController&) override {}

    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        PuppetProgress::Describe(type);
        type.Field("multiplier", &ChildCakeMoutOpen::_multiplier);
    }

  protected:
    void Show(PuppetAppModel& model, float progress) const override;

  private:
    float _multiplier = 0.5f;
};

}  // namespace Tovrik::Wrenfold::Model

/// Goes through the frames of a motion file, from its first on.
class PuppetExpressionProgress : public Vantor::AbstractPanel, public Tovrik::Wrenfold::Model::PuppetProgress {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractPanel::Describe(type);
        PuppetProgress::Describe(type);
        type.Field("expression", &PuppetExpressionProgress::_expression)
            .Field("_startFrame", &PuppetExpressionProgress::_startFrame)
            .Field("_maxFrame", &PuppetExpressionProgress::_maxFrame);
    }

  protected:
    void Show(PuppetAppModel& model, float progress) const override;

  private:
    std::shared_ptr<const Engine::ModelMotion> _expression;
    /// Only their difference counts.
    int _startFrame = 0, _maxFrame = 0;
};
