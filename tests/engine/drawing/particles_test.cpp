/*
 * Checks how many particles a system holds over time, and that they show both in the world and on
 * a canvas. The counting tests run a bare Stage for a given time and compare ParticleCount with
 * what rate, bursts and lifetimes add up to. The last test puts one system behind a camera and
 * another inside a canvas element, and reads pixels from a Board.
 */
#include <gtest/gtest.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/particle_renderer.h"
#include "engine/drawing/particle_system.h"
#include "engine/ui/ui_particle_system.h"
#include "tests/engine/ui/board.h"

namespace Engine {
namespace {

/// Three particles at the start and no others, which stand still for a second.
ParticleSettings ThreeAtOnce() {
    ParticleSettings settings;
    settings.Size = {10, 10};
    settings.Speed = {0, 0};
    settings.Rate = 0;
    // At time 0, with 3 as both the least and the most, so the number is not left to chance.
    settings.Bursts = {{0, 3, 3}};
    settings.Looping = false;
    return settings;
}

TEST(Particles, AppearFlyAndEnd) {
    Stage stage;
    const Ref<ParticleSystem> system = stage.Add<ParticleSystem>();
    system->Settings(ThreeAtOnce());
    stage.Run(0.5);
    EXPECT_EQ(system->ParticleCount(), 3);
    // These four start at 0.5 seconds. At 1.2 seconds the first three are past their second and
    // these are not.
    system->Emit(4);
    EXPECT_EQ(system->ParticleCount(), 7);
    stage.Run(0.7);
    EXPECT_EQ(system->ParticleCount(), 4);
    stage.Run(5);
    EXPECT_EQ(system->ParticleCount(), 0);
    EXPECT_FALSE(system->IsPlaying());

    system->Play();
    stage.Frame();
    system->Stop();
    EXPECT_EQ(system->ParticleCount(), 3) << "what flies goes on";
    // Stop only ends the making of new particles; switching the object off also removes those in
    // flight.
    system->GameObject()->Active(false);
    EXPECT_EQ(system->ParticleCount(), 0);
}

TEST(Particles, KeepTheirRateAndTheirLimit) {
    Stage stage;
    const Ref<ParticleSystem> system = stage.Add<ParticleSystem>();
    ParticleSettings settings;
    settings.Rate = 25;
    // Nothing dies within the test, so the count is all that was made: 25 by rate and 2 by burst
    // in each of two rounds, 54 in all. Ten more seconds would go far beyond MaxCount.
    settings.Seconds = {100, 100};
    settings.Duration = 1;
    settings.Bursts = {{0.5f, 2, 2}};
    settings.MaxCount = 100;
    system->Settings(settings);
    stage.Run(2);
    EXPECT_NEAR(system->ParticleCount(), 2 * (25 + 2), 1);
    stage.Run(10, 3);
    EXPECT_EQ(system->ParticleCount(), 100);
}

struct Traffic : IParticleColors {
    Color Evaluate(float) const override { return Green; }
};

TEST(Particles, ShowInTheWorldAndOnACanvas) {
    Board board;
    const Ref<Camera> camera = board.Add<Camera>("Camera");
    camera->OrthographicSize(20);
    const Ref<ParticleRenderer> inWorld = board.Add<ParticleRenderer>();
    // The system is added after its renderer, here and on the canvas below, so the renderer has to
    // find it later.
    inWorld->GameObject()->AddComponent<ParticleSystem>()->Settings(ThreeAtOnce());

    const Ref<Image> element = board.Add({0, 0, 20, 20}, Color::Clear());
    const Ref<SceneObject> object = SceneObject::CreateRect("Sparks", element->Transform());
    const Ref<UIParticleSystem> onCanvas = object->AddComponent<UIParticleSystem>();
    object->AddComponent<ParticleSystem>()->Settings(ThreeAtOnce());
    EXPECT_EQ(board.See(30, 20), 0xffffffu);
    EXPECT_EQ(board.See(40, 20), 0u);
    EXPECT_EQ(board.See(10, 10), 0xffffffu);
    // The particles were white until now, so green can only come from the override.
    onCanvas->OverrideColors(std::make_shared<Traffic>());
    EXPECT_EQ(board.See(10, 10), 0x00ff00u);
}

}  // namespace
}  // namespace Engine
