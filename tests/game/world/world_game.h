#pragma once

#include <gmock/gmock.h>

#include "engine/scenes/template.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/multi_scene_panel.h"
#include "game/world/rooms/navigation.h"
#include "tests/shipped_game.h"

/// The shipped rooms and items on an evening without talk, in which only bedtime is left. "SchoolYard" and "Forest" are
/// bare rooms that are unloaded when they are left.
class WorldGame : public ShippedGame {
  public:
    using Properties = Vantor::GlobalProperties;
    using GameInventory = Tovrik::Wrenfold::Model::GameInventory;
    using Names = std::vector<std::string>;

    /// Another folder of `tests/content` gives another day.
    explicit WorldGame(const std::string& content = "World")
        : ShippedGame({.Content = PROJECT_FOLDER "/tests/content/" + content}) {
        if (!NewGame()) throw std::runtime_error("The game did not start");
        Settle();
    }

    void Settle() { Run(1.5); }
    static auto Room(const std::string& name) { return Tovrik::Wrenfold::Navigation::Find(name); }
    void GoTo(const std::string& room) {
        Room(room)->ChangeToNavigation();
        Settle();
    }
    static std::string Place() { return Properties::Get<std::string>("Place"); }
    static Names ShownRooms() {
        Names shown;
        for (const auto& panel : Engine::FindComponents<Tovrik::Wrenfold::MultiScenePanel>())
            if (panel->CanvasGroup()->Alpha() > 0) shown.push_back(panel->GameObjectName());
        return shown;
    }

    static Engine::Ref<Engine::SceneObject> Object(const std::string& name) {
        return Engine::FindSceneObject(name, Engine::Search::WithInactive);
    }
    void Tap(const std::string& place) {
        EXPECT_EQ(Play("tap " + place), "");
        Settle();
    }
    template <class T>
    Engine::Ref<T> Put(const std::string& templatePath) {
        const auto object = Engine::Instantiate(Engine::LoadTemplate(templatePath));
        Frame();
        return object->GetComponentInChildren<T>();
    }

    /// As the night does it, without a story for that day.
    static void TurnDay(int day) {
        Properties::Set("Day", day, true);
        Vantor::GameTimeService::Instance()->OnGameTimeChanged();
    }

    static std::shared_ptr<GameInventory> Inventory(std::string_view name = GameInventory::Player) {
        return Tovrik::Wrenfold::WrenfoldRules::Get<GameInventory>(name);
    }
    template <class TItem>
    static std::shared_ptr<TItem> Held(const std::string& name) {
        return std::dynamic_pointer_cast<TItem>(Inventory()->GetItem(name));
    }
    template <class TItem>
    static std::shared_ptr<TItem> Rule(const std::string& name) {
        return Tovrik::Wrenfold::WrenfoldRules::GetAs<Tovrik::Wrenfold::Model::GameItem, TItem>(name, true);
    }
    static Names NamesOf(const GameInventory::ItemList& items) {
        Names names;
        for (const auto& item : items) names.push_back(item->Name());
        return names;
    }
};
