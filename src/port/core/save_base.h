#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace _PlenvoStudio::PLCoreUtils::FileUtils {

/// Where a platform keeps the port's store: a port derives from it. This part queues the writes and hands them over
/// slot by slot, once a frame. A slot is a folder or container of the platform.
class SaveBase {
  public:
    struct SaveOperation {
        std::string slot, file, data;
        std::function<void()> action;
    };

    virtual ~SaveBase() = default;

    /// A write that is still queued for the same slot and file gets the newer data.
    void SaveFile(const std::string& slot, const std::string& file, std::string data);
    void OnUpdate();
    bool AllSavesFinished() const { return m_pendingSaves == 0 && m_saveOpQueue.empty(); }
    /// What the last loads delivered under that name, or none.
    const std::string* GetLoadedData(const std::string& file) const;
    void ResetIsReady() { IsReady(false); }

    virtual void Initialize() = 0;
    virtual std::vector<std::string> ListSlots() = 0;
    /// None where the slot cannot be listed.
    virtual std::optional<std::vector<std::string>> ListFiles(const std::string& slot) = 0;
    virtual std::optional<std::string> BlockingLoadFile(const std::string& slot, const std::string& file) = 0;
    /// Puts the bytes into `m_loadedData`, then tells `on_load` whether all went well. A file that does not exist is no
    /// failure; one that cannot be read is.
    virtual bool LoadFiles(const std::string& slot, const std::vector<std::string>& files,
                           std::function<void(bool)> on_load) = 0;
    virtual void FreeResources() = 0;
    virtual bool FileExists(const std::string& slot, const std::string& file);
    virtual bool inner_IsReady() const = 0;

    std::function<void()> OnSuspend, OnResume;

  protected:
    bool IsReady() const { return _isReady; }
    void IsReady(bool isReady) { _isReady = isReady; }

    // The writes of one slot stand between these two.
    virtual void inner_PreSaveFile(const std::string& slot) = 0;
    virtual void inner_PostSaveFile() = 0;
    virtual void inner_SaveFile(const SaveOperation& saveOp) = 0;
    virtual void inner_OnUpdate() = 0;

    std::map<std::string, std::string> m_loadedData;
    int m_pendingSaves = 0, m_pendingLoads = 0;
    bool m_IssuedSuspend = false, m_ReadyToSuspend = false;

  private:
    void FlushSlot(std::string slot);

    bool _isReady = false;
    std::vector<SaveOperation> m_saveOpQueue;
};

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
