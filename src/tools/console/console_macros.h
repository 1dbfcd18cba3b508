#pragma once

#include "framework/core/managed_behaviour.h"

/// Gives the console a command for nearly every macro, and those that read and watch properties and rooms. They last as
/// long as the game that they were registered for.
class ConsoleMacros : public Vantor::ManagedBehaviour {
  public:
    /// Registers the commands before the game is loaded.
    std::string ForceLoad(const std::string&);

    /// Letter case does not count.
    static std::string GetPropertyValue(const std::string& name);
    /// Runs a macro as a dialogue would: "queue set Trust to 3".
    static std::string MacroQueue(const std::string& line);
    /// Logs each change of a property, a room or a group of rooms from now on.
    static std::string SubscribeToProperty(const std::string& name);

  protected:
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    void AddCommands();

    bool _hasLoaded = false;
};
