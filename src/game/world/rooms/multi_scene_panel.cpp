#include "game/world/rooms/multi_scene_panel.h"

#include "framework/core/game.h"
#include "game/world/rooms/canvas_panel.h"
#include "game/world/rooms/room_occupant.h"

namespace Tovrik::Wrenfold {

void MultiScenePanel::SetEnabled(bool value) {
    CancelDelayedCalls();
    if (_isShown == value) return;
    _isShown = value;
    TargetState(value);
    const Engine::Ref<Engine::CanvasGroup> group = CanvasGroup();
    group->Alpha(value ? 1 : 0);
    group->Interactable(value);
    group->BlocksPointer(value);
    if (value) return OnShown();
    OnHidden();
    TellOccupants(Engine::Search::ActiveOnly, "leaving a room", &IRoomOccupant::RoomLeft);
}

void MultiScenePanel::TakeAway() {
    SetEnabled(false);
    TellOccupants(Engine::Search::WithInactive, "taking a room away", &IRoomOccupant::RoomTakenAway);
    Engine::Destroy(GameObject());
}

void MultiScenePanel::TellOccupants(Engine::Search search, const char* what, void (IRoomOccupant::*hear)()) {
    for (const auto& occupant : GameObject()->GetComponentsInChildren<IRoomOccupant>(search))
        if (occupant) Engine::Guard(this, what, [&] { (occupant.Get()->*hear)(); });
}

Engine::Ref<CanvasPanel> MultiScenePanel::ParentCanvas() const {
    return GameObject()->GetComponentInParent<CanvasPanel>();
}

std::string MultiScenePanel::SceneNameAround(const Engine::Component& component) {
    const auto panel = component.GameObject()->GetComponentInParent<MultiScenePanel>();
    return panel ? panel->GameObjectName() : std::string();
}

void MultiScenePanel::OnRegister() {
    AbstractPanel::OnRegister();
    Vantor::Game::Register<MultiScenePanel>(*this);
}

}  // namespace Tovrik::Wrenfold
