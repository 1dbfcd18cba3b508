#pragma once

#include <memory>
#include <string>
#include <vector>

#include "presentation/panels/abstract_button.h"

namespace Tovrik::Wrenfold {
class INavigation;
namespace Model {
class Activity;
}
}  // namespace Tovrik::Wrenfold

/// A thing in a room that runs the first of its activities that is allowed, and whose room is unlocked. An activity
/// without a room never runs from here.
class ActivityButton : public Vantor::AbstractButton {
  public:
    /// A press has run an activity, or none.
    Engine::CallbackList<void()> OnValidPress, OnInvalidPress;

    const std::vector<std::string>& Activities() const { return activities; }
    void Run() override;
    /// Looks the rules up again.
    virtual void CacheActivities();

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractButton::Describe(type);
        type.Field("activities", &ActivityButton::activities)
            .Field("OnValidPress", &ActivityButton::OnValidPress)
            .Field("OnInvalidPress", &ActivityButton::OnInvalidPress);
    }

  protected:
    void OnGameLoaded() override;

  private:
    struct Choice {
        std::shared_ptr<Tovrik::Wrenfold::Model::Activity> Activity;
        std::shared_ptr<Tovrik::Wrenfold::INavigation> Room;

        bool IsOpen() const;
    };

    std::vector<std::string> activities;
    std::vector<Choice> _choices;
    std::string _rootSceneName;
    bool canUpdate = false;
};
