/*
 * Connects views under the pointer with the handler that runs their goals. A view finds its
 * InteractableHandler in OnAwake and its child views in OnStart; after that a click runs the
 * handler, and hovering is passed on to it, provided that it is interactable. When the handler
 * completes, it calls back the views that subscribed.
 */
#include "framework/commands/goals/view_interactions.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {

bool Interactable::IsInteractable() const {
    // A missing property does not block, and Contains has to be asked before Get. An empty list
    // allows interaction.
    return std::ranges::none_of(_whileTrue, [](const std::string& key) {
        return !key.empty() && GlobalProperties::Contains(key) && !GlobalProperties::Get<bool>(key);
    });
}

bool InteractableHandler::IsInteractable() const {
    return _eventName.empty() || (GameEventService::Exists(_eventName) && GameEventService::CanFire(_eventName));
}

void InteractableHandler::Run() {
    if (!IsRunningInteraction()) return AbstractGoalHandler::Run();
    Log::Warn("Interaction",
              "Interaction is already running. We must wait for the goals to complete before we can attempt to start "
              "it again");
}

void InteractableHandler::OnCompleted() {
    // The game event goes first, so views that hear of the completion find it already fired.
    if (!_eventName.empty()) GameEventService::Fire(_eventName, this);
    OnInteractedInternal();
    OnInteractionCompleted();
}

void AbstractViewInteraction::OnAwake() {
    // A target set in the scene wins over the handler on the view's own object. With neither,
    // CanInteract stays false and clicks do nothing.
    if (!_targetObject) _targetObject = GameObject()->GetComponent<InteractableHandler>();
    if (!_targetObject) return Log::Error("UI", "Target object for view interaction is null", GameObject());
    _targetObject->OnInteractionCompleted.Renew({this, &AbstractViewInteraction::OnInteractionCompleted});
}

void AbstractViewInteraction::OnRegister() {
    AbstractHandler::OnRegister();
    Game::Register(*this);
}

void AbstractViewInteraction::OnStart() {
    AbstractHandler::OnStart();
    _children = GameObject()->GetComponentsInChildren<AbstractViewInteraction>();
}

void AbstractViewInteraction::StartInteraction() {
    if (!CanInteract()) return;
    _targetObject->Run();
    TellChildren(&AbstractViewInteraction::OnStartInteractation);
}

// Only this view's handler is asked for permission; the children's hooks are then called without
// asking theirs.
void AbstractViewInteraction::TellAll(Hook hook) {
    if (!CanInteract()) return;
    (this->*hook)();
    TellChildren(hook);
}

void AbstractViewInteraction::TellChildren(Hook hook) {
    // The list dates from OnStart, so an entry may be null by now, and this view itself is left
    // out lest its hook run twice. The hook is virtual, so each child's own override runs.
    for (const Engine::Ref<AbstractViewInteraction>& child : _children)
        if (child && child.Get() != this) (child.Get()->*hook)();
}

void AbstractViewInteraction::OnHoverEnter() {
    // Checked again because a parent view calls this on children that may have no handler.
    if (_targetObject) _targetObject->OnHoverEnter(this);
}

void AbstractViewInteraction::OnHoverExit() {
    if (_targetObject) _targetObject->OnHoverExit(this);
}

}  // namespace Vantor
