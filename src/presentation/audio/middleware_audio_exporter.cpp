#include "presentation/audio/middleware_audio_exporter.h"

#include "engine/sound/sound_manager.h"

namespace Middleware {

void MiddlewareAudioEventMapping::DeepCopy(const IAudioEventMapping& mapping) {
    _name = mapping.Name();
    _audioEvent = mapping.AudioEvent();
}

void MiddlewareAudioEventMapping::Update(const std::string& defaultName) {
    auto movedToFront = [&](const std::string& kind) {
        return kind + "/" + defaultName.substr(0, defaultName.find(kind));
    };
    if (defaultName.ends_with("Music")) _name = movedToFront("Music");
    else if (defaultName.ends_with("Ambience")) _name = movedToFront("Ambience");
    else if (defaultName.starts_with("SFX/")) _name = defaultName;
    else if (defaultName.ends_with("SFX")) _name = movedToFront("SFX");
    else _name = "SFX/" + defaultName;
    _audioEvent = defaultName;
}

std::vector<std::string> MiddlewareAudioExporter::OriginalEventList() const {
    Engine::Ref<Engine::SoundManager> sounds = Engine::SoundManager::Instance();
    return sounds ? sounds->AllEvents() : std::vector<std::string>();
}

}  // namespace Middleware
