#include "game/register_game.h"

#include "framework/events/register_events.h"
#include "framework/rules/register_rules.h"
#include "game/day/register_day.h"

namespace Tovrik::Wrenfold {

void RegisterGame() {
    Vantor::RegisterRules();
    Vantor::RegisterEvents();
    RegisterDay();
}

}  // namespace Tovrik::Wrenfold
