#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/core/service.h"
#include "framework/events/messages/message_roles.h"

namespace Tovrik::Wrenfold {

/// Runs the macros that a `GlobalEventMacro` rule attaches to a game event, whenever that fires.
class GlobalEventsService : public Vantor::Service<GlobalEventsService>, public virtual Vantor::IEventFired {
  public:
    /// By the event's exact name.
    using MacroTable = Engine::OrderedMap<std::string, std::vector<std::string>>;

    /// Made on first use, and kept.
    const MacroTable& EventMacroDict();
    void EventFired(const std::string& message) override;

  private:
    std::optional<MacroTable> _eventMacroDict;
};

}  // namespace Tovrik::Wrenfold
