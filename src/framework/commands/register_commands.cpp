#include "framework/commands/register_commands.h"

#include "framework/commands/handlers/register_handlers.h"

namespace Vantor {

void RegisterCommands() { RegisterHandlers(); }

}  // namespace Vantor
