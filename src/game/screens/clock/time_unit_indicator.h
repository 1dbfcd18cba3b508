#pragma once

#include <memory>
#include <string>

#include "engine/ui/label.h"
#include "game/screens/clock/clock.h"
#include "game/world/items/rules/crafting_item.h"

/// Shows how far a piece of craft has come: "2/4".
class TimeUnitIndicator : public Vantor::ManagedBehaviour {
  public:
    /// Another kind of item is reported; none hides it.
    void UpdateGameItem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item);
    void OnGameitemRemoved() { GameObject()->Active(false); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("textContainer", &TimeUnitIndicator::_textContainer)
            .Operation("UpdateGameItem", &TimeUnitIndicator::UpdateGameItem)
            .Operation("OnGameitemRemoved", &TimeUnitIndicator::OnGameitemRemoved);
    }

  private:
    Engine::Ref<Engine::Label> _textContainer;
};

/// Names an activity and the clock that it costs time on. Scenes may carry it; it shows nothing.
class ActivityCostIndicator : public Vantor::ManagedBehaviour {
  public:
    std::string ActivityName;

    void StartPulse() {}
    void StopPulse() {}

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("ActivityName", &ActivityCostIndicator::ActivityName)
            .Field("_clock", &ActivityCostIndicator::_clock)
            .Operation("StartPulse", &ActivityCostIndicator::StartPulse)
            .Operation("StopPulse", &ActivityCostIndicator::StopPulse);
    }

  private:
    Engine::Ref<Clock> _clock;
};
