#pragma once

#include <memory>
#include <string>

#include "engine/core/callback.h"
#include "engine/core/task.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Engine {
class SceneObject;
}

namespace Vantor {
class AbstractPanel;
}

namespace Vantor::Notifications {

class CancellationToken;
class INotificationConfig;

using TypeRule = std::shared_ptr<INotificationConfig>;
using OnComplete = Engine::Callback<void(TypeRule)>;
using Token = std::shared_ptr<CancellationToken>;

/// How one kind of notification is shown.
class INotificationConfig : public virtual Storage::IStorage, public virtual IPriority {
  public:
    /// The name of the modal panel that shows this kind.
    virtual const std::string& Panel() const = 0;
    /// Shows the content of that rule, and ends the notification with `onComplete` or the token's `Cancel`.
    virtual Engine::Task ShowNotification(Engine::Ref<AbstractPanel> panel, std::string ruleName, OnComplete onComplete,
                                          Token token) = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor::Notifications
