#include "game/commands/particles_command.h"

#include "engine/core/application.h"
#include "engine/drawing/particle_system.h"
#include "engine/input/input.h"
#include "engine/maths/random.h"
#include "engine/ui/ui_particle_system.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold::Model {

Vantor::Commands::CommandTable ParticlesCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    table.Add<EmitParticlesCommand>("ParticleSystem/Emit", _particleSystem, _particleTarget, _gameobjectSpawnLocation,
                                    _emitNumber, _emitBasedOnParticleSystem);
    table.Add<PlayParticlesCommand>("ParticleSystem/Play", _particleSystem);
    return table;
}

void ParticlesCommand::ForceReplaceCurrentParticleSystem(Engine::Ref<Engine::ParticleSystem> system) {
    _particleSystem = system;
    for (auto* command : CommandList().All<AbstractParticlesCommand>()) command->RefreshParticleSystem(system);
}

void ParticlesCommand::ReplaceParticleColor(std::shared_ptr<const Engine::IParticleColors> colors) {
    const Engine::Ref<Engine::SceneObject> object = _particleSystem->GameObject();
    if (auto shown = object->GetComponent<Engine::UIParticleSystem>()) return shown->OverrideColors(std::move(colors));
    Vantor::Log::Error(
        "GameItem",
        "Unable to replace particle colors since there's no UIParticleSystem script found on particle system " +
            object->Name());
}

Engine::Vector3 EmitParticlesCommand::Source() const {
    using enum ParticlesCommand::ParticleTarget;
    if (_particleTarget == MousePosition) return Engine::Vector3(Engine::RunState<Engine::Input>().Pointer());
    if (_particleTarget == GameObject && _targetSpawnObject) return _targetSpawnObject->Transform()->Position();
    return _targetSystem->Transform()->Position();
}

void EmitParticlesCommand::RunInternal() {
    _targetSystem->GameObject()->Active(true);
    const Engine::Vector2 around = _targetSystem->Transform()->PointToLocal(Source()).XY();
    if (const auto& bursts = _targetSystem->Settings().Bursts; _emitBasedOnParticleSystem && !bursts.empty())
        _targetSystem->Emit(Engine::RunState<Engine::Random>().Range(bursts[0].MinCount, bursts[0].MaxCount), around);
    _targetSystem->Emit(_emitNumber, around);
}

void PlayParticlesCommand::RunInternal() {
    _targetSystem->GameObject()->Active(true);
    _targetSystem->Stop();
    _targetSystem->Play();
}

}  // namespace Tovrik::Wrenfold::Model
