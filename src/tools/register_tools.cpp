#include "tools/register_tools.h"

#include "tools/console/register_console.h"
#include "tools/debugger/register_debugger.h"

namespace Tovrik::Wrenfold {

void RegisterTools() {
    RegisterConsole();
    RegisterDebuggerTools();
}

}  // namespace Tovrik::Wrenfold
