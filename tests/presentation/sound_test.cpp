/*
 * Drives the audio controller inside the shipped game and compares the events that the sound
 * manager reports as active. The controller takes names such as "SFX/Splash" and maps them to
 * events such as "Splash", so tests play by name and listen by event. Time passes only through
 * game.Run and game.Frame, which makes fades, delayed stops and pauses repeatable. The last tests
 * need no running sounds: they cover stored volumes, a damaged mapping and the derivation of
 * names.
 */
#include <gmock/gmock.h>

#include "engine/sound/sound_manager.h"
#include "engine/sound/sound_trigger.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/time/time_of_day_period.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "presentation/audio/middleware_audio_exporter.h"
#include "presentation/audio/sound_service.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using Middleware::MiddlewareAudioController;
using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;
using Tovrik::Wrenfold::SoundService;
using Vantor::GlobalProperties;

namespace {

std::vector<std::string> Heard() { return Engine::SoundManager::Instance()->ActiveEvents(); }

class Sounds : public testing::Test {
  protected:
    // Silences what the start of the game has begun to play, so that Heard() lists only what the
    // test itself causes.
    Sounds() { audio.StopAll(0); }

    ShippedGame game;
    MiddlewareAudioController& audio = MiddlewareAudioController::Current();
};

}  // namespace

TEST_F(Sounds, OfTheStoryAllPlay) {
    // The events are posted straight to the sound manager, so an entry whose event does not exist
    // there fails under its mapped name.
    for (const auto& [name, event] : audio.Mapping())
        EXPECT_TRUE(Engine::SoundManager::Instance()->Post(event, Engine::SoundAction::Play)) << name;
    EXPECT_THAT(game.Errors(), IsEmpty());
}

// Five calls lead to two errors: the unknown name is reported when played but not again when
// stopped, the unknown motion logs no error, and music played as an ordinary event is refused. The
// last call is heard, so upper and lower case do not matter.
TEST_F(Sounds, ThatAreUnknownAreReportedOnce) {
    audio.PlayAudioEvent("SFX/Splush", true);
    audio.StopAudioEvent("SFX/Splush");
    audio.PlayMotionEvent("Somersault", true);
    audio.PlayAudioEvent("Music/Main", true);
    audio.PlayAudioEvent("sfx/splash", true);
    EXPECT_THAT(Heard(), ElementsAre("Splash"));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Closest match is SFX/Splash"), HasSubstr("Please play music")));
}

TEST_F(Sounds, MusicMakesWayAndSurvivesAQuickReturn) {
    // Main comes back 0.3 seconds after Credits has replaced it. Once the fades are over, exactly
    // one Main may be left.
    for (const char* music : {"Main", "Credits", "Main"}) {
        audio.PlayMusicEvent(std::string(music), false);
        game.Run(0.3);
    }
    game.Run(2);
    EXPECT_THAT(Heard(), ElementsAre("MainMusic"));
    // The first round asks for a restart while the music plays. The second stops it and plays it
    // again with no frame between, so the stop must not end the new play.
    for (bool restart : {true, false}) {
        if (!restart) audio.StopMusic();
        audio.PlayMusicEvent(restart);
        game.Run(2);
        EXPECT_THAT(Heard(), ElementsAre("MainMusic"));
    }
    audio.StopMusic();
    game.Run(1.2);
    EXPECT_FALSE(audio.IsMusicPlaying());
}

TEST_F(Sounds, ADelayedStopIsCalledOffByAPlay) {
    // Both stops are due after two seconds. Lake is played again after one, and at three seconds
    // only Evening has ended.
    for (const char* ambience : {"Ambience/Lake", "Ambience/Evening"}) {
        audio.PlayAudioEvent(ambience, false);
        audio.InterruptableDelayedStopAudioEvent(ambience, 2);
    }
    game.Run(1);
    audio.PlayAudioEvent("Ambience/Lake", false);
    game.Run(2);
    EXPECT_THAT(Heard(), AllOf(Contains("LakeAmbience"), Not(Contains("EveningAmbience"))));
}

TEST_F(Sounds, PauseAndGoOnWithoutWhatWasFadingOut) {
    audio.PlayAudioEvent("Ambience/Lake", true);
    audio.PlayMusicEvent(std::string("Credits"), false);
    // Turns back to the main music, which leaves Credits fading out when the pause begins.
    // Resuming brings back the loop and the main music only.
    audio.PlayMusicEvent(false);
    Vantor::Game::Pause();
    EXPECT_THAT(Heard(), IsEmpty());
    Vantor::Game::Resume();
    EXPECT_THAT(Heard(), UnorderedElementsAre("LakeAmbience", "MainMusic"));
}

TEST_F(Sounds, OfAnObjectThatGoesDuringAPauseDoNotComeBack) {
    const auto boat = Engine::SceneObject::Create("Boat"), jetty = Engine::SceneObject::Create("Jetty");
    audio.PlayAudioEventOnObject("Ambience/Lake", boat);
    audio.PlayAudioEventOnObject("Ambience/Evening", jetty);
    Vantor::Game::Pause();
    Engine::Destroy(boat);
    // The frame lets the destruction take effect while the game is still paused.
    game.Frame();
    Vantor::Game::Resume();
    EXPECT_THAT(Heard(), ElementsAre("EveningAmbience"));
    Engine::Destroy(jetty);
    game.Run(0.3);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(Sounds, AfterAPauseEachLoopStillEndsWithItsOwnObject) {
    const auto boat = Engine::SceneObject::Create("Boat"), jetty = Engine::SceneObject::Create("Jetty");
    // The same event now sounds twice, once for the boat through its trigger and once for the
    // jetty through the controller. After the pause each must still be tied to its own object, or
    // destroying the jetty would end the wrong one or both.
    const auto waves = boat->AddComponent<Engine::SoundTrigger>();
    waves->EventName("LakeAmbience");
    waves->Post();
    audio.PlayAudioEventOnObject("Ambience/Lake", jetty);
    Vantor::Game::Pause();
    Vantor::Game::Resume();
    Engine::Destroy(jetty);
    game.Run(0.3);
    EXPECT_THAT(Heard(), ElementsAre("LakeAmbience"));
    Engine::Destroy(boat);
    game.Run(0.3);
    EXPECT_THAT(Heard(), IsEmpty());
}

TEST_F(Sounds, MusicThatMakesWayDuringAPauseDoesNotComeBack) {
    audio.PlayMusicEvent(false);
    Vantor::Game::Pause();
    // The change of music happens while everything is silent, so resuming has to follow the new
    // choice and not the list of what was playing before.
    audio.PlayMusicEvent(std::string("Credits"), false);
    Vantor::Game::Resume();
    EXPECT_THAT(Heard(), ElementsAre("CreditsMusic"));
}

TEST_F(Sounds, FollowRoomAndPeriodInEachGame) {
    // The second round shows that the sounds still follow the properties after a session has ended
    // and a new one has begun.
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(game.NewGame());
        game.Run(3);
        EXPECT_THAT(Heard(), Contains("LivingRoomAmbience"));
        // Leaving the table is what sounds the chair, so the place has to be KitchenTable for a
        // moment before Outside.
        GlobalProperties::Set("Place", std::string("KitchenTable"));
        GlobalProperties::Set("Place", std::string("Outside"));
        EXPECT_THAT(Heard(),
                    AllOf(Contains("ChairStand"), Contains("OutsideAmbience"), Not(Contains("LivingRoomAmbience"))));
        // The evening has its own ambience outside, which replaces the one heard there before.
        GlobalProperties::Set("PeriodOfDay", Vantor::GameTime::TimeOfDayPeriod::Evening);
        EXPECT_THAT(Heard(), AllOf(Contains("EveningAmbience"), Not(Contains("OutsideAmbience"))));
        ASSERT_TRUE(game.BackToMenu());
        EXPECT_THAT(Heard(), Not(Contains("EveningAmbience")));
    }
}

TEST(Volumes, AreKeptWhenTheGameEndsBesideTheSliders) {
    TemporaryFolder data;
    {
        // The inner scope ends the first game, so the second can know the volumes only from the
        // data folder.
        ShippedGame game({.Data = data.Path});
        SoundService::Instance()->SetMusicVolume(0.25f);
        SoundService::Instance()->SetSFXVolume(0);
    }
    ShippedGame game({.Data = data.Path});
    // 0.25 is exact in binary, so the float can be compared without a tolerance.
    EXPECT_EQ(Engine::SoundManager::Instance()->Group("Fabric_Music")->Volume, 0.25f);
    EXPECT_EQ(Engine::SoundManager::Instance()->Group("Fabric_SFX")->Volume, 0);
}

TEST(AudioMapping, ThatIsDamagedLeavesTheGameSilent) {
    TemporaryFolder content;
    // The JSON breaks off inside a text. This folder is searched before the shipped content, so
    // the broken file stands in for the real one.
    content.Write("Audio/AudioEventNames.json", R"([{"Name": "SFX/)");
    ShippedGame game({.Content = content.Path});
    MiddlewareAudioController::Current().PlayAudioEvent("SFX/Splash", true);
    EXPECT_THAT(game.Errors(), Contains(HasSubstr("Failed to deserialize audio events from:Audio/AudioEventNames")));
    EXPECT_TRUE(game.NewGame());
}

TEST(AudioMapping, DerivesNamesFromEvents) {
    using Mapping = Middleware::MiddlewareAudioEventMapping;
    // An ending Ambience, Music or SFX becomes the folder in front, a name that has a folder stays
    // as it is, and anything else goes to SFX.
    for (auto [event, name] : {std::pair{"ForestAmbience", "Ambience/Forest"},
                               {"MainMusic", "Music/Main"},
                               {"SFX/Door", "SFX/Door"},
                               {"DoorSFX", "SFX/Door"},
                               {"Door", "SFX/Door"}})
        EXPECT_EQ(Audio::AudioModule::CreateMapping<Mapping>(event).Name(), name);
}
