#pragma once

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <map>
#include <set>

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"

/// Keeps the books of one day of the shipped story: whatever comes or goes must have a cause.
class Ledger {
  public:
    using Counts = std::map<std::string, int>;

    /// Each inventory's items, and the coins.
    static std::string Belongings() {
        std::string text = fmt::format("Cash {}", Coins("Cash"));
        for (const auto& inventory : Rules::Get<Inventory>())
            text += fmt::format("\n{}: {}", inventory->Name(), CountsOf(inventory->Name()));
        return text;
    }

    void NoteActivity(const std::string& name) { ++_ran[name]; }
    /// After each frame.
    void Update() {
        Counts now = Goods();
        for (const auto& [item, count] : now) _held.try_emplace(item, 0);
        for (auto& [item, count] : _held) {
            if (const int change = now[item] - count) (change > 0 ? _made : _lost)[item] += std::abs(change);
            count = now[item];
        }
    }

    /// What does not add up, or an empty text. A reward may follow its activity by some seconds.
    std::string Fault() {
        const std::pair<const char*, bool> sums[] = {
            {"Each baking takes one ingredient", Sum(_lost, Kind::FoodIngredient) == _ran["Bake"]},
            {"An ingredient gives two portions",
             _made["Porridge"] == 2 * _lost["Oats"] && _made["FishSoup"] == 2 * _lost["PerchIngredient"]},
            {"Each meal takes one portion", Sum(_lost, Kind::Food) == _ran["Eat"]},
            {"Each craft takes its material", Sum(_lost, Kind::Crafting) + _made["SnowManForest"] == _ran["Craft"]},
            {"A catch costs a unit, if only on the clock",
             _made["PerchIngredient"] + _made["Glasses"] <= _ran["Fish"] + _ran["PassTime"]},
            {"The box goes when it is hung", _lost["WrenBox"] == _ran["HangBox"]},
            {"Torn clothes are kept", _lost["StandardClothes"] == _made["TornClothes"]},
            {"Nothing else is lost", NothingElseIsLost()},
            {"There is one of each keepsake", NothingIsDoubled()},
            {"The pine has one cone", _made["PineconeCraftingItem"] <= 1},
            {"Coins come from work", Savings() == _savings + 10 * (_ran["Work"] + _ran["OvertimeWork"])},
            {"Work is done once", _ran["Work"] <= 1 && _ran["OvertimeWork"] <= 1},
            {"The basket costs what is in it", Coins("ShoppingCart") == Worth("ShoppingCartInventory")},
            {"Nobody is in debt", Coins("Cash") >= 0}};
        for (const auto& [rule, holds] : sums)
            if (!holds)
                return fmt::format("Not true: {}\nran {}\nmade {}\nlost {}\n{}", rule, _ran, _made, _lost,
                                   Belongings());
        return "";
    }

  private:
    using Rules = Tovrik::Wrenfold::WrenfoldRules;
    using Inventory = Tovrik::Wrenfold::Model::GameInventory;
    using Item = Tovrik::Wrenfold::Model::GameItem;
    using Kind = Tovrik::Wrenfold::Model::ItemType;

    static int Coins(const char* purse) { return Vantor::GlobalProperties::Get<int>(purse); }
    static Counts CountsOf(const std::string& inventory) {
        Counts counts;
        for (const auto& [item, count] : Rules::Get<Inventory>(inventory)->GetLastingItemCount()) counts[item] = count;
        return counts;
    }
    /// Shopping and filing only move things between these.
    static Counts Goods() {
        Counts counts;
        for (const char* inventory :
             {"PlayerInventory", "DocumentsInventory", "ShopInventory", "ShoppingCartInventory", "LockRoomInventory"})
            for (const auto& [item, count] : CountsOf(inventory)) counts[item] += count;
        return counts;
    }
    static int Worth(const std::string& inventory) {
        int coins = 0;
        for (const auto& [item, count] : CountsOf(inventory)) coins += count * Rules::Get<Item>(item)->Price;
        return coins;
    }
    /// Shopping leaves it as it is.
    static int Savings() { return Coins("Cash") - Worth("ShopInventory"); }

    static Kind KindOf(const std::string& item) { return Rules::Get<Item>(item)->ItemType(); }
    static bool IsFood(const std::string& item) {
        return KindOf(item) == Kind::Food || KindOf(item) == Kind::FoodIngredient;
    }
    static int Sum(const Counts& counts, Kind kind) {
        int sum = 0;
        for (const auto& [item, count] : counts) sum += KindOf(item) == kind ? count : 0;
        return sum;
    }
    bool NothingElseIsLost() const {
        return std::ranges::all_of(_lost, [](const auto& entry) {
            const auto& [item, count] = entry;
            return count == 0 || IsFood(item) || KindOf(item) == Kind::Crafting || item == "WrenBox" ||
                   item == "StandardClothes" || item.starts_with("Newspaper");
        });
    }
    bool NothingIsDoubled() const {
        return std::ranges::all_of(_held, [](const auto& entry) {
            return entry.second <= 1 || IsFood(entry.first) || entry.first == "PineconeCraftingItem" ||
                   entry.first == "PineconeToy1";
        });
    }

    Counts _held = Goods(), _made, _lost, _ran;
    int _savings = Savings();
};
