#pragma once

#include <memory>
#include <string>

#include "framework/commands/handlers/abstract_handler.h"
#include "framework/rules/properties/game_property_condition.h"

namespace Vantor {

/// Runs its list if the global property `_name` passes its condition, or there is none. A property that does not exist
/// passes no condition.
class AbstractPropertyHandler : public AbstractHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("_name", &AbstractPropertyHandler::_name)
            .Field("_condition", &AbstractPropertyHandler::_condition)
            .Field("_is", &AbstractPropertyHandler::_is);
    }

  protected:
    void BuildCondition();
    bool Passes(const GameProperty* property) const;

    std::string _name;

  private:
    ConditionalOperator _condition = ConditionalOperator::None;
    GamePropertyConditionalValue _is;
    std::shared_ptr<GamePropertyCondition> _conditional;
};

/// Once, on its first frame.
class CheckPropertyOnStartHandler : public AbstractPropertyHandler {
  protected:
    virtual void CheckProperty(const GameProperty* property);
    void OnStart() override;
};

/// When play begins, or on its first frame if that is later, and at each change of the property.
class PropertyChangedHandler : public AbstractPropertyHandler {
  public:
    /// After the list.
    PropertyChangedEvent PropertyChanged;

    template <class Type>
    static void Describe(Type& type) {
        AbstractPropertyHandler::Describe(type);
        type.Field("PropertyChanged", &PropertyChangedHandler::PropertyChanged);
    }

  protected:
    virtual void OnPropertyChanged(GameProperty& property);

    void OnAwake() override;
    void OnStart() override;
    void OnGameLoaded() override;

  private:
    void Observe();
};

}  // namespace Vantor
