#include "game/register_game.h"

#include "dialogue/register_dialogue.h"
#include "framework/commands/register_commands.h"
#include "framework/core/register_core.h"
#include "framework/events/register_events.h"
#include "framework/rules/register_rules.h"
#include "framework/util/register_util.h"
#include "game/child/register_child.h"
#include "game/commands/register_commands.h"
#include "game/day/register_day.h"
#include "game/screens/register_screens.h"
#include "game/world/register_world.h"
#include "online/register_online.h"
#include "port/register_port.h"
#include "presentation/register_presentation.h"
#include "tools/register_tools.h"

namespace Tovrik::Wrenfold {

void RegisterGame() {
    Vantor::RegisterUtil();
    Vantor::RegisterCore();
    Vantor::RegisterRules();
    Vantor::RegisterEvents();
    Vantor::RegisterCommands();
    Vantor::RegisterPresentation();
    Vantor::RegisterDialogue();
    RegisterDay();
    RegisterChild();
    RegisterWorld();
    RegisterScreens();
    RegisterGameCommands();
    RegisterOnline();
    RegisterTools();
    Port::RegisterPort();
}

}  // namespace Tovrik::Wrenfold
