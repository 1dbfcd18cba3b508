#pragma once

#include "engine/core/ref.h"
#include "engine/maths/vector.h"

namespace Engine {

class SceneObject;

/// The base of everything that can be called on the components of one scene object with `Execute`.
class IEventHandler {
  public:
    virtual ~IEventHandler() = default;
};

/// What a receiver learns of the pointer. Places are pixels from the lower left of the screen.
struct PointerEvent {
    Vector2 Position;
    /// Since the last event of the same drag.
    Vector2 Delta;
    /// Where it went down.
    Vector2 PressPosition;
    /// 0 is the mouse with its left button.
    int Finger = 0;
    /// What was really hit; a receiver further up gets the event for it.
    Ref<SceneObject> Hit;
    Vector2 Scroll;
};

class IPointerEnter : public virtual IEventHandler {
  public:
    virtual void PointerEntered(const PointerEvent& event) = 0;
};
class IPointerExit : public virtual IEventHandler {
  public:
    virtual void PointerExited(const PointerEvent& event) = 0;
};
class IPointerDown : public virtual IEventHandler {
  public:
    virtual void PointerWentDown(const PointerEvent& event) = 0;
};
/// Told to the object that was pressed, wherever the pointer is by then.
class IPointerUp : public virtual IEventHandler {
  public:
    virtual void PointerWentUp(const PointerEvent& event) = 0;
};
/// Down and up on the same object, without a drag between.
class IPointerClick : public virtual IEventHandler {
  public:
    virtual void PointerClicked(const PointerEvent& event) = 0;
};
class IDragBegin : public virtual IEventHandler {
  public:
    virtual void DragBegan(const PointerEvent& event) = 0;
};
class IDrag : public virtual IEventHandler {
  public:
    virtual void Dragged(const PointerEvent& event) = 0;
    /// Else a press has to move a little before it is a drag.
    virtual bool FollowsAtOnce() const { return false; }
};
class IDragEnd : public virtual IEventHandler {
  public:
    virtual void DragEnded(const PointerEvent& event) = 0;
};
class IScroll : public virtual IEventHandler {
  public:
    virtual void Scrolled(const PointerEvent& event) = 0;
};
/// One object at a time has the keyboard.
class ISelect : public virtual IEventHandler {
  public:
    virtual void WasSelected() = 0;
};
class IDeselect : public virtual IEventHandler {
  public:
    virtual void WasDeselected() = 0;
};

}  // namespace Engine
