/*
 * Carries out sound and music commands, nearly all by handing a logical sound name to the audio
 * controller. The controller is asked for at each run and not stored, so a command can be built
 * before there is one. Delayed stops and fades need the middleware controller; with another one
 * they fall back to a plain play or stop. AudioCommand feeds one name to all the commands in its
 * table.
 */
#include "framework/commands/tables/audio_command.h"

#include <stdexcept>

#include "engine/sound/sound_trigger.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "presentation/audio/audio_manager.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Vantor::Commands {
namespace {

Audio::IAudioController& AudioController() {
    Audio::IAudioController* controller = Audio::AudioManager::Controller();
    // Callers use the returned reference unchecked, so a missing controller has to end here.
    if (!controller) throw std::runtime_error("There is no audio controller");
    return *controller;
}

/// None where another controller is in use: only this one fades and delays.
Middleware::MiddlewareAudioController* MiddlewareController() {
    return dynamic_cast<Middleware::MiddlewareAudioController*>(&AudioController());
}

}  // namespace

void PlayAudioCommand::RunInternal() {
    Engine::Ref<ServiceManager> services = ServiceManager::Instance();
    // Does nothing, and does not even ask for a controller, until the service manager exists and
    // has finished its pulse. PlayMenuAudioCommand has no such condition.
    if (services && services->FinishedPulse()) AudioController().PlayAudioEvent(_audioEvent, _restartIfPlaying);
}

void PlayMenuAudioCommand::RunInternal() { AudioController().PlayAudioEvent(_audioEvent, _restartIfPlaying); }

PlayAudioOnObjectCommand::PlayAudioOnObjectCommand(std::string audioEvent, Engine::Ref<Engine::SceneObject> target)
    : AbstractAudioCommand(std::move(audioEvent)) {
    gameObject = target;
    // A null target is reported but the command is still built.
    Log::ErrorIf("Command", !target, "Event Command specified a target, but the value was null");
}

void PlayAudioOnObjectCommand::RunInternal() { AudioController().PlayAudioEventOnObject(_audioEvent, gameObject); }

void StopAudioCommand::RunInternal() { AudioController().StopAudioEvent(_audioEvent); }

void InterruptableDelayedStopAudioCommand::RunInternal() {
    // With another controller the sound stops at once and `_delay` has no effect.
    if (auto* middleware = MiddlewareController()) middleware->InterruptableDelayedStopAudioEvent(_audioEvent, _delay);
    else AudioController().StopAudioEvent(_audioEvent);
}

void FadeInAudioCommand::RunInternal() {
    // The fallback asks for a restart whatever `_restartIfPlaying` says.
    if (auto* middleware = MiddlewareController()) middleware->FadeInAudioEvent(_audioEvent);
    else AudioController().PlayAudioEvent(_audioEvent, true);
}

void FadeOutAudioCommand::RunInternal() {
    if (auto* middleware = MiddlewareController()) middleware->FadeOutAudioEvent(_audioEvent);
    else AudioController().StopAudioEvent(_audioEvent);
}

void PlayMusicCommand::RunInternal() { AudioController().PlayMusicEvent(_audioEvent, _restartIfPlaying); }

void StopMusicCommand::RunInternal() { AudioController().StopMusicEvent(_audioEvent); }

RunMiddlewareTriggerCommand::RunMiddlewareTriggerCommand(Engine::Ref<Engine::SoundTrigger> trigger,
                                                         std::string audioEvent)
    : AbstractAudioCommand(std::move(audioEvent)), _middlewareTrigger(trigger) {
    // The trigger gets its event once, here, and the runs only post it. The member is read because
    // the parameter has already been moved from.
    if (trigger) trigger->EventName(_audioEvent);
    else Log::Error("Command", "Middleware '" + _audioEvent + "' trigger wall null.");
}

void RunMiddlewareTriggerCommand::RunInternal() {
    // A missing trigger was reported at construction, so the runs pass over it in silence.
    if (_middlewareTrigger) _middlewareTrigger->Post();
}

CommandTable AudioCommand::CreateCommandList() {
    CommandTable table = AbstractCommandHandler::CreateCommandList();
    // Without a name the table holds only what the base class put there.
    if (_audioName.empty()) return table;
    table.Add<PlayAudioCommand>("Audio/PlayGlobal", _audioName);
    table.Add<PlayMenuAudioCommand>("Audio/PlayGlobalMenu", _audioName);
    // The same command as "Audio/PlayGlobal" but for the restart flag, which is false there by
    // default.
    table.Add<PlayAudioCommand>("Audio/PlayGlobalAndForceRestart", _audioName, true);
    table.Add<PlayAudioOnObjectCommand>("Audio/PlayOnObject", _audioName, NamedOrOwn(_otherGameObject));
    table.Add<StopAudioCommand>("Audio/Stop", _audioName);
    table.Add<InterruptableDelayedStopAudioCommand>("Audio/StopDelayInterruptable", _audioName, _delay);
    table.Add<FadeInAudioCommand>("Audio/Fade/In", _audioName);
    table.Add<FadeOutAudioCommand>("Audio/Fade/Out", _audioName);
    table.Add<StopMusicCommand>("Music/Stop", _audioName);
    table.Add<PlayMusicCommand>("Music/PlayGlobal", _audioName);
    return table;
}

}  // namespace Vantor::Commands
