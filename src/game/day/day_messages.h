/*
 * Two messages that carry one string each, both built as a handler interface plus a message class;
 * on delivery the message class takes Arg1 out of the data and hands it to the handler's method,
 * so listeners deal with a plain string.
 */
#pragma once

#include <string>

#include "framework/events/messages/custom_message.h"

// The game sends neither of these: they are there for tools.

namespace Tovrik {

class IChangedDay : public virtual Vantor::ICustomMessage<std::string> {
  public:
    virtual void ChangedDay(const std::string& dayRuleName) = 0;
};

// GameManager implements this interface with an empty body, so the message changes nothing there.
class ChangedDay : public Vantor::AbstractCustomMessage<IChangedDay, std::string> {
  protected:
    void ExecuteInterfaceMethod(IChangedDay& handler, const Vantor::MessageData<std::string>& eventData) override {
        handler.ChangedDay(eventData.Arg1);
    }
};

namespace Wrenfold {

class IActivityMessage : public virtual Vantor::ICustomMessage<std::string> {
  public:
    virtual void OnActivityRun(const std::string& activityName) = 0;
};

class ActivityMessage : public Vantor::AbstractCustomMessage<IActivityMessage, std::string> {
  protected:
    void ExecuteInterfaceMethod(IActivityMessage& handler, const Vantor::MessageData<std::string>& eventData) override {
        handler.OnActivityRun(eventData.Arg1);
    }
};

}  // namespace Wrenfold
}  // namespace Tovrik
