/*
 * Runs the shop by two markers, one on the shelf and one in the cart. Step turns gamepad actions
 * into moves of these markers and into presses of the shop's own buttons. _itemsToBuy mirrors what
 * those presses put into the cart, and its index doubles as the index of the place in
 * _shopToBuyItems, so both must keep the same order.
 */
#include "port/gamepad/activities/shop_items.h"

#include <algorithm>

#include "engine/ui/label.h"

void ShopItems::ActivateActivity() {
    ActivityController::ActivateActivity();
    _itemIndex = 0;
    ForgetCart();
    if (!_shopItems.empty()) _shopItems.front()->ShowButton();
}

void ShopItems::DisableActivity() {
    ActivityController::DisableActivity();
    for (const Engine::Ref<ShopItem>& item : _shopItems) item->HideButton();
    for (const Engine::Ref<ShopToBuyItem>& place : _shopToBuyItems) place->HideButton();
}

void ShopItems::Step() {
    if (Port::Pressed("RightButton")) NextItem();
    if (Port::Pressed("LeftButton")) PreviousItem();
    if (Port::Pressed("ActionTopButton")) AddToCart();
    if (Port::Pressed("ActionButton")) ReturnFromCart();
    if (const int step = Port::PressedStep("LeftNavigation", "RightNavigation")) {
        Port::Press(step < 0 ? _leftButton : _rightButton);
        MarkInCart(0);
    }
    if (Port::Pressed("Enter")) {
        Port::Press(_cashButton);
        ForgetCart();
    }
}

void ShopItems::ForgetCart() {
    _itemsToBuy.clear();
    MarkInCart(0);
}

void ShopItems::MoveTo(int index) {
    if (index < 0 || index >= std::ssize(_shopItems) || !_shopItems[index]->CheckAvailability()) return;
    // The exchange hands back the old index, so the item being left loses its button before the
    // new one shows its own.
    _shopItems[std::exchange(_itemIndex, index)]->HideButton();
    _shopItems[index]->ShowButton();
}

void ShopItems::AddToCart() {
    constexpr std::size_t Kinds = 4;
    // The smaller limit wins: with three places, a fourth kind is refused, so each entry has a
    // place to show its button.
    if (_shopItems.empty() || _itemsToBuy.size() >= std::min(Kinds, _shopToBuyItems.size())) return;
    ShopItem& item = *_shopItems[_itemIndex];
    item.AddToCart();
    const std::string& text = item.textMesh()->Text();
    if (auto held = std::ranges::find(_itemsToBuy, text, &Goods::Text); held != _itemsToBuy.end()) {
        ++held->Count;
        return;
    }
    _itemsToBuy.push_back({text, 1});
    MarkInCart(_itemsToBuy.size() - 1);
}

void ShopItems::ReturnFromCart() {
    if (_itemsToBuy.empty()) return;
    _shopToBuyItems[_itemToBuyIndex]->ReturnItem();
    // While some of the kind remain, the marker stays put. Once the last goes, the entry is erased
    // and the marker steps back, from place 2 to 1, or stays at 0.
    if (--_itemsToBuy[_itemToBuyIndex].Count > 0) return;
    _itemsToBuy.erase(_itemsToBuy.begin() + _itemToBuyIndex);
    MarkInCart(_itemToBuyIndex > 0 ? _itemToBuyIndex - 1 : 0);
}

void ShopItems::MarkInCart(std::size_t index) {
    if (_itemToBuyIndex < _shopToBuyItems.size()) _shopToBuyItems[_itemToBuyIndex]->HideButton();
    _itemToBuyIndex = index;
    if (index < _itemsToBuy.size()) _shopToBuyItems[index]->ShowButton();
}
