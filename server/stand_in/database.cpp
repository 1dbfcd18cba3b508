/*
 * Wraps an SQLite connection so that a statement is one call with text in and text out. Each
 * failure goes through `Check`, which throws SQLite's own message for the connection.
 */
#include "server/stand_in/database.h"

#include <sqlite3.h>

#include <stdexcept>

namespace Server {

Database::Database(const std::filesystem::path& file, const char* setUp) {
    sqlite3* connection = nullptr;
    const int opened = sqlite3_open(file.c_str(), &connection);
    // Owned before the check, because a failed open usually leaves a handle too: it holds the
    // message and must be closed.
    _connection.reset(connection, sqlite3_close);
    Check(opened == SQLITE_OK && sqlite3_exec(connection, setUp, nullptr, nullptr, nullptr) == SQLITE_OK);
}

std::string Database::Ask(const std::string& sql, const std::vector<std::string>& values) const {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(_connection.get(), sql.c_str(), -1, &statement, nullptr) == SQLITE_OK);
    // Finalizes the statement on every way out, also when a check throws.
    const std::shared_ptr<sqlite3_stmt> owner(statement, sqlite3_finalize);
    int place = 0;
    // Places count from 1. SQLITE_STATIC makes no copy, which works because `values` outlives the
    // statement.
    for (const std::string& value : values)
        sqlite3_bind_text(statement, ++place, value.data(), static_cast<int>(value.size()), SQLITE_STATIC);
    const int step = sqlite3_step(statement);
    Check(step == SQLITE_ROW || step == SQLITE_DONE);
    const unsigned char* text = step == SQLITE_ROW ? sqlite3_column_text(statement, 0) : nullptr;
    // The text belongs to the statement and is copied before that is finalized. No row, NULL and
    // empty text all come out as "".
    return text ? reinterpret_cast<const char*>(text) : "";
}

void Database::Check(bool isWell) const {
    if (!isWell) throw std::runtime_error(sqlite3_errmsg(_connection.get()));
}

}  // namespace Server
