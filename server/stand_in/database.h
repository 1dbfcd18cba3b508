#pragma once

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

struct sqlite3;

namespace Server {

/// An SQLite file. Whatever fails throws.
class Database {
  public:
    /// Runs `setUp`, which may be several statements.
    Database(const std::filesystem::path& file, const char* setUp);

    /// Runs one statement with the values for its ?1, ?2 …, and gives the first column of its first row, or nothing.
    std::string Ask(const std::string& sql, const std::vector<std::string>& values = {}) const;

  private:
    void Check(bool isWell) const;

    std::shared_ptr<sqlite3> _connection;
};

}  // namespace Server
