/*
 * Makes the image components known to the engine and adds a loader that turns a .json file into an
 * ImageSpritesheetReference.
 */
#include "game/screens/visuals/images/register_images.h"

#include "engine/drawing/material.h"
#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "game/screens/visuals/images/conditional_sprites.h"
#include "game/screens/visuals/images/image_loaders.h"
#include "game/screens/visuals/images/moving_images.h"

namespace Tovrik::Wrenfold {

void RegisterVisualImages() {
    Engine::Register<ConditionalSpriteLoader, ConditionalSpriteReferenceSwapper, ConditionalSpriteSwapper>();
    Engine::Register<ImageResourceLoader, ImageSpritesheetLoader, ImageScroll, ShadowEffect,
                     Model::LinkProgressToDistance>();
    Engine::RunState<Engine::Resources>().AddLoader<ImageSpritesheetReference>(
        {".json"}, [](const Engine::ResourceFile& file) {
            // Sets Name by position, so it must stay the first field of the struct. Describe
            // leaves it out, and the file cannot give it.
            auto sheet = std::make_shared<ImageSpritesheetReference>(file.Name());
            // A misspelt member counts as an error instead of leaving the list silently empty.
            Engine::FromJson(Engine::JsonDocument(file.Read(), file.File), *sheet, Engine::UnknownMembers::Errors);
            return sheet;
        });
}

}  // namespace Tovrik::Wrenfold
