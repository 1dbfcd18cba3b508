#pragma once

#include "presentation/notifications/abstract_modal_panel.h"

namespace Vantor {

/// A modal panel that starts hidden, and whose notification a command can end.
class NotificationPanel : public Notifications::AbstractModalPanel {
  public:
    /// Reported when nothing is shown.
    void CancelCurrent(Engine::Ref<Engine::SceneObject> requester,
                       const Engine::Callback<void(Notifications::Token)>& onCancelled);

  protected:
    void OnRegister() override;
    void OnStart() override;
};

}  // namespace Vantor
