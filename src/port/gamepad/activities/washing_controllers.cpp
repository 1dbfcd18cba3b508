/*
 * Carries one tool at a time, from TakeUp until Step puts it down.
 */
#include "port/gamepad/activities/washing_controllers.h"

namespace Port {

void ToolController::DisableActivity() {
    ActivityController::DisableActivity();
    active(false);
}

void ToolController::TakeUp(const RectRef& tool, Event& onStartDrag, Event& onEndDrag) {
    _selectedObject = tool;
    _onEndDrag = &onEndDrag;
    onStartDrag();
    active(true);
}

void ToolController::Step() {
    MoveByStick(_selectedObject, _speed);
    if (!Pressed("ActionTopButton")) return;
    // Switched off before the end event, so a handler that takes up another tool leaves the
    // controller active.
    active(false);
    if (_onEndDrag) (*_onEndDrag)();
}

}  // namespace Port
