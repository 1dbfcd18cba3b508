#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/commands/handlers/abstract_handler.h"
#include "framework/rules/properties/game_property_condition.h"
#include "game/world/items/rules/item_type.h"

namespace Tovrik::Wrenfold {

/// Runs one of two lists, and neither with the triggering object.
class AbstractBranchHandler : public Vantor::AbstractHandler {
  public:
    void Run() override = 0;
    void Run(Engine::Ref<Engine::SceneObject>) override { Run(); }

    const CommandBehaviours& FalseCommands() const { return FalseCommand; }
    CommandBehaviours FalseCommand;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("FalseCommand", &AbstractBranchHandler::FalseCommand);
    }

  protected:
    void Branch(bool isTrue) { isTrue ? AbstractHandler::Run() : RunFailed(); }
    virtual void RunFailed() { RunList(FalseCommand); }
};

/// By whether a global property passes its condition. Without a condition it runs neither.
class LogicHandler : public AbstractBranchHandler {
  public:
    using AbstractBranchHandler::Run;
    void Run() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractBranchHandler::Describe(type);
        type.Field("_propertyName", &LogicHandler::_propertyName)
            .Field("_condition", &LogicHandler::_condition)
            .Field("_is", &LogicHandler::_is);
    }

  private:
    std::string _propertyName;
    Vantor::ConditionalOperator _condition = Vantor::ConditionalOperator::None;
    Vantor::GamePropertyConditionalValue _is;
    std::shared_ptr<Vantor::GamePropertyCondition> _conditional;
};

/// By what an inventory holds. It runs by itself when the game is loaded, and at each change of that inventory.
class InventoryLogicHandler : public AbstractBranchHandler {
  public:
    enum class InventoryLogic { HaveAnyItem, HaveSpecificItem, HaveSpecificItemType };

    using AbstractBranchHandler::Run;
    void Run() override { Branch(LogicIsTrue()); }
    bool LogicIsTrue() const;

    template <class Type>
    static void Describe(Type& type) {
        AbstractBranchHandler::Describe(type);
        type.Field("_inventory", &InventoryLogicHandler::_inventory)
            .Field("_inventoryLogic", &InventoryLogicHandler::_inventoryLogic)
            .Field("_item", &InventoryLogicHandler::_item)
            .Field("_itemType", &InventoryLogicHandler::_itemType);
    }

  protected:
    void OnGameLoaded() override;

  private:
    std::string Complaint(std::string_view what) const;

    std::string _inventory;
    InventoryLogic _inventoryLogic = InventoryLogic::HaveAnyItem;
    std::string _item;
    Model::ItemType _itemType{};
};

namespace Model {

/// Runs its list unless one of its game events can fire: then it fires the first such, and runs `RestrictedCommand`. A
/// run with a triggering object is not restricted.
class RestrictionsHandler : public Vantor::AbstractHandler {
  public:
    using AbstractHandler::Run;
    void Run() override { PassesRestrictions() ? AbstractHandler::Run() : RunFailed(); }
    /// Fires the event that stands in the way.
    virtual bool PassesRestrictions();

    /// For authors' tools; it has no single event to clear.
    void ClearEvent() {}
    const CommandBehaviours& RestrictedCommands() const { return RestrictedCommand; }
    CommandBehaviours RestrictedCommand;
    std::vector<std::string> RestrictionList;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("RestrictedCommand", &RestrictionsHandler::RestrictedCommand)
            .Field("RestrictionList", &RestrictionsHandler::RestrictionList);
    }

  protected:
    virtual void RunFailed() { RunList(RestrictedCommand); }
};

}  // namespace Model
}  // namespace Tovrik::Wrenfold
