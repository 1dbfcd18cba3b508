/*
 * Separates asking from ending: a request records who asked and raises a flag, and the listeners
 * hear of it only when Cancel is called. Cancel does not check that flag, so a routine may also
 * end unasked.
 */
#include "presentation/notifications/cancellation_token.h"

#include <algorithm>

#include "framework/core/log.h"
#include "presentation/panels/abstract_panel.h"

namespace Vantor::Notifications {

void CancellationToken::RegisterToCancelled(const Listener& callback) {
    if (!callback) Log::Error("Register", "Callback is null");
    OnCancelled.Renew(callback);
}

void CancellationToken::RequestCancellation(Engine::Ref<Engine::SceneObject> requester, const Listener& callback) {
    RegisterToCancelled(callback);
    // Someone who asks twice is listed once, though the callback is registered each time.
    if (std::ranges::find(_requesters, requester) == _requesters.end()) _requesters.push_back(requester);
    _isRequestingCancellation = true;
}

void CancellationToken::Cancel() {
    // The panel lets go of its token when it is hidden.
    Token self = shared_from_this();
    if (OnCancelled.Any()) OnCancelled(self);
    else Log::Error("No handling by '" + (_owner ? _owner->GameObjectName() : "") + "' for cancelling!", _owner);
}

}  // namespace Vantor::Notifications
