#include "framework/commands/i_goal.h"

#include <stdexcept>

#include "engine/types/type_info.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

const std::string NoCategory;

}  // namespace

GoalState IGoal::State() const { ThrowNotImplemented("State"); }

void IGoal::Override(IGoal&) { ThrowNotImplemented("Override"); }

void IGoal::Cancel() { ThrowNotImplemented("Cancel"); }

const std::string& IGoal::Category() const { return NoCategory; }

bool IGoal::IsInCategory(std::string_view category) const {
    return StringExtensions::EqualsInvariant(Category(), category);
}

void IGoal::ThrowNotImplemented(std::string_view operation) const {
    throw std::logic_error(
        fmt::format("{} is not implemented for {}", operation, Engine::Types().Of(typeid(*this)).Name()));
}

}  // namespace Vantor
