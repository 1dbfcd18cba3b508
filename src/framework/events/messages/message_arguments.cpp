#include "framework/events/messages/message_arguments.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/core/runtime.h"

namespace Vantor::Events {

const std::any& MessageArguments::At(std::size_t index) const {
    if (index < _values.size()) return _values[index];
    throw std::out_of_range(fmt::format("The message has no argument {}, there are {}", index, _values.size()));
}

void MessageArguments::ThrowMismatch(std::size_t index, const std::type_info& expected) const {
    throw std::invalid_argument(fmt::format("Argument {} of the message is of type {} and not {}", index,
                                            TypeNameOf(_values[index].type()), TypeNameOf(expected)));
}

std::string MessageArguments::TypeNameOf(const std::type_info& type) {
    if (type == typeid(std::string)) return "text";
    const std::string& name = Engine::Runtime::Current().Types.Of(type).Name();
    constexpr std::string_view reference = "Engine.Ref<";
    return name.starts_with(reference) ? name.substr(reference.size(), name.size() - reference.size() - 1) : name;
}

}  // namespace Vantor::Events
