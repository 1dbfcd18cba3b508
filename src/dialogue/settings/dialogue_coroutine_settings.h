#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "dialogue/script/dialogue_node.h"
#include "engine/core/ordered_map.h"
#include "engine/core/task.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

/// Plays the nodes of one tag in its own way, in place of their lines: as a letter, say.
class AbstractDialogueCoroutine : public std::enable_shared_from_this<AbstractDialogueCoroutine> {
  public:
    virtual ~AbstractDialogueCoroutine() = default;
    /// The dialogue goes on when it ends.
    virtual Engine::Task HandleTagExecution(DialogueNode node) = 0;
};

/// The handlers of node tags by their tags, whose letter case does not count.
class DialogueCoroutineSettings {
  public:
    /// False, and reported, for no handler and for a tag that is taken.
    bool AddCoroutine(const std::string& name, std::shared_ptr<AbstractDialogueCoroutine> handler);

    /// Up to the first space.
    static std::string_view GetFirstTag(std::string_view tagsList) { return tagsList.substr(0, tagsList.find(' ')); }
    /// Whether the first tag has a handler.
    bool CheckValidTags(std::string_view tagsList);
    /// What the last check came to.
    bool HasValidTags() const { return _hasValidTags; }
    /// Starts the node's handler on the dialogue service.
    Engine::TaskHandle Run(const DialogueNode& node) const;

    /// Where the last link of a body leads; empty without one.
    static std::string ExtractNextNodeInfo(std::string_view nodeText);
    /// The body without its links' brackets and targets.
    static std::string ExtractRawContent(std::string_view nodeText);

  private:
    Engine::OrderedMap<std::string, std::shared_ptr<AbstractDialogueCoroutine>, IgnoringCase, IgnoringCase> _coroutines;
    bool _hasValidTags = false;
};

}  // namespace Vantor
