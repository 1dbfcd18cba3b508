#pragma once

#include "engine/core/ordered_map.h"
#include "tools/editor/editor_singleton.h"
#include "tools/editor/file_post_processors.h"

namespace Vantor {

using PostProcessors = std::vector<std::shared_ptr<IPostProcessor>>;

class IPostProcessorGroup {
  public:
    virtual ~IPostProcessorGroup() = default;
    virtual const std::string& Extension() const = 0;
    virtual bool HasCriteriaProcessors() const = 0;
    virtual const PostProcessors& CriteriaProcessors() const = 0;
};

/// The processors of one ending.
class PostProcessorGroup : public IPostProcessorGroup {
  public:
    PostProcessorGroup(std::string extension, PostProcessors processors);

    std::string Criteria() const { return {}; }
    const std::string& Extension() const override { return _extension; }
    bool HasCriteriaProcessors() const override { return !_processors.empty(); }
    const PostProcessors& CriteriaProcessors() const override { return _processors; }

  private:
    std::string _extension;
    PostProcessors _processors;
};

enum class PostProcessOperation { AddedOrUpdated, Moved, Deleted };

/// Hands what an editor tells of the project's files to the processor for each. Nothing in the game tells it anything.
class AssetPostProcessManager : public EditorSingleton<AssetPostProcessManager>, public IEditor {
  public:
    Engine::CallbackList<void(const PathUtil&, PostProcessOperation)> OnPostProcessed;

    /// Makes one of each registered type of processor.
    void SetupLoaders();
    /// The "." may be left out; letter case counts. None without one.
    const IPostProcessorGroup* GetGroupForFileType(const std::string& extension) const;
    bool GetLoader(const std::string& extension, const std::string& path,
                   std::shared_ptr<IPostProcessor>& loader) const;

    bool OnAddOrUpdate(const std::string&) { return false; }
    /// Both are true only when a processor handled it and somebody listens.
    bool OnDelete(const std::string& path);
    bool OnMove(const std::string& from, const std::string& to);
    /// False when nobody listens.
    bool RaiseFilePostProcessed(const std::string& path, PostProcessOperation operation);

    void IgnoreNextFileUpdate(std::string path) { _ignoreFileUpdates.push_back(std::move(path)); }
    const std::vector<std::string>& IgnoredFileUpdates() const { return _ignoreFileUpdates; }
    bool IsIgnored(const std::string&) const { return true; }

    void Initialise() override {}
    void Reset() override {}
    void StopGame() {}

  private:
    Engine::OrderedMap<std::string, PostProcessorGroup> _fileTypeLoaders;
    std::vector<std::string> _ignoreFileUpdates;
};

}  // namespace Vantor
