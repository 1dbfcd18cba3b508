/*
 * Gives a scene component a name, which falls back to that of its object, and registers it with
 * the game both as itself and by name.
 */
#pragma once

#include "framework/core/game.h"

namespace Vantor {

/// A place that is found by its name.
class AreaTrigger : public ManagedBehaviour, public virtual Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    // Changes the field alone and does not register the component again.
    void Name(std::string name) override { _name = std::move(name); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_name", &AreaTrigger::_name);
    }

  protected:
    void OnAwake() override {
        ManagedBehaviour::OnAwake();
        // Only an empty setting is filled in, so a name from the scene wins.
        if (_name.empty()) _name = GameObjectName();
    }
    void OnRegister() override {
        ManagedBehaviour::OnRegister();
        Game::Register(*this);
        Game::RegisterByName(*this);
    }

  private:
    std::string _name;
};

}  // namespace Vantor
