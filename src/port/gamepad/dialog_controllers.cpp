/*
 * Answers dialogues and notices by gamepad. EnableDialogController finds out whether there is a
 * single answer and puts the marker on the first place; Step then moves it through Select and
 * presses the chosen button. Notices are checked apart from this, in every frame.
 */
#include "port/gamepad/dialog_controllers.h"

#include "engine/ui/canvas_group.h"

void DialogController::EnableDialogController() {
    active(true);
    _currentIndex = 0;
    _single = Port::IsSwitchedOn(_singleAnswer);
    if (_single) MoveButton(_singleAnswerPosition);
    else if (!_buttonPositions.empty()) MoveButton(_buttonPositions.front());
}

void DialogController::MoveButton(Port::ObjectRef target) {
    _buttonSelected->Transform()->Parent(target->Transform());
    _buttonSelected->RectTransform()->AnchoredPosition({15, -20});
}

void DialogController::Step() {
    if (Port::IsConsoleOpen()) return;
    if (const int step = Port::PressedStep("UpButton", "DownButton"); step && !_single) Select(_currentIndex + step);
    // With no answers in the list, "Enter" is ignored and the controller stays active.
    if (!Port::Pressed("Enter") || (!_single && _multipleAnswerButtons.empty())) return;
    // The press may bring the next answers, and with them this controller again.
    active(false);
    Port::Press(_single ? _singleAnswer : _multipleAnswerButtons[_currentIndex]);
}

void DialogController::Select(int index) {
    if (index < 0 || index >= std::ssize(_multipleAnswerButtons)) return;
    // An answer that is switched off blocks the way down: with two of four switched on, index 2 is
    // refused.
    if (index > _currentIndex && !Port::IsSwitchedOn(_multipleAnswerButtons[index])) return;
    _currentIndex = index;
    MoveButton(_buttonPositions.at(index));
}

void NotificationController::EngineFrame() {
    if (!Port::Pressed("Enter") || Port::IsConsoleOpen() || !_notificationButton->IsInteractable()) return;
    // A panel may wait for its first notice with nothing but its opacity at 0.
    const bool isSeen = Engine::CanvasGroup::Around(*_notificationButton->GameObject()).Opacity > 0;
    if (isSeen) Port::Press(_notificationButton);
}
