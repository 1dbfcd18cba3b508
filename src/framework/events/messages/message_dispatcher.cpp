#include "framework/events/messages/message_dispatcher.h"

#include <fmt/format.h>

#include <stdexcept>

#include "engine/core/runtime.h"
#include "framework/core/log.h"

namespace Vantor::Events {

const std::string& BaseMessageDispatcher::TypeName() const {
    return Engine::Runtime::Current().Types.Of(typeid(*this)).Name();
}

void BaseMessageDispatcher::Dispatch(const IMessageDispatchGroup* group, const MessageArguments& arguments) {
    if (group) Dispatch(group->GameObjects(), arguments);
    else Log::Error("Messenger", "'MessageDispatchGroup' object was null.");
}

void BaseMessageDispatcher::Dispatch(const Engine::Ref<Engine::SceneObject>& target,
                                     const MessageArguments& arguments) {
    Dispatch(GameObjects{target}, arguments);
}

void BaseMessageDispatcher::Dispatch(const GameObjects& targets, const MessageArguments& arguments) {
    try {
        ForEachLiving(targets, [&](const Engine::SceneObject& target) { DispatchInternal(target, arguments); });
    } catch (const std::exception& exception) {
        Log::Error("Messenger",
                   fmt::format("Failed to execute event message - event parameters were incorrect for message: {}. "
                               "Exception follows:\n{}\n",
                               TypeName(), exception.what()));
    }
}

bool BaseMessageDispatcher::ValidateMessageArg(const MessageArguments& arguments, std::size_t index,
                                               const std::type_info& expectedType) const {
    std::string mismatch =
        "has NO arguments! When it was supposed to have at least" + std::to_string(index) + " of type: ";
    if (arguments.Count() > 0) {
        const std::any& value = arguments.At(index);
        if (value.type() == expectedType) return true;
        if (!value.has_value()) throw std::invalid_argument(fmt::format("Argument {} of the message is empty", index));
        mismatch = fmt::format("argument [{}] had type-mismatch '{}'! Expected type: ", index,
                               MessageArguments::TypeNameOf(value.type()));
    }
    Log::ErrorOnce("Messenger", fmt::format("{}.TypeError.ArgNum:{}", TypeName(), index),
                   fmt::format("Wrong Message Type! Message : {} {}{}", TypeName(), mismatch,
                               MessageArguments::TypeNameOf(expectedType)));
    return false;
}

}  // namespace Vantor::Events
