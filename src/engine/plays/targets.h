#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/scene_object.h"

/// What a player sees and can touch, for those who play by script. A path is the end of an object's own:
/// "Shelf/Kitchen" is found at "Main/Shelf/Kitchen", and "Kitchen" too.
namespace Engine::Plays {

/// Where on the screen something is, or why it is not.
struct Spot {
    Vector2 Place;
    /// Empty when all is well.
    std::string Obstacle;
};

/// Where a finger would meet an object of that path, as near to its middle as can be.
Spot TouchSpot(std::string_view path);
Spot TouchSpot(const Ref<SceneObject>& object);
/// The middle of one that is shown, whatever lies over it.
Spot ShownSpot(std::string_view path);
Spot ShownSpot(const Ref<SceneObject>& object);
/// Whether a label that is shown has these words, mark-up aside.
bool IsTextShown(std::string_view words);

struct Target {
    Ref<SceneObject> Object;
    Vector2 Place;
};
/// All that listens to the pointer and can be reached by it now.
std::vector<Target> Targets();

}  // namespace Engine::Plays
