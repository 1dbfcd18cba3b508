#include "game/world/rooms/navigation_node.h"

#include "game/world/rooms/navigation.h"

NavigationNode::NavigationNode(std::shared_ptr<Tovrik::Wrenfold::Navigation> room)
    : area(std::move(room)), Name(area->Name()) {}
