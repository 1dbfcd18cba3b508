/*
 * Fires audio events from JSON records and checks what the controller is asked to do. The world
 * lists the events that went through and Wiring::Noted the calls for sound, so the two can be
 * compared.
 */
#include "framework/events/event_kinds/audio_events.h"

#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "framework/core/actors/game_camera.h"
#include "framework/core/actors/player.h"
#include "tests/framework/commands/noting_controller.h"
#include "tests/framework/events/game_event_world.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(AudioEvents, PlayAndStopSounds) {
    GameEventWorld world(
        {{"Ring", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Bell")"},
         {"Walk", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Step", "PlayMode": "OnInvoker")"},
         {"Cheer", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Hey", "PlayMode": "Player")"},
         {"Hush", R"("$type": "Vantor.StopAudioEvent", "AudioEvent": "Bell")"},
         {"Mute", R"("$type": "Vantor.StopAudioEvent")"}});
    Engine::Register<NotingController>();
    auto child = world.stage.Add<ManagedBehaviour>("Child");
    world.stage.Add<GameCamera>("Camera");
    world.stage.Frame();
    world.Fire("Ring", child);
    world.Fire("Walk", child);
    world.Fire("Hush");
    EXPECT_THAT(world.stage.Errors(), testing::IsEmpty());
    world.Fire("Cheer");
    EXPECT_THAT(world.stage.Errors().back(), HasSubstr("Failed to invoke game event")) << "there is no player";
    world.stage.Add<Player>("Mia");
    world.stage.Frame();
    world.Fire("Cheer");
    world.Fire("Mute");
    // Two firings are absent: the first Cheer, which failed for want of a player, and Mute, which
    // names no audio event to stop.
    EXPECT_THAT(world.Heard(), ElementsAre("Ring", "Walk", "Hush", "Cheer"));
    // The play mode decides the place: none for Bell, the invoker for Step, the player for Hey.
    EXPECT_THAT(Wiring::Noted(), ElementsAre("restart Bell", "Step at Child", "stop Bell", "Hey at Mia"));
}
