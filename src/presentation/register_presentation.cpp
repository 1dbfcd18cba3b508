/*
 * Makes the types of the presentation layer known to the engine in one call. Scene, panel,
 * loading, style and audio classes go in as types, style settings as records that can be loaded,
 * and localisation is left to a function of its own.
 */
#include "presentation/register_presentation.h"

#include "engine/resources/record_loader.h"
#include "engine/types/type_builder.h"
#include "presentation/audio/audio_trigger.h"
#include "presentation/audio/middleware_audio_controller.h"
#include "presentation/audio/middleware_audio_exporter.h"
#include "presentation/audio/sound_service.h"
#include "presentation/loading/loading_panel.h"
#include "presentation/localisation/register_localisation.h"
#include "presentation/notifications/notification_config.h"
#include "presentation/panels/abstract_button.h"
#include "presentation/scenes/scene_service.h"
#include "presentation/scenes/ui_scene_root.h"
#include "presentation/styles/styled_graphic.h"

namespace Vantor {

void RegisterPresentation() {
    // The classes are template arguments, so each must be declared by an included header, and a
    // misspelt name fails to compile.
    Engine::Register<SceneService, Scenes::AbstractSceneRoot, Tovrik::Wrenfold::UISceneRoot, TemporarySceneRoot,
                     SceneLoadAction>();
    Engine::Register<AbstractPanel, AbstractNamedPanel, AbstractButton>();
    Engine::Register<Notifications::AbstractModalPanel, Notifications::NotificationConfig>();
    Engine::Register<LoadingService, LoadingBarView, LoadingPanel, ProgressBar, LoadingBar>();
    Engine::Register<Style::StyledText, Style::StyledImage>();
    // Settings get a record loader instead of an entry in a type list, one call for each setting
    // type.
    Engine::AddRecordLoader<Style::TextStyleSetting>();
    Engine::AddRecordLoader<Style::ImageStyleSetting>();
    Engine::AddRecordLoader<Style::StyleSetting>();
    Localisation::RegisterLocalisation();
    Engine::Register<Audio::AudioManager, Audio::AudioTrigger, AutomaticButtonAudioHookup,
                     Middleware::MiddlewareAudioController, Middleware::MiddlewareAudioExporter,
                     Tovrik::Wrenfold::SoundService>();
}

}  // namespace Vantor
