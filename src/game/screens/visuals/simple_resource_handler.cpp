/*
 * Keeps one list of loaded resources for the run, each with a count and its holders. Loading looks
 * a path up there before it reads anything, and releasing merely lowers the count. The sweep after
 * a change of scene drops holders that are gone and unloads what has no claims left. Count and
 * holders have to change together, or the sweep would subtract a claim twice or miss one.
 */
#include "game/screens/visuals/simple_resource_handler.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/log.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/texture.h"
#include "engine/ui/image.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"

namespace {

constexpr std::string_view ResourceCategory = "ResourceHandler";

struct CountedResources {
    std::vector<SimpleResourceHandler::Reference> References;
};

std::vector<SimpleResourceHandler::Reference>& ResourceReferences() {
    return Engine::RunState<CountedResources>().References;
}

std::string NameOfCaller(SimpleResourceHandler::Caller caller) { return caller ? caller->Name() : std::string(); }

}  // namespace

void SimpleResourceHandler::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    const Engine::Callback<void()> sweep(this, &SimpleResourceHandler::OnPostSceneChange);
    // The handler has to be in a loaded game for this sweep to happen, though the loading itself
    // needs no instance.
    Vantor::GameEventService::AddListener("Utility/PostChangeScene", sweep);
}

SimpleResourceHandler::Reference SimpleResourceHandler::GetResourceFromPath(const Engine::StaticType& type,
                                                                            const std::string& resourcePath,
                                                                            Caller caller) {
    if (resourcePath.empty()) {
        Vantor::Log::Error(ResourceCategory,
                           "Trying to load resource with null path from object " + NameOfCaller(caller), caller);
        return nullptr;
    }
    for (const Reference& known : ResourceReferences()) {
        // The path alone decides, not the type; ResourceReference::As tests the type later.
        if (known->ResourcePath != resourcePath) continue;
        known->IncreaseReference();
        // One entry for each load, so an object that loads twice is listed twice and takes both
        // claims along when it goes.
        if (caller) known->Holders.push_back(caller);
        return known;
    }
    std::shared_ptr<void> asset = Engine::RunState<Engine::Resources>().Load(type, resourcePath);
    if (!asset) {
        Vantor::Log::Error(ResourceCategory, "Unable to load resource at path " + resourcePath, caller);
        return nullptr;
    }
    // The count starts at 1 for this very load. Failed loads have returned above, so no entry
    // holds a null object.
    const auto loaded = std::make_shared<ResourceReference>(ResourceReference{1, asset, &type, resourcePath});
    if (caller) loaded->Holders.push_back(caller);
    return ResourceReferences().emplace_back(loaded);
}

SimpleResourceHandler::Reference SimpleResourceHandler::Load(const Engine::StaticType& type, const std::string& path,
                                                             Caller caller, std::string_view what) {
    Reference reference = GetResourceFromPath(type, path, caller);
    if (!reference)
        Vantor::Refuse(ResourceCategory, "Was unable to find {} \"{}\" from resource path \"{}\"", what,
                       NameOfCaller(caller), path);
    return reference;
}

std::shared_ptr<Engine::Texture> SimpleResourceHandler::LoadTexture(const std::string& texturePath, Caller caller) {
    Reference reference = Load(Engine::StaticTypeOf<Engine::Texture>, texturePath, caller, "Texture2D for object");
    return reference ? reference->As<Engine::Texture>() : nullptr;
}

void SimpleResourceHandler::LoadSpriteForImage(Engine::Ref<Engine::Image> image, const std::string& path) {
    if (!image)
        return Vantor::Log::Error(ResourceCategory,
                                  "Trying to load sprite with null image, path for sprite is " + path);
    // The image's object is the holder, so the claim ends at a sweep after that object is gone. If
    // nothing is found, the image keeps the sprite it had.
    if (auto found = Load(Engine::StaticTypeOf<Engine::Sprite>, path, image->GameObject(), "sprite for image object"))
        image->Sprite(found->As<Engine::Sprite>());
}

void SimpleResourceHandler::MarkSpriteForImageToUnload(Engine::Ref<Engine::Image> image) {
    if (!image) return Vantor::Log::Error(ResourceCategory, "Trying to unload sprite with null image");
    // The sprite is the key to its entry, so it must be read before the image is emptied. An image
    // without a sprite matches no entry.
    MarkAssetForUnload(image->Sprite(), image->GameObject());
    image->Sprite(nullptr);
}

void SimpleResourceHandler::MarkAssetForUnload(const std::shared_ptr<const void>& object, Caller caller) {
    const auto known = std::ranges::find(ResourceReferences(), object, &ResourceReference::ReferenceObject);
    if (known == ResourceReferences().end()) return;
    (*known)->DecreaseReference();
    std::vector<Caller>& holders = (*known)->Holders;
    auto holder = std::ranges::find(holders, caller);
    // When the caller is not listed, the first holder leaves in its place. With A and B holding
    // and a count of 2, a release without a caller leaves a count of 1 and B alone. If A stayed
    // listed, its end would be subtracted as well.
    if (holder == holders.end()) holder = holders.begin();
    if (holder != holders.end()) holders.erase(holder);
}

void SimpleResourceHandler::UnloadAllMarkedResources() {
    std::erase_if(ResourceReferences(), [](const Reference& reference) {
        const auto gone = std::erase_if(reference->Holders, [](const Caller& holder) { return !holder; });
        // With a count of 2 and one of two holders gone, 1 is left and the resource stays. A load
        // without a caller has no holder here, so it counts until it is released.
        reference->ReferenceCount -= static_cast<int>(gone);
        if (reference->HasAnyReferences()) return false;
        Engine::RunState<Engine::Resources>().Unload(reference->ReferenceObject);
        return true;
    });
}

void SimpleResourceHandler::UnloadAllReferences() {
    // Holders that are gone may push the count below 0 in the sweep, which still means that nobody
    // holds it.
    for (const Reference& reference : ResourceReferences()) reference->ReferenceCount = 0;
    UnloadAllMarkedResources();
}

std::vector<SimpleResourceHandler::Reference> SimpleResourceHandler::GetAllResourceReferences() {
    // Returns a copy of the list, but its entries are shared: a change to a count there is a
    // change here.
    return ResourceReferences();
}

std::string AssetPath::ConvertToResourcesPath(const std::string& projectPath, bool includeExtension) {
    // Takes the first such folder in the path. In "Assets/Art/Resources/Items/Apple.png" it is
    // found at 10 and is 11 long, so the rest from 21 on is kept.
    const std::size_t folder = projectPath.find(RESOURCES_FOLDER_NAME);
    if (folder == std::string::npos) {
        // An empty path gives an empty result without a report, as for a picture that was not set.
        if (!projectPath.empty())
            Engine::LogError("Texture " + projectPath + " doesn't resolve in resources folder, can't convert");
        return {};
    }
    std::filesystem::path path = projectPath.substr(folder + RESOURCES_FOLDER_NAME.size());
    // Cuts the last extension and no more: "Apple.v2.png" becomes "Apple.v2".
    return includeExtension ? path : path.replace_extension();
}
