#pragma once

#include "game/world/items/displays/item_inventory_display.h"

namespace Tovrik::Wrenfold::Inventory {

/// One item at a time.
class ItemSingleInventoryDisplay : public ItemInventoryDisplay {
  public:
    int NumItemsToDisplay() const override { return 1; }
    void GatherItemDisplays() override;

  protected:
    void NextInternal() override { Step(1); }
    void PreviousInternal() override { Step(-1); }
    void UpdateDisplayInternal() override;
    void UpdateButtonDisplayInternal() override;

  private:
    void Step(int direction);
};

/// One item in the middle, and its two neighbours.
class ItemTripleInventoryDisplay : public ItemInventoryDisplay {
  public:
    Engine::Ref<ItemDisplay> PreviousItem, MiddleItem, NextItem;
    /// For the slide, which shows a fourth.
    Engine::Ref<ItemDisplay> UtilityItem;

    int NumItemsToDisplay() const override { return 3; }
    void Next() override { HasFourth() ? ItemInventoryDisplay::Next() : NextInternal(); }
    void Previous() override { HasFourth() ? ItemInventoryDisplay::Previous() : PreviousInternal(); }

    template <class Type>
    static void Describe(Type& type) {
        ItemInventoryDisplay::Describe(type);
        type.Field("MiddleItem", &ItemTripleInventoryDisplay::MiddleItem)
            .Field("PreviousItem", &ItemTripleInventoryDisplay::PreviousItem)
            .Field("NextItem", &ItemTripleInventoryDisplay::NextItem)
            .Field("UtilityItem", &ItemTripleInventoryDisplay::UtilityItem);
    }

  protected:
    void NextInternal() override;
    void PreviousInternal() override;
    void UpdateDisplayInternal() override;
    void UpdateButtonDisplayInternal() override { ShowButtons(ItemCount() > 1); }
    void DisableItemDisplay() override;

  private:
    /// Two items that do not go round only change places: none comes in from the side.
    bool HasFourth() const { return ItemCount() > 2 || _loopDisplay; }
};

/// As many items as it has slots, page by page.
class ItemGroupInventoryDisplay : public ItemInventoryDisplay {
  public:
    int NumItemsToDisplay() const override { return DisplayCount(); }
    /// Back to the start when the last item of its page is gone.
    void OnInventoryChanged() override;

    template <class Type>
    static void Describe(Type& type) {
        ItemInventoryDisplay::Describe(type);
        type.Field("_maxPages", &ItemGroupInventoryDisplay::_maxPages);
    }

  protected:
    void OnGameLoaded() override;
    void NextInternal() override;
    void PreviousInternal() override;
    void ResetIndexInternal() override { TurnTo(1); }
    void UpdateButtonDisplayInternal() override;

  private:
    void TurnTo(int page);
    void LockArrowsAtTheEnds();

    /// Counted from 1.
    int _currentPage = 1;
    int _maxPages = 1;
};

}  // namespace Tovrik::Wrenfold::Inventory
