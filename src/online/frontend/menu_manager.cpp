/*
 * Switches between menus by name so that one is open at a time. A request passes MenuToSwitch,
 * which finds the menu and drops the request while a switch runs. StartSwitch then updates the way
 * back and starts the Switch task, which closes the old menu before it opens the new one.
 * OpenMenuInstant does the same within one call, without the task. The lookup is filled in
 * OnAwake, so requests by name find nothing before that.
 */
#include "online/frontend/menu_manager.h"

#include "framework/core/game.h"
#include "framework/core/log.h"

void MenuManager::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (_menus.empty()) OnReset();
    // Of two menus with the same name the first stays in the lookup, because emplace does not
    // overwrite.
    for (const Engine::Ref<Menu>& menu : _menus)
        if (menu) _menuLookup.emplace(menu->Name(), menu);
}

void MenuManager::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register(*this);
}

// Closed menus are inactive, so a search without them would miss most screens.
void MenuManager::OnReset() { _menus = GameObject()->GetComponentsInChildren<Menu>(Engine::Search::WithInactive); }

bool MenuManager::OpenMenu(const std::string& name) {
    const Engine::Ref<Menu> next = MenuToSwitch(name);
    if (!next || next == _current) return false;
    StartSwitch(next);
    return true;
}

bool MenuManager::OpenMenuInstant(const std::string& name) {
    const Engine::Ref<Menu> next = MenuToSwitch(name);
    if (!next || next == _current) return false;
    // Has to come before the exchange, since it stores the menu that is still in _current.
    RememberWayTo(next);
    _previous = std::exchange(_current, next);
    if (_previous) _previous->DisableInstant();
    next->EnableInstant();
    return true;
}

bool MenuManager::OpenMenu() { return HasCurrentMenu() && OpenMenu(_current->GameObjectName()); }

// The target is already on the way, so RememberWayTo shortens the way instead of adding the menu
// being left.
bool MenuManager::OpenMenuBefore() { return !_way.empty() && OpenMenu(_way.back()->GameObjectName()); }

bool MenuManager::CloseMenu(const std::string& name) {
    if (!MenuToSwitch(name) || !HasCurrentMenu()) return false;
    if (_current->Name() != name) {
        Vantor::Log::Error("Menu " + name + " is not currently open. Current menu is: " + _current->GameObjectName());
        return false;
    }
    StartSwitch(nullptr);
    return true;
}

bool MenuManager::CloseMenu() { return HasCurrentMenu() && CloseMenu(_current->GameObjectName()); }

Engine::Ref<Menu> MenuManager::MenuToSwitch(const std::string& name) {
    auto found = _menuLookup.find(name);
    if (found == _menuLookup.end()) Vantor::Log::Error("UI", "No menu called: " + name);
    else if (_isInTransition) Vantor::Log::Error("UI", "Already changing menu, ignoring click", this);
    else return found->second;
    return nullptr;
}

bool MenuManager::HasCurrentMenu() {
    if (!_current) Vantor::Log::Error("There is no current menu", this);
    return static_cast<bool>(_current);
}

// With A as first menu, A to B gives [A] and B to C gives [A, B]. Going back to B cuts from B on
// and leaves [A]; opening A empties the way.
void MenuManager::RememberWayTo(const Engine::Ref<Menu>& next) {
    const auto known = next == _firstMenu ? _way.begin() : std::ranges::find(_way, next);
    if (next != _firstMenu && known == _way.end() && _current) _way.push_back(_current);
    else _way.erase(known, _way.end());
}

void MenuManager::StartSwitch(Engine::Ref<Menu> next) {
    // Closing without a successor leaves the way as it is, so OpenMenuBefore still works
    // afterwards.
    if (next) RememberWayTo(next);
    _previous = _current;
    // The switch may put this object to sleep, and has to go on.
    Vantor::Game::Instance()->StartTask(Switch(next));
}

Engine::Task MenuManager::Switch(Engine::Ref<Menu> next) {
    _isInTransition = true;
    if (_previous) co_await Transition(_previous, false);
    if (next) co_await Transition(next, true);
    _isInTransition = false;
    // Set only after both transitions; until then _current is still the old menu.
    _current = next;
}

Engine::Task MenuManager::Transition(Engine::Ref<Menu> menu, bool isEnabled) {
    if (!menu) co_return Vantor::Log::Error("UI", "Menu is null");
    // Used as a duration in seconds; at 0 the wait is skipped.
    const float seconds = menu->TransitionSpeed();
    menu->SetEnabled(isEnabled);
    if (seconds != 0) co_await Engine::Seconds(seconds);
}
