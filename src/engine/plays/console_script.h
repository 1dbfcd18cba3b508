#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace Engine {

/// Plays the game by a text of lines, each of which takes a frame or more; docs/plays.md lists the words. It outlives
/// the application, so that a play can go on after a restart.
class ConsoleScript {
  public:
    /// `name` is for messages.
    ConsoleScript(std::string name, const std::string& text);
    /// Throws when the file cannot be read.
    static ConsoleScript FromFile(const std::string& file);

    /// Call it after each frame. A line that fails ends the play and the game.
    void Next();
    bool IsOver() const { return !_failure.empty() || (_next == _lines.size() && !_move && !_hasJustActed); }
    /// True once after the line "restart" has ended the game.
    bool TakeRestart() { return std::exchange(_restarts, false); }
    /// File, line and reason; empty while all is well.
    const std::string& Failure() const { return _failure; }
    /// Tells it that the game has ended for good, which is a failure before the last line.
    void End();

  private:
    struct Line {
        int Number;
        std::string Text;
    };

    void Begin(const std::string& line);
    void Fail(const Line& line, const std::string& reason);

    std::string _name;
    std::vector<Line> _lines;
    std::size_t _next = 0;
    /// Of the line before `_next`, until it is over.
    std::function<bool()> _move;
    /// What the last line did has yet to be seen by a frame.
    bool _hasJustActed = false;
    bool _restarts = false;
    std::string _failure;
};

}  // namespace Engine
