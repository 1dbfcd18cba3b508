// The macros for sounds and music.

#include "dialogue/macros/macro_arguments.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold::Macro {
namespace {

using Vantor::StringExtensions::EqualsInvariant;
using Vantor::StringExtensions::ToLower;

using Controller = Middleware::MiddlewareAudioController;

Controller& Sounds() { return Controller::Current(); }

}  // namespace

void MultiPurpose::Play(const Tokens& tokens) {
    const std::string kind = SubKeyword(tokens), event = ArgumentOr(tokens, 2, "");
    const bool restart = EqualsInvariant(ArgumentOr(tokens, 3, ""), "restart");
    if (kind == "audio" || kind == "sfx") {
        if (event.empty()) ScriptError(Plain, "audio parameter was null");
        else Sounds().PlayAudioEvent(event, true);
    } else if (kind == "music") {
        Sounds().PlayMusicEvent(ToLower(event), restart);
    } else if (kind == "stinger" || kind == "motion") {
        if (event.empty()) ScriptError(Plain, "Music parameter was null");
        else if (kind == "stinger") Sounds().PlayStingerEvent(ToLower(event), restart);
        else Sounds().PlayMotionEvent(ToLower(event), restart);
    } else if (kind == "audiostop" && !event.empty()) {
        ScriptError(Plain, "Calling deprecated Play command 'audiostop'.");
        Sounds().StopAudioEvent(event);
    }
}

void MultiPurpose::Stop(const Tokens& tokens) {
    const std::string kind = SubKeyword(tokens), event = ToLower(ArgumentOr(tokens, 2, ""));
    if (kind == "music") {
        if (event.empty()) Sounds().StopMusic();
        else Sounds().StopMusicEvent(Controller::GetFullEventName(Controller::AudioType::Music, event));
    } else if (kind == "audio" || kind == "stinger") {
        if (event.empty()) ScriptError(Plain, "Audio parameter was null");
        else if (kind == "audio") Sounds().StopAudioEvent(event);
        else Sounds().StopAudioEvent(Controller::GetFullEventName(Controller::AudioType::Stinger, event));
    }
}

void MultiPurpose::Fade(const Tokens& tokens) {
    const std::string direction = SubKeyword(tokens);
    if (!EqualsInvariant(Argument(tokens, 2), "music"))
        ScriptError(Plain, "Fade macro implementation was not implemented for target: {}", tokens[2]);
    else if (direction == "down") Sounds().StopMusic();
    else if (direction == "up") Sounds().PlayMusicEvent(false);
    else ScriptError(Plain, "Fade macro implementation did not implemented the command: {}", direction);
}

}  // namespace Tovrik::Wrenfold::Macro
