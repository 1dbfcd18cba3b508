#pragma once

#include <map>
#include <vector>

#include "presentation/panels/abstract_named_panel.h"

/// A screen of the front end. Its panel name is the name of its object.
class Menu : public Vantor::AbstractNamedPanel {};

/// Menus of which one is open at a time. Each request tells whether a switch has begun; one that comes during a switch
/// is dropped.
class MenuManager : public Vantor::ManagedBehaviour {
  public:
    virtual void OpenPrimaryMenu() { OpenMenu(_firstMenu->GameObjectName()); }
    bool OpenMenu(const std::string& name);
    bool OpenMenuInstant(const std::string& name);
    bool OpenMenu();
    /// The one from which the player came to the one that is open.
    bool OpenMenuBefore();
    /// Only the one that is open.
    bool CloseMenu(const std::string& name);
    bool CloseMenu();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_firstMenu", &MenuManager::_firstMenu)
            .Field("_menus", &MenuManager::_menus)
            .Operation("OpenPrimaryMenu", &MenuManager::OpenPrimaryMenu)
            .template Operation<bool(const std::string&)>("OpenMenu", &MenuManager::OpenMenu)
            .template Operation<bool()>("OpenMenu", &MenuManager::OpenMenu)
            .Operation("OpenMenuInstant", &MenuManager::OpenMenuInstant)
            .template Operation<bool(const std::string&)>("CloseMenu", &MenuManager::CloseMenu)
            .template Operation<bool()>("CloseMenu", &MenuManager::CloseMenu);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnReset() override;
    bool IsSwitching() const { return _isInTransition; }

    Engine::Ref<Menu> _firstMenu;

  private:
    /// None, which is an error, when there is no such menu or a switch is running.
    Engine::Ref<Menu> MenuToSwitch(const std::string& name);
    bool HasCurrentMenu();
    void StartSwitch(Engine::Ref<Menu> next);
    void RememberWayTo(const Engine::Ref<Menu>& next);
    Engine::Task Switch(Engine::Ref<Menu> next);
    static Engine::Task Transition(Engine::Ref<Menu> menu, bool isEnabled);

    /// Without any, all below its object.
    std::vector<Engine::Ref<Menu>> _menus;
    std::map<std::string, Engine::Ref<Menu>> _menuLookup;
    bool _isInTransition = false;
    Engine::Ref<Menu> _previous, _current;
    /// From the primary menu to the one that is open, without that.
    std::vector<Engine::Ref<Menu>> _way;
};
