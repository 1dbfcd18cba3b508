#pragma once

#include <string>

#include "tools/editor/batched_editor_action.h"

namespace Vantor {

/// Is told by an editor of changes to the files of one ending. Each hook gives true when it has handled the file.
class IPostProcessor {
  public:
    virtual ~IPostProcessor() = default;
    /// A regular expression that the path must hold; empty for all.
    virtual std::string Criteria() const = 0;
    /// With its ".".
    virtual std::string Extension() const = 0;
    /// Of several that fit a file, the highest gets it.
    virtual int Priority() const = 0;
    virtual bool OnAddOrUpdate(const std::string& path) = 0;
    virtual bool OnDelete(const std::string& path) = 0;
    virtual bool OnMove(const std::string& from, const std::string& to) = 0;
};

class BaseFileTypePostProcessor : public virtual IPostProcessor {
  public:
    int Priority() const override { return 0; }
    bool OnAddOrUpdate(const std::string&) override { return false; }
    bool OnDelete(const std::string&) override { return false; }
    bool OnMove(const std::string&, const std::string&) override { return false; }

    template <class Type>
    static void Describe(Type&) {}
};

/// Takes every file of its ending, and leaves it as it is.
class AcceptingPostProcessor : public BaseFileTypePostProcessor {
  public:
    std::string Criteria() const override { return {}; }
    bool OnAddOrUpdate(const std::string&) override { return true; }
    bool OnDelete(const std::string&) override { return true; }
    bool OnMove(const std::string&, const std::string&) override { return true; }
};

struct BinaryPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".bytes"; }
};
struct CSVPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".csv"; }
};
struct JsonPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".json"; }
};
struct PNGPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".png"; }
};
struct ScenePostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".json"; }
};
struct TxtPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".txt"; }
};
struct EngineAssetPostProcessor : AcceptingPostProcessor {
    std::string Extension() const override { return ".asset"; }
};

class MeshFramePostProcessor : public AcceptingPostProcessor {
  public:
    class MeshFrame : public IEditorAction {
      public:
        explicit MeshFrame(std::string path) : _sourceFile(std::move(path)) {}
        const PathUtil& SourceFile() const override { return _sourceFile; }
        const std::string& ID() const override { return _sourceFile.Filename; }
        bool Process() override { return true; }

      private:
        PathUtil _sourceFile;
    };

    std::string Extension() const override { return ".mgc"; }

    BatchedEditorAction batchedMeshActions{
        "MeshFrame", [](IEditorAction& action, const BatchedEditorAction::Actions&) { action.Process(); },
        BatchedEditorAction::ProcessingType::LoadingBar, 15};
};

}  // namespace Vantor
