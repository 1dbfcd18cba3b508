#pragma once

#include <string>

#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "game/world/items/displays/item_display.h"

/// Writes a number for the item of an `ItemDisplay`, whose two events are wired to it. Without an item its object is
/// inactive.
class AbstractItemCounterDisplay : public Engine::Component {
  public:
    virtual void UpdateGameItem(ItemDisplay::Item item);
    void RemoveItem();
    void UpdateDisplay();

    void EngineEnabled() override { UpdateDisplay(); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = AbstractItemCounterDisplay;
        type.Field("portionDisplayText", &Self::portionDisplayText)
            .Operation("UpdateGameItem", &Self::UpdateGameItem)
            .Operation("RemoveItem", &Self::RemoveItem)
            .Operation("UpdateDisplay", &Self::UpdateDisplay);
    }

  protected:
    virtual int Count() const = 0;
    int CountIn(std::string_view inventoryName) const;

    ItemDisplay::Item _gameItem;

  private:
    Engine::Ref<Engine::Label> portionDisplayText;
};

/// How many the player has.
class UpdateGameItemCounterDisplay : public AbstractItemCounterDisplay {
  protected:
    int Count() const override;
};

class UpdateCartItemCountDisplay : public AbstractItemCounterDisplay {
  protected:
    int Count() const override { return CountIn("ShoppingCartInventory"); }
};

/// The portions that are left of a dish.
class UpdateFoodPortionDisplay : public UpdateGameItemCounterDisplay {
  public:
    /// Anything but food is reported.
    void UpdateGameItem(ItemDisplay::Item item) override;

  protected:
    int Count() const override;
};

/// Writes how many different items an inventory holds.
class DisplayInventoryCount : public Vantor::ManagedBehaviour {
  public:
    std::string InventoryName;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("canvas", &DisplayInventoryCount::canvas)
            .Field("textCount", &DisplayInventoryCount::textCount)
            .Field("InventoryName", &DisplayInventoryCount::InventoryName)
            .Field("_disableGUIWhenEmpty", &DisplayInventoryCount::_disableGUIWhenEmpty);
    }

  protected:
    void OnGameLoaded() override;

  private:
    void UpdateDisplay();

    /// What is hidden when it is empty; without one, the nearest around the label.
    Engine::Ref<Engine::CanvasGroup> canvas;
    Engine::Ref<Engine::Label> textCount;
    bool _disableGUIWhenEmpty = false;
    std::shared_ptr<Tovrik::Wrenfold::Model::GameInventory> _inventory;
};
