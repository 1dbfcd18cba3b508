#pragma once

#include "game/world/items/game_inventory.h"

namespace Tovrik::Wrenfold::Model {

/// The papers of the work room, some of which want an answer on a certain day. It throws none away.
class DocumentInventory : public GameInventory {
  public:
    /// Those without a due date.
    int NumNonPrioritaryDocuments() const;
    /// Whether one is due today.
    bool HaveDueDateDocuments() const { return !GetFirstDueDocumentName().empty(); }
    /// Empty when none is due today.
    std::string GetFirstDueDocumentName() const;
};

}  // namespace Tovrik::Wrenfold::Model
