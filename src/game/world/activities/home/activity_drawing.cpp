#include "game/world/activities/home/activity_drawing.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/collection_random.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/displays/item_intake.h"
#include "game/world/items/rules/document_item.h"
#include "game/world/rooms/navigation.h"

using Tovrik::Wrenfold::Model::DrawingItem;
using Tovrik::Wrenfold::Model::GameInventory;
using Vantor::Refuse;

namespace {

GameInventory::ItemList ItemsForDrawing() {
    const auto inventory = Tovrik::Wrenfold::WrenfoldRules::Get<GameInventory>("DrawingsInventory");
    return inventory ? inventory->Items() : GameInventory::ItemList();
}

void GoToBed() {
    if (Vantor::GlobalProperties::Get<std::string>("Place") == "BedroomBed") return;
    const auto bed = Tovrik::Wrenfold::Navigation::Find("Bed");
    if (!bed) return Vantor::Log::Error("Couldn't find bed navigation before trying to start drawing activity");
    bed->Unlock();
    bed->ChangeToNavigation();
}

}  // namespace

void ActivityDrawing::Run() {
    if (!CheckComponents() || !CheckInventory()) return;
    RefreshDrawingActivity();
    GoToBed();
    Vantor::Commands::RunAll({gameObjectCommand, uiCommandColor, uiCommandBW, navigationCommand});
}

void ActivityDrawing::BreakOff() {
    const auto activities = Vantor::ActivityService::Instance();
    if (activities->IsActivityStarted("Draw")) activities->EndStartedActivity();
}

bool ActivityDrawing::CheckComponents() {
    return (gameObjectCommand && uiCommandColor && navigationCommand && colorImage && paintCard) ||
           Refuse("ActivityDrawing", "Required components are not correctly set up.");
}

bool ActivityDrawing::CheckInventory() {
    return !ItemsForDrawing().empty() || Refuse("ActivityDrawing", "No items available on the Drawings Inventory.");
}

void ActivityDrawing::RefreshDrawingActivity() {
    _currentDrawngItem = GetDrawingFromMandatoryIfAny();
    if (!_currentDrawngItem) _currentDrawngItem = GetRandomNonColoredDrawing();
    if (!_currentDrawngItem) return;
    LayOut(_currentDrawngItem->GetColorImageResource(), _currentDrawngItem->GetResource());
    MarkAsPainted();
}

void ActivityDrawing::UpdateDrawingSprites(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item) {
    if (!item) return;
    std::string colorPath;
    if (const auto drawing = std::dynamic_pointer_cast<DrawingItem>(item)) colorPath = drawing->GetColorImageResource();
    if (const auto document = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::DocumentItem>(item))
        colorPath = document->ResourceNotBlurred;
    if (!colorPath.empty() && !item->GetResource().empty()) return LayOut(colorPath, item->GetResource());
    Refuse("GameItem", "Was unable to parse item {} of type {} to valid scratchable source", item->Name(),
           Engine::NameOf(item->ItemType()));
}

void ActivityDrawing::LayOut(const std::string& colorPath, const std::string& surfacePath) {
    Tovrik::Wrenfold::ItemIntake::ReplacePicture(colorImage, colorPath);
    paintCard->SetScratchSurfaceTexture(Engine::LoadResource<Engine::Sprite>(surfacePath));
    paintCard->ResetProgress();
}

ActivityDrawing::Drawing ActivityDrawing::GetDrawingFromMandatoryIfAny() const {
    return std::dynamic_pointer_cast<DrawingItem>(
        Vantor::ActivityService::Instance()->GetGameItemFromStartedActivityIfAny());
}

ActivityDrawing::Drawing ActivityDrawing::GetRandomNonColoredDrawing() {
    if (!HasAnyNonColoredDrawings()) ResetDrawings();
    const std::vector<Drawing> choices = GetNonColoredDrawings();
    if (!choices.empty()) return CollectionExtension::Random(choices);
    Vantor::Log::Error("Unable to find any drawings which aren't colored");
    return nullptr;
}

std::vector<ActivityDrawing::Drawing> ActivityDrawing::AllDrawings() {
    std::vector<Drawing> drawings;
    for (const auto& item : ItemsForDrawing())
        if (auto drawing = std::dynamic_pointer_cast<DrawingItem>(item)) drawings.push_back(std::move(drawing));
    return drawings;
}

std::vector<ActivityDrawing::Drawing> ActivityDrawing::GetNonColoredDrawings() const {
    std::vector<Drawing> drawings = AllDrawings();
    std::erase_if(drawings, [](const Drawing& drawing) { return drawing->isColored; });
    return drawings;
}

void ActivityDrawing::ResetDrawings() {
    for (const Drawing& drawing : AllDrawings()) drawing->isColored = false;
}

void ActivityDrawing::MarkAsPainted() {
    const Drawing painted = std::exchange(_currentDrawngItem, nullptr);
    if (!painted) return;
    painted->isColored = true;
    // The day asks for the rule itself; the next one is chosen among the inventory's copies.
    for (const Drawing& drawing : AllDrawings())
        if (drawing->Name() == painted->Name()) drawing->isColored = true;
}
