#pragma once

#include "framework/commands/abstract_command_handler.h"
#include "online/frontend/menu_manager.h"

/// Opens a menu of the nearest manager above, or leads one step back.
class ChangeMenu : public Engine::Component {
  public:
    void Run();

    void EngineCreated() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_menu", &ChangeMenu::_menu)
            .Field("_changeInstantly", &ChangeMenu::_changeInstantly)
            .Operation("Run", &ChangeMenu::Run);
    }

  private:
    /// Without one, the menu on its own object; without that, the one from which the player came.
    Engine::Ref<Menu> _menu;
    bool _changeInstantly = false;
    Engine::Ref<MenuManager> _menuManager;
};

enum class MenuCommandType { OpenPrimary };

/// Opens the primary menu.
class MenuCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    MenuCommand() { RunCommand("None"); }

    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_manager", &MenuCommand::_manager).Field("_commandType", &MenuCommand::_commandType);
    }

  protected:
    void RunInternal() override { _manager->OpenPrimaryMenu(); }

  private:
    Engine::Ref<MenuManager> _manager;
    MenuCommandType _commandType = MenuCommandType::OpenPrimary;
};

class MainMenuOverlayHandler : public Vantor::ManagedBehaviour {
  public:
    void ShowMainMenuOverlay();
    void HideMainMenuOverlay();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("ShowMainMenuOverlay", &MainMenuOverlayHandler::ShowMainMenuOverlay)
            .Operation("HideMainMenuOverlay", &MainMenuOverlayHandler::HideMainMenuOverlay);
    }
};
