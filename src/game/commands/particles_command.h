#pragma once

#include <memory>

#include "framework/commands/abstract_command_handler.h"

namespace Engine {
class IParticleColors;
class ParticleSystem;
}  // namespace Engine

namespace Tovrik::Wrenfold::Model {

/// Lets a particle system emit, or play from its start. Both wake its object.
class ParticlesCommand : public Vantor::Commands::AbstractCommandHandler {
  public:
    /// Where emitted particles start.
    enum class ParticleTarget { ParticleSystem, GameObject, MousePosition };

    void ForceReplaceCurrentParticleSystem(Engine::Ref<Engine::ParticleSystem> system);
    /// Only for particles on a canvas.
    void ReplaceParticleColor(std::shared_ptr<const Engine::IParticleColors> colors);

    template <class Type>
    static void Describe(Type& type) {
        using Self = ParticlesCommand;
        AbstractCommandHandler::Describe(type);
        type.Field("_particleSystem", &Self::_particleSystem)
            .Field("_particleTarget", &Self::_particleTarget)
            .Field("_gameobjectSpawnLocation", &Self::_gameobjectSpawnLocation)
            .Field("_emitNumber", &Self::_emitNumber)
            .Field("_emitBasedOnParticleSystem", &Self::_emitBasedOnParticleSystem);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    Engine::Ref<Engine::ParticleSystem> _particleSystem;
    ParticleTarget _particleTarget = ParticleTarget::ParticleSystem;
    Engine::Ref<Engine::SceneObject> _gameobjectSpawnLocation;
    int _emitNumber = 0;
    /// Also as many as the system's first burst has.
    bool _emitBasedOnParticleSystem = false;
};

class AbstractParticlesCommand : public Vantor::Commands::AbstractCommand {
  public:
    explicit AbstractParticlesCommand(Engine::Ref<Engine::ParticleSystem> system) : _targetSystem(system) {}
    void RefreshParticleSystem(Engine::Ref<Engine::ParticleSystem> system) { _targetSystem = system; }

  protected:
    Engine::Ref<Engine::ParticleSystem> _targetSystem;
};

class EmitParticlesCommand : public AbstractParticlesCommand {
  public:
    EmitParticlesCommand(Engine::Ref<Engine::ParticleSystem> system, ParticlesCommand::ParticleTarget target,
                         Engine::Ref<Engine::SceneObject> spawnObject, int emitNumber, bool emitBasedOnParticleSystem)
        : AbstractParticlesCommand(system),
          _particleTarget(target),
          _targetSpawnObject(spawnObject),
          _emitNumber(emitNumber),
          _emitBasedOnParticleSystem(emitBasedOnParticleSystem) {}

  private:
    void RunInternal() override;
    /// In the world.
    Engine::Vector3 Source() const;

    ParticlesCommand::ParticleTarget _particleTarget;
    Engine::Ref<Engine::SceneObject> _targetSpawnObject;
    int _emitNumber;
    bool _emitBasedOnParticleSystem;
};

struct PlayParticlesCommand : AbstractParticlesCommand {
    using AbstractParticlesCommand::AbstractParticlesCommand;
    void RunInternal() override;
};

}  // namespace Tovrik::Wrenfold::Model
