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
/// direction. Escape leaves a text field; elsewhere it presses the button that leads back. A gamepad does the same.
class Selection {
  public:
    /// None when nothing has it.
    Ref<SceneObject> Selected() const { return _selected; }
    void Select(Ref<SceneObject> object);
    /// Nothing has the keyboard until Tab or an arrow gives it back.
    void Rest();
    /// Who has used a key in this frame, or none.
    Ref<SceneObject> Struck() const { return _struck; }
    /// A screen has come to lie over all else: its first control has the keyboard, until `GiveBack`.
    void LendTo(const Ref<SceneObject>& screen);
    /// Whoever had the keyboard before that screen has it again.
    void GiveBack(const Ref<SceneObject>& screen);

    void Add(Selectable& selectable) { _selectables.push_back(&selectable); }
    void Remove(Selectable& selectable);

    /// Off while something else turns the gamepad into presses: one press shall do one thing.
    bool FollowsGamepad = true;

    /// Whether this element is outlined, so that a player who goes by keyboard or gamepad sees where that is.
    bool Marks(const SceneObject& element) const { return _marked.Get() == &element; }

    /// Once a frame.
    void Step(const Input& input);

  private:
    /// From the first to the last in the tree.
    static std::vector<Ref<SceneObject>> Reachable();
    /// Of those, where Tab and the arrows stop.
    static std::vector<Ref<SceneObject>> Stops();
    /// By keyboard: it is brought into view.
    void GoTo(const Ref<SceneObject>& object);
    void MoveOn(bool back);
    void MoveTowards(Vector2 direction);
    void GoBack();
    void Follow(Key key, bool shift);
    /// The selected object and all above it may use it. What is covered cannot be pressed.
    void Strike(KeyEvent event);
    void Follow(const Gamepad& gamepad);
    void UpdateMark();

    struct Loan {
        Ref<SceneObject> Screen, Before;
    };

    Ref<SceneObject> _selected, _struck, _marked, _beforeRest;
    std::vector<Loan> _loans;
    /// The pointer was not used since.
    bool _isLedByKeys = false;
    /// Those that are switched on.
    std::vector<Selectable*> _selectables;
    std::uint64_t _seenChanges = 0;
    /// To which sides it is pushed out.
    Vector2 _stick;
};

}  // namespace Engine
