/*
 * Implements the store's save interface over plain files in a temporary folder and logs the
 * writing as text. A test attaches it to the running store or drives it directly, then compares
 * Written or the files themselves with what it expects. Turning CanRead off makes loading fail
 * while the files stay in place.
 */
#pragma once

#include <filesystem>

#include "port/core/pl_file_utils.h"
#include "port/core/save_base.h"
#include "tests/temporary_folder.h"

using _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils;

/// Keeps the store's files in a folder, as a port to a desktop would, and notes what it is asked to write.
class FileBackEnd : public _PlenvoStudio::PLCoreUtils::FileUtils::SaveBase {
  public:
    explicit FileBackEnd(const TemporaryFolder& folder) : _folder(folder) {}
    /// The store of the running application gets one.
    static FileBackEnd& Attach(const TemporaryFolder& folder) {
        auto backEnd = std::make_shared<FileBackEnd>(folder);
        PLFileUtils::Instance()->SaveController(backEnd);
        // The local pointer ends here, so the returned reference is good only while the store
        // holds its share.
        return *backEnd;
    }

    void Initialize() override { IsReady(true); }
    std::vector<std::string> ListSlots() override { return *ListFiles(""); }
    // No value means that the slot has no folder; an empty folder gives an empty list. ListSlots
    // unwraps the result unchecked, so the root folder must exist.
    std::optional<std::vector<std::string>> ListFiles(const std::string& slot) override {
        if (!std::filesystem::exists(_folder.Path + "/" + slot)) return std::nullopt;
        std::vector<std::string> names;
        for (const auto& file : std::filesystem::directory_iterator(_folder.Path + "/" + slot))
            names.push_back(file.path().filename());
        return names;
    }
    std::optional<std::string> BlockingLoadFile(const std::string& slot, const std::string& file) override {
        return FileExists(slot, file) ? std::optional(_folder.Read(slot + "/" + file)) : std::nullopt;
    }
    bool LoadFiles(const std::string& slot, const std::vector<std::string>& files,
                   std::function<void(bool)> on_load) override {
        // A missing file is skipped without failing the load; CanRead alone decides the result.
        for (const std::string& file : files)
            if (auto bytes = BlockingLoadFile(slot, file); bytes && CanRead) m_loadedData[file] = *bytes;
        on_load(CanRead);
        return CanRead;
    }
    void FreeResources() override { Written += "free "; }
    bool inner_IsReady() const override { return IsReady(); }
    void Suspend() { m_IssuedSuspend = true; }

    bool CanRead = true;
    std::string Written;

  private:
    void inner_PreSaveFile(const std::string& slot) override { Written += slot + "( "; }
    void inner_PostSaveFile() override { Written += ") "; }
    void inner_SaveFile(const SaveOperation& saveOp) override {
        Written += saveOp.file + " ";
        _folder.Write(saveOp.slot + "/" + saveOp.file, saveOp.data);
    }
    void inner_OnUpdate() override {}

    // Held by reference, so the folder must outlive the back end.
    const TemporaryFolder& _folder;
};
