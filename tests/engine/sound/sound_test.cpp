#include <gmock/gmock.h>

#include <cstring>
#include <filesystem>
#include <thread>

#include "engine/resources/resources.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/register_sound.h"
#include "engine/sound/sound_manager.h"
#include "engine/sound/sound_trigger.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// Eight bits, one channel, 8000 samples a second; silence, unless all are another.
std::string Sound(double seconds, char sample = '\x80') {
    // Copies the low bytes as they lie in memory. Wave files want the lowest byte first, so this
    // needs a machine that stores numbers in that order.
    auto number = [](std::uint32_t value, int bytes) {
        return std::string(reinterpret_cast<const char*>(&value), bytes);
    };
    std::string samples(static_cast<std::size_t>(seconds * 8000), sample);
    std::string format = number(1, 2) + number(1, 2) + number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2);
    // The outer size leaves out the first eight bytes of the file. Half a second is 4000 samples,
    // which makes 36 + 4000 = 4036.
    std::string chunks = "WAVEfmt " + number(16, 4) + format + "data" + number(samples.size(), 4) + samples;
    return "RIFF" + number(chunks.size(), 4) + chunks;
}

class SoundTest : public testing::Test {
  protected:
    SoundTest() {
        Content.Write("Click.wav", Sound(0.5));
        Content.Write("Broken.wav", "RIFFnothing");
        // Two events are wrong on purpose: Broken names a file that is no wave, Missing a file
        // that does not exist and a group that is misspelt.
        Content.Write("Project.json", R"({
            "Groups": [{"Name": "Music", "Volume": 0.5}],
            "Events": [
                {"Name": "Click", "Files": ["Click"]},
                {"Name": "Theme", "Files": ["Click"], "Loop": true, "Group": "Music"},
                {"Name": "Broken", "Files": ["Broken"]},
                {"Name": "Missing", "Files": ["Missing"], "Group": "Musik"}
            ]})");
        RegisterSound();
    }
    Ref<SoundManager> AddManager(const std::string& project) {
        auto object = SceneObject::Create("Sound");
        // Inactive until the project is set, so the manager already knows it when its object
        // becomes active.
        object->Active(false);
        auto manager = object->AddComponent<SoundManager>();
        manager->Project(project);
        object->Active(true);
        return manager;
    }

    TemporaryFolder Content;
    Stage World{{.ContentRoots = {Content.Path}}};
};

}  // namespace

TEST_F(SoundTest, EventsLastByTheGameClock) {
    EXPECT_FALSE(SoundManager::Instance());
    auto sounds = AddManager("Project");
    EXPECT_EQ(SoundManager::Instance(), sounds);
    // Events are listed in the order of the project, those that cannot be played included.
    EXPECT_THAT(sounds->AllEvents(), ElementsAre("Click", "Theme", "Broken", "Missing"));

    EXPECT_TRUE(sounds->Post("Click", SoundAction::Play));
    EXPECT_TRUE(sounds->Post("Theme", SoundAction::Play));
    World.Run(0.4);
    EXPECT_THAT(sounds->ActiveEvents(), ElementsAre("Click", "Theme"));
    // Click lasts 0.5 seconds and has played for 0.4. With the clock standing still the next
    // second does not count, and the 0.1 after it brings the sound to its end. Theme uses the same
    // file but loops.
    World.App.Clock.TimeScale(0);
    World.Run(1);
    EXPECT_TRUE(sounds->IsActive("Click"));
    World.App.Clock.TimeScale(1);
    World.Run(0.1);
    EXPECT_THAT(sounds->ActiveEvents(), ElementsAre("Theme"));

    sounds->Post("Theme", SoundAction::FadeOut);
    World.Run(2);
    EXPECT_TRUE(sounds->IsActive("Theme")) << "silent, but not stopped";
    sounds->Post("Theme", SoundAction::Stop);
    // Stopping works at once, without another frame.
    EXPECT_THAT(sounds->ActiveEvents(), IsEmpty());
}

TEST_F(SoundTest, StopsEverythingWithAFadeAndLoopsWithTheirObject) {
    auto sounds = AddManager("Project");
    auto radio = SceneObject::Create("Radio");
    sounds->Post("Theme", SoundAction::Play, radio);
    World.Frame();
    // A loop would never end by itself, so it has to go with the object it was posted for.
    Destroy(radio);
    World.Run(0.2);
    EXPECT_FALSE(sounds->IsActive("Theme"));

    sounds->Post("Theme", SoundAction::Play);
    // The fade takes 0.5 seconds: the event is still active after 0.4 and gone after 0.6.
    sounds->StopEverything(0.5f);
    World.Run(0.4);
    EXPECT_TRUE(sounds->IsActive("Theme"));
    World.Run(0.2);
    EXPECT_FALSE(sounds->IsActive("Theme"));
}

TEST_F(SoundTest, ReportsWhatCannotBePlayedOnce) {
    auto sounds = AddManager("Project");
    // Three rounds give three errors in all: Missing causes one for its group and one for its
    // file, Broken one for its file.
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(sounds->Post("Missing", SoundAction::Play));
        EXPECT_FALSE(sounds->Post("Broken", SoundAction::Play));
    }
    EXPECT_THAT(World.Errors(), ElementsAre(HasSubstr("\"Musik\", the closest is \"Music\""), HasSubstr("\"Missing\""),
                                            HasSubstr("Broken.wav")));
    EXPECT_FALSE(sounds->Post("Klick", SoundAction::Play));
    EXPECT_THAT(World.Errors().back(), HasSubstr("closest is \"Click\""));
}

TEST_F(SoundTest, TriggersDoWhatScenesWire) {
    auto sounds = AddManager("Project");
    auto theme = World.Add<SoundTrigger>("Radio");
    theme->EventName("Theme");
    EXPECT_TRUE(theme->Post());
    EXPECT_TRUE(sounds->IsActive("Theme"));
    // The same trigger now stops what it started: Post carries out whichever action is set.
    theme->Action(SoundAction::Stop);
    EXPECT_TRUE(theme->Post());
    EXPECT_FALSE(sounds->IsActive("Theme"));
}

/// As on a player's computer, into a device that drops everything.
TEST(SoundDevice, UnpacksBesideTheGameAndHasRoomForAllSounds) {
    // Has to be set before the application opens its sound device, since SDL looks at it then. It
    // is taken back at the end for the sake of later tests in the process.
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    TemporaryFolder content;
    // Thirty seconds, so that no sound ends by itself during the test.
    content.Write("Click.wav", Sound(30));
    content.Write("Broken.wav", "RIFFnothing");
    Application app({.ContentRoots = {content.Path}});
    app.Log.Echo = false;
    RegisterSound();
    // A damaged file still gives a clip, which also becomes ready; otherwise the wait below would
    // not end.
    auto broken = LoadResource<SoundClip>("Broken");
    auto click = LoadResource<SoundClip>("Click");
    std::vector<Ref<AudioSource>> sources;
    for (int i = 0; i < 40; ++i) {
        sources.push_back(SceneObject::Create("Child")->AddComponent<AudioSource>());
        sources.back()->Clip(i == 5 ? broken : click);
        // Play may come before the clip is unpacked; the sound then starts once it is ready.
        sources.back()->Play();
    }
    while (!click->IsReady() || !broken->IsReady()) std::this_thread::yield();
    app.Frame(0.01);
    sources[3]->Stop();
    sources[7]->Play();
    // Source 3 was stopped and source 5 has the damaged clip. Source 7 was started twice and plays
    // on like the others.
    for (int i = 0; i < 40; ++i) EXPECT_EQ(sources[i]->IsPlaying(), i != 3 && i != 5) << i;
    ASSERT_EQ(app.Log.Entries().size(), 1u);
    EXPECT_THAT(app.Log.Entries()[0].Text, HasSubstr("Broken.wav"));
    unsetenv("SDL_AUDIODRIVER");
}

/// What is sent to the loudspeakers jumps from one sample to the next only where somebody hears a tick.
TEST(SoundDevice, CutsNoSoundOffInMidWave) {
    TemporaryFolder folder;
    const std::string heard = folder.Path + "/heard";
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", heard.c_str(), 1);
    // Each sample is 192, which is 64 above the silent 128, or half of full loudness. Such a
    // steady level makes each hard start or stop a jump of about 16,000.
    folder.Write("Hum.wav", Sound(60, '\xc0'));
    {
        // Lives in a block of its own, so that the device is closed before the recording is read.
        Application app({.ContentRoots = {folder.Path}});
        RegisterSound();
        const auto hum = LoadResource<SoundClip>("Hum");
        while (!hum->IsReady()) std::this_thread::yield();
        const auto source = SceneObject::Create("Radio")->AddComponent<AudioSource>();
        source->Clip(hum);
        source->Loop(true);
        // Runs frames until the recording has grown by 30,000 bytes. The file is the measure
        // because the device writes at its own pace, not by the game clock.
        const auto listen = [&] {
            for (const auto before = std::filesystem::file_size(heard);
                 std::filesystem::file_size(heard) < before + 30'000;)
                app.Frame(0.001);
        };
        // Each round covers a start from silence, a start over a sound that still plays, and a
        // stop.
        for (int i = 0; i < 3; ++i) {
            source->Play();
            listen();
            source->Play();
            listen();
            source->Stop();
            listen();
        }
        source->Play();
        listen();
    }
    unsetenv("SDL_AUDIODRIVER");
    unsetenv("SDL_DISKAUDIOFILE");
    const std::string bytes = folder.Read("heard");
    std::vector<std::int16_t> samples(bytes.size() / 2);
    std::memcpy(samples.data(), bytes.data(), samples.size() * 2);
    int loudest = 0, highestJump = 0;
    // Two channels take turns, so a sample is compared with the one two places before it.
    for (std::size_t i = 2; i < samples.size(); ++i) {
        loudest = std::max<int>(loudest, samples[i]);
        highestJump = std::max(highestJump, std::abs(samples[i] - samples[i - 2]));
    }
    // Without this a silent recording would pass, having no jumps at all. Rising to 15,000 in
    // steps below 200 takes more than 75 samples, so the sound must be faded in.
    EXPECT_GT(loudest, 15'000);
    EXPECT_LT(highestJump, 200);
}

TEST_F(SoundTest, SourcePlaysItsClip) {
    auto source = World.Add<AudioSource>("Child");
    EXPECT_FALSE(source->IsPlaying());
    source->Clip(LoadResource<SoundClip>("Click"));
    source->Play();
    World.Run(0.4);
    EXPECT_TRUE(source->IsPlaying());
    World.Run(0.1);
    EXPECT_FALSE(source->IsPlaying());
}
