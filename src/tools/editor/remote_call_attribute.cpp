#include "tools/editor/remote_call_attribute.h"

namespace Vantor {

std::any RemoteCallAttribute::CallMethod(const Engine::Ref<Engine::SceneObject>& target, std::string_view methodName,
                                         const Arguments& arguments) {
    if (!target) return {};
    const auto fits = [](const std::type_info* parameter, const std::any& given) { return *parameter == given.type(); };
    for (Engine::Component* component : target->Components()) {
        const auto* marked = component->Type().Mark<RemoteCallAttribute>();
        if (!marked) continue;
        for (const Method& method : marked->_methods)
            if (method.Name == methodName && std::ranges::equal(method.Parameters, arguments, fits))
                return method.Call(*component, arguments);
    }
    return {};
}

}  // namespace Vantor
