#pragma once

#include "framework/rules/collections/game_rules.h"

namespace Vantor {

/// The rules that any game has: events, goals, achievements, kinds of notification, languages, quality settings.
class FrameworkRules : public GameRules<FrameworkRules> {
  public:
    FrameworkRules();

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Vantor
