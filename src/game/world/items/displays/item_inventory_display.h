#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/controls/button.h"
#include "game/commands/tween_handlers.h"
#include "game/world/items/displays/item_display.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/room_occupant.h"

namespace Tovrik::Wrenfold::Inventory {

/// A row of slots that shows a part of an inventory, with two arrows. The kinds differ in how that part moves.
class ItemInventoryDisplay : public Vantor::ManagedBehaviour, public virtual IRoomOccupant {
  public:
    using Slots = std::vector<Engine::Ref<ItemDisplay>>;

    std::string InventoryName;
    /// `Unspecified` shows all kinds.
    Model::ItemType ItemType = Model::ItemType::Unspecified;
    /// Of the first item that is shown.
    int Index = 0;

    std::shared_ptr<Model::GameInventory> Inventory() const;
    const Slots& ItemDisplayList() const { return _itemDisplayList; }
    int DisplayCount() const { return static_cast<int>(_itemDisplayList.size()); }
    int ItemCount() const { return static_cast<int>(CurrentItems().size()); }
    /// Counts round in a circle; none without items.
    virtual ItemDisplay::Item GetItemAtIndexOffset(int offset) const;
    virtual int NumItemsToDisplay() const = 0;

    /// After the slide of that direction, if there is one.
    virtual void Next() { NextTween ? NextTween->Run() : NextInternal(); }
    virtual void Previous() { PreviousTween ? PreviousTween->Run() : PreviousInternal(); }
    virtual void ResetIndex() { ResetIndexInternal(); }
    void UpdateDisplay();
    void UpdateButtonDisplay() { UpdateButtonDisplayInternal(); }
    virtual void OnInventoryChanged() { UpdateDisplay(); }
    /// Takes the item displays below it as its slots, which it does by itself when the scene lists none.
    virtual void GatherItemDisplays();
    void ButtonNextState(bool isShown);
    void ButtonPreviousState(bool isShown);

    /// Begins at the first item. A hidden room stays active: wire its "OnEnabled" to this.
    void ExternalOnEnable();
    /// Clears the empty plates away.
    void ExternalOnDisable();
    void RoomLeft() override { ExternalOnDisable(); }
    void OnApplicationQuit() { _applicationIsQuitting = true; }

    void EngineEnabled() override { ExternalOnEnable(); }
    void EngineDisabled() override { ExternalOnDisable(); }
    void EngineQuit() override { OnApplicationQuit(); }

    template <class Type>
    static void Describe(Type& type) {
        using Self = ItemInventoryDisplay;
        ManagedBehaviour::Describe(type);
        type.Field("InventoryName", &Self::InventoryName)
            .Field("ItemType", &Self::ItemType)
            .Field("_loopDisplay", &Self::_loopDisplay)
            .Field("_itemDisplayList", &Self::_itemDisplayList)
            .Field("PreviousTween", &Self::PreviousTween)
            .Field("NextTween", &Self::NextTween)
            .Field("_previousButton", &Self::_previousButton)
            .Field("_nextButton", &Self::_nextButton)
            .Operation("Next", &Self::Next)
            .Operation("Previous", &Self::Previous)
            .Operation("ResetIndex", &Self::ResetIndex)
            .Operation("UpdateDisplay", &Self::UpdateDisplay)
            .Operation("ExternalOnEnable", &Self::ExternalOnEnable)
            .Operation("ExternalOnDisable", &Self::ExternalOnDisable);
    }

  protected:
    void OnStart() override;
    void OnGameLoaded() override;

    virtual void NextInternal() = 0;
    virtual void PreviousInternal() = 0;
    virtual void ResetIndexInternal() { Index = 0; }
    /// Fills the slots.
    virtual void UpdateDisplayInternal();
    virtual void UpdateButtonDisplayInternal() = 0;
    /// Empties them.
    virtual void DisableItemDisplay();

    Model::GameInventory::ItemList CurrentItems() const;
    void ShowButtons(bool areShown);

    bool _loopDisplay = false;
    Slots _itemDisplayList;
    Engine::Ref<Engine::Button> _previousButton, _nextButton;

  private:
    Engine::Ref<Model::TweenEventHandler> PreviousTween, NextTween;
    bool _applicationIsQuitting = false;
};

}  // namespace Tovrik::Wrenfold::Inventory
