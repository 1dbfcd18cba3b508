#include "game/world/activities/home/crafting_materials.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/world/items/game_inventory.h"

using Tovrik::Wrenfold::Model::GameInventory;
using Vantor::GlobalProperties;

void PaperBox::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    std::shared_ptr<Vantor::GameProperty> pieces;
    if (!GlobalProperties::TryGetGameProperty(PiecesProperty, pieces))
        return Vantor::Log::Error("Panel", "ConditionalPanel " + Name() + " has invalid property " + PiecesProperty);
    pieces->Register({this, &PaperBox::PropertyChanged});
    PropertyChanged(*pieces);
}

void PaperBox::PropertyChanged(Vantor::GameProperty& pieces) {
    const int count = pieces.Get<int>();
    if (count >= 0 && count < std::ssize(_newspaperProgressSprites)) ChangeImage(_newspaperProgressSprites[count]);
    if (count >= PiecesPerCraft) OfferEmptying(true);
}

void PaperBox::ChangeImage(std::shared_ptr<const Engine::Sprite> sprite) {
    if (!_boxImage) _boxImage = GameObject()->GetComponent<Engine::Image>();
    _boxImage->Sprite(std::move(sprite));
}

void PaperBox::EmptyPaperBox() {
    const auto isFull = [] { return GlobalProperties::Get(PiecesProperty, 0) >= PiecesPerCraft; };
    const auto belongings = GameInventory::OfPlayer();
    if (isFull() && belongings && belongings->AddItem("NewspaperCraftingItem", 1, false))
        GlobalProperties::Add(PiecesProperty, -PiecesPerCraft);
    if (!isFull()) OfferEmptying(false);
}

void PaperBox::OfferEmptying(bool isOffered) {
    for (const auto& object : {_emptyPaperBoxButton, _paperBoxGlow})
        if (object) object->Active(isOffered);
}

void PickUpSwing::PickUp() {
    if (const auto belongings = GameInventory::OfPlayer()) belongings->AddItem("SwingCraftingItem", 1, false);
    GlobalProperties::Set("CanPickupSwingCraftingItem", false);
}
