#pragma once

#include "framework/core/managed_behaviour.h"

/// The console's commands for days and periods, inventories, the child's model, pages and conditions. They last as long
/// as the game that they were registered for; docs/tools.md lists them.
class ConsoleCustomCommands : public Vantor::ManagedBehaviour {
  public:
    // Each is given the text behind the command's name, and gives the reply.
    static std::string ChangeDay(const std::string& argument);
    static std::string GetInventory(const std::string& name);
    static std::string ListMandatory(const std::string&);
    static std::string SetMajor(const std::string& argument);
    static std::string ClearCurrentMandatory(const std::string&);
    static std::string ClearAllMandatory(const std::string&);
    static std::string PlayMotion(const std::string& name);
    static std::string SetPuppetParam(const std::string& argument);
    static std::string SpawnPage(const std::string& name);
    static std::string Evaluator(const std::string& argument);
    static std::string NextDay(const std::string&);
    static std::string PreviousDay(const std::string&);
    static std::string CancelDialogue(const std::string&);
    static std::string ChangeChild(const std::string& name);

  protected:
    void OnGameLoaded() override;
};
