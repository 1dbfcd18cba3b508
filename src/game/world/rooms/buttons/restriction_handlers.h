#pragma once

#include <string>

#include "framework/commands/handlers/abstract_handler.h"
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

/// Runs one list of commands where a test passes, and another where it fails.
class AbstractRestrictionsHandler : public Vantor::AbstractHandler {
  public:
    CommandBehaviours FalseCommand;

    const CommandBehaviours& FalseCommands() const { return FalseCommand; }
    using AbstractHandler::Run;
    void Run() override { RestrictionPasses() ? AbstractHandler::Run() : RunFailed(); }
    virtual bool RestrictionPasses() = 0;
    virtual void RunFailed() { RunList(FalseCommand); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("FalseCommand", &AbstractRestrictionsHandler::FalseCommand);
    }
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
