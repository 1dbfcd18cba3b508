/*
 * Declares the component that toggles the console's panel; its references come from the scene
 * description through Describe.
 */
#pragma once

#include "engine/core/component.h"
#include "engine/ui/controls/text_input.h"

/// Shows and hides the console's panel.
class ConsoleSimpleToggle : public Engine::Component {
  public:
    std::string toggleCMD;
    // Must be set before ActivateConsole is called, as must the input.
    Engine::Ref<Engine::SceneObject> consoleObject;
    Engine::Ref<Engine::TextInput> input;
    static constexpr bool consoleActive = false;

    void ActivateConsole();
    /// Never: the gamepad goes on working while somebody types.
    static bool IsAnyConsoleActive() { return false; }
    static bool IsDebuggerActive();

    // The strings are the names under which the members are registered, independent of the C++
    // names beside them.
    template <class Type>
    static void Describe(Type& type) {
        type.Field("toggleCMD", &ConsoleSimpleToggle::toggleCMD)
            .Field("consoleObject", &ConsoleSimpleToggle::consoleObject)
            .Field("input", &ConsoleSimpleToggle::input)
            .Operation("ActivateConsole", &ConsoleSimpleToggle::ActivateConsole);
    }
};
