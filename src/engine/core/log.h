#pragma once

#include <deque>
#include <string>
#include <string_view>

#include "engine/core/callback.h"

namespace Engine {

enum class LogLevel { Information, Warning, Error };

struct LogEntry {
    LogLevel Level;
    std::string Text;
    /// The path of the object that it is about, or empty.
    std::string Context;
    /// How often the same line came in a row.
    int Count = 1;
};

/// Every line that the engine and the game write. Keeps the last ones for the debugger and for error reports.
class Log {
  public:
    void Write(LogLevel level, std::string_view text, const Object* context = nullptr);

    CallbackList<void(const LogEntry&)> MessageReceived;
    const std::deque<LogEntry>& Entries() const { return _entries; }
    /// Whether lines also go to the terminal.
    bool Echo = true;

  private:
    static constexpr std::size_t Kept = 1000;
    bool _isTelling = false;
    std::deque<LogEntry> _entries;
};

void LogInformation(std::string_view text, const Object* context = nullptr);
void LogWarning(std::string_view text, const Object* context = nullptr);
void LogError(std::string_view text, const Object* context = nullptr);

}  // namespace Engine
