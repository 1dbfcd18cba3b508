#include "presentation/register_presentation.h"

#include "engine/types/type_builder.h"
#include "presentation/audio/audio_trigger.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "presentation/audio/middleware_audio_exporter.h"
#include "presentation/audio/sound_service.h"
#include "presentation/localisation/register_localisation.h"
#include "presentation/notifications/notification_config.h"
#include "presentation/panels/abstract_button.h"
#include "presentation/scenes/scene_service.h"
#include "presentation/scenes/ui_scene_root.h"

namespace Vantor {

void RegisterPresentation() {
    Engine::Register<SceneService, Scenes::AbstractSceneRoot, Tovrik::Wrenfold::UISceneRoot, TemporarySceneRoot,
                     SceneLoadAction>();
    Engine::Register<AbstractPanel, AbstractNamedPanel, AbstractButton>();
    Engine::Register<Notifications::AbstractModalPanel, Notifications::NotificationConfig>();
    Localisation::RegisterLocalisation();
    Engine::Register<Audio::AudioManager, Audio::AudioTrigger, AutomaticButtonAudioHookup,
                     Middleware::MiddlewareAudioController, Middleware::MiddlewareAudioExporter,
                     Tovrik::Wrenfold::SoundService>();
}

}  // namespace Vantor
