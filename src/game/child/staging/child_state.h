#pragma once

#include <string>

#include "framework/core/log.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "game/day/away_state.h"

namespace Tovrik::Wrenfold {

/// How the child is shown at a place.
class ChildState : public Vantor::Storage::AbstractRule {
  public:
    std::string Place;
    Model::AwayState State = Model::AwayState::Available;
    int Priority = 0;
    bool ShowBody = false;

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute())
            .Field("Place", &ChildState::Place)
            .Field("State", &ChildState::State)
            .Field("Priority", &ChildState::Priority)
            .Field("ShowBody", &ChildState::ShowBody);
    }

  protected:
    void OnPreProcess() override {
        if (Place.empty()) Vantor::Log::Error("ChildState", "A Place name must be defined for the ChildState" + Name());
    }
};

}  // namespace Tovrik::Wrenfold
