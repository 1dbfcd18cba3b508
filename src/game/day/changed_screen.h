#pragma once

#include <string>

#include "framework/events/messages/framework_messages.h"

namespace Tovrik::Wrenfold {

class IChangedScreen {
  public:
    virtual ~IChangedScreen() = default;
    virtual void ChangedScreen(const std::string& sceneName) = 0;
};

}  // namespace Tovrik::Wrenfold

namespace Messages {

/// The player is in another scene now; with its name.
class ChangedScreen : public Vantor::Events::RoleMessage<&Tovrik::Wrenfold::IChangedScreen::ChangedScreen> {
  protected:
    void DispatchInternal(const Engine::SceneObject& target,
                          const Vantor::Events::MessageArguments& arguments) override {
        if (ValidateMessageArg<std::string>(arguments, 0)) RoleMessage::DispatchInternal(target, arguments);
    }
};

}  // namespace Messages
