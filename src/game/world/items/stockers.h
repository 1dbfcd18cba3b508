#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

namespace Model {
class GameInventory;
class GameItem;
}  // namespace Model

/// Items that an inventory holds only for some days, such as goods in season.
class GameItemStocker : public Vantor::Storage::AbstractRule {
  public:
    std::string InventoryName;
    std::vector<std::string> ItemNames;
    /// By the day on which they come: the day on which they go, and how many of each come.
    Engine::OrderedMap<int, int> StartAndEndDates, StartAndQuantity;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute{
                      .Dependencies = {&Engine::TypeOf<Model::GameInventory>(), &Engine::TypeOf<Model::GameItem>()}})
            .Field("InventoryName", &GameItemStocker::InventoryName)
            .Field("ItemNames", &GameItemStocker::ItemNames)
            .Field("StartAndEndDates", &GameItemStocker::StartAndEndDates)
            .Field("StartAndQuantity", &GameItemStocker::StartAndQuantity);
    }
};

/// The forage of one season.
class PickUpStocker : public Vantor::Storage::AbstractRule {
  public:
    std::string Season;
    /// One more grows when more days than these have passed.
    int StockRefresh = 0;
    int InitialStockCount = 0;
    std::vector<std::string> ItemNames;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute{.Dependencies = {&Engine::TypeOf<Model::GameItem>()}})
            .Field("Season", &PickUpStocker::Season)
            .Field("StockRefresh", &PickUpStocker::StockRefresh)
            .Field("InitialStockCount", &PickUpStocker::InitialStockCount)
            .Field("ItemNames", &PickUpStocker::ItemNames);
    }
};

}  // namespace Tovrik::Wrenfold
