#include "tools/register_tools.h"

#include "tools/console/register_console.h"

namespace Tovrik::Wrenfold {

void RegisterTools() { RegisterConsole(); }

}  // namespace Tovrik::Wrenfold
