#include "game/register_game.h"

#include "framework/core/register_core.h"
#include "framework/events/register_events.h"
#include "framework/rules/register_rules.h"
#include "framework/util/register_util.h"
#include "game/day/register_day.h"

namespace Tovrik::Wrenfold {

void RegisterGame() {
    Vantor::RegisterUtil();
    Vantor::RegisterCore();
    Vantor::RegisterRules();
    Vantor::RegisterEvents();
    RegisterDay();
}

}  // namespace Tovrik::Wrenfold
