#pragma once

#include <string>

#include "framework/commands/command_behaviour.h"

// What the buttons of the main menu are wired to.

/// Back into the game behind the menu, or else into the autosave.
class ContinueGame : public Engine::Component {
  public:
    void Run();

    template <class Type>
    static void Describe(Type& type) {
        type.Operation("Run", &ContinueGame::Run);
    }
};

/// Into the save that was made when a chapter began.
class ContinueGameFromChapter : public Engine::Component {
  public:
    std::string ChapterName;

    void Run();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ChapterName", &ContinueGameFromChapter::ChapterName)
            .Operation("Run", &ContinueGameFromChapter::Run);
    }
};

/// For the next new game.
class ChoseChild : public Vantor::ManagedBehaviour {
  public:
    void AdoptOrvel();
    void AdoptSanvi();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("AdoptOrvel", &ChoseChild::AdoptOrvel).Operation("AdoptSanvi", &ChoseChild::AdoptSanvi);
    }
};

class BackToMenu : public Vantor::ManagedBehaviour {
  public:
    /// The game goes on existing behind it.
    void GoBackToMenu();
    void GoBackToMenuAndCloseGameSession();
    void GoBackToMenuAfterLanguageLoad();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("GoBackToMenu", &BackToMenu::GoBackToMenu)
            .Operation("GoBackToMenuAndCloseGameSession", &BackToMenu::GoBackToMenuAndCloseGameSession)
            .Operation("GoBackToMenuAfterLanguageLoad", &BackToMenu::GoBackToMenuAfterLanguageLoad);
    }

  private:
    void OnLanguageLoaded();
};

class GoBackToMenuCommand : public Vantor::Commands::CommandBehaviour {
  public:
    void Run() override;
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    template <class Type>
    static void Describe(Type& type) {
        CommandBehaviour::Describe(type);
        type.Field("_endSession", &GoBackToMenuCommand::_endSession).Field("Name", &GoBackToMenuCommand::_name);
    }

  private:
    bool _endSession = false;
    std::string _name;
};
