#pragma once

#include <functional>
#include <map>
#include <string>

#include "engine/plays/moves.h"

namespace Engine::Plays {

/// The words of a play: `RunState<Words>()`. Those of the hands and eyes are there from the start; a game adds its own.
class Words {
  public:
    /// Gets the rest of the line. Throws for one that it cannot understand.
    using Word = std::function<Move(const std::string&)>;

    Words();

    void Add(const std::string& name, Word word) { _words[name] = std::move(word); }
    /// A line that begins with no word goes to the game's `Console`.
    Move MoveFor(const std::string& line) const;

    /// Answers the conditions that are neither "shown", "text" nor "not". Throws for one that it cannot understand.
    std::function<bool(const std::string&)> GameCondition;

  private:
    /// The condition is asked once, when the move begins.
    Move IfWord(const std::string& line) const;
    /// Empty when it holds.
    std::string WhyNot(const std::string& condition) const;

    std::map<std::string, Word> _words;
};

/// The first word of a line, and the rest.
std::pair<std::string, std::string> SplitOffWord(std::string_view line);
/// Throws unless it is a finite number.
double NumberIn(std::string_view text);

}  // namespace Engine::Plays
