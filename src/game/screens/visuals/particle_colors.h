#pragma once

#include "engine/drawing/particle_system.h"
#include "game/child/puppet/puppet_manager.h"

/// A file of `content/` with other colours for an effect; its `$type` names one of the two kinds.
class AbstractParticleColors : public Engine::IParticleColors {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

class SingleParticleColors : public AbstractParticleColors {
  public:
    Engine::ColorGradient ColorGradient;

    Engine::Color Evaluate(float t) const override { return ColorGradient.Evaluate(t); }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("ColorGradient", &SingleParticleColors::ColorGradient);
    }
};

/// Colours by the child that was chosen, as a plain file that no effect takes.
struct ParticleColors {
    Engine::ColorGradient OrvelColorGradient, SanviColorGradient;

    Engine::Color Evaluate(float t) const {
        return (PuppetManager::ChildIsOrvel() ? OrvelColorGradient : SanviColorGradient).Evaluate(t);
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OrvelColorGradient", &ParticleColors::OrvelColorGradient)
            .Field("SanviColorGradient", &ParticleColors::SanviColorGradient);
    }
};

class ChildDependentParticleColors : public AbstractParticleColors {
  public:
    Engine::Color Evaluate(float t) const override { return _colors.Evaluate(t); }

    template <class Type>
    static void Describe(Type& type) {
        type.Fields(&ChildDependentParticleColors::_colors);
    }

  private:
    ParticleColors _colors;
};
