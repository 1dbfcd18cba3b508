/*
 * Keeps the chosen pictures in the "FavoriteImages" inventory, which the album's buttons change
 * and the frames on the wall read. Each frame registers with that inventory and with the "Day"
 * property when the game is loaded, then redraws from their current values. The day sets how many
 * frames there are, and the same number limits how many favourites the buttons let in.
 */
#include "game/world/activities/study/favorite_images.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/picture_items.h"

using Tovrik::Wrenfold::Model::GameInventory;

std::shared_ptr<GameInventory> FavoriteImages::FavoriteImagesInventory() {
    return Tovrik::Wrenfold::WrenfoldRules::Get<GameInventory>("FavoriteImages");
}

int FavoriteImages::GetNumberOfAllowedFrames() {
    constexpr int FirstDayOfFrame[] = {29, 146, 292, 312};
    const int day = Vantor::GlobalProperties::Get("Day", 0);
    // Day 150 has passed 29 and 146, which gives two frames. A missing "Day" reads as 0 and gives
    // none.
    return static_cast<int>(std::ranges::count_if(FirstDayOfFrame, [&](int first) { return day >= first; }));
}

void FavoriteImageFrame::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (const auto favorites = FavoriteImagesInventory())
        favorites->Register({this, &FavoriteImageFrame::OnItemAddedToInventory});
    Vantor::GlobalProperties::Register("Day", {this, &FavoriteImageFrame::OnDayChange});
    // Sets the frame up from the loaded day and favourites, without waiting for either to change.
    OnDayChange();
    UpdateFrame();
}

void FavoriteImageFrame::OnDayChange() {
    const bool isAllowed = FrameIndex < GetNumberOfAllowedFrames();
    // Only switched off here: a frame that has just become allowed hangs empty until UpdateFrame
    // finds a favourite for it.
    if (!isAllowed) _image->Enabled(false);
    _frameImage->Enabled(isAllowed);
}

void FavoriteImageFrame::UpdateFrame() {
    const auto favorites = FavoriteImagesInventory();
    const GameInventory::ItemList items = favorites ? favorites->Items() : GameInventory::ItemList();
    // The frame itself is left as it is. currentImageName also stays, like the sprite, so the same
    // picture can come back without a new load.
    if (FrameIndex < 0 || FrameIndex >= std::ssize(items)) return _image->Enabled(false);
    _image->Enabled(true);
    _frameImage->Enabled(true);

    const auto& item = *items[FrameIndex];
    // The exchange stores the new name and compares the old one, so an unchanged picture is not
    // loaded again.
    if (std::exchange(currentImageName, item.Name()) == item.Name()) return;
    const auto* found = dynamic_cast<const Tovrik::Wrenfold::Model::FindableDrawingItem*>(&item);
    // Marked before the load, while the image still holds the old sprite.
    SimpleResourceHandler::MarkSpriteForImageToUnload(_image);
    SimpleResourceHandler::LoadSpriteForImage(_image, found ? found->GetUpCloseImageResource() : item.GetResource());
}

void FavoriteImageHandler::UpdateFavoriteButton(const std::string& imageName) {
    _currentImage = imageName;
    const auto favorites = FavoriteImagesInventory();
    // Without the inventory the picture counts as no favourite, and the add button is offered.
    UpdateUIForCurrentImage(favorites && favorites->HaveItem(imageName));
}

void FavoriteImageHandler::UpdateUIForCurrentImage(bool isFavorite) {
    _addFavoriteButton->Active(!isFavorite);
    _removeFavoriteButton->Active(isFavorite);
}

void FavoriteImageHandler::AddImageToFavorites() {
    const auto favorites = FavoriteImagesInventory();
    const int frames = GetNumberOfAllowedFrames();
    if (!favorites || frames == 0) return;
    // With two frames and two favourites, the second is removed and the new one takes its place at
    // the end. The copied list keeps the removed item alive during the call.
    if (const auto items = favorites->Items(); std::ssize(items) >= frames) favorites->RemoveItem(*items.back(), false);
    // The buttons follow AddItem's result rather than assuming that the picture went in.
    UpdateUIForCurrentImage(favorites->AddItem(_currentImage, 1, false));
}

void FavoriteImageHandler::RemoveImageFromFavorites() {
    if (const auto favorites = FavoriteImagesInventory()) favorites->RemoveItem(_currentImage, false, false);
    UpdateUIForCurrentImage(false);
}
