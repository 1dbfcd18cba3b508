#pragma once

#include "framework/core/managed_behaviour.h"
#include "game/world/rooms/room_occupant.h"

/// Settles the shop's cart. The purchase buttons have filled it, and moved each price from "Cash" to "ShoppingCart".
class ShopActivity : public Vantor::ManagedBehaviour, public virtual Tovrik::Wrenfold::IRoomOccupant {
  public:
    /// The player gets what is in the cart, food in portions.
    void PurchaseShoppingCart();
    /// The goods go back on the shelf, the money to the player, and a new visit begins.
    void ResetShoppingCart();

    void RoomLeft() override { ResetShoppingCart(); }
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("PurchaseShoppingCart", &ShopActivity::PurchaseShoppingCart)
            .Operation("ResetShoppingCart", &ShopActivity::ResetShoppingCart);
    }

  private:
    int accumulatedPurchaseThisVisit = 0;
};
