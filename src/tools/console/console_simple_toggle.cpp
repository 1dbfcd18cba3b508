#include "tools/console/console_simple_toggle.h"

#include "engine/core/scene_object.h"

void ConsoleSimpleToggle::ActivateConsole() {
    consoleObject->Active(!consoleObject->Active());
    if (consoleObject->Active()) input->Select();
}
