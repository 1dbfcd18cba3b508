/*
 * Steers a marker between the spots of a room. Step reads a direction and passes it to GetSubRoom,
 * which moves the mark, and then lets "Enter" act on the current spot if MayAct agrees. The
 * current spot outlives DeactivateController, so the next use goes on from there.
 */
#include "port/gamepad/rooms/sub_room_controller.h"

#include "dialogue/interpreter/dialogue_implementation.h"
#include "game/day/activities/activity_service.h"
#include "port/gamepad/activities/activity_controller.h"

void SubRoomController::DeactivateController() {
    active(false);
    // Set again so that the next activation also skips its first step.
    _firstTime = true;
    _onDisable();
}

void SubRoomController::GetSubRoom(SubRoomDirection direction) {
    const auto current = _currentSubRoomInteractable;
    const auto next = current ? current->GetNodeConnection(direction) : FirstSpot();
    // With no neighbour that way, the current spot and its mark stay.
    if (!next) return;
    if (current) current->SetActiveAsset(false);
    _currentSubRoomInteractable = next;
    next->SetActiveAsset(true);
}

void SubRoomController::Step() {
    // The press that led here is no choice yet.
    if (std::exchange(_firstTime, false) || Port::IsConsoleOpen()) return;
    // One direction counts per step, with down tried first. "Enter" is read afterwards, so it acts
    // on the spot just reached.
    if (Port::Pressed("DownButton")) GetSubRoom(SubRoomDirection::Down);
    else if (Port::Pressed("UpButton")) GetSubRoom(SubRoomDirection::Up);
    else if (Port::Pressed("RightButton")) GetSubRoom(SubRoomDirection::Right);
    else if (Port::Pressed("LeftButton")) GetSubRoom(SubRoomDirection::Left);
    if (Port::Pressed("Enter") && _currentSubRoomInteractable && MayAct()) _currentSubRoomInteractable->DoAction();
}

Engine::Ref<SubRoomInteractable> SubRoomController::FirstSpot() const {
    for (const auto& spot : _interactables)
        if (spot && spot->CheckInteractable()) return spot;
    return nullptr;
}

bool SubRoomController::MayAct() {
    using Vantor::ActivityService;
    const std::string running = ActivityService::RunningActivity();
    // A running activity blocks the action unless it is one of these two; the checks below still
    // apply to them.
    if (ActivityService::IsRunningActivity() && running != "HideAndSeek" && running != "Draw") return false;
    return !Vantor::DialogueImplementation::IsTutorialNotificationShowing() && !ActivityManager::IsActivityActive();
}
