#pragma once

#include "framework/core/singleton.h"

namespace Vantor {

enum class ServiceState { Asleep, Waking, Setup };

class IService : public virtual IManagedBehaviour {
  public:
    virtual ServiceState State() const = 0;
    virtual void State(ServiceState state) = 0;
    virtual bool IsSetup() const = 0;
    virtual bool IsWaking() const = 0;
    virtual bool IsAsleep() const = 0;
    /// What has to be done before others can use it; it may take many frames.
    virtual Engine::Task Setup() = 0;
    virtual void OnSetup() = 0;
};

/// The first frame of a service: the component's own, then its set-up under the eyes of the service manager.
Engine::Task StartService(AbstractSingleton& component, IService& service);
void ForgetService(IService& service);

/// A singleton that takes a while to get ready: `class Weather : public Vantor::Service<Weather>`.
template <class T>
class Service : public Singleton<T>, public virtual IService {
  public:
    ServiceState State() const override { return _state; }
    void State(ServiceState state) override { _state = state; }
    bool IsAsleep() const override { return _state == ServiceState::Asleep; }
    bool IsWaking() const override { return _state == ServiceState::Waking; }
    bool IsSetup() const override { return _state == ServiceState::Setup; }
    bool IsAvailable() const override { return IsSetup(); }

    Engine::Task Setup() override { co_return; }
    void OnSetup() override {}

    void EngineFirstFrame() override { this->StartTask(StartService(*this, *this)); }
    void EngineDestroyed() override {
        Singleton<T>::EngineDestroyed();
        ForgetService(*this);
    }

  private:
    ServiceState _state = ServiceState::Asleep;
};

}  // namespace Vantor
