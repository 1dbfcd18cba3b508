/*
 * Runs the cone from tree to inventory: the shake starts a fall, landing makes the cone tappable,
 * and collecting flies it away before the item is added. The steps are chained by the completion
 * callbacks of the sequences, and the cone's button is off while it moves. The season of the last
 * cone is kept in a global property, which decides at the next load whether the panel shows.
 */
#include "game/world/rooms/panels/pinecone_activity_panel.h"

#include "engine/motion/tweens/transform_tweens.h"
#include "engine/ui/controls/button.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/character_look.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/day/game_manager.h"
#include "game/world/items/game_inventory.h"

namespace {

constexpr int LastPineconeDay = 318;

std::string SeasonName() {
    return Engine::NameOf(Vantor::GlobalProperties::Get("Season", Tovrik::Wrenfold::Season::Summer));
}

}  // namespace

void PineconeActivityPanel::ShakeTree() {
    const Engine::Ref<Engine::Transform> cone = _pinecone->Transform();
    // Read before the cone changes parent and set again afterwards, so that the fall starts where
    // it hung.
    const Engine::Vector3 hangsAt = cone->Position();
    _tree->Active(false);
    AllowTap(false);
    cone->Parent(backgroundTransform);
    cone->LocalScale({1, 1, 1});
    cone->Position(hangsAt);
    cone->Rotation(Engine::Quaternion::FromEuler({0, 0, 90}));
    Engine::Sequence::Create()
        .Append(MoveTo(cone, _tweenTransforms.at(0)->Position(), 1))
        .Append(MoveTo(cone, _tweenTransforms.at(1)->Position(), 1).Ease(Engine::Ease::OutSine))
        .Join(RotateTo(cone, {0, 0, 140}, 1))
        .Ease(Engine::Ease::OutBounce)
        .OnComplete({this, &PineconeActivityPanel::OnLanded});
}

void PineconeActivityPanel::OnLanded() {
    AllowTap(true);
    _pinecone->Transform()->Parent(Transform());
}

// The button goes off first, or a second tap during the flight would add another cone. The cone
// grows to double size, then shrinks to nothing as it is put away.
void PineconeActivityPanel::CollectPinecone() {
    const Engine::Ref<Engine::Transform> cone = _pinecone->Transform();
    AllowTap(false);
    Engine::Sequence::Create()
        .Append(MoveTo(cone, _tweenTransforms.at(2)->Position(), 1))
        .Join(ScaleTo(cone, {2, 2, 2}, 1))
        .Append(ScaleTo(cone, {}, 1))
        .Join(MoveTo(cone, _tweenTransforms.at(3)->Position(), 1))
        .OnComplete({this, &PineconeActivityPanel::AddPineconeToInventory});
}

// The default of two spaces matches no season, so the first cone is on offer. One taken in summer
// is on offer again once the season's name differs. Day 318 still counts, 319 does not.
void PineconeActivityPanel::CheckPineconeProperty() {
    const bool isTaken =
        Vantor::GlobalProperties::Get<std::string>("LastPineconeCollectedSeason", "  ") == SeasonName();
    SetEnabled(!isTaken && Vantor::GlobalProperties::Get("Day", 0) <= LastPineconeDay);
}

// The prompt's name ends in the season, as in "FindingPineConeSummer", so each season needs a
// prompt of its own.
void PineconeActivityPanel::RunPineConePrompt() {
    const auto game = Tovrik::Wrenfold::GameManager::Instance();
    if (game && Tovrik::Wrenfold::WrenfoldProperty::ChildAwayState() == Tovrik::Wrenfold::Model::AwayState::Available)
        game->TryRunPrompt("FindingPineCone" + SeasonName(), false);
}

void PineconeActivityPanel::AddPineconeToInventory() {
    RunPineConePrompt();
    if (const auto belongings = Tovrik::Wrenfold::Model::GameInventory::OfPlayer())
        belongings->AddItem("PineconeCraftingItem", 1, false);
    // CheckPineconeProperty compares with this very name, so both must come from SeasonName.
    Vantor::GlobalProperties::Set("LastPineconeCollectedSeason", SeasonName());
    Disable();
}

void PineconeActivityPanel::OnGameLoaded() {
    AbstractPanel::OnGameLoaded();
    CheckPineconeProperty();
}

void PineconeActivityPanel::AllowTap(bool isAllowed) {
    _pinecone->GetComponent<Engine::Button>()->Interactable(isAllowed);
}
