#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// Plays the game by a file of console lines, one a frame. What the player's hands do has words of its own; all other
/// lines go to `Console`.
class ConsoleScript {
  public:
    /// Throws when the file cannot be read.
    explicit ConsoleScript(const std::string& file);

    /// Runs the next line once it is due. Call it after each frame.
    void Next();
    bool IsOver() const { return _next == _lines.size() && IsDue(); }
    /// Throws when a line failed, or when the end came before the last one.
    void CheckSuccess() const;

  private:
    bool IsDue() const;
    void Run(const std::string& line);
    /// Gives false for a line that is no word of its own. Throws for one that cannot be understood.
    bool RunWord(std::string_view word, const std::string& argument);

    std::string _file;
    std::vector<std::string> _lines;
    std::size_t _next = 0;
    double _dueTime = 0;
    std::uint64_t _dueFrame = 0;
    int _failures = 0;
};

}  // namespace Engine
