#pragma once

#include <gmock/gmock.h>

#include "framework/rules/properties/global_properties.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/navigation.h"
#include "tests/shipped_game.h"

/// The shipped lake or wood on a free autumn morning, with ducks, a squirrel and the swing.
class OutdoorsGame : public ShippedGame {
  public:
    using Properties = Vantor::GlobalProperties;

    explicit OutdoorsGame(const std::string& room)
        : ShippedGame({.Content = PROJECT_FOLDER "/tests/content/Outdoors"}) {
        if (!NewGame()) throw std::runtime_error("The game did not start");
        Run(1);
        GoTo(room);
    }

    void GoTo(const std::string& room) {
        Tovrik::Wrenfold::Navigation::Find(room)->ChangeToNavigation();
        Run(1);
    }
    template <class T>
    static Engine::Ref<T> The() {
        return Engine::FindComponent<T>();
    }
    static auto Belongings() { return Tovrik::Wrenfold::Model::GameInventory::OfPlayer(); }
    /// Of the period, from 1.
    static int TimeUnit() { return Properties::Get<int>("MinorPeriod"); }
};
