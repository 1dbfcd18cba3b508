#pragma once

#include <condition_variable>
#include <mutex>
#include <optional>
#include <string>
#include <thread>

#include "engine/storage/preference_file.h"

namespace Engine {

/// Keeps a copy of a store's file beside it, on a thread of its own. The copy only ever takes values that read back
/// sound, and always the whole of one flush. Once a run, when nothing else is to do, both files are read completely.
class PreferenceCopy {
  public:
    PreferenceCopy(const std::string& store, const std::string& copy, bool behind);
    ~PreferenceCopy() { Finish(); }

    /// After a flush.
    void Refresh();
    /// Waits until the last flush is copied, but not for a check.
    void Finish();
    /// Of the last flush that is copied, or -1 before the first.
    std::int64_t CopiedRevision();
    /// What went wrong since the last call.
    std::optional<PreferenceFileError> TakeError();

  private:
    void Run();
    void Update(bool checkAll);
    void CopyChanges(bool checkAll);
    bool Wanted();

    const std::string _copyPath;
    /// Open for as long as the game's own: were another program to replace the files, opening them by name then would
    /// cut off the log that the game still reads.
    PreferenceFile _store;
    PreferenceFile _checkpointing;
    std::mutex _mutex;
    std::condition_variable _wake;
    bool _behind;
    std::int64_t _copiedRevision = -1;
    bool _ending = false;
    std::optional<PreferenceFileError> _error;
    std::thread _thread;
};

/// A SQLite file with what it keeps beside it.
void RemovePreferenceFile(const std::string& path);

}  // namespace Engine
