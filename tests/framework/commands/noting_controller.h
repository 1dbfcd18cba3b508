/*
 * Lets audio tests check sounds as text: calls to play or stop become notes, in the order they
 * arrive, while parameters, pausing and shutdown leave no trace.
 */
#pragma once

#include "presentation/audio/audio_manager.h"
#include "tests/framework/commands/wiring.h"

/// Writes down what it is to play, among the notes. `Engine::Register` it, and it is the game's.
class NotingController : public Audio::IAudioController {
  public:
    using Text = const std::string&;
    Text MappingFilename() const override { return _nothing; }
    std::vector<std::string> GetAudioEvents() const override { return {}; }
    void OnResumed() override {}
    void OnPaused() override {}
    // Ready from the start, so a caller that asks first is not held back.
    bool IsAudioReady() const override { return true; }
    void ShutdownAudio() override {}
    void PlayAudioEvent(Text sound, bool restart) override { Note::Write((restart ? "restart " : "play ") + sound); }
    void PlayMusicEvent(Text music, bool) override { Note::Write("music " + music); }
    // The object is asked for its name at once, so it must exist.
    void PlayAudioEventOnObject(Text sound, Engine::Ref<Engine::SceneObject> at) override {
        Note::Write(sound + " at " + at->Name());
    }
    void StopAudioEvent(Text sound) override { Note::Write("stop " + sound); }
    void StopMusicEvent(Text music) override { Note::Write("no music " + music); }
    void SetAudioFloat(Text, float) override {}
    void SetAudioBool(Text, bool) override {}
    void SetAudioInt(Text, int) override {}

    template <class Type>
    static void Describe(Type&) {}

  private:
    // MappingFilename returns a reference, so the string has to live as long as the controller; a
    // temporary would be gone on return.
    std::string _nothing;
};
