#pragma once

#include <string>

#include "framework/events/game_events/game_event.h"

namespace Tovrik::Wrenfold::Model {

/// Notes which set of clothes is the active one: "Normal", "Birthday" or "Misc".
class ClothesEvent : public Vantor::Events::GameEvent {
  public:
    std::string ClothesToEquip;

    /// Any other set is reported.
    bool CanInvoke() const override;

    template <class Type>
    static void Describe(Type& type) {
        GameEvent::Describe(type);
        type.Field("Clothes to equip", &ClothesEvent::ClothesToEquip);
    }

  protected:
    void OnInitialise() override;
    bool InvokeInternal() override;
};

}  // namespace Tovrik::Wrenfold::Model
