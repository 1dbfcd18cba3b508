/*
 * Lets one spot answer for whichever thing it stands for. DoAction and GetTransform try the
 * indicator, then OwnButton, then the object, and must keep the same order, or a spot would be
 * judged by one thing and act on another.
 */
#include "port/gamepad/rooms/sub_room_interactable.h"

#include "game/world/rooms/buttons/navigation_button.h"
#include "game/world/rooms/buttons/utility_button.h"
#include "game/world/rooms/indicators/indicators.h"

bool SubRoomInteractable::CheckInteractable() const {
    if (_navigationIndicator) return _navigationIndicator->CanInteract();
    const Engine::Ref<Engine::Transform> place = GetTransform();
    // A spot with nothing set has no transform and so cannot be chosen.
    return place && place->GameObject()->ActiveInHierarchy();
}

void SubRoomInteractable::DoAction() {
    if (_navigationIndicator) _navigationIndicator->navigationButton->Run();
    else if (OwnButton()) Port::Press(OwnButton());
    else if (_activityObject) _activityAction();
    SetActiveAsset(false);
}

Engine::Ref<Engine::Transform> SubRoomInteractable::GetTransform() const {
    if (_navigationIndicator) return _navigationIndicator->Transform();
    if (OwnButton()) return OwnButton()->Transform();
    return _activityObject ? _activityObject->Transform() : nullptr;
}

Engine::Ref<SubRoomInteractable> SubRoomInteractable::GetNodeConnection(SubRoomDirection direction) const {
    // Several links may share a direction: if the first one to the right is unavailable, the
    // second is tried.
    for (const auto& [way, node] : _subRoomNodeConections)
        if (way == direction && node && node->CheckInteractable()) return node;
    return nullptr;
}

Port::ButtonRef SubRoomInteractable::OwnButton() const {
    return _activityButton ? _activityButton : Port::ButtonRef(_utilityButton);
}
