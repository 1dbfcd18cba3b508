#pragma once

#include <string>

#include "game/commands/logic_handlers.h"
#include "game/world/items/rules/item_type.h"

/// Runs its commands only while its activity is allowed; otherwise the player is told why not.
class ActivityRestrictionsHandler : public Vantor::AbstractHandler {
  public:
    std::string activityRule;
    bool DisabledDuringOngoingActivity = false;

    bool CanRun() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("activityRule", &ActivityRestrictionsHandler::activityRule)
            .Field("DisabledDuringOngoingActivity", &ActivityRestrictionsHandler::DisabledDuringOngoingActivity);
    }
};

/// Runs its commands only while the period has time that nothing due needs, or while its activity is itself what is due;
/// otherwise the player is asked to wait.
class SpareTimeHandler : public Vantor::AbstractHandler {
  public:
    std::string activityRule;

    bool CanRun() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("activityRule", &SpareTimeHandler::activityRule);
    }
};

/// Runs its commands where a test passes, and its `FalseCommand` where it fails.
class AbstractRestrictionsHandler : public Tovrik::Wrenfold::AbstractBranchHandler {
  public:
    using AbstractBranchHandler::Run;
    void Run() override { Branch(RestrictionPasses()); }
    virtual bool RestrictionPasses() = 0;
    const CommandBehaviours& FalseCommands() const { return FalseCommand; }
};

/// Passes once the historical book has a page to show.
class HistoricalBookRestrictionsHandler : public AbstractRestrictionsHandler {
  public:
    bool RestrictionPasses() override;
};

/// Passes when the inventory holds an item of either kind; without a first kind, any item.
class InventoryRestrictionsHandler : public AbstractRestrictionsHandler {
  public:
    std::string InventoryRule;
    Tovrik::Wrenfold::Model::ItemType specificType = {}, secondarySpecificType = {};

    bool RestrictionPasses() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRestrictionsHandler::Describe(type);
        type.Field("InventoryRule", &InventoryRestrictionsHandler::InventoryRule)
            .Field("specificType", &InventoryRestrictionsHandler::specificType)
            .Field("secondarySpecificType", &InventoryRestrictionsHandler::secondarySpecificType);
    }
};
