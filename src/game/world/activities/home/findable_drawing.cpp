#include "game/world/activities/home/findable_drawing.h"

#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/displays/item_intake.h"
#include "game/world/items/game_inventory.h"

void FindableDrawingContainer::OnAwake() {
    ManagedBehaviour::OnAwake();
    constexpr float sideMargin = 25;
    Engine::Ref<Engine::Transform> frame = Transform();
    for (int step = 0; step < 3 && frame->Parent(); ++step) frame = frame->Parent();
    Engine::RectTransform& closeUp = *UpCloseContainer;
    closeUp.Parent(frame, false);
    closeUp.AnchorMin({0, 0});
    closeUp.AnchorMax({1, 1});
    closeUp.Pivot({0.5f, 0.5f});
    closeUp.OffsetMin({sideMargin, 0});
    closeUp.OffsetMax({-sideMargin, 0});
}

void FindableDrawingContainer::EngineDestroyed() {
    if (UpCloseContainer) Engine::Destroy(UpCloseContainer->GameObject());
}

void FindableDrawingHookup::OnGameItemUpdated(ItemDisplay::Item gameItem) {
    _findableDrawing = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::FindableDrawingItem>(gameItem);
    _image = GameObject()->GetComponent<Engine::Image>();
    if (_findableDrawing)
        Tovrik::Wrenfold::ItemIntake::ReplacePicture(_image, _findableDrawing->GetUpCloseImageResource());
    else if (gameItem)
        Vantor::Refuse("GameItem", "Unable to convert {} of type {} to drawingItem", gameItem->Name(),
                       Engine::NameOf(gameItem->ItemType()));
}

void FindableDrawingHookup::HoldPlayer(bool holds) {
    _holdsPlayer = holds;
    Tovrik::Wrenfold::GameManager::SetIsFindableDrawingBeingShown(holds);
}

void FindableDrawingHookup::RunDrawingDialogue() {
    if (!_findableDrawing || _findableDrawing->DialogueOnFound.empty()) return;
    Vantor::GlobalProperties::Set("LastDrawingFound", _findableDrawing->Name(), true);
    const auto activities = Vantor::ActivityService::Instance();
    if (activities->IsAnyActivityStarted()) activities->AddDialogue(_findableDrawing->DialogueOnFound);
    else Vantor::GameEventService::Fire(_findableDrawing->DialogueOnFound, this);
    PostDialoguEvent();
}

void FindableDrawingHookup::AddToInventory() {
    const auto belongings = Tovrik::Wrenfold::Model::GameInventory::OfPlayer();
    if (!belongings) return Vantor::Log::Error("Drawing", "Was unable to find PlayerInventory to add item");
    if (_findableDrawing) belongings->AddItem(_findableDrawing->Name(), 1, false);
}

void FindableDrawingHookup::BreakOff() {
    if (_holdsPlayer) ReenableNavigation();
}

void FindableDrawingHookup::EngineDestroyed() {
    BreakOff();
    if (_image) SimpleResourceHandler::MarkSpriteForImageToUnload(_image);
}
