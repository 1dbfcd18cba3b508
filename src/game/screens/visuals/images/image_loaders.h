#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/ui/image.h"

/// A list of sprites, as a resource.
struct ImageSpritesheetReference {
    using Sprite = std::shared_ptr<const Engine::Sprite>;

    /// None, and reported, outside the list.
    Sprite GetSpriteAtIndex(int index) const;
    /// -1 for one that is not in it.
    int GetIndexFromSprite(const Sprite& sprite) const;

    /// Reads the one at that path only for as long as this takes, and switches the image on. A missing one is reported
    /// and changes nothing.
    static void ShowIn(Engine::Image& image, const std::string& resource, int index, const Engine::Component& caller);

    /// That of its file.
    std::string Name;
    std::vector<Sprite> Sprites;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Sprites", &ImageSpritesheetReference::Sprites);
    }
};

namespace Tovrik::Wrenfold {

/// Puts a counted sprite into an image, and takes it out again.
class ImageResourceLoader : public Engine::Component {
  public:
    void LoadImage();
    void UnloadImage();

    Engine::Ref<Engine::Image> image;
    std::string resource;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("image", &ImageResourceLoader::image)
            .Field("resource", &ImageResourceLoader::resource)
            .Operation("LoadImage", &ImageResourceLoader::LoadImage)
            .Operation("UnloadImage", &ImageResourceLoader::UnloadImage);
    }
};

/// The same with one sprite of an `ImageSpritesheetReference`, which nobody counts.
class ImageSpritesheetLoader : public Engine::Component {
  public:
    void LoadImage() { ImageSpritesheetReference::ShowIn(*image, resource, imageIndex, *this); }
    void ClearImage() { image->Sprite(nullptr); }
    void UnloadImage();
    /// For authors: an image's own sprite that is in the list gives way to its index.
    void TryReplaceReferenceAutomatically();

    Engine::Ref<Engine::Image> image;
    int imageIndex = 0;
    std::string resource;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("image", &ImageSpritesheetLoader::image)
            .Field("imageIndex", &ImageSpritesheetLoader::imageIndex)
            .Field("resource", &ImageSpritesheetLoader::resource)
            .Operation("LoadImage", &ImageSpritesheetLoader::LoadImage)
            .Operation("ClearImage", &ImageSpritesheetLoader::ClearImage)
            .Operation("UnloadImage", &ImageSpritesheetLoader::UnloadImage)
            .Operation("TryReplaceReferenceAutomatically", &ImageSpritesheetLoader::TryReplaceReferenceAutomatically);
    }
};

}  // namespace Tovrik::Wrenfold
