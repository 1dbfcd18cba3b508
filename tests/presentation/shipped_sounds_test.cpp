/*
 * Checks the shipped sound files against the project that names them, the Ogg unpacking against
 * SDL_mixer, and the title music before and after a game. The first two tests read resources
 * directly, while the last plays the game through script lines, where an empty answer means
 * success.
 */
#include <SDL_mixer.h>
#include <gmock/gmock.h>

#include "engine/resources/resources.h"
#include "engine/sound/ogg_file.h"
#include "engine/sound/sound_clip.h"
#include "engine/sound/sound_device.h"
#include "engine/sound/sound_manager.h"
#include "engine/sound/sound_project.h"
#include "engine/types/json.h"
#include "tests/shipped_game.h"

using namespace Engine;

TEST(ShippedSounds, EveryEventHasAFileThatIsWhole) {
    ShippedGame game;
    for (const auto& event : FromJson<SoundProject>(LoadResource<TextAsset>("Audio/SoundProject")->Text).Events)
        for (const std::string& file : event.Files) {
            const auto clip = LoadResource<SoundClip>(file);
            EXPECT_TRUE(clip && !clip->IsDamaged()) << file;
        }
    EXPECT_NEAR(LoadResource<SoundClip>("Audio/Effects/Wren")->Seconds(), 3, 0.001);

    // The first 60 bytes stand for a file that was cut off. Its error is the only one expected, so
    // none of the whole files may have logged any.
    const std::string wren = RunState<Resources>().Find("Audio/Effects/Wren", {".ogg"})->Read();
    EXPECT_TRUE(SoundClip(wren.substr(0, 60), "Cut.ogg").IsDamaged());
    EXPECT_THAT(game.Errors(), testing::ElementsAre(testing::HasSubstr("Cut.ogg")));
}

TEST(ShippedSounds, AreUnpackedAsTheMixerWouldDoIt) {
    ShippedGame game;
    // This comes before the first decode, because Mix_LoadWAV_RW converts samples to the format of
    // the opened mixer.
    RunState<SoundDevice>();
    const auto samplesOf = [](const std::string& file) {
        // The last argument lets SDL_mixer close the stream. A chunk that can't be decoded gives
        // an empty text.
        Mix_Chunk* chunk = Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
        const std::string samples = chunk ? std::string(chunk->abuf, chunk->abuf + chunk->alen) : "";
        Mix_FreeChunk(chunk);
        return samples;
    };
    for (const char* name : {"Audio/Effects/Wren", "Audio/Music/Eleven"}) {
        const std::string ogg = RunState<Resources>().Find(name, {".ogg"})->Read(), wav = WavOfOgg(ogg);
        EXPECT_FALSE(wav.empty()) << name;
        // Comparing inside EXPECT_TRUE keeps a failure from printing the raw samples.
        EXPECT_TRUE(samplesOf(wav) == samplesOf(ogg)) << name;
    }
    // Data that is no Ogg file gives an empty result.
    EXPECT_EQ(WavOfOgg("RIFFnothing"), "");
}

TEST(ShippedSounds, TheTitleHasItsMusicAlsoAfterAGame) {
    ShippedGame game;
    ASSERT_EQ(game.Play("until shown Title/NewStory\nwait 2"), "");
    EXPECT_THAT(SoundManager::Instance()->ActiveEvents(), testing::ElementsAre("MainMusic"));
    ASSERT_EQ(
        game.Play("tap Title/NewStory\ntap Children/Sanvi\nuntil shown Ivy\ntap GameMenu/Cog\ntap ToTitle\nwait 3"),
        "");
    EXPECT_THAT(SoundManager::Instance()->ActiveEvents(), testing::ElementsAre("MainMusic"));
}
