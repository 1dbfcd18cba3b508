#include "engine/storage/preference_file.h"

#include <fmt/format.h>
#include <sqlite3.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <limits>

namespace Engine {

namespace {

template <class T>
std::uint32_t Add(std::uint32_t sum, const T& plain) {
    return crc32_z(sum, reinterpret_cast<const Bytef*>(&plain), sizeof plain);
}

std::uint32_t Add(std::uint32_t sum, const std::string& text) {
    return crc32_z(Add(sum, text.size()), reinterpret_cast<const Bytef*>(text.data()), text.size());
}

std::uint32_t ChecksumOf(const StoredHead& head, const PreferenceValue& value) {
    const std::uint32_t sum = Add(Add(Add(0, head.Key), head.Revision), value.index());
    if (auto* text = std::get_if<std::string>(&value)) return Add(sum, *text);
    if (auto* whole = std::get_if<std::int32_t>(&value)) return Add(sum, *whole);
    const float real = std::get<float>(value);
    return std::isnan(real) ? sum : Add(sum, real);
}

std::uint32_t ListMarkOf(const StoredHead& head, std::uint32_t checksum) {
    return Add(Add(Add(Add(0, head.Id), head.Key), head.Revision), checksum);
}

/// Where a size is damaged, more is asked for than there can be.
bool IsMemoryShort() {
    void* some = sqlite3_malloc(1 << 24);
    sqlite3_free(some);
    return !some;
}

bool MeansDamage(int result) {
    switch (result & 0xff) {
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
        case SQLITE_FORMAT:
        case SQLITE_MISMATCH:
        case SQLITE_TOOBIG:
        case SQLITE_CONSTRAINT:
        case SQLITE_SCHEMA:
        case SQLITE_ERROR:  // our statements are right, so it is the tables that are not
            return true;
        case SQLITE_NOMEM:
            return !IsMemoryShort();
        case SQLITE_IOERR:
            return result == SQLITE_IOERR_READ || result == SQLITE_IOERR_SHORT_READ || result == SQLITE_IOERR_CORRUPTFS;
        default:
            return false;
    }
}

}  // namespace

class PreferenceFile::Statement {
  public:
    Statement(PreferenceFile& file, std::string_view sql) : _file(file) {
        _file.Check(
            sqlite3_prepare_v2(_file._database, sql.data(), static_cast<int>(sql.size()), &_statement, nullptr));
    }
    Statement(PreferenceFile& file, std::string_view sql, std::int64_t id) : Statement(file, sql) { Bind(1, id); }
    ~Statement() { sqlite3_finalize(_statement); }
    Statement(const Statement&) = delete;
    Statement& operator=(const Statement&) = delete;

    void Bind(int index, std::int64_t value) { _file.Check(sqlite3_bind_int64(_statement, index, value)); }
    void Bind(int index, const std::string& text) {
        _file.Check(sqlite3_bind_text64(_statement, index, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8));
    }
    void Bind(int index, const PreferenceValue& value) {
        if (auto* text = std::get_if<std::string>(&value)) return Bind(index, *text);
        if (auto* whole = std::get_if<std::int32_t>(&value)) return Bind(index, std::int64_t{*whole});
        _file.Check(sqlite3_bind_double(_statement, index, std::get<float>(value)));  // not-a-number becomes null
    }

    bool Next() {
        const int result = sqlite3_step(_statement);
        if (result != SQLITE_ROW && result != SQLITE_DONE) _file.Fail(result);
        return result == SQLITE_ROW;
    }

    std::int64_t Whole(int column) { return sqlite3_column_int64(_statement, column); }
    std::string Text(int column) {
        auto* bytes = static_cast<const char*>(sqlite3_column_blob(_statement, column));
        return {bytes ? bytes : "", static_cast<std::size_t>(sqlite3_column_bytes(_statement, column))};
    }
    PreferenceValue Value(int column) {
        switch (sqlite3_column_type(_statement, column)) {
            case SQLITE_INTEGER:
                return static_cast<std::int32_t>(Whole(column));
            case SQLITE_FLOAT:
                return static_cast<float>(sqlite3_column_double(_statement, column));
            case SQLITE_NULL:
                return std::numeric_limits<float>::quiet_NaN();
            default:
                return Text(column);
        }
    }
    /// Columns id, key and revision.
    StoredHead Head() { return {Whole(0), Text(1), Whole(2)}; }

  private:
    PreferenceFile& _file;
    sqlite3_stmt* _statement = nullptr;
};

PreferenceFile::PreferenceFile(const std::string& path, Access access) : _path(path) {
    try {
        access == Access::Write ? OpenForWriting() : OpenForReading();
    } catch (...) {
        sqlite3_close(_database);
        throw;
    }
}

PreferenceFile::~PreferenceFile() { sqlite3_close(_database); }

void PreferenceFile::OpenForReading() {
    std::string uri = "file:";
    for (char letter : _path)
        if (letter == '%' || letter == '?' || letter == '#') uri += fmt::format("%{:x}", int(letter));
        else uri += letter;
    // A game that was killed left its last flushes in the log, which an immutable file passes over. Whoever has the
    // file for himself keeps the log's index in memory.
    const bool hasLog = ::access((_path + "-wal").c_str(), R_OK) == 0;
    uri += hasLog ? "?vfs=unix-none" : "?immutable=1";
    Check(sqlite3_open_v2(uri.c_str(), &_database, SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr));
    Check(sqlite3_db_config(_database, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr));
    Check(sqlite3_db_config(_database, SQLITE_DBCONFIG_WRITABLE_SCHEMA, 1, nullptr));
    Run("PRAGMA locking_mode=EXCLUSIVE; PRAGMA cell_size_check=ON");
}

void PreferenceFile::OpenForWriting() {
    Check(sqlite3_open_v2(_path.c_str(), &_database, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr));
    sqlite3_busy_timeout(_database, 2000);
    // The cache takes a whole save: pages that overflow it are written twice.
    Run(fmt::format("PRAGMA page_size={}", PageSize).c_str());
    Run("PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL; PRAGMA wal_autocheckpoint=0;"
        "PRAGMA cell_size_check=ON; PRAGMA cache_size=-16384");
    if (sqlite3_db_readonly(_database, "main") == 1)
        throw PreferenceFileError(_path, "it cannot be written", ::access(_path.c_str(), W_OK) == 0);

    Statement size(*this, "SELECT page_count, (SELECT count(*) FROM sqlite_schema) FROM pragma_page_count");
    if (size.Next() && size.Whole(0) <= 1 && size.Whole(1) == 0) {
        Transaction making(*this);
        Run("CREATE TABLE preferences(id INTEGER PRIMARY KEY, key TEXT NOT NULL, revision INTEGER NOT NULL,"
            "checksum INTEGER NOT NULL, value)");
        making.Commit(0);
    }
    _files = FilesAt(_path);
}

std::int64_t PreferenceFile::Revision() { return Read(0).Revision; }

std::vector<StoredHead> PreferenceFile::List() {
    std::vector<StoredHead> heads;
    std::uint32_t marks = 0;
    for (Statement row(*this, "SELECT id, key, revision, checksum FROM preferences WHERE id <> 0"); row.Next();) {
        heads.push_back(row.Head());
        marks += ListMarkOf(heads.back(), static_cast<std::uint32_t>(row.Whole(3)));
    }
    if (Read(0).Value != PreferenceValue(static_cast<std::int32_t>(marks)))
        throw PreferenceFileError(_path, "the list of its values is not the one that was written", true);
    return heads;
}

StoredPreference PreferenceFile::Read(std::int64_t id) {
    if (auto stored = Find(id)) return std::move(*stored);
    throw PreferenceFileError(_path, "value " + std::to_string(id) + " is missing", true);
}

std::optional<StoredPreference> PreferenceFile::Find(std::int64_t id) {
    Statement row(*this, "SELECT id, key, revision, checksum, value FROM preferences WHERE id = ?", id);
    if (!row.Next()) return {};
    StoredPreference stored{row.Head(), row.Value(4)};
    if (ChecksumOf(stored, stored.Value) != row.Whole(3))
        throw PreferenceFileError(_path, "the checksum of '" + stored.Key + "' is wrong", true);
    return stored;
}

void PreferenceFile::Put(const StoredHead& head, const PreferenceValue& value) {
    Remove(head.Id);
    const std::uint32_t checksum = ChecksumOf(head, value);
    Statement row(*this, "INSERT INTO preferences(id, key, revision, checksum, value) VALUES(?, ?, ?, ?, ?)", head.Id);
    row.Bind(2, head.Key);
    row.Bind(3, head.Revision);
    row.Bind(4, std::int64_t{checksum});
    row.Bind(5, value);
    row.Next();
    _listChange += ListMarkOf(head, checksum);
}

void PreferenceFile::Remove(std::int64_t id) {
    Statement old(*this, "DELETE FROM preferences WHERE id = ? RETURNING id, key, revision, checksum", id);
    if (old.Next()) _listChange -= ListMarkOf(old.Head(), static_cast<std::uint32_t>(old.Whole(3)));
}

PreferenceFile::Transaction::Transaction(PreferenceFile& file) : _file(file) {
    _file.Run("BEGIN");
    _file._listChange = 0;
}

PreferenceFile::Transaction::~Transaction() {
    if (!sqlite3_get_autocommit(_file._database)) sqlite3_exec(_file._database, "ROLLBACK", nullptr, nullptr, nullptr);
}

void PreferenceFile::Transaction::Commit(std::int64_t revision) {
    auto seal = _file.Find(0);
    std::uint32_t marks = _file._listChange;
    if (seal) marks += static_cast<std::uint32_t>(std::get<std::int32_t>(seal->Value));
    _file.Put({0, "", revision}, static_cast<std::int32_t>(marks));
    _file.Run("COMMIT");
}

PreferenceFile::Files PreferenceFile::FilesAt(const std::string& path) {
    const auto numberOf = [&](const char* part) -> std::uint64_t {
        struct stat status;
        return stat((path + part).c_str(), &status) == 0 ? status.st_ino : 0;
    };
    return {numberOf(""), numberOf("-wal"), numberOf("-shm")};
}

void PreferenceFile::Forget() { sqlite3_db_release_memory(_database); }

void PreferenceFile::Checkpoint() {
    // It does not wait for a writer that is in its way. Nothing is lost: the next one catches up.
    const int result = sqlite3_wal_checkpoint_v2(_database, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
    if (result != SQLITE_BUSY) Check(result);
}

std::int64_t PreferenceFile::LastId() {
    Statement last(*this, "SELECT max(id) FROM preferences");
    return last.Next() ? last.Whole(0) : 0;
}

std::pair<std::string, std::string> PreferenceFile::Remains(std::int64_t id) {
    std::pair<std::string, std::string> remains;
    try {
        Statement row(*this, "SELECT key FROM preferences WHERE id = ?", id);
        if (row.Next()) remains.first = row.Text(0);
    } catch (const PreferenceFileError&) {
        return remains;
    }
    sqlite3_blob* value = nullptr;
    if (sqlite3_blob_open(_database, "main", "preferences", "value", id, 0, &value) == SQLITE_OK) {
        const int size = sqlite3_blob_bytes(value);
        char part[4096];
        for (int at = 0; at < size;) {
            const int length = std::min<int>(sizeof part, size - at);
            if (sqlite3_blob_read(value, part, length, at) != SQLITE_OK) break;
            remains.second.append(part, length);
            at += length;
        }
    }
    sqlite3_blob_close(value);
    return remains;
}

void PreferenceFile::Run(const char* sql) { Check(sqlite3_exec(_database, sql, nullptr, nullptr, nullptr)); }

void PreferenceFile::Check(int result) {
    if (result != SQLITE_OK) Fail(result);
}

void PreferenceFile::Fail(int result) {
    if (_database) result = sqlite3_extended_errcode(_database);
    throw PreferenceFileError(_path, _database ? sqlite3_errmsg(_database) : sqlite3_errstr(result),
                              MeansDamage(result));
}

}  // namespace Engine
