#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

class IGameInventory {
  public:
    virtual ~IGameInventory() = default;
};

/// Holds items: for each name a count, and one copy of the item's rule.
///
///     GameInventory::OfPlayer()->AddItem("Oats", 1, false);
class GameInventory : public Vantor::Storage::AbstractRule,
                      public virtual IGameInventory,
                      public std::enable_shared_from_this<GameInventory> {
  public:
    using ItemList = std::vector<std::shared_ptr<GameItem>>;
    using ItemCounts = Engine::OrderedMap<std::string, int>;

    /// The family's belongings.
    static constexpr std::string_view Player = "PlayerInventory";
    /// None where the rules lack it.
    static std::shared_ptr<GameInventory> OfPlayer();

    /// False, and reported, for an item without a rule. Unless it is silent, an item that is new here runs the macros
    /// for its kind and its prompt.
    virtual bool AddItem(const std::string& itemId, int quantity, bool silentAdd);
    bool AddItem(const GameItem& item, int quantity) { return AddItem(item.Name(), quantity, false); }
    bool AddItem(const GameItem& item, bool silentAdd, int quantity) {
        return AddItem(item.Name(), quantity, silentAdd);
    }
    /// One, or all; letter case does not count here. With `refreshOnNotLast` those that are left are as new.
    virtual bool RemoveItem(std::string itemId, bool refreshOnNotLast, bool removeAll);
    bool RemoveItem(const GameItem& item, bool refreshOnNotLast) {
        return RemoveItem(item.Name(), refreshOnNotLast, false);
    }
    bool RemoveAllItems(bool notifyChange);
    /// It stays until the display that shows it closes, and calls `RemoveMarkedItems`.
    void MarkForRemoval(const std::string& itemId);
    void RemoveMarkedItems();
    /// Holds these in place of all it had, and tells nobody. Unknown names are reported and left out.
    void OverrideInventory(ItemCounts table);

    bool HaveItem(std::string_view itemId) const { return _itemCount.contains(itemId); }
    bool HaveItem(const GameItem& item) const { return HaveItem(item.Name()); }
    int NumItem(std::string_view itemId) const;
    int NumItem(const GameItem& item) const { return NumItem(item.Name()); }
    /// The held copy, or none.
    std::shared_ptr<GameItem> GetItem(std::string_view itemId) const;
    /// In the order in which they came.
    ItemList Items() const { return _items; }
    /// The required ones, the last first, then by priority.
    ItemList SortedItems() const;
    /// The required ones of that kind; without any, all of it by priority, but for the outfit that is worn.
    ItemList ItemsByType(ItemType type) const;
    /// Something whole to change into.
    bool HaveUnbrokenClothes() const;
    ItemCounts GetInventoryItemCount() const { return _itemCount; }
    /// For a save: in the order of `Items`, and without what is marked, or an empty plate would come back full.
    ItemCounts GetLastingItemCount() const;

    /// A required item is what the story wants the player to use next. It is so until it is removed.
    void RequireItem(const std::string& itemId);
    void UnrequireItem(const std::string& itemId) { std::erase(_requiredItems, itemId); }
    void UnrequireItem(const GameItem& item) { UnrequireItem(item.Name()); }
    bool IsRequired(std::string_view itemId) const;
    bool IsRequired(const GameItem& item) const { return IsRequired(item.Name()); }

    /// Told of every change.
    void Register(Engine::Callback<void()> listener) { _onUpdated.Add(std::move(listener)); }
    void RegisterInventoryChanged(Engine::Callback<void()> listener) { Register(std::move(listener)); }
    /// Told the rule of each item that is added.
    void RegisterItemAdded(GameItemEvent::Entry listener) { _onItemAdded.Add(std::move(listener)); }
    void OnInventoryChanged() { _onUpdated(); }
    void RefreshInventory() { OnInventoryChanged(); }
    void OnItemAdded(const std::shared_ptr<GameItem>& item) { _onItemAdded(item); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute{.DataModelVersion = 1, .Dependencies = {&Engine::TypeOf<GameItem>()}})
            .Field("_onItemOfTypeAcquiredMacro", &GameInventory::_onItemOfTypeAcquiredMacro)
            .Field("ItemCount", &GameInventory::_itemCount)
            .Field("_requiredItems", &GameInventory::_requiredItems);
    }

  protected:
    void OnPostProcess() override { OverrideInventory(_itemCount); }

  private:
    /// A fresh copy of the rule, last in the list; none for an item of no kind.
    std::shared_ptr<GameItem> HoldCopyOf(const GameItem& rule);
    bool AddNewItem(const GameItem& rule, int quantity, bool silentAdd);

    ItemList _items;
    int _newItemAcquiredNumber = 0;
    std::vector<std::string> _markedForRemoval;
    Engine::OrderedMap<ItemType, std::vector<std::string>> _onItemOfTypeAcquiredMacro;
    ItemCounts _itemCount;
    Engine::CallbackList<void()> _onUpdated;
    GameItemEvent _onItemAdded;
    std::vector<std::string> _requiredItems;
};

}  // namespace Tovrik::Wrenfold::Model
