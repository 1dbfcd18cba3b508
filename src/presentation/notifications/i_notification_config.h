#pragma once

#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor::Notifications {

/// How one kind of notification is shown.
class INotificationConfig : public virtual Storage::IStorage {
  public:
    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute());
    }
};

}  // namespace Vantor::Notifications
