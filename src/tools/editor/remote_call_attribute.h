#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/scene_object.h"

namespace Vantor {

/// Marks methods of a component that may be called by name, with any arguments and a result:
///
///     type.Mark(RemoteCallAttribute().On("Ring", &Bell::Ring));
class RemoteCallAttribute {
  public:
    using Arguments = std::vector<std::any>;

    /// Calls the first such method among the object's components that takes exactly these types. Empty when there is
    /// none, or it gives nothing.
    static std::any CallMethod(const Engine::Ref<Engine::SceneObject>& target, std::string_view methodName,
                               const Arguments& arguments = {});

    template <class TResult, class TComponent, class... TParameters>
    RemoteCallAttribute& On(std::string name, TResult (TComponent::*method)(TParameters...)) {
        const auto call = [method](Engine::Component& component, const Arguments& arguments) {
            return [&]<std::size_t... I>(std::index_sequence<I...>) -> std::any {
                const auto invoke = [&] {
                    return (dynamic_cast<TComponent&>(component).*
                            method)(std::any_cast<std::decay_t<TParameters>>(arguments[I])...);
                };
                if constexpr (std::is_void_v<TResult>) return invoke(), std::any();
                else return invoke();
            }(std::index_sequence_for<TParameters...>());
        };
        _methods.push_back({std::move(name), {&typeid(TParameters)...}, call});
        return *this;
    }

  private:
    struct Method {
        std::string Name;
        std::vector<const std::type_info*> Parameters;
        std::function<std::any(Engine::Component&, const Arguments&)> Call;
    };

    std::vector<Method> _methods;
};

}  // namespace Vantor
