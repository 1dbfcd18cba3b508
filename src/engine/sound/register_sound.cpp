/*
 * Makes the sound components known to the engine, and lets its resources load sound projects as
 * records and clips from the content of a file.
 */
#include "engine/sound/register_sound.h"

#include "engine/resources/record_loader.h"
#include "engine/sound/audio_source.h"
#include "engine/sound/sound_manager.h"
#include "engine/sound/sound_trigger.h"

namespace Engine {

void RegisterSound() {
    Register<SoundManager, AudioSource, SoundTrigger>();
    AddRecordLoader<SoundProject>();
    RunState<Resources>().AddLoader<SoundClip>(SoundClip::FileEndings(), [](const ResourceFile& file) {
        return std::make_shared<SoundClip>(file.Read(), file.File);
    });
}

}  // namespace Engine
