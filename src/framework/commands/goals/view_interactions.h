#pragma once

#include <string>
#include <vector>

#include "engine/ui/events/pointer_event.h"
#include "framework/commands/goals/abstract_goal_handler.h"

namespace Vantor {

class IInteractable {
  public:
    virtual ~IInteractable() = default;
    virtual bool IsInteractable() const = 0;
};

/// Learns which view the pointer is over.
class IViewInteraction {
  public:
    virtual ~IViewInteraction() = default;
    virtual void OnHoverEnter(Engine::Ref<Engine::Component> view) = 0;
    virtual void OnHoverExit(Engine::Ref<Engine::Component> view) = 0;
};

/// Allows interaction unless one of its global properties exists and is false.
class Interactable : public AbstractHandler, public virtual IInteractable {
  public:
    bool IsInteractable() const override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_whileTrue", &Interactable::_whileTrue);
    }

  private:
    std::vector<std::string> _whileTrue;
};

/// What a view starts: a goal handler that fires its game event when it completes.
class InteractableHandler : public AbstractGoalHandler, public virtual IInteractable, public virtual IViewInteraction {
  public:
    using AbstractGoalHandler::Run;
    void Run() override;
    /// It has no event, or one that can fire now.
    bool IsInteractable() const override;
    bool IsRunningInteraction() const { return !_goalsRemaining.empty(); }
    const std::string& EventName() const { return _eventName; }

    void OnHoverEnter(Engine::Ref<Engine::Component>) override {}
    void OnHoverExit(Engine::Ref<Engine::Component>) override {}

    Engine::CallbackList<void()> OnInteractionCompleted;

    template <class Type>
    static void Describe(Type& type) {
        AbstractGoalHandler::Describe(type);
        type.Field("_goalsRemaining", &InteractableHandler::_goalsRemaining)
            .Field("_eventName", &InteractableHandler::_eventName)
            .Field("_targetComponent", &InteractableHandler::_targetComponent);
    }

  protected:
    using AbstractGoalHandler::OnCompleted;
    void OnCompleted() override;
    virtual void OnInteractedInternal() {}
    void Refresh() override { _eventName.clear(); }

  private:
    std::vector<std::string> _goalsRemaining;
    std::string _eventName;
    Engine::Ref<Engine::Component> _targetComponent;
};

/// Turns the pointer's hovering and clicks into requests to an `InteractableHandler`, for itself and for the views
/// below it. Its own list of commands is not used.
class AbstractViewInteraction : public AbstractHandler,
                                public virtual Engine::IPointerEnter,
                                public virtual Engine::IPointerExit,
                                public virtual Engine::IPointerDown,
                                public virtual Engine::IPointerClick,
                                public virtual Engine::IPointerUp,
                                public virtual Engine::ISelect {
  public:
    void StartInteraction();
    void Run() override { StartInteraction(); }
    void Run(Engine::Ref<Engine::SceneObject>) override { StartInteraction(); }

    void PointerEntered(const Engine::PointerEvent&) override { TellAll(&AbstractViewInteraction::OnHoverEnter); }
    void PointerExited(const Engine::PointerEvent&) override { TellAll(&AbstractViewInteraction::OnHoverExit); }
    void PointerWentDown(const Engine::PointerEvent&) override {}
    void PointerClicked(const Engine::PointerEvent&) override { StartInteraction(); }
    void PointerWentUp(const Engine::PointerEvent&) override {}
    void WasSelected() override {}

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_targetObject", &AbstractViewInteraction::_targetObject);
    }

  protected:
    /// A view above this one has started its interaction.
    virtual void OnStartInteractation() {}
    virtual void OnInteractionCompleted() {}
    virtual void OnHoverEnter();
    virtual void OnHoverExit();

    void OnAwake() override;
    void OnRegister() override;
    void OnStart() override;
    void OnReset() override { _targetObject = GameObject()->GetComponent<InteractableHandler>(); }

  private:
    using Hook = void (AbstractViewInteraction::*)();

    bool CanInteract() const { return _targetObject && _targetObject->IsInteractable(); }
    void TellAll(Hook hook);
    void TellChildren(Hook hook);

    Engine::Ref<InteractableHandler> _targetObject;
    std::vector<Engine::Ref<AbstractViewInteraction>> _children;
};

/// Scenes carry it as a mark; it does nothing.
class SelectableObject : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Vantor
