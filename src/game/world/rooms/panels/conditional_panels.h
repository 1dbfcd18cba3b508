#pragma once

#include <memory>
#include <optional>
#include <string>

#include "framework/rules/properties/game_property_condition.h"
#include "presentation/panels/abstract_named_panel.h"

// Panels that show and hide by the state of the story. Each needs a canvas group of its own, or it takes the room's.
namespace Tovrik::Wrenfold {

/// For what belongs to one activity: it makes way while another is under way.
class ActivityPanel : public Vantor::AbstractNamedPanel {
  public:
    /// Without it the panel does nothing by itself.
    bool HideOnOtherStartedActivity = false;
    bool ShowOnlyIfStarted = false;

    const std::string& Activity() const { return _activity; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("HideOnOtherStartedActivity", &ActivityPanel::HideOnOtherStartedActivity)
            .Field("_activity", &ActivityPanel::_activity)
            .Field("ShowOnlyIfStarted", &ActivityPanel::ShowOnlyIfStarted);
    }

  protected:
    void OnGameLoaded() override;

  private:
    bool IsUnderWay() const;
    void Evaluate();

    std::string _activity;
};

/// Shows while a global property passes a test.
class ConditionalPanel : public Vantor::AbstractNamedPanel {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_propertyName", &ConditionalPanel::_propertyName)
            .Field("_condition", &ConditionalPanel::_condition)
            .Field("_is", &ConditionalPanel::_is);
    }

  protected:
    void OnGameLoaded() override;

  private:
    /// `alpha` is what its canvas group gets back.
    Engine::Task SetUp(std::optional<float> alpha);
    bool Passes() const;
    void Evaluate() { SetEnabled(Passes()); }

    std::string _propertyName;
    Vantor::ConditionalOperator _condition = Vantor::ConditionalOperator::None;
    Vantor::GamePropertyConditionalValue _is;
    std::shared_ptr<Vantor::GamePropertyCondition> _conditional;
};

/// Follows each change of a global truth value.
class GamePropertyPanel : public Vantor::AbstractNamedPanel {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_gameProperty", &GamePropertyPanel::_gameProperty);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _gameProperty;
};

}  // namespace Tovrik::Wrenfold

/// Shows the way to a child who is ill or in bed, while the bedroom is open.
class BedroomButtonAdapter : public Vantor::AbstractNamedPanel {
  public:
    void SetActive(bool isShown);

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Operation("SetActive", &BedroomButtonAdapter::SetActive);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void FollowChild();
    void OnAccessChanged(Vantor::GameProperty& isAccessible);
};
