/*
 * Declares item classes that add a few fields to GameItem and hardly any behaviour. ItemOfKind
 * ties each class to its ItemType value, and each Describe adds the class's own fields to the
 * common ones.
 */
#pragma once

#include "game/world/items/rules/game_item.h"

namespace Tovrik::Wrenfold::Model {

// The kinds of item that only carry data.

class BagItem : public ItemOfKind<BagItem, ItemType::Bag> {
  public:
    // DamageBag leaves both values alone, so they change only through the data or by direct
    // writes.
    bool IsDamaged = false;
    float Damage = 0;

    /// Bags do not wear out.
    void DamageBag(float /*percentage*/) {}

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("IsDamaged", &BagItem::IsDamaged).Field("Damage", &BagItem::Damage);
    }
};

// Adds no fields, so it has no Describe of its own and name lookup finds an inherited one.
class BathItem : public ItemOfKind<BathItem, ItemType::Bath> {};

class DecorationItem : public ItemOfKind<DecorationItem, ItemType::Decoration> {
  public:
    /// Names of placements.
    std::vector<std::string> CanPlaceAtLocations;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("CanPlaceAtLocations", &DecorationItem::CanPlaceAtLocations);
    }
};

class PlayItem : public ItemOfKind<PlayItem, ItemType::Play> {
  public:
    float Comfort = 0;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("Comfort", &PlayItem::Comfort);
    }
};

class BillItem : public ItemOfKind<BillItem, ItemType::Bill> {
  public:
    bool IsPayed = false;
    std::string Text;
    /// Days of the game.
    int SendDate = 0, DueDate = 0;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        // These strings are the keys in the data: changing one, "IsPayed" for instance, needs the
        // same change wherever it is used.
        type.Field("IsPayed", &BillItem::IsPayed)
            .Field("Text", &BillItem::Text)
            .Field("SendDate", &BillItem::SendDate)
            .Field("DueDate", &BillItem::DueDate);
    }
};

}  // namespace Tovrik::Wrenfold::Model
