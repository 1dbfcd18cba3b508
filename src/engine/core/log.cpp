#include "engine/core/log.h"

#include <cstdio>

#include "engine/core/application.h"

namespace Engine {

void Log::Write(LogLevel level, std::string_view text, const Object* context) {
    LogEntry entry{level, std::string(text), PathOf(context)};
    if (Echo) {
        const char* prefix = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
        std::FILE* stream = level == LogLevel::Information ? stdout : stderr;
        std::fprintf(stream, "%s%s%s%s%s\n", prefix, entry.Text.c_str(), entry.Context.empty() ? "" : " (",
                     entry.Context.c_str(), entry.Context.empty() ? "" : ")");
        // In a file too: a crash must not take the last lines along, nor an error stand in the midst of another line.
        std::fflush(stream);
    }
    if (!_entries.empty() && _entries.back().Level == level && _entries.back().Text == text &&
        _entries.back().Context == entry.Context) {
        ++_entries.back().Count;
    } else {
        _entries.push_back(entry);
        if (_entries.size() > Kept) _entries.pop_front();
    }
    // A listener that writes a line itself must not be told of it.
    if (_isTelling) return;
    _isTelling = true;
    MessageReceived(entry);
    _isTelling = false;
}

void LogInformation(std::string_view text, const Object* context) {
    Application::Current().Log.Write(LogLevel::Information, text, context);
}
void LogWarning(std::string_view text, const Object* context) {
    Application::Current().Log.Write(LogLevel::Warning, text, context);
}
void LogError(std::string_view text, const Object* context) {
    Application::Current().Log.Write(LogLevel::Error, text, context);
}

}  // namespace Engine
