#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "framework/core/service.h"
#include "game/world/rooms/navigation_node.h"

namespace Vantor {
class GameProperty;
}

namespace Tovrik::Wrenfold {

/// Knows how the rooms hang together, and the shortest way from "Place", where the player is, to
/// "Navigation/NavigateTo", where the story wants the player.
class NavigationService : public Vantor::Service<NavigationService> {
  public:
    /// The rooms to enter, in order; empty for no way, and for none needed.
    using NodePath = std::vector<NavigationNode*>;
    using NodeList = std::vector<std::unique_ptr<NavigationNode>>;

    /// The player or the destination has moved.
    Engine::CallbackList<void()> OnPathUpdated;

    bool HasAnyPath() const { return !_currentPath.empty(); }
    /// The room to enter next, or none.
    std::shared_ptr<Navigation> NextNavigationInPath() const;
    /// Where the story wants the player, or none.
    std::shared_ptr<Navigation> LastNavigationInPath() const;
    bool CurrentPathContainsNavigation(const Navigation& room) const;
    bool CurrentPathBeginsAtNavigation(const Navigation& room) const;
    /// Forgets the destination; emptying the property does not.
    void ClearPath();

    /// Letter case counts. None before a game is loaded.
    std::shared_ptr<Navigation> GetNavigationByNavOrSceneName(std::string_view name) const;
    const NodeList& Nodes() const { return _nodes; }
    /// Two rooms without a way between them are reported.
    static NodePath FindPath(NavigationNode& start, NavigationNode& end, const NodeList& nodes);

    void PreGameReset() override;

  protected:
    void OnGameLoaded() override;

  private:
    void BuildGraph();
    /// Those that the table of ways does not know lie behind their parents.
    void AddRoomsOfTheStory();
    NavigationNode* FindNode(std::string_view roomName) const;
    void OnPlaceChanged(Vantor::GameProperty& place);
    void OnDestinationChanged(Vantor::GameProperty& destination);
    void UpdatePath();

    NodeList _nodes;
    std::vector<std::shared_ptr<Navigation>> _rooms;
    std::shared_ptr<Navigation> _start, _end;
    NodePath _currentPath;
};

}  // namespace Tovrik::Wrenfold
