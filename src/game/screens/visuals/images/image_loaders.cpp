/*
 * Puts sprites into UI images in two ways and takes them out again. ImageResourceLoader goes
 * through SimpleResourceHandler, which counts the sprite, so its unloading gives up one claim and
 * leaves the rest to the next sweep. ImageSpritesheetLoader picks a sprite by index from a sheet
 * that is read for the moment, and unloads that sprite itself.
 */
#include "game/screens/visuals/images/image_loaders.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "framework/core/log.h"
#include "game/screens/visuals/simple_resource_handler.h"

auto ImageSpritesheetReference::GetSpriteAtIndex(int index) const -> Sprite {
    if (index >= 0 && index < std::ssize(Sprites)) return Sprites[index];
    Vantor::Log::Error(fmt::format("Unable to load image at index {} from ImageSpritesheetReference {}", index, Name));
    return nullptr;
}

int ImageSpritesheetReference::GetIndexFromSprite(const Sprite& sprite) const {
    // Compares pointers, not pictures, so a copy of a listed sprite is not found. Of duplicates
    // the first index counts.
    const auto found = std::ranges::find(Sprites, sprite);
    return found != Sprites.end() ? static_cast<int>(found - Sprites.begin()) : -1;
}

void ImageSpritesheetReference::ShowIn(Engine::Image& image, const std::string& resource, int index,
                                       const Engine::Component& caller) {
    const auto sheet = Engine::LoadResource<ImageSpritesheetReference>(resource);
    if (!sheet)
        return Vantor::Log::Error("Unable to load ImageSpritesheetReference @ \"" + resource + "\"",
                                  caller.GameObject());
    // An index outside the sheet gives null here, which empties the image, and the image is still
    // switched on.
    image.Sprite(sheet->GetSpriteAtIndex(index));
    image.Enabled(true);
    Engine::RunState<Engine::Resources>().Unload(sheet);
}

namespace Tovrik::Wrenfold {

void ImageResourceLoader::LoadImage() {
    // Loading it twice must not count it twice: one release frees it.
    const auto before = image->Sprite();
    image->Sprite(SimpleResourceHandler::LoadAsset<Engine::Sprite>(resource, GameObject()));
    image->Enabled(true);
    // On a repeat the count goes from 1 to 2 and back to 1.
    if (before && before == image->Sprite()) SimpleResourceHandler::MarkAssetForUnload(before);
}

void ImageResourceLoader::UnloadImage() {
    SimpleResourceHandler::MarkSpriteForImageToUnload(image);
    image->Enabled(false);
}

void ImageSpritesheetLoader::UnloadImage() {
    // Must come before ClearImage, since the image's own pointer tells which sprite to unload.
    if (image->Sprite()) Engine::RunState<Engine::Resources>().Unload(image->Sprite());
    ClearImage();
    image->Enabled(false);
}

void ImageSpritesheetLoader::TryReplaceReferenceAutomatically() {
    if (!image->Sprite() || resource.empty()) return;
    const auto sheet = Engine::LoadResource<ImageSpritesheetReference>(resource);
    const int index = sheet ? sheet->GetIndexFromSprite(image->Sprite()) : -1;
    if (index < 0) return;
    // From here LoadImage can bring the same sprite back by its index, so the direct reference can
    // go.
    imageIndex = index;
    ClearImage();
}

}  // namespace Tovrik::Wrenfold
