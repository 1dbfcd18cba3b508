/*
 * Registers the three console component types with the engine in one call, so callers need none of
 * their headers.
 */
#include "tools/console/register_console.h"

#include "engine/types/type_builder.h"
#include "tools/console/console_custom_commands.h"
#include "tools/console/console_macros.h"
#include "tools/console/console_simple_toggle.h"

namespace Tovrik::Wrenfold {

void RegisterConsole() { Engine::Register<ConsoleCustomCommands, ConsoleMacros, ConsoleSimpleToggle>(); }

}  // namespace Tovrik::Wrenfold
