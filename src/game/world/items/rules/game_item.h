#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/callback.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/label_extensions.h"
#include "framework/rules/records/localiseable_text.h"
#include "game/world/items/rules/item_type.h"

namespace Tovrik::Wrenfold::Model {

class GameInventory;

/// One kind of thing that the family can own, find, eat, wear, make or buy. Nobody holds the rule itself: an inventory
/// holds a copy, which keeps what happens to it.
class GameItem : public Vantor::Storage::AbstractRule,
                 public virtual Vantor::ICategory,
                 public virtual Vantor::IPriority,
                 public virtual Sodal::ILabelled,
                 public virtual Vantor::ILocaliseable,
                 public std::enable_shared_from_this<GameItem> {
  public:
    std::string ItemNiceNameLocalisationKey;
    int Price = 0;
    /// The path of its picture; `GetResource` knows which to show.
    std::string Resource;
    /// Heard when it is taken, worn or used.
    std::string PickupSFX;

    const std::string& Category() const override { return _category; }
    /// Inventories list higher ones first.
    int Priority() const override { return _priority; }
    const std::vector<std::string>& Labels() const override { return _labels; }
    virtual Model::ItemType ItemType() const { return _itemType; }
    /// The kinds take no notice.
    virtual void ItemType(Model::ItemType type) { _itemType = type; }
    /// The owner of a copy; none for a rule.
    std::shared_ptr<GameInventory> Inventory() const { return _inventory.lock(); }
    void Inventory(const std::shared_ptr<GameInventory>& inventory) { _inventory = inventory; }

    /// The picture to show now.
    virtual const std::string& GetResource() const { return Resource; }
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override { return {}; }
    virtual void MakeAvailable() {}

    /// A copy for that inventory, or without one for its own. None, and reported, for an item of no kind.
    std::shared_ptr<GameItem> Clone(const std::shared_ptr<GameInventory>& inventory) const;
    /// Takes over what is stored of `source`; throws when that is of another kind.
    virtual void DeepCopyValues(const GameItem& source) { *this = source; }
    /// Lets the child say something about a copy that is new in the player's inventory.
    void PromptOnNewInPlayerInventory() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("ItemNiceNameLocalisationKey", &GameItem::ItemNiceNameLocalisationKey)
            .Field("Price", &GameItem::Price)
            .Field("Resource", &GameItem::Resource)
            .Field("PickupSFX", &GameItem::PickupSFX)
            .Field("Category", &GameItem::_category)
            .Field("Priority", &GameItem::_priority)
            .Field("Labels", &GameItem::_labels)
            .Field("AddedToInventoryPrompt", &GameItem::_addedToInventoryPrompt);
    }

  protected:
    virtual std::shared_ptr<GameItem> NewOfKind() const { return nullptr; }
    /// What happened to a held copy does not pass on to a copy of it.
    virtual void ForgetUse() {}

    /// `alternate` when the child is the girl and there is one.
    static const std::string& ForChild(const std::string& resource, const std::string& alternate);
    static bool IsGirlChosen();
    static void RunPrompt(std::string_view prompt, bool queueIfCantRun);
    void PlayPickupSound() const;
    /// One of it leaves its inventory, where the others stay whole, and one `replacement` comes, if that is named.
    void ExchangeFor(const std::string& replacement) const;

  private:
    Model::ItemType _itemType = Model::ItemType::Unspecified;
    std::weak_ptr<GameInventory> _inventory;
    std::string _category;
    int _priority = 0;
    std::vector<std::string> _labels;
    std::string _addedToInventoryPrompt;
};

/// The base of each kind of item: ties the class to its `ItemType`, and copies all its fields.
template <class TItem, ItemType Kind, class TBase = GameItem>
class ItemOfKind : public TBase {
  public:
    using TBase::ItemType;
    Model::ItemType ItemType() const override { return Kind; }
    void DeepCopyValues(const GameItem& source) override {
        static_cast<TItem&>(*this) = dynamic_cast<const TItem&>(source);
        this->ForgetUse();
    }

  protected:
    std::shared_ptr<GameItem> NewOfKind() const override { return std::make_shared<TItem>(); }
};

using GameItemEvent = Engine::CallbackList<void(std::shared_ptr<GameItem>)>;

}  // namespace Tovrik::Wrenfold::Model
