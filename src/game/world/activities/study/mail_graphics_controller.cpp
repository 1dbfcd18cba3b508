/*
 * Matches the pile of paper images to the number of items in "DocumentsInventory". It is drawn
 * once on loading and again whenever the inventory calls OnInventoryChanged.
 */
#include "game/world/activities/study/mail_graphics_controller.h"

#include "framework/core/log.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

namespace {

auto Documents() {
    return Tovrik::Wrenfold::WrenfoldRules::Get<Tovrik::Wrenfold::Model::GameInventory>("DocumentsInventory");
}

}  // namespace

void MailGraphicsController::OnReset() { _underpapers = GameObject()->GetComponentsInChildren<Engine::Image>(); }

void MailGraphicsController::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    // With too few images it stops here: no registration, and no first drawing.
    if (std::ssize(_underpapers) < MinUnderpapersCount)
        return Vantor::Log::Error(
            "Mail", "Require more than 2 mail items to dynamically increase the amount of shown mail", this);
    if (const auto documents = Documents()) documents->Register({this, &MailGraphicsController::OnInventoryChanged});
    OnInventoryChanged();
}

void MailGraphicsController::OnInventoryChanged() {
    constexpr int WholePile = 7;
    const auto documents = Documents();
    const int count = documents ? static_cast<int>(documents->Items().size()) : 0;
    _topLevelItem->Enabled(count > 0);
    // Every second document after the first adds a paper: five give (5 - 1) / 2 = 2. From seven on
    // all images show, however many there are. With none, -1 / 2 rounds to 0.
    for (int paper = 0; const auto& image : _underpapers)
        image->Enabled(count >= WholePile || paper++ < (count - 1) / 2);
}
