/*
 * A scene marker that registers with Game both as itself and by name, so that it can be found
 * either way. The name comes from the described field and stays fixed for code.
 */
#pragma once

#include <stdexcept>

#include "framework/core/game.h"
#include "framework/util/roles.h"

/// Marks the place in a scene below which services put their screens.
class ModalParent : public Vantor::ManagedBehaviour, public virtual Vantor::Storage::INamed {
  public:
    const std::string& Name() const override { return _name; }
    // Calls through INamed end here as well and throw.
    void Name(std::string) override { throw std::logic_error("Cant rename ModalParent name through code"); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_name", &ModalParent::_name);
    }

  protected:
    void OnRegister() override {
        ManagedBehaviour::OnRegister();
        Vantor::Game::Register(*this);
        Vantor::Game::RegisterByName(*this);
    }

  private:
    std::string _name;
};
