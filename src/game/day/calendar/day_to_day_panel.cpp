#include "game/day/calendar/day_to_day_panel.h"

#include "framework/core/game.h"

void DayToDayPanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Vantor::Game::Register(*this);
    Vantor::Game::RegisterByName(*this);
}

void DayToDayPanel::WaitForBehaviourTasks(Engine::Ref<ManagedBehaviour> behaviour) {
    _tasksRunners.push_back(behaviour);
    if (!_waiting.Running()) _waiting = StartTaskOutside(WaitForAll());
}

void DayToDayPanel::SetEnabled(bool value) {
    if (_waiting.Running()) _delayedValue = value;
    else AbstractNamedPanel::SetEnabled(value);
}

// A hidden panel has no frames.
Engine::Task DayToDayPanel::WaitForAll() {
    const Engine::Ref<DayToDayPanel> self = this;
    do {
        co_await Engine::NextFrame();
        if (!self) co_return;
        std::erase_if(_tasksRunners, [](const auto& runner) { return !runner; });
    } while (!_tasksRunners.empty());
    _waiting = {};
    if (const std::optional<bool> value = std::exchange(_delayedValue, std::nullopt)) SetEnabled(*value);
}
