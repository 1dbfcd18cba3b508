#pragma once

#include <string>
#include <vector>

#include "port/gamepad/activities/activity_controller.h"

namespace Engine {
class Label;
}

/// A place on the shop's shelf.
class ShopItem : public Engine::Component {
  public:
    bool CheckAvailability() const { return _priceTag && _priceTag->Active(); }
    void ShowButton() { Port::Show(_actionButtonPosition, true); }
    void HideButton() { Port::Show(_actionButtonPosition, false); }
    void AddToCart() { Port::Press(_addToCart); }
    /// Its text tells one kind of goods from another.
    Engine::Ref<Engine::Label> textMesh() const { return _textMesh; }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_priceTag", &ShopItem::_priceTag)
            .Field("_actionButtonPosition", &ShopItem::_actionButtonPosition)
            .Field("_addToCart", &ShopItem::_addToCart)
            .Field("_textMesh", &ShopItem::_textMesh)
            .Operation("ShowButton", &ShopItem::ShowButton)
            .Operation("HideButton", &ShopItem::HideButton)
            .Operation("AddToCart", &ShopItem::AddToCart);
    }

  private:
    Port::ObjectRef _priceTag, _actionButtonPosition;
    Port::ButtonRef _addToCart;
    Engine::Ref<Engine::Label> _textMesh;
};

/// A place in the cart.
class ShopToBuyItem : public Engine::Component {
  public:
    void ShowButton() { Port::Show(_actionButton, true); }
    void HideButton() { Port::Show(_actionButton, false); }
    void ReturnItem() { Port::Press(_shopToBuyButton); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_actionButton", &ShopToBuyItem::_actionButton)
            .Field("_shopToBuyButton", &ShopToBuyItem::_shopToBuyButton)
            .Operation("ShowButton", &ShopToBuyItem::ShowButton)
            .Operation("HideButton", &ShopToBuyItem::HideButton)
            .Operation("ReturnItem", &ShopToBuyItem::ReturnItem);
    }

  private:
    Port::ObjectRef _actionButton;
    Port::ButtonRef _shopToBuyButton;
};

/// Walks along the shelf, fills the cart with up to four kinds of goods, and pays.
class ShopItems : public Port::FirstCreated<ShopItems, ActivityController> {
  public:
    void ActivateActivity() override;
    void DisableActivity() override;
    void NextItem() { MoveTo(_itemIndex + 1); }
    void PreviousItem() { MoveTo(_itemIndex - 1); }

    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_shopItems", &ShopItems::_shopItems)
            .Field("_shopToBuyItems", &ShopItems::_shopToBuyItems)
            .Field("_rightButton", &ShopItems::_rightButton)
            .Field("_leftButton", &ShopItems::_leftButton)
            .Field("_cashButton", &ShopItems::_cashButton)
            .Operation("NextItem", &ShopItems::NextItem)
            .Operation("PreviousItem", &ShopItems::PreviousItem);
    }

  private:
    struct Goods {
        std::string Text;
        int Count;
    };

    void Step() override;
    void MoveTo(int index);
    void AddToCart();
    void ReturnFromCart();
    /// It was paid for, or left behind.
    void ForgetCart();
    /// Only that place of the cart shows its button, and only while something lies there.
    void MarkInCart(std::size_t index);

    std::vector<Engine::Ref<ShopItem>> _shopItems;
    std::vector<Engine::Ref<ShopToBuyItem>> _shopToBuyItems;
    Port::ButtonRef _rightButton, _leftButton, _cashButton;
    int _itemIndex = 0;
    std::size_t _itemToBuyIndex = 0;
    /// In the order of the cart's places.
    std::vector<Goods> _itemsToBuy;
};
