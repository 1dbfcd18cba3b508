#include "framework/core/service_manager.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Vantor {
namespace {

bool IsWorking(const Engine::Ref<IService>& service) { return service && !service->IsSetup(); }

}  // namespace

Engine::Task StartService(AbstractSingleton& component, IService& service) {
    component.ManagedBehaviour::EngineFirstFrame();
    // A duplicate was switched off: nobody shall wait for it.
    if (component.IsDuplicate()) co_return;
    service.State(ServiceState::Waking);
    if (!ServiceManager::HasInstance()) co_await Engine::NextFrame();
    if (auto manager = ServiceManager::Instance()) manager->AddService(service);

    Engine::TaskHandle setup = component.StartTask(service.Setup());
    if (setup.Running()) co_await setup;
    else co_await Engine::NextFrame();
    if (setup.Result() != Engine::TaskResult::Done) co_return;
    service.State(ServiceState::Setup);
    service.OnSetup();
}

void ForgetService(IService& service) {
    if (ServiceManager::HasInstance()) ServiceManager::Instance()->RemoveService(service);
}

void ServiceManager::OnAwake() {
    Service::OnAwake();
    _areServicesSetup = true;
    StartTask(MonitorStartup());
}

void ServiceManager::AddService(IService& service) {
    if (std::find(_allServices.begin(), _allServices.end(), &service) != _allServices.end()) {
        Log::Error("Service", "Service already exists");
        return;
    }
    _areServicesSetup = false;
    _hasLoggedError = false;
    _timeSinceServiceStartup = 0;
    _allServices.push_back(service);
    OnSetupService(service);
}

void ServiceManager::RemoveService(IService& service) { std::erase(_allServices, &service); }

bool ServiceManager::HasWakingServices() const {
    return std::any_of(_allServices.begin(), _allServices.end(), IsWorking);
}

std::string ServiceManager::GetWakingServiceNames() const {
    std::string names;
    for (const Engine::Ref<IService>& service : _allServices)
        if (IsWorking(service)) names += " " + service->TypeName();
    return names;
}

void ServiceManager::FinishServiceMonitoring() {
    if (_areServicesSetup) return;
    _areServicesSetup = true;
    OnAllServicesSetup();
}

Engine::Task ServiceManager::MonitorStartup() {
    for (;;) {
        while (_areServicesSetup) co_await Engine::NextFrame();
        while (HasWakingServices()) {
            _timeSinceServiceStartup += Engine::Application::Current().Clock.DeltaTime();
            if (_timeSinceServiceStartup > MaxStartupTime && !_hasLoggedError) {
                _hasLoggedError = true;
                Log::Error(
                    "Services",
                    fmt::format("Service startup is taking longer expected: {} seconds! Remaining services are: {}",
                                MaxStartupTime, GetWakingServiceNames()));
            }
            co_await Engine::NextFrame();
        }
        // One that was added meanwhile belongs to the same start-up.
        co_await Engine::NextFrame();
        if (!HasWakingServices()) FinishServiceMonitoring();
    }
}

void ServiceManager::PostGameReset() {
    Service::PostGameReset();
    _finishedPulse = false;
}

}  // namespace Vantor
