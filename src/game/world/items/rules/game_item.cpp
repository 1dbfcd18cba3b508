/*
 * Holds what the item kinds share: copying a rule for an inventory, prompts, the picture for the
 * chosen child, and exchanging one item for another. Clone lets the kind make an empty object and
 * then fill it through DeepCopyValues, so a kind without NewOfKind cannot be cloned.
 */
#include "game/world/items/rules/game_item.h"

#include <algorithm>
#include <array>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/game_manager.h"
#include "game/world/items/game_inventory.h"
#include "presentation/audio/audio_manager.h"

namespace Tovrik::Wrenfold::Model {
namespace {

/// These are said at once or not at all, and so is any prompt on these days.
constexpr std::array<std::string_view, 1> DeniedQueuedPrompts = {"SwingFindingMaterials"};
constexpr std::array DeniedQueuedDays = {58, 215, 216, 217, 303, 314, 317, 318, 321, 328, 329, 330, 331, 332, 333, 335};

}  // namespace

std::shared_ptr<GameItem> GameItem::Clone(const std::shared_ptr<GameInventory>& inventory) const {
    std::shared_ptr<GameItem> copy = NewOfKind();
    if (!copy) {
        Vantor::Log::Error("Item", "Unable to clone item " + Name() + " due to unspecified type");
        return nullptr;
    }
    GameItem& item = *copy;
    // A class derived from a kind without its own NewOfKind would yield an object of the base
    // kind, which this reports.
    Vantor::Log::ErrorIf("Item", typeid(item) != typeid(*this), "Noo crazy, types are not the same");
    item.DeepCopyValues(*this);
    // DeepCopyValues has also copied the source's owner, which therefore stays when no inventory
    // is given.
    if (inventory) item.Inventory(inventory);
    return copy;
}

void GameItem::PromptOnNewInPlayerInventory() const {
    const std::shared_ptr<GameInventory> owner = Inventory();
    if (!owner || owner->Name() != GameInventory::Player || _addedToInventoryPrompt.empty()) return;
    // On day 58, for example, this is false, so a prompt that cannot run at once is dropped.
    const bool mayQueue = std::ranges::count(DeniedQueuedPrompts, _addedToInventoryPrompt) == 0 &&
                          std::ranges::count(DeniedQueuedDays, Vantor::GlobalProperties::Get("Day", 0)) == 0;
    RunPrompt(_addedToInventoryPrompt, mayQueue);
}

const std::string& GameItem::ForChild(const std::string& resource, const std::string& alternate) {
    return !alternate.empty() && IsGirlChosen() ? alternate : resource;
}

bool GameItem::IsGirlChosen() { return !PuppetManager::ChildIsOrvel(); }

// The replacement comes only if the removal succeeded. The name may be a field of this very item,
// so the caller must keep the item alive, as ClothingItem::Unequip does.
void GameItem::ExchangeFor(const std::string& replacement) const {
    const std::shared_ptr<GameInventory> owner = Inventory();
    if (owner && owner->RemoveItem(*this, true) && !replacement.empty()) owner->AddItem(replacement, 1, false);
}

void GameItem::RunPrompt(std::string_view prompt, bool queueIfCantRun) {
    if (const auto game = GameManager::Instance()) game->TryRunPrompt(prompt, queueIfCantRun);
}

void GameItem::PlayPickupSound() const {
    if (!PickupSFX.empty()) Audio::AudioManager::Controller()->PlayAudioEvent(PickupSFX, false);
}

}  // namespace Tovrik::Wrenfold::Model
