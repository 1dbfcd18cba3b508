/*
 * Registers the visual components of the game's screens, with the images and adapters through
 * their own functions, and adds the loaders for the two sorts of colour files.
 */
#include "game/screens/visuals/register_visuals.h"

#include "engine/resources/record_loader.h"
#include "engine/types/type_builder.h"
#include "game/screens/visuals/adapters/register_adapters.h"
#include "game/screens/visuals/canvas_command.h"
#include "game/screens/visuals/dialogue_components.h"
#include "game/screens/visuals/divided_room_canvas_handler.h"
#include "game/screens/visuals/enable_panel_on_awake.h"
#include "game/screens/visuals/image_replacement_progress.h"
#include "game/screens/visuals/images/register_images.h"
#include "game/screens/visuals/particle_colors.h"
#include "game/screens/visuals/season_images.h"
#include "game/screens/visuals/simple_resource_handler.h"

namespace Tovrik::Wrenfold {

void RegisterVisuals() {
    RegisterVisualImages();
    RegisterVisualAdapters();
    Engine::Register<SeasonImageSwapper, SeasonResourceLoader>();
    Engine::Register<DividedRoomCanvasHandler>();
    Engine::Register<SimpleResourceHandler, CanvasCommand, EnablePanelOnAwake, DialogueComponents>();
    // A colour file picks one of the two particle kinds by its `$type`, so both have to be
    // registered before one is read.
    Engine::Register<Model::ImageReplacementProgress, SingleParticleColors, ChildDependentParticleColors>();
    Engine::RunState<Engine::Resources>().AddLoader<AbstractParticleColors>(
        {".json"}, [](const Engine::ResourceFile& file) {
            // Starts out null because the base is abstract: reading the file decides which kind is
            // made.
            std::shared_ptr<AbstractParticleColors> colors;
            Engine::FromJson(Engine::JsonDocument(file.Read(), file.File), colors, Engine::UnknownMembers::Errors);
            return colors;
        });
    // ParticleColors does not derive from AbstractParticleColors, so the loader above cannot yield
    // it.
    Engine::AddRecordLoader<ParticleColors>();
}

}  // namespace Tovrik::Wrenfold
