#include "tools/proofreading/condition_proof.h"

#include <fmt/format.h>

#include "engine/types/text.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "tools/dev_tool.h"

namespace Tovrik::Wrenfold {

using Vantor::ConditionalOperator;
using Vantor::PropertyType;

std::string WhyItNeverHolds(const Vantor::GamePropertyCondition& condition) {
    const auto property = Vantor::GlobalProperties::Instance().GetGameProperty(condition.Name(), false);
    if (!property || !property->Type()) return "";
    const ConditionalOperator op = condition.Operator();
    if (op == ConditionalOperator::None)
        return "this condition needs an \"Operator\", such as Equal: it never holds without one";

    const bool isMember = property->Value().Is(PropertyType::Enum);
    // A member may be written as a text; an empty one stands for the first.
    const std::string* text = isMember ? condition.Value().As<std::string>() : nullptr;
    if (text && !text->empty() && !condition.Value().ConvertedTo(*property->Type()))
        return fmt::format(
            "this condition never holds: {} has no value {}", property->Name(),
            Engine::WithClosest(*text, Engine::ClosestName(*text, DevTool::MemberNames(*property->Type()))));
    if (!text && property->Type() != condition.Type())
        return fmt::format(
            "this condition never holds: {} is of the type {}, and what it is compared with of the type {}",
            property->Name(), property->TypeAliasName(), condition.TypeAliasName());
    const bool isOrder = op != ConditionalOperator::Equal && op != ConditionalOperator::Unequal;
    return isOrder && (isMember || property->Value().Is(PropertyType::Boolean))
               ? fmt::format("this condition never holds: {} can only be Equal or Unequal", property->Name())
               : "";
}

}  // namespace Tovrik::Wrenfold
