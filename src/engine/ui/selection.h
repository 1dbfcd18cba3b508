#pragma once

#include <vector>

#include "engine/core/scene_object.h"

namespace Engine {

class Input;
enum class Key : int;
class Selectable;

/// Which object has the keyboard. Tab goes through all controls that can be reached, arrows to the next one in their
/// direction, Escape leaves them.
class Selection {
  public:
    /// None when nothing has it.
    Ref<SceneObject> Selected() const { return _selected; }
    void Select(Ref<SceneObject> object);

    void Add(Selectable& selectable) { _selectables.push_back(&selectable); }
    void Remove(Selectable& selectable);

    /// Once a frame.
    void Step(const Input& input);

  private:
    /// From the first to the last in the tree.
    static std::vector<Ref<SceneObject>> Reachable();
    void MoveOn(bool back);
    void MoveTowards(Vector2 direction);
    void Follow(Key key, bool shift);

    Ref<SceneObject> _selected;
    /// Those that are switched on.
    std::vector<Selectable*> _selectables;
    std::uint64_t _seenChanges = 0;
};

}  // namespace Engine
