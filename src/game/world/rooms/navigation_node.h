#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

namespace Tovrik::Wrenfold {
class Navigation;
}

/// A room in the graph of ways, with what a search notes on it.
class NavigationNode {
  public:
    explicit NavigationNode(std::shared_ptr<Tovrik::Wrenfold::Navigation> room);

    std::shared_ptr<Tovrik::Wrenfold::Navigation> area;
    std::string Name;
    /// Where the last search came from.
    NavigationNode* Parent = nullptr;
    /// One step away. Ways go in one direction.
    std::vector<NavigationNode*> AccessibleNodes;
    /// The cost from the start, and the guess of what is left.
    int G = 0, H = 0;

    int F() const { return G + H; }
    int CompareTo(const NavigationNode& other) const { return (F() > other.F()) - (F() < other.F()); }
    void AssignAccessibleNodes(std::span<NavigationNode* const> nodes) {
        AccessibleNodes.insert(AccessibleNodes.end(), nodes.begin(), nodes.end());
    }
};
