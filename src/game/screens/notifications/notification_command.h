#pragma once

#include "engine/core/type_of.h"
#include "framework/commands/abstract_command_handler.h"
#include "game/screens/notifications/notification_panel.h"

namespace Tovrik::Wrenfold::Commands {

void ReportNoNotificationPanel(const Engine::Ref<Engine::SceneObject>& target, const Engine::TypeInfo& panelType);

/// Ends what the panel shows. One that found no panel does nothing.
template <class TNotificationPanel>
class CancelCurrentNotification : public Vantor::Commands::AbstractCommand {
  public:
    /// Of the nearest panel on the target or above it.
    explicit CancelCurrentNotification(Engine::Ref<Engine::SceneObject> target)
        : AbstractCommand(target), _panel(target->GetComponentInParent<TNotificationPanel>()) {
        if (!_panel) ReportNoNotificationPanel(target, Engine::TypeOf<TNotificationPanel>());
    }
    explicit CancelCurrentNotification(Engine::Ref<TNotificationPanel> panel) : _panel(panel) {}

    bool CanRun() override { return bool(_panel); }

  protected:
    void RunInternal() override {
        _panel->CancelCurrent(gameObject, [](Vantor::Notifications::Token) {});
    }

  private:
    Engine::Ref<TNotificationPanel> _panel;
};

/// "CancelTutorial", for a button on the upper panel.
class NotificationCommand : public Vantor::Commands::AbstractCommandHandler {
  protected:
    CommandTable CreateCommandList() override;
};

}  // namespace Tovrik::Wrenfold::Commands
