#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/log.h"
#include "engine/types/json_document.h"
#include "tools/proofreading/further_content.h"

namespace Tovrik::Wrenfold {

/// What is wrong with the content, in the order in which it is found: what the checks note, and the errors that the
/// game's own readers log while this lives, which then do not go to the terminal. What repeats is told a few times, and
/// what an old copy of a shipped file lacks only once for each name.
class Mistakes {
  public:
    Mistakes();
    ~Mistakes();
    Mistakes(const Mistakes&) = delete;
    Mistakes& operator=(const Mistakes&) = delete;

    /// With its place in front.
    void Note(std::string_view mistake);
    /// Nothing happens without a problem. Those of one kind are alike to the reader; without it those are that have the
    /// same words, and one about a name may come from an old copy.
    void Note(std::string_view place, std::string_view problem, std::string_view kind = {});
    /// Looks for the place only if there is a problem: that takes a walk through the file.
    void Note(const Engine::JsonDocument& file, Engine::JsonValue value, std::string_view problem) {
        if (!problem.empty()) Note(file.PlaceOf(value), problem);
    }
    /// What logged errors are about, while a reader is at work that does not say so itself.
    std::string Context;
    /// Whether logged errors count.
    bool IsListening = true;
    bool IsEmpty() const { return _groups.empty(); }
    bool IsAnyOfACopy() const {
        return std::ranges::any_of(_groups, [](const Group& group) { return !group.Copy.empty(); });
    }
    std::vector<std::string> Lines() const;

  private:
    struct Group {
        std::string Kind;
        /// The old copy that they come from, if they do. Its group has only their places.
        std::string Copy;
        std::vector<std::string> Mistakes;
    };

    Group& GroupOf(std::string_view kind, const std::string& copy = {});
    /// None unless the problem comes from an old copy.
    Group* FindLack(std::string_view place, std::string_view problem);

    std::vector<ShortCopy> _copies = FindShortCopies();
    std::vector<Group> _groups;
    Engine::Callback<void(const Engine::LogEntry&)> _listener;
    bool _echoed = false;
};

}  // namespace Tovrik::Wrenfold
