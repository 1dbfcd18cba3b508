#pragma once

#include <memory>
#include <string>

#include "game/world/rooms/indicators/base_indicator.h"

namespace Tovrik::Wrenfold {
class Navigation;
class NavigationButton;
namespace Model {
class Activity;
}
}  // namespace Tovrik::Wrenfold

/// An indicator that belongs to one activity.
class AbstractActivityIndicator : public BaseIndicator {
  public:
    template <class Type>
    static void Describe(Type& type) {
        BaseIndicator::Describe(type);
        type.Field("_activityType", &AbstractActivityIndicator::_activityType);
    }

  protected:
    bool OnInitialize() override;

    std::string _activityType;
    std::shared_ptr<Tovrik::Wrenfold::Model::Activity> _activity;
};

/// Pulses while its activity is the mandatory one, and may run.
class InteractableIndicator : public AbstractActivityIndicator {
  public:
    bool IsMandatory() override;
    bool IsInteractable() override;
};

/// Pulses while the room of its activity is the next on the player's way.
class NavigationIndicator : public AbstractActivityIndicator {
  public:
    /// For buttons that reach far: they pulse only for the way's end, or wherever on the way their room is.
    enum class Part { Next, End, Any };

    bool IsMandatory() override;
    bool IsInteractable() override;
    bool CanInteract() override { return IsInteractable(); }

    /// What the gamepad presses for it.
    Engine::Ref<Tovrik::Wrenfold::NavigationButton> navigationButton;

    template <class Type>
    static void Describe(Type& type) {
        AbstractActivityIndicator::Describe(type);
        type.Field("navigationButton", &NavigationIndicator::navigationButton)
            .Field("_partOfWay", &NavigationIndicator::_partOfWay);
    }

  private:
    std::shared_ptr<Tovrik::Wrenfold::Navigation> Room() const;

    Part _partOfWay = Part::Next;
};

/// Pulses while a global property is true.
class PropertyIndicator : public BaseIndicator {
  public:
    bool IsMandatory() override { return IsInteractable(); }
    bool IsInteractable() override;

    template <class Type>
    static void Describe(Type& type) {
        BaseIndicator::Describe(type);
        type.Field("_propertyName", &PropertyIndicator::_propertyName);
    }

  protected:
    bool OnInitialize() override;

  private:
    std::string _propertyName;
};

/// Pulses when the scene tells it to.
class CommandIndicator : public BaseIndicator {
  public:
    void SetIndicatorState(bool isEnabled) {
        _isEnabled = isEnabled;
        Evaluate();
    }
    bool IsMandatory() override { return _isEnabled; }
    bool IsInteractable() override { return _isEnabled; }

    template <class Type>
    static void Describe(Type& type) {
        BaseIndicator::Describe(type);
        type.Field("_isEnabled", &CommandIndicator::_isEnabled)
            .Operation("SetIndicatorState", &CommandIndicator::SetIndicatorState);
    }

  private:
    bool _isEnabled = false;
};

/// Scenes may carry it; it does nothing.
class ActivityIndicator : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};
