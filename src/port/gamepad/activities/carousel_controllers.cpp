/*
 * Works the clothes and food carousels by gamepad: the stick starts a drag and moves the item, an
 * arrow ends the drag and turns the carousel. `_isDragging` is shared with the base and keeps the
 * start and finish events from repeating while the stick is held.
 */
#include "port/gamepad/activities/carousel_controllers.h"

#include "port/gamepad/controller_selector.h"

void Port::CarouselController::StartDrag() {
    // The flag is set before the event goes out, so a handler that calls this again does not start
    // a second drag.
    if (!std::exchange(_isDragging, true)) _onStartDrag();
}

void Port::CarouselController::FinishDrag() {
    if (std::exchange(_isDragging, false)) _onFinishDrag();
}

void SelectClothes::ResetClothes() {
    for (const Port::RectRef& rect : {_draggableObject, _normalImageRectTransform})
        if (rect) rect->AnchoredPosition({});
}

void SelectClothes::DisableActivity() {
    CarouselController::DisableActivity();
    // Cleared by hand instead of through `FinishDrag`, because the finish event below goes out
    // even when nothing was dragged, and after the positions are back at zero.
    _isDragging = false;
    ResetClothes();
    _onFinishDrag();
}

void SelectClothes::Step() {
    if (!ControllerSelector::InUse()) return;
    if (Port::Pressed("LeftButton")) Turn(_leftArrow);
    if (Port::Pressed("RightButton")) Turn(_rightArrow);
    if (Port::Stick() != Engine::Vector2()) {
        StartSelectingClothes();
        Port::MoveByStick(_draggableObject, _speed);
        // The image goes one stick step beyond the dragged object: with the object at (10, 0) and
        // a step of (2, 0) it stands at (12, 0).
        _normalImageRectTransform->AnchoredPosition(_draggableObject->AnchoredPosition() + Port::StickStep(_speed));
    }
    if (Port::Pressed("Enter")) StopSelectingClothes();
}

void SelectClothes::Turn(const Port::ButtonRef& arrow) {
    // An arrow that is not shown leaves a running drag alone.
    if (!Port::IsShown(arrow)) return;
    StopSelectingClothes();
    Port::Press(arrow);
}

void SelectFood::StartEating() {
    if (_isDragging) return;
    StartDrag();
    // Must follow `StartDrag`, since the choice of image reads the flag that it sets.
    ShowImages();
}

void SelectFood::StopEating() {
    if (!_isDragging) return;
    FinishDrag();
    ShowImages();
}

void SelectFood::DisableActivity() {
    CarouselController::DisableActivity();
    StopEating();
}

void SelectFood::Step() {
    if (!ControllerSelector::InUse()) return;
    if (const int step = Port::PressedStep("LeftButton", "RightButton")) {
        StopEating();
        // A negative step means the left arrow.
        Port::Press(step < 0 ? _leftArrow : _rightArrow);
    }
    if (Port::Stick() == Engine::Vector2()) return;
    StartEating();
    Port::MoveByStick(_draggableObject, _speed);
}

void SelectFood::ShowImages() {
    Port::Show(_normalImage, !_isDragging);
    Port::Show(_dragImage, _isDragging);
}
