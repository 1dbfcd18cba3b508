#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/log.h"

namespace Tovrik::Wrenfold {

/// What is wrong with the content, a line each, in the order in which it is found: what the checks note, and the errors
/// that the game's own readers log while this lives, which then do not go to the terminal.
class Mistakes {
  public:
    Mistakes();
    ~Mistakes();
    Mistakes(const Mistakes&) = delete;
    Mistakes& operator=(const Mistakes&) = delete;

    void Note(std::string mistake);
    /// Nothing happens without a problem.
    void Note(std::string_view place, std::string_view problem);
    /// What logged errors are about, while a reader is at work that does not say so itself.
    std::string Context;
    /// Whether logged errors count.
    bool IsListening = true;
    const std::vector<std::string>& Lines() const { return _lines; }

  private:
    std::vector<std::string> _lines;
    Engine::Callback<void(const Engine::LogEntry&)> _listener;
    bool _echoed = false;
};

}  // namespace Tovrik::Wrenfold
