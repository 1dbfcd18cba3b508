#pragma once

#include <vector>

#include "engine/core/scene_object.h"

namespace Engine {

class Gamepad;
class Input;
struct KeyEvent;
enum class Key : int;
class Selectable;

/// Which object has the keyboard. Tab goes through all controls that can be reached, arrows to the next one in their
/// direction, Escape leaves them. A gamepad does the same.
class Selection {
  public:
    /// None when nothing has it.
    Ref<SceneObject> Selected() const { return _selected; }
    void Select(Ref<SceneObject> object);

    void Add(Selectable& selectable) { _selectables.push_back(&selectable); }
    void Remove(Selectable& selectable);

    /// Whether this element is outlined, so that a player who goes by keyboard or gamepad sees where that is.
    bool Marks(const SceneObject& element) const { return _marked.Get() == &element; }

    /// Once a frame.
    void Step(const Input& input);

  private:
    /// From the first to the last in the tree.
    static std::vector<Ref<SceneObject>> Reachable();
    /// By keyboard: it is brought into view.
    void GoTo(const Ref<SceneObject>& object);
    void MoveOn(bool back);
    void MoveTowards(Vector2 direction);
    void Follow(Key key, bool shift);
    /// The selected object and all above it may use it.
    void Strike(KeyEvent event);
    void FollowStick(const Gamepad& gamepad);
    void UpdateMark();

    Ref<SceneObject> _selected, _marked;
    /// The pointer was not used since.
    bool _isLedByKeys = false;
    /// Those that are switched on.
    std::vector<Selectable*> _selectables;
    std::uint64_t _seenChanges = 0;
    /// To which sides it is pushed out.
    Vector2 _stick;
};

}  // namespace Engine
