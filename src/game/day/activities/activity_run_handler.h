#pragma once

#include <string>

#include "framework/commands/handlers/abstract_handler.h"

namespace Tovrik::Wrenfold {

/// Runs its commands when an activity has run: the one of a name, or any with a label.
class ActivityRunHandler : public Vantor::AbstractHandler {
  public:
    void OnActivityRun(const std::string& activityName);

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("isLabel", &ActivityRunHandler::_isLabel)
            .Field("_activityName", &ActivityRunHandler::_activityName)
            .Field("_labelName", &ActivityRunHandler::_labelName);
    }

  protected:
    void OnStart() override;

  private:
    bool _isLabel = false;
    std::string _activityName, _labelName;
};

}  // namespace Tovrik::Wrenfold
