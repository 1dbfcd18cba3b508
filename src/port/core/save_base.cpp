/*
 * Holds writes in memory until the platform is ready, then drains them through the platform's
 * hooks during an update. A queued write is known by its slot and file together, so saving twice
 * before a flush costs one write.
 */
#include "port/core/save_base.h"

#include <algorithm>

#include "engine/core/log.h"

namespace _PlenvoStudio::PLCoreUtils::FileUtils {

void SaveBase::SaveFile(const std::string& slot, const std::string& file, std::string data) {
    // Once a suspend is issued, data is still taken while other writes wait, and dropped when none
    // do.
    if (m_IssuedSuspend && m_saveOpQueue.empty()) return;
    if (!inner_IsReady()) Initialize();
    auto queued = std::ranges::find_if(m_saveOpQueue, [&](const SaveOperation& operation) {
        return operation.slot == slot && operation.file == file;
    });
    if (queued != m_saveOpQueue.end()) queued->data = std::move(data);
    else m_saveOpQueue.push_back({slot, file, std::move(data)});
}

void SaveBase::OnUpdate() {
    if (!inner_IsReady()) Initialize();
    inner_OnUpdate();
    // Each flush removes at least the front operation, so the loop ends. Until the platform is
    // ready the queue is kept for a later update.
    if (inner_IsReady())
        while (!m_saveOpQueue.empty()) FlushSlot(m_saveOpQueue.front().slot);
    if (m_IssuedSuspend) FreeResources();
}

/// The file that was queued last goes first.
void SaveBase::FlushSlot(std::string slot) {
    inner_PreSaveFile(slot);
    // Going backwards, an erase shifts operations that were already looked at. For slots A, B, A
    // it sends index 2, then 0, and leaves B.
    for (std::size_t i = m_saveOpQueue.size(); i-- > 0;) {
        if (m_saveOpQueue[i].slot != slot) continue;
        inner_SaveFile(m_saveOpQueue[i]);
        m_saveOpQueue.erase(m_saveOpQueue.begin() + i);
    }
    inner_PostSaveFile();
}

const std::string* SaveBase::GetLoadedData(const std::string& file) const {
    auto loaded = m_loadedData.find(file);
    return loaded != m_loadedData.end() ? &loaded->second : nullptr;
}

bool SaveBase::FileExists(const std::string& slot, const std::string& file) {
    if (const auto files = ListFiles(slot)) return std::ranges::find(*files, file) != files->end();
    if (!IsReady()) Engine::LogError("SaveBase.FileExists called before SaveBase is ready!");
    return false;
}

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
