#pragma once

#include <string>

#include "framework/events/game_events/event_condition.h"
#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"

namespace Tovrik::Wrenfold {

namespace Model {
class Activity;
}

class IWaitForCondition : public virtual Vantor::Storage::IStorage {
  public:
    virtual const Vantor::Events::EventCondition& Condition() const = 0;
    /// What may run while the day waits; "NotSet" for nothing.
    virtual const std::string& RelatedActivityName() const = 0;
    /// Where the player is pointed meanwhile.
    virtual const std::string& RelatedSceneName() const = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(::Model::DataModelAttribute{.Dependencies = {&Engine::TypeOf<Model::Activity>()}});
    }
};

/// What the mandatory entry "*Name" waits for.
class WaitForCondition : public Vantor::Storage::AbstractRule, public virtual IWaitForCondition {
  public:
    const Vantor::Events::EventCondition& Condition() const override { return _condition; }
    const std::string& RelatedActivityName() const override { return _relatedActivityName; }
    const std::string& RelatedSceneName() const override { return _relatedSceneName; }

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Field("Condition", &WaitForCondition::_condition)
            .Field("RelatedActivityName", &WaitForCondition::_relatedActivityName)
            .Field("RelatedSceneName", &WaitForCondition::_relatedSceneName);
    }

  protected:
    void OnInitialise() override {
        if (_relatedActivityName.empty()) _relatedActivityName = "NotSet";
    }
    void OnPreProcess() override { _condition.PreProcess(); }
    void OnProcess() override { _condition.Process(); }

  private:
    Vantor::Events::EventCondition _condition;
    std::string _relatedActivityName, _relatedSceneName;
};

}  // namespace Tovrik::Wrenfold
