#include "game/commands/logic_handlers.h"

#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold {

void LogicHandler::Run() {
    if (_condition == Vantor::ConditionalOperator::None) return;
    if (!_conditional)
        _conditional = Vantor::GamePropertyConditionalValue::CreateConditional(_propertyName, _condition, _is);
    Branch(Vantor::GlobalProperties::Evaluate(_propertyName, _conditional.get()));
}

void InventoryLogicHandler::OnGameLoaded() {
    AbstractBranchHandler::OnGameLoaded();
    if (_inventory.empty()) return Vantor::Log::Error(Complaint("doesn't have Inventory set. Can't initialize"), this);
    if (_inventoryLogic == InventoryLogic::HaveSpecificItem && _item.empty())
        return Vantor::Log::Error(Complaint("requires specific item but has nothing set. Can't initialize"), this);

    const auto inventory = WrenfoldRules::Get<Model::GameInventory>(_inventory);
    if (!inventory) return;
    inventory->Register({this, [this] { Run(); }});
    Run();
}

bool InventoryLogicHandler::LogicIsTrue() const {
    const auto inventory = WrenfoldRules::Get<Model::GameInventory>(_inventory);
    switch (_inventoryLogic) {
        case InventoryLogic::HaveAnyItem:
            return inventory && !inventory->Items().empty();
        case InventoryLogic::HaveSpecificItem:
            return inventory && inventory->HaveItem(_item);
        case InventoryLogic::HaveSpecificItemType:
            return inventory && !inventory->ItemsByType(_itemType).empty();
    }
    return Vantor::Refuse("LogicHandler", "{}", Complaint("didn't have any logic type set up"));
}

std::string InventoryLogicHandler::Complaint(std::string_view what) const {
    return fmt::format("InventoryLogicHandler {} {}", GameObjectName(), what);
}

bool Model::RestrictionsHandler::PassesRestrictions() {
    for (const std::string& name : RestrictionList) {
        if (!Vantor::GameEventService::CanFire(name)) continue;
        Vantor::GameEventService::Fire(name, this);
        return false;
    }
    return true;
}

}  // namespace Tovrik::Wrenfold
