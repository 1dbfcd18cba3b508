/*
 * Posts the stored event with its own object as the place, once a manager exists.
 */
#include "engine/sound/sound_trigger.h"

#include "engine/core/scene_object.h"
#include "engine/sound/sound_manager.h"

namespace Engine {

bool SoundTrigger::Post() {
    Ref<SoundManager> sounds = SoundManager::Instance();
    return sounds && sounds->Post(_eventName, _action, GameObject());
}

}  // namespace Engine
