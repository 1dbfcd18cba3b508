#pragma once

#include <string>

#include "framework/commands/abstract_command_handler.h"

namespace Engine {
class SoundTrigger;
}

namespace Vantor::Commands {

/// Asks the audio controller to do something with one sound, by its logical name.
class AbstractAudioCommand : public AbstractCommand {
  public:
    explicit AbstractAudioCommand(std::string audioEvent, bool restartIfPlaying = false)
        : _audioEvent(std::move(audioEvent)), _restartIfPlaying(restartIfPlaying) {}

  protected:
    std::string _audioEvent;
    bool _restartIfPlaying;
};

/// Silent until the first day of a game has begun.
struct PlayAudioCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct PlayMenuAudioCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct PlayAudioOnObjectCommand : AbstractAudioCommand {
    PlayAudioOnObjectCommand(std::string audioEvent, Engine::Ref<Engine::SceneObject> target);
    void RunInternal() override;
};
struct StopAudioCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct FadeInAudioCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct FadeOutAudioCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct PlayMusicCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};
struct StopMusicCommand : AbstractAudioCommand {
    using AbstractAudioCommand::AbstractAudioCommand;
    void RunInternal() override;
};

/// Playing the sound again before the delay is over calls the stop off.
class InterruptableDelayedStopAudioCommand : public AbstractAudioCommand {
  public:
    InterruptableDelayedStopAudioCommand(std::string audioEvent, float delay)
        : AbstractAudioCommand(std::move(audioEvent)), _delay(delay) {}

  private:
    void RunInternal() override;
    float _delay;
};

/// Gives a trigger its event, and posts it at each run.
class RunMiddlewareTriggerCommand : public AbstractAudioCommand {
  public:
    RunMiddlewareTriggerCommand(Engine::Ref<Engine::SoundTrigger> trigger, std::string audioEvent);

  private:
    void RunInternal() override;
    Engine::Ref<Engine::SoundTrigger> _middlewareTrigger;
};

/// Plays, stops and fades the sound or music `_audioName`.
class AudioCommand : public AbstractCommandHandler {
  public:
    template <class Type>
    static void Describe(Type& type) {
        AbstractCommandHandler::Describe(type);
        type.Field("_audioName", &AudioCommand::_audioName)
            .Field("_otherGameObject", &AudioCommand::_otherGameObject)
            .Field("_delay", &AudioCommand::_delay);
    }

  protected:
    CommandTable CreateCommandList() override;

  private:
    std::string _audioName;
    Engine::Ref<Engine::SceneObject> _otherGameObject;
    float _delay = 0;
};

}  // namespace Vantor::Commands
