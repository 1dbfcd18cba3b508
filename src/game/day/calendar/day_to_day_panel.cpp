#include "game/day/calendar/day_to_day_panel.h"

#include "framework/core/game.h"

void DayToDayPanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Vantor::Game::Register(*this);
    Vantor::Game::RegisterByName(*this);
}

void DayToDayPanel::WaitForBehaviourTasks(Engine::Ref<ManagedBehaviour> behaviour) {
    _hasTasks = true;
    _tasksRunners.push_back(behaviour);
}

void DayToDayPanel::SetEnabled(bool value) {
    if (_hasTasks) _delayedValue = value;
    else AbstractNamedPanel::SetEnabled(value);
}

void DayToDayPanel::EngineFrame() {
    std::erase_if(_tasksRunners, [](const auto& runner) { return !runner; });
    if (!_hasTasks || !_tasksRunners.empty()) return;
    _hasTasks = false;
    if (const std::optional<bool> value = std::exchange(_delayedValue, std::nullopt)) SetEnabled(*value);
}
