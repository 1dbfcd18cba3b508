/*
 * Makes the debugger's components and the test components known to the engine's type registry in
 * one call, then starts the debug options.
 */
#include "tools/debugger/register_debugger.h"

#include "engine/types/type_builder.h"
#include "tools/debugger/activate_bug_reporter.h"
#include "tools/debugger/debug_functions.h"
#include "tools/debugger/debug_options.h"
#include "tools/debugger/debugger_extension.h"
#include "tools/debugger/inspection_tools.h"
#include "tools/debugger/test_motions_both_children.h"
#include "tools/debugger/test_probes.h"
#include "tools/debugger/test_starts.h"

namespace Tovrik::Wrenfold {

void RegisterDebuggerTools() {
    Engine::Register<DebuggerExtension, ActivateBugReporter, DebugFunctions, DebugFunctionsGUI>();
    // ShowInTestCase is listed beside its base HideInRelease, since each type has its own entry.
    Engine::Register<VisualDebugger, SceneDebugger, ShopTester, HideInRelease, ShowInTestCase, LowMemoryLogger>();
    Engine::Register<StartTestCase, TestStart, TestMotionsBothChildren>();
    Engine::Register<TestAlignment, TestArrange, TestHash, TestCompression, TestScale, TestSpriteRendering>();
    // Runs last, when the types above are already registered.
    DebugOptions::OnStartup();
}

}  // namespace Tovrik::Wrenfold
