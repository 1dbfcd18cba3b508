/*
 * Moves the offer of one forest item to the next available one, by navigation or after a pickup.
 * Activation looks up the items' buttons first, because availability depends on them.
 */
#include "port/gamepad/activities/forest_items.h"

void ForestItem::GetButtons(Engine::Ref<ForestItems> manager) {
    _itemButton = GameObject()->GetComponentInChildren<Engine::Button>();
    _manager = manager;
}

void ForestItem::GetItem() {
    Port::Press(_itemButton);
    // The manager is empty until `GetButtons` has run; the press alone happens then.
    if (_manager) _manager->GetNextItem();
}

void ForestItem::Offer(bool isOffered) {
    Port::Show(_activityButton, isOffered);
    if (_basicStartActivity) _basicStartActivity->active(isOffered);
}

void ForestItems::ActivateActivity() {
    ActivityController::ActivateActivity();
    _itemIndex = 0;
    for (const Engine::Ref<ForestItem>& item : _forestItems) item->GetButtons(this);
    GetNextItem();
}

void ForestItems::Step() {
    if (const int step = Port::PressedStep("LeftNavigation", "RightNavigation")) Move(step);
}

void ForestItems::Move(int step) {
    if (_forestItems.empty()) return;
    // Hidden before the search, so if nothing is available no offer remains and the index stays
    // where it was.
    _forestItems[_itemIndex]->HideButton();
    const int next = Port::NextAvailable(_itemIndex, step, _forestItems.size(),
                                         [&](int place) { return _forestItems[place]->CheckAvailability(); });
    if (next < 0) return;
    _itemIndex = next;
    _forestItems[next]->ShowButton();
}
