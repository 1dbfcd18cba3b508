/*
 * Connects whoever wants a notification to end with the routine that shows it. The routine
 * receives the shared token, can read the request flag when it suits it, and calls Cancel, which
 * hands the same token to the listeners.
 */
#pragma once

#include <memory>
#include <vector>

#include "presentation/notifications/i_notification_config.h"

namespace Vantor::Notifications {

/// Carries the wish to end a notification early to the routine that shows it, which decides when to `Cancel`.
class CancellationToken : public std::enable_shared_from_this<CancellationToken> {
  public:
    using Listener = Engine::Callback<void(Token)>;

    Engine::CallbackList<void(Token)> OnCancelled;

    // The token has to be owned by a shared_ptr, since shared_from_this in Cancel throws
    // otherwise.
    explicit CancellationToken(Engine::Ref<AbstractPanel> owner) : _owner(owner) {}

    Engine::Ref<AbstractPanel> Owner() const { return _owner; }
    const std::vector<Engine::Ref<Engine::SceneObject>>& Requesters() const { return _requesters; }
    bool IsRequestingCancellation() const { return _isRequestingCancellation; }

    void RegisterToCancelled(const Listener& callback);
    void DeregisterToCancelled(const Listener& callback) { OnCancelled.Remove(callback); }
    void RequestCancellation(Engine::Ref<Engine::SceneObject> requester, const Listener& callback);
    void Cancel();

  private:
    Engine::Ref<AbstractPanel> _owner;
    std::vector<Engine::Ref<Engine::SceneObject>> _requesters;
    // Goes up with the first request and is not lowered again.
    bool _isRequestingCancellation = false;
};

}  // namespace Vantor::Notifications
