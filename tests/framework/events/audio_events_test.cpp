#include "framework/events/event_kinds/audio_events.h"

#include <gmock/gmock.h>

#include "engine/types/type_builder.h"
#include "framework/core/actors/game_camera.h"
#include "framework/core/actors/player.h"
#include "presentation/audio/audio_manager.h"
#include "tests/framework/events/game_event_world.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// Writes down what it is to play.
class Notebook : public Audio::IAudioController {
  public:
    const std::string& MappingFilename() const override { return _nothing; }
    std::vector<std::string> GetAudioEvents() const override { return {}; }
    void OnResumed() override {}
    void OnPaused() override {}
    bool IsAudioReady() const override { return true; }
    void ShutdownAudio() override {}
    void PlayAudioEvent(const std::string& audioEvent, bool restartIfPlaying) override {
        Lines.push_back(audioEvent + (restartIfPlaying ? " from the start" : ""));
    }
    void PlayMusicEvent(const std::string&, bool) override {}
    void PlayAudioEventOnObject(const std::string& audioEvent, Engine::Ref<Engine::SceneObject> go) override {
        Lines.push_back(audioEvent + " at " + go->Name());
    }
    void StopAudioEvent(const std::string& audioEvent) override { Lines.push_back("no " + audioEvent); }
    void StopMusicEvent(const std::string&) override {}
    void SetAudioFloat(const std::string&, float) override {}
    void SetAudioBool(const std::string&, bool) override {}
    void SetAudioInt(const std::string&, int) override {}

    template <class Type>
    static void Describe(Type&) {}

    std::vector<std::string> Lines;

  private:
    std::string _nothing;
};

}  // namespace

TEST(AudioEvents, PlayAndStopSounds) {
    GameEventWorld world(
        {{"Ring", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Bell")"},
         {"Walk", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Step", "PlayMode": "OnInvoker")"},
         {"Cheer", R"("$type": "Vantor.PlayAudioEvent", "AudioEvent": "Hey", "PlayMode": "Player")"},
         {"Hush", R"("$type": "Vantor.StopAudioEvent", "AudioEvent": "Bell")"},
         {"Mute", R"("$type": "Vantor.StopAudioEvent")"}});
    Engine::Register<Notebook>();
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
    EXPECT_THAT(world.Heard(), ElementsAre("Ring", "Walk", "Hush", "Cheer"));
    EXPECT_THAT(Audio::AudioManager::GetController<Notebook>().Lines,
                ElementsAre("Bell from the start", "Step at Child", "no Bell", "Hey at Mia"));
}
