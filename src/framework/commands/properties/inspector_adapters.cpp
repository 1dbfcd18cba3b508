#include "framework/commands/properties/inspector_adapters.h"

#include "engine/types/type_builder.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {

const Engine::TypeInfo* AbstractGamePropertyInspectorAdapter::Type() const {
    if (_type != PropertyType::Enum) return Value().Type();
    auto property = GlobalProperties::Instance().GetGameProperty(_name, false);
    return property ? property->Type() : nullptr;
}

PropertyValue AbstractGamePropertyInspectorAdapter::Value() const {
    switch (_type) {
        case PropertyType::Integer:
            return _intValue;
        case PropertyType::Decimal:
            return _floatValue;
        case PropertyType::Text:
            return _stringValue;
        case PropertyType::Enum:
            return _enumStringValue;
        case PropertyType::Boolean:
            return _boolValue;
    }
    Refuse("Property", "Type '{}' is not implemented yet", Engine::NameOf(_type));
    return {};
}

}  // namespace Vantor
