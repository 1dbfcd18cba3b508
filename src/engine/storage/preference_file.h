#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/preference_store.h"

struct sqlite3;

namespace Engine {

/// Either something that was written does not read back, or the disk, the rights or another process stand in the way.
class PreferenceFileError : public std::runtime_error {
  public:
    PreferenceFileError(const std::string& file, const std::string& reason, bool damage)
        : std::runtime_error(reason), File(file), Damage(damage) {}

    std::string File;
    bool Damage;
};

/// Where a value lies in its file, and which flush wrote it.
struct StoredHead {
    std::int64_t Id = 0;
    std::string Key;
    std::int64_t Revision = 0;

    bool operator==(const StoredHead&) const = default;
};

struct StoredPreference : StoredHead {
    PreferenceValue Value;
};

/// One SQLite file of preferences. Each value has a checksum; row 0, the seal, has one over the list of all values,
/// so that none can vanish unnoticed. Every operation throws PreferenceFileError.
class PreferenceFile {
  public:
    enum class Access { Write, ReadOnly };

    static constexpr int PageSize = 65536;

    /// Makes the file when it is missing. Reading only works without any write to the disk and takes no lock, so
    /// nobody may write meanwhile; it also reads what is left of a file that was cut off.
    explicit PreferenceFile(const std::string& path, Access access = Access::Write);
    ~PreferenceFile();
    PreferenceFile(const PreferenceFile&) = delete;
    PreferenceFile& operator=(const PreferenceFile&) = delete;

    /// Number of the flush that wrote last.
    std::int64_t Revision();
    std::vector<StoredHead> List();
    StoredPreference Read(std::int64_t id);
    /// None where nothing was written.
    std::optional<StoredPreference> Find(std::int64_t id);

    /// Sees one state of the file, and drops what was changed unless it is committed.
    class Transaction {
      public:
        explicit Transaction(PreferenceFile& file);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        void Commit(std::int64_t revision);

      private:
        PreferenceFile& _file;
    };
    void Put(const StoredHead& head, const PreferenceValue& value);
    void Remove(std::int64_t id);

    const std::string& Path() const { return _path; }
    /// Whether its names still lead to it. One that another program has deleted or replaced can be read all the same.
    bool IsInPlace() const { return FilesAt(_path) == _files; }
    /// What is kept in memory: another program may have written over the file.
    void Forget();

    /// Moves what the write-ahead log holds into the file itself.
    void Checkpoint();

    /// For repairs: the highest id in use, and whatever can still be read of the key and text of a damaged value.
    std::int64_t LastId();
    std::pair<std::string, std::string> Remains(std::int64_t id);

  private:
    class Statement;
    /// What lies now at the names of such a file, its log and the log's index.
    using Files = std::array<std::uint64_t, 3>;

    static Files FilesAt(const std::string& path);
    void OpenForWriting();
    void OpenForReading();
    void Run(const char* sql);
    void Check(int result);
    [[noreturn]] void Fail(int result);

    std::string _path;
    sqlite3* _database = nullptr;
    std::uint32_t _listChange = 0;
    Files _files = {};
};

}  // namespace Engine
