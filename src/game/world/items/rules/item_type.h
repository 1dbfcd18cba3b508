#pragma once

namespace Tovrik::Wrenfold::Model {

/// The kind of an item. Each has its class, and a rule file names the class.
enum class ItemType {
    Unspecified,
    Bag,
    Bath,
    Crafting,
    Clothing,
    Decoration,
    Food,
    FoodIngredient,
    Play,
    Bill,
    Document,
    Photo,
    Drawing,
    FindableDrawing,
    Hairstyle,
    Wearable,
    PickUpItem,
};

}  // namespace Tovrik::Wrenfold::Model
