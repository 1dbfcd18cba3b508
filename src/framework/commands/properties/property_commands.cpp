#include "framework/commands/properties/property_commands.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor::Commands {

AbstractGamePropertyCommand::AbstractGamePropertyCommand(std::shared_ptr<GameProperty> property)
    : _property(property ? std::move(property) : std::make_shared<GameProperty>()) {
    if (!_property->IsSet()) _property->Process();
}

std::shared_ptr<GameProperty> AbstractGamePropertyCommand::Copy() const {
    return std::make_shared<GameProperty>(*_property);
}

void SetGamePropertyCommand::RunInternal() { GlobalProperties::Set(Copy()); }

void AddGamePropertyCommand::RunInternal() { GlobalProperties::Add(Copy()); }

void ToggleGamePropertyCommand::RunInternal() { GlobalProperties::Toggle(_property->Name()); }

bool SetBoolPropertyCommand::CanRun() {
    if (GlobalProperties::Contains(_propertyName)) return true;
    Log::Error("Can't set property " + _propertyName + " since the name doesn't exist");
    return false;
}

void SetBoolPropertyCommand::RunInternal() { GlobalProperties::Set(_propertyName, _value); }

}  // namespace Vantor::Commands
