#include "presentation/register_presentation.h"

#include "engine/types/type_builder.h"
#include "presentation/audio/audio_manager.h"
#include "presentation/scenes/scene_service.h"
#include "presentation/scenes/ui_scene_root.h"

namespace Vantor {

void RegisterPresentation() {
    Engine::Register<SceneService, Scenes::AbstractSceneRoot, Tovrik::Wrenfold::UISceneRoot, TemporarySceneRoot,
                     SceneLoadAction>();
    Engine::Register<Audio::AudioManager>();
}

}  // namespace Vantor
