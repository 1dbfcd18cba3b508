#include "tools/register_tools.h"

#include "tools/console/register_console.h"
#include "tools/debugger/register_debugger.h"
#include "tools/editor/register_editor.h"

namespace Tovrik::Wrenfold {

void RegisterTools() {
    RegisterConsole();
    RegisterDebuggerTools();
    RegisterEditor();
}

}  // namespace Tovrik::Wrenfold
