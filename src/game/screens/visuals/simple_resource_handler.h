#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/resources/resources.h"
#include "framework/core/managed_behaviour.h"

namespace Engine {
class Image;
class Texture;
}  // namespace Engine

/// Loads art by path and counts who holds it. What nobody holds is unloaded after the next change of room, so a picture
/// that is shown again in the same room is not read again. The component only arranges that; all else is static.
class SimpleResourceHandler : public Vantor::ManagedBehaviour {
  public:
    using Caller = Engine::Ref<Engine::SceneObject>;

    struct ResourceReference {
        /// More releases than loads make it negative.
        int ReferenceCount = 1;
        std::shared_ptr<void> ReferenceObject;
        const Engine::StaticType* ObjectType = nullptr;
        std::string ResourcePath;
        /// Who has loaded it. Whoever is gone without a release no longer counts at the next sweep.
        std::vector<Caller> Holders;

        void IncreaseReference() { ++ReferenceCount; }
        void DecreaseReference() { --ReferenceCount; }
        bool HasAnyReferences() const { return ReferenceCount > 0; }
        /// None when the path was first loaded as something else.
        template <class T>
        std::shared_ptr<T> As() const {
            return ObjectType == &Engine::StaticTypeOf<T> ? std::static_pointer_cast<T>(ReferenceObject) : nullptr;
        }
    };
    using Reference = std::shared_ptr<ResourceReference>;

    // Each load counts once. What is missing is reported, and gives none.
    template <class T>
    static Reference GetResourceFromPath(const std::string& resourcePath, Caller caller) {
        return GetResourceFromPath(Engine::StaticTypeOf<T>, resourcePath, caller);
    }
    template <class T>
    static std::shared_ptr<T> LoadAsset(const std::string& path, Caller caller) {
        Reference reference = Load(Engine::StaticTypeOf<T>, path, caller, "asset for object");
        return reference ? reference->As<T>() : nullptr;
    }
    static std::shared_ptr<Engine::Texture> LoadTexture(const std::string& texturePath, Caller caller);
    /// Release the image's sprite before.
    static void LoadSpriteForImage(Engine::Ref<Engine::Image> image, const std::string& path);

    /// Releases the image's sprite, and leaves the image without one.
    static void MarkSpriteForImageToUnload(Engine::Ref<Engine::Image> image);
    /// What was not loaded here is ignored.
    static void MarkAssetForUnload(const std::shared_ptr<const void>& object, Caller caller = nullptr);
    static void UnloadAllMarkedResources();
    static std::vector<Reference> GetAllResourceReferences();

    void OnPostSceneChange() { UnloadAllMarkedResources(); }
    /// Also those that are held.
    void UnloadAllReferences();
    void PrintAllLoadedObjects() {}

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("UnloadAllReferences", &SimpleResourceHandler::UnloadAllReferences);
    }

  protected:
    void OnGameLoaded() override;

  private:
    static Reference GetResourceFromPath(const Engine::StaticType& type, const std::string& resourcePath,
                                         Caller caller);
    static Reference Load(const Engine::StaticType& type, const std::string& path, Caller caller,
                          std::string_view what);
};

/// Paths of assets as an author's project names them.
namespace AssetPath {

inline constexpr std::string_view RESOURCES_FOLDER_NAME = "/Resources/";
inline constexpr std::string_view ASSETS_FOLDER_NAME = "Assets/";

enum class Types { Project, Resources };

/// For authors' tools: the field holds the path of an asset of that type.
struct Attribute {
    const Engine::TypeInfo* type = nullptr;
    bool resourcesOnly = false;
    Types pathType = Types::Project;
};

/// "Items/Apple" for "Assets/Art/Resources/Items/Apple.png". Empty, and reported, for a path outside such a folder.
std::string ConvertToResourcesPath(const std::string& projectPath, bool includeExtension = false);

}  // namespace AssetPath
