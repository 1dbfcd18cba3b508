#pragma once

#include <memory>
#include <string>

#include "engine/ui/image.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/items/rules/game_item.h"

/// Shows one item in the image of its object, and tells what is wired to it which that is.
class ItemDisplay : public Vantor::ManagedBehaviour {
  public:
    using Item = std::shared_ptr<Tovrik::Wrenfold::Model::GameItem>;

    Tovrik::Wrenfold::Model::GameItemEvent OnItemUpdated;
    Engine::CallbackList<void()> OnItemRemoved;

    Engine::Ref<Engine::Image> Image() const { return GameObject()->GetComponent<Engine::Image>(); }
    /// The item that it was given, else the rule of the name that it remembers, else none.
    Item GameItem();
    void GameItem(Item item);
    virtual void UpdateDisplay(bool unloadPrevious);
    void UpdateDisplay() { UpdateDisplay(true); }
    void Enable() { Image()->Enabled(true); }
    /// It still remembers its item.
    void Disable();
    void UnloadImage();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_itemName", &ItemDisplay::_itemName)
            .Field("OnItemUpdated", &ItemDisplay::OnItemUpdated)
            .Field("OnItemRemoved", &ItemDisplay::OnItemRemoved)
            .template Operation<void(Item)>("GameItem", &ItemDisplay::GameItem)
            .template Operation<void()>("UpdateDisplay", &ItemDisplay::UpdateDisplay)
            .Operation("Enable", &ItemDisplay::Enable)
            .Operation("Disable", &ItemDisplay::Disable)
            .Operation("UnloadImage", &ItemDisplay::UnloadImage);
    }

  private:
    std::string _itemName;
    Item _gameItem;
};
