#include "engine/drawing/particle_system.h"

#include <algorithm>

#include "engine/core/application.h"
#include "engine/drawing/affine.h"
#include "engine/drawing/brush.h"
#include "engine/drawing/renderer.h"
#include "engine/drawing/sprite.h"
#include "engine/maths/random.h"

namespace Engine {
namespace {

constexpr float ShortestDuration = 0.01f;
/// Of one system, whatever its settings say.
constexpr int MostParticles = 100'000;

float Pick(ParticleRange range) { return RunState<Random>().Range(range.From, range.To); }

}  // namespace

void ParticleSystem::Play() {
    if (std::exchange(_isPlaying, true)) return;
    _time = _due = 0;
}

void ParticleSystem::Emit(int count, Vector2 around) {
    auto& random = RunState<Random>();
    const Vector2 half = _settings.Area / 2;
    for (count = std::min(count, std::clamp(_settings.MaxCount, 0, MostParticles) - ParticleCount()); count > 0;
         --count) {
        const Vector2 place{random.Range(-half.X, half.X), random.Range(-half.Y, half.Y)};
        const Vector2 direction = Affine::Turn(Pick(_settings.Direction)).Right;
        _particles.push_back({.Position = around + place,
                              .Velocity = direction * Pick(_settings.Speed),
                              .Size = Pick(_settings.Size),
                              .Angle = 0,
                              .Spin = Pick(_settings.Spin),
                              .Age = 0,
                              .Seconds = Pick(_settings.Seconds),
                              .Seed = std::uint32_t(random.Range(0, 1 << 30))});
        PictureChanged();
    }
}

void ParticleSystem::Draw(Renderer& renderer, const Affine& place, Color tint, const IParticleColors* colors) const {
    Brush brush;
    brush.Sprite = _settings.Sprite.get();
    const Vector2 sprite = brush.Sprite ? brush.Sprite->Size() : Vector2{1, 1};
    for (const Particle& particle : _particles) {
        const Color own = _settings.Colors.Evaluate(particle.Age / particle.Seconds);
        Color color = own;
        if (colors) {
            color = colors->Evaluate(float(particle.Seed % 100) / 100);
            color.A *= own.A;
        }
        brush.Tint = color * tint;
        const Vector2 size = sprite * (particle.Size / sprite.X);
        Affine at = place * Affine::Move(particle.Position);
        if (particle.Angle != 0) at = at * Affine::Turn(particle.Angle);
        renderer.Draw(at, {-size.X / 2, -size.Y / 2, size.X, size.Y}, brush);
    }
}

void ParticleSystem::EngineEnabled() {
    if (_settings.PlaysAtStart) Play();
}

void ParticleSystem::EngineDisabled() {
    Stop();
    _particles.clear();
}

void ParticleSystem::EngineFrame() {
    const float seconds = Application::Current().Clock.DeltaTime();
    if (!_particles.empty() && seconds > 0) Move(seconds);
    if (_isPlaying) EmitDue(seconds);
}

void ParticleSystem::Move(float seconds) {
    for (Particle& particle : _particles) {
        particle.Age += seconds;
        particle.Velocity += _settings.Gravity * seconds;
        particle.Position += particle.Velocity * seconds;
        particle.Angle += particle.Spin * seconds;
    }
    std::erase_if(_particles, [](const Particle& particle) { return !(particle.Age < particle.Seconds); });
    PictureChanged();
}

void ParticleSystem::EmitDue(float seconds) {
    const float duration = std::max(_settings.Duration, ShortestDuration);
    while (seconds > 0 && _isPlaying) {
        const float step = std::min(seconds, duration - _time), until = _time + step;
        for (const ParticleBurst& burst : _settings.Bursts)
            if (burst.Time >= _time && burst.Time < until)
                Emit(RunState<Random>().Range(burst.MinCount, std::min(burst.MaxCount, MostParticles) + 1));
        _due = std::clamp(_due + _settings.Rate * step, 0.0f, float(std::clamp(_settings.MaxCount, 0, MostParticles)));
        Emit(int(_due));
        _due -= float(int(_due));
        seconds -= step;
        _time = until;
        if (_time < duration) continue;
        _time = 0;
        _isPlaying = _settings.Looping;
    }
}

}  // namespace Engine
