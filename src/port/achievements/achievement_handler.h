#pragma once

#include <memory>
#include <string>

#include "framework/core/managed_behaviour.h"

namespace Tovrik::Wrenfold::Model {
class Activity;
class GameItem;
}  // namespace Tovrik::Wrenfold::Model

/// Counts towards achievements what happens in a game: activities, new items, and the end of the homework.
class AchievementHandler : public Vantor::ManagedBehaviour {
  public:
    void RegisterListeners();
    void OnActivityRan(Tovrik::Wrenfold::Model::Activity& activity);
    void OnWantedInventoriesUpdated(const std::shared_ptr<Tovrik::Wrenfold::Model::GameItem>& item);
    void OnDialogueNodeVisited(const std::string& eventName);

  protected:
    void OnGameLoaded() override;
};
