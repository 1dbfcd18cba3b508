#include "game/screens/notifications/notification_panel.h"

#include "framework/core/game.h"
#include "framework/core/log.h"

namespace Vantor {

void NotificationPanel::CancelCurrent(Engine::Ref<Engine::SceneObject> requester,
                                      const Engine::Callback<void(Notifications::Token)>& onCancelled) {
    if (!TryCancel(requester, onCancelled)) Log::Error("There is no active notification on panel " + GameObjectName());
}

void NotificationPanel::OnRegister() {
    AbstractModalPanel::OnRegister();
    Game::Register<NotificationPanel>(*this);
    Game::RegisterByName<NotificationPanel>(*this);
}

void NotificationPanel::OnStart() {
    AbstractModalPanel::OnStart();
    // A fade would begin by showing it.
    DisableInstant();
}

}  // namespace Vantor
