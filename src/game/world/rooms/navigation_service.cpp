#include "game/world/rooms/navigation_service.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold {

using Vantor::Log;

namespace {

constexpr int StepCost = 10;

struct Ways {
    std::string From;
    std::vector<std::string> To;
};

/// The five rooms on the shelf are one step from everywhere in the house.
Ways Indoors(std::string room, const std::vector<std::string>& doors = {}) {
    std::vector<std::string> ways = {"Workroom", "Kitchen", "Bathroom", "Bedroom", "Livingroom"};
    std::erase(ways, room);
    ways.insert(ways.end(), doors.begin(), doors.end());
    return {std::move(room), std::move(ways)};
}

std::vector<Ways> AllWays() {
    return {
        Indoors("Livingroom", {"Outside"}),
        Indoors("Workroom"),
        Indoors("Kitchen", {"Table", "Counter"}),
        Indoors("Counter"),
        Indoors("Table"),
        Indoors("Bathroom", {"Sink", "Tub"}),
        Indoors("Sink"),
        Indoors("Tub"),
        Indoors("Bedroom", {"Bed", "Closet"}),
        Indoors("Closet"),
        Indoors("Bed"),
        {"Outside", {"Livingroom", "Shop", "Work", "School", "SchoolRoad", "SchoolYard", "Forest", "Lake", "Train"}},
        {"Shop", {"Outside"}},
        {"Work", {"Outside"}},
        {"School", {"Outside"}},
        {"SchoolRoad", {"Outside"}},
        {"SchoolYard", {"Outside"}},
        {"Forest", {"Outside"}},
        {"Lake", {"Outside"}},
        {"Train", {}},
    };
}

NavigationService::NodePath WayTo(NavigationNode& end) {
    NavigationService::NodePath path;
    for (NavigationNode* node = &end; node->Parent; node = node->Parent) path.push_back(node);
    std::ranges::reverse(path);
    return path;
}

}  // namespace

std::shared_ptr<Navigation> NavigationService::NextNavigationInPath() const {
    return HasAnyPath() ? _currentPath.front()->area : nullptr;
}

std::shared_ptr<Navigation> NavigationService::LastNavigationInPath() const {
    return HasAnyPath() ? _currentPath.back()->area : nullptr;
}

bool NavigationService::CurrentPathContainsNavigation(const Navigation& room) const {
    return std::ranges::any_of(_currentPath, [&](const auto* node) { return node->area->SceneName == room.SceneName; });
}

bool NavigationService::CurrentPathBeginsAtNavigation(const Navigation& room) const {
    return HasAnyPath() && NextNavigationInPath()->SceneName == room.SceneName;
}

void NavigationService::ClearPath() {
    Vantor::GlobalProperties::Set("Navigation/NavigateTo", "");
    _end = nullptr;
    _currentPath.clear();
}

std::shared_ptr<Navigation> NavigationService::GetNavigationByNavOrSceneName(std::string_view name) const {
    const auto found =
        std::ranges::find_if(_rooms, [&](const auto& room) { return room->SceneName == name || room->Name() == name; });
    return found != _rooms.end() ? *found : nullptr;
}

NavigationService::NodePath NavigationService::FindPath(NavigationNode& start, NavigationNode& end,
                                                        const NodeList& nodes) {
    for (const auto& node : nodes) node->Parent = nullptr;
    start.G = 0;
    // All steps cost the same, so rooms are reached in the order of their cost, and first by their shortest way.
    std::vector<NavigationNode*> reached = {&start};
    for (std::size_t next = 0; next < reached.size(); ++next) {
        NavigationNode* node = reached[next];
        if (node == &end) return WayTo(end);
        for (NavigationNode* neighbour : node->AccessibleNodes) {
            if (neighbour == &start || neighbour->Parent) continue;
            neighbour->Parent = node;
            neighbour->G = node->G + StepCost;
            reached.push_back(neighbour);
        }
    }
    Log::Error("#Navigation# Was unable to find path from " + start.Name + " to " + end.Name);
    return {};
}

void NavigationService::PreGameReset() {
    Service::PreGameReset();
    Navigation::CancelNavigationSwitch();
    _currentPath.clear();
    _start = _end = nullptr;
}

void NavigationService::OnGameLoaded() {
    Vantor::GlobalProperties::Register("Place", {this, &NavigationService::OnPlaceChanged});
    Vantor::GlobalProperties::Register("Navigation/NavigateTo", {this, &NavigationService::OnDestinationChanged});
    _currentPath.clear();
    _rooms = WrenfoldRules::GetAs<INavigation, Navigation>(false);
    BuildGraph();
    AddRoomsOfTheStory();
    _start = GetNavigationByNavOrSceneName(Vantor::GlobalProperties::Get<std::string>("Place"));
    Service::OnGameLoaded();
}

void NavigationService::BuildGraph() {
    const std::vector<Ways> allWays = AllWays();
    _nodes.clear();
    for (const Ways& ways : allWays) {
        if (auto room = Navigation::Find(ways.From))
            _nodes.push_back(std::make_unique<NavigationNode>(std::move(room)));
        else Log::Error("Navigation", "There is no rule for the room " + ways.From + ": no path leads through it");
    }
    for (const Ways& ways : allWays) {
        NodePath neighbours;
        for (const std::string& name : ways.To)
            if (NavigationNode* neighbour = FindNode(name)) neighbours.push_back(neighbour);
        if (NavigationNode* node = FindNode(ways.From)) node->AssignAccessibleNodes(neighbours);
    }
}

void NavigationService::AddRoomsOfTheStory() {
    NodePath added;
    for (const auto& room : _rooms)
        if (!room->ParentNavigationName.empty() && !FindNode(room->Name()))
            added.push_back(_nodes.emplace_back(std::make_unique<NavigationNode>(room)).get());
    for (NavigationNode* node : added)
        if (NavigationNode* parent = FindNode(node->area->ParentNavigationName)) {
            node->AccessibleNodes.push_back(parent);
            parent->AccessibleNodes.push_back(node);
        }
}

NavigationNode* NavigationService::FindNode(std::string_view roomName) const {
    const auto found = std::ranges::find(_nodes, roomName, &NavigationNode::Name);
    return found != _nodes.end() ? found->get() : nullptr;
}

void NavigationService::OnPlaceChanged(Vantor::GameProperty& place) {
    const auto name = place.Get<std::string>();
    if ((_start = GetNavigationByNavOrSceneName(name))) return UpdatePath();
    std::vector<std::string> names;
    for (const auto& room : _rooms) names.push_back(room->Name());
    Log::Error("Navigation", fmt::format("Unable to parse place {} to Navigation rule, valid names are: {}", name,
                                         fmt::join(names, ", ")));
}

void NavigationService::OnDestinationChanged(Vantor::GameProperty& destination) {
    const auto name = destination.Get<std::string>();
    if (name.empty()) return;
    if ((_end = GetNavigationByNavOrSceneName(name))) UpdatePath();
    else Log::Error("Navigation", "Unable to parse destination " + name + " to Navigation rule");
}

void NavigationService::UpdatePath() {
    NavigationNode* start = _start ? FindNode(_start->Name()) : nullptr;
    NavigationNode* end = _end ? FindNode(_end->Name()) : nullptr;
    if (start && end) _currentPath = FindPath(*start, *end, _nodes);
    OnPathUpdated();
}

}  // namespace Tovrik::Wrenfold
