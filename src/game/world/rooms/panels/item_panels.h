#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/image.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Tovrik::Wrenfold {

namespace Model {
class GameInventory;
}

/// Shows the picture of one item.
class ItemPanel : public Vantor::AbstractNamedPanel {
  public:
    const std::string& Item() const { return _item; }
    void Item(std::string itemName);
    /// Nothing happens for an item without a rule.
    virtual void LoadSprite();
    void UnloadSprite();

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_item", &ItemPanel::_item)
            .Field("_image", &ItemPanel::_image)
            .template Operation<void(std::string)>("Item", &ItemPanel::Item)
            .Operation("LoadSprite", &ItemPanel::LoadSprite)
            .Operation("UnloadSprite", &ItemPanel::UnloadSprite);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string _item;
    Engine::Ref<Engine::Image> _image;
};

/// Shows while an inventory holds the item, and some global truth values all hold.
class ConditionalItemPanel : public ItemPanel {
  public:
    std::shared_ptr<Model::GameInventory> Inventory() const;

    template <class Type>
    static void Describe(Type& type) {
        ItemPanel::Describe(type);
        type.Field("_inventoryName", &ConditionalItemPanel::_inventoryName)
            .Field("_invertConditions", &ConditionalItemPanel::_invertConditions)
            .Field("_conditionBools", &ConditionalItemPanel::_conditionBools);
    }

  protected:
    void OnGameLoaded() override { StartTaskOutside(SetUp()); }

  private:
    Engine::Task SetUp();
    void Evaluate();

    std::string _inventoryName;
    /// Then one of them must fail.
    bool _invertConditions = false;
    std::vector<std::string> _conditionBools;
};

}  // namespace Tovrik::Wrenfold
