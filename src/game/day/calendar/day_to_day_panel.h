#pragma once

#include <optional>
#include <vector>

#include "presentation/panels/abstract_named_panel.h"

/// A panel that neither comes nor goes while other components have work left; the last request waits for them.
class DayToDayPanel : public Vantor::AbstractNamedPanel {
  public:
    void WaitForBehaviourTasks(Engine::Ref<ManagedBehaviour> behaviour);
    /// One that is destroyed has yielded too.
    void YieldBehaviourTasks(Engine::Ref<ManagedBehaviour> behaviour) { std::erase(_tasksRunners, behaviour); }
    using AbstractNamedPanel::SetEnabled;
    void SetEnabled(bool value) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Operation("WaitForBehaviourTasks", &DayToDayPanel::WaitForBehaviourTasks)
            .Operation("YieldBehaviourTasks", &DayToDayPanel::YieldBehaviourTasks);
    }

  protected:
    void OnRegister() override;
    void OnEnabled() override {}
    void OnDisabled() override {}

  private:
    Engine::Task WaitForAll();

    std::vector<Engine::Ref<ManagedBehaviour>> _tasksRunners;
    Engine::TaskHandle _waiting;
    std::optional<bool> _delayedValue;
};
