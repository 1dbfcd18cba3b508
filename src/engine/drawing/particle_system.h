#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/core/component.h"
#include "engine/maths/vector.h"
#include "engine/motion/color_gradient.h"

namespace Engine {

struct Affine;
class Renderer;
class Sprite;

/// Each particle gets a value between the two.
struct ParticleRange {
    float From = 0, To = 0;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("From", &ParticleRange::From).Field("To", &ParticleRange::To);
    }
};

/// So many particles at once.
struct ParticleBurst {
    /// Seconds from the start.
    float Time = 0;
    int MinCount = 1, MaxCount = 1;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Time", &ParticleBurst::Time)
            .Field("MinCount", &ParticleBurst::MinCount)
            .Field("MaxCount", &ParticleBurst::MaxCount);
    }
};

/// What particles look like, when they appear and where they go. Lengths are in units of the system's object.
struct ParticleSettings {
    /// None is a plain square.
    std::shared_ptr<const Engine::Sprite> Sprite;
    /// Over the life of a particle.
    ColorGradient Colors;
    /// Width; the sprite keeps its proportions.
    ParticleRange Size{1, 1};
    ParticleRange Seconds{1, 1};
    /// Particles start anywhere in a rectangle of this size.
    Vector2 Area;
    /// Degrees, counter-clockwise from the right.
    ParticleRange Direction{60, 120};
    ParticleRange Speed{1, 1};
    /// Degrees a second.
    ParticleRange Spin;
    /// What their speed changes by in a second.
    Vector2 Gravity;

    float Rate = 10;
    std::vector<ParticleBurst> Bursts;
    /// After that many seconds it ends, or begins anew.
    float Duration = 5;
    bool Looping = true;
    bool PlaysAtStart = true;
    int MaxCount = 1000;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Sprite", &ParticleSettings::Sprite)
            .Field("Colors", &ParticleSettings::Colors)
            .Field("Size", &ParticleSettings::Size)
            .Field("Seconds", &ParticleSettings::Seconds)
            .Field("Area", &ParticleSettings::Area)
            .Field("Direction", &ParticleSettings::Direction)
            .Field("Speed", &ParticleSettings::Speed)
            .Field("Spin", &ParticleSettings::Spin)
            .Field("Gravity", &ParticleSettings::Gravity)
            .Field("Rate", &ParticleSettings::Rate)
            .Field("Bursts", &ParticleSettings::Bursts)
            .Field("Duration", &ParticleSettings::Duration)
            .Field("Looping", &ParticleSettings::Looping)
            .Field("PlaysAtStart", &ParticleSettings::PlaysAtStart)
            .Field("MaxCount", &ParticleSettings::MaxCount);
    }
};

/// Colours for whole particles, chosen by a number from 0 to 1 that each of them keeps.
class IParticleColors {
  public:
    virtual ~IParticleColors() = default;
    virtual Color Evaluate(float t) const = 0;
};

/// Many small pictures that appear, fly and fade: steam, sparks, leaves. They move with its object. A
/// `ParticleRenderer` on the same object shows them in the world, a `UIParticleSystem` on a canvas.
class ParticleSystem : public Component {
  public:
    const ParticleSettings& Settings() const { return _settings; }
    void Settings(ParticleSettings settings) { _settings = std::move(settings); }

    /// From the start, unless it plays.
    void Play();
    /// Nothing new appears; what flies goes on to its end.
    void Stop() { _isPlaying = false; }
    bool IsPlaying() const { return _isPlaying; }
    /// Also when it does not play. `around` is the middle of the area where they start.
    void Emit(int count, Vector2 around = {});
    /// That fly now.
    int ParticleCount() const { return int(_particles.size()); }

    /// `place` turns the units of the object into pixels. With `colors`, the system's own only fade the particles.
    void Draw(Renderer& renderer, const Affine& place, Color tint, const IParticleColors* colors = nullptr) const;

    void EngineEnabled() override;
    void EngineFrame() override;
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Fields(&ParticleSystem::_settings)
            .Operation("Play", &ParticleSystem::Play)
            .Operation("Stop", &ParticleSystem::Stop);
    }

  private:
    struct Particle {
        Vector2 Position, Velocity;
        float Size, Angle, Spin, Age, Seconds;
        std::uint32_t Seed;
    };

    void Move(float seconds);
    void EmitDue(float seconds);

    ParticleSettings _settings;
    std::vector<Particle> _particles;
    bool _isPlaying = false;
    /// Since the start, and what part of a particle is due.
    float _time = 0, _due = 0;
};

}  // namespace Engine
