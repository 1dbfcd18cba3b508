#pragma once

#include <string>
#include <vector>

#include "framework/core/service.h"

namespace Vantor {

/// Knows all services that have started, and watches over their start-up.
class ServiceManager : public Service<ServiceManager> {
  public:
    static constexpr float MaxStartupTime = 10;

    void AddService(IService& service);
    void RemoveService(IService& service);
    bool HasWakingServices() const;
    /// A blank before each name.
    std::string GetWakingServiceNames() const;

    bool AreServicesSetup() const { return _areServicesSetup; }
    void FinishServiceMonitoring();

    /// The first day of a game is initialised: it can be played.
    bool FinishedPulse() const { return _finishedPulse; }
    void FinishedPulse(bool finished) { _finishedPulse = finished; }

    /// Told of each service that is added.
    Engine::CallbackList<void(Engine::Ref<IService>)> OnSetupService;
    /// Once after each burst of start-ups.
    Engine::CallbackList<void()> OnAllServicesSetup;

    void PostGameReset() override;

  protected:
    void OnAwake() override;

  private:
    Engine::Task MonitorStartup();

    std::vector<Engine::Ref<IService>> _allServices;
    bool _areServicesSetup = false;
    bool _hasLoggedError = false;
    float _timeSinceServiceStartup = 0;
    bool _finishedPulse = false;
};

}  // namespace Vantor
