#pragma once

#include <string>
#include <vector>

#include "framework/commands/handlers/abstract_handler.h"

class AbstractTween;

namespace Tovrik::Wrenfold::Model {

/// Starts its tweens, and runs its list once at the end of each of them.
class TweenCommand : public Vantor::AbstractHandler {
  public:
    void Run() override;
    void Run(Engine::Ref<Engine::SceneObject>) override { Run(); }
    bool HasPredefinedTarget() override { return true; }
    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    std::vector<Engine::Ref<AbstractTween>> TweensToFire;

    template <class Type>
    static void Describe(Type& type) {
        AbstractHandler::Describe(type);
        type.Field("TweensToFire", &TweenCommand::TweensToFire).Field("Name", &TweenCommand::_name);
    }

  private:
    std::string _name;
};

/// The same for calls that a scene wires; without tweens it makes them at once.
class TweenEventHandler : public Vantor::ManagedBehaviour {
  public:
    void Run();

    std::vector<Engine::Ref<AbstractTween>> TweensToFire;
    Engine::CallbackList<void()> PostTweenEvents;

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("TweensToFire", &TweenEventHandler::TweensToFire)
            .Field("PostTweenEvents", &TweenEventHandler::PostTweenEvents)
            .Operation("Run", &TweenEventHandler::Run);
    }
};

}  // namespace Tovrik::Wrenfold::Model
