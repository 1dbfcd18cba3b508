/*
 * Flips the console panel between shown and hidden, selects its text input on opening, and tells
 * whether the debugger or its report sheet is visible.
 */
#include "tools/console/console_simple_toggle.h"

#include "engine/core/scene_object.h"
#include "engine/debugger/debugger.h"

void ConsoleSimpleToggle::ActivateConsole() {
    consoleObject->Active(!consoleObject->Active());
    if (consoleObject->Active()) input->Select();
}

bool ConsoleSimpleToggle::IsDebuggerActive() {
    const Engine::Debugger& debugger = Engine::Debugger::Current();
    return debugger.IsVisible() || debugger.IsReportSheetVisible();
}
