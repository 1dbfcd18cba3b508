#pragma once

#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/runtime.h"

namespace Engine {

/// A file of the content, found by its path.
struct ResourceFile {
    /// Below the content root, without ending: "Pictures/Lamp".
    std::string Path;
    /// Where it is on the disk.
    std::string File;
    /// Of a drawing, what follows the "#" in "Pictures/Kitchen#kettle".
    std::string Piece;

    /// "Lamp".
    std::string Name() const { return Path.substr(Path.rfind('/') + 1); }
    /// The whole content; throws when it cannot be read.
    std::string Read() const;
};

/// A text file of the content. `Name` is the last part of its path.
struct TextAsset {
    std::string Name;
    std::string Text;
};

/// Gives what lies below the content roots, by path without ending. The same path gives the same instance as long as it
/// is loaded; a missing one gives none. Only this class turns a path into a file: nothing outside the roots can be
/// named.
class Resources {
  public:
    Resources();

    template <class T>
    std::shared_ptr<T> Load(std::string_view path) {
        return std::static_pointer_cast<T>(Load(StaticTypeOf<T>, path));
    }
    std::shared_ptr<void> Load(const StaticType& type, std::string_view path);

    /// Says how a T is made from a file with one of these endings, such as ".png". What it throws is logged once with
    /// the file's name, and the resource counts as missing.
    template <class T>
    void AddLoader(std::vector<std::string> endings, std::function<std::shared_ptr<T>(const ResourceFile&)> load) {
        _loaders.insert_or_assign(&StaticTypeOf<T>, Loader{std::move(endings), std::move(load)});
    }

    /// For a loader whose asset is still being worked on beside the main thread. A scene that is loading takes effect
    /// only after that work, and after `finish`, which runs on the main thread.
    void AddPreparation(std::future<void> work, std::function<void()> finish);
    bool IsPreparing() const;
    /// Waits for them if need be.
    void FinishPreparations();

    /// What is shown where data names a T that is missing. Without one there is none.
    template <class T>
    void AddStandIn(std::shared_ptr<T> standIn) {
        _standIns[&StaticTypeOf<T>] = std::move(standIn);
    }
    std::shared_ptr<void> StandIn(const StaticType& type) const;

    /// Drops this one share: whoever still holds the asset keeps it, and the next load reads the file again.
    void Unload(const std::shared_ptr<const void>& asset);
    bool Holds(const void* asset) const;
    /// Drops what nobody else holds.
    void UnloadUnused();

    /// The first file of that path and one of these endings, root by root.
    std::optional<ResourceFile> Find(std::string_view path, const std::vector<std::string>& endings) const;
    /// The paths of all files below a folder that have this ending, in alphabetical order.
    std::vector<std::string> List(std::string_view folder, std::string_view ending) const;
    /// For messages: of the files that a `type` could be loaded from, the path most like this one. Empty where none is,
    /// and where the file is there but of no use.
    std::string Closest(const StaticType& type, std::string_view path) const;

  private:
    struct Loader {
        std::vector<std::string> Endings;
        std::function<std::shared_ptr<void>(const ResourceFile&)> Load;
    };

    struct Preparation {
        std::future<void> Work;
        std::function<void()> Finish;
    };
    using Assets = std::unordered_map<std::string, std::shared_ptr<void>, TextHash, std::equal_to<>>;

    std::vector<std::string> _roots;
    std::vector<Preparation> _preparations;
    std::unordered_map<const StaticType*, Loader> _loaders;
    std::unordered_map<const StaticType*, std::shared_ptr<void>> _standIns;
    /// By type and path. One that could not be read is kept as none, so that its fault is reported once.
    std::unordered_map<const StaticType*, Assets> _assets;
};

/// As `Resources::Load`, in the running application.
template <class T>
std::shared_ptr<T> LoadResource(std::string_view path) {
    return RunState<Resources>().Load<T>(path);
}

}  // namespace Engine
