#pragma once

#include "framework/rules/collections/game_rules.h"

namespace Tovrik::Wrenfold {

/// The rules of this game: days, activities, rooms, items, traits, chapters. They are loaded after the framework's
/// rules and the global properties. `WrenfoldRules::Get<Model::Activity>("Bake")`.
class WrenfoldRules : public Vantor::GameRules<WrenfoldRules> {
  public:
    WrenfoldRules();

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Tovrik::Wrenfold
