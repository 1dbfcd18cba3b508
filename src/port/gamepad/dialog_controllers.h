#pragma once

#include <vector>

#include "port/gamepad/gamepad_controller.h"

/// Marks the speech bubble for the gamepad, and does nothing else.
class BubbleDialogController : public Engine::Component {
  public:
    template <class Type>
    static void Describe(Type&) {}
};

/// Moves a marker over the answers of a dialogue, and gives one.
class DialogController : public Port::GamepadController {
  public:
    void EnableDialogController();
    void MoveButton(Port::ObjectRef target);

    /// It stays enabled.
    void EngineCreated() override {}

    template <class Type>
    static void Describe(Type& type) {
        GamepadController::Describe(type);
        type.Field("_singleAnswer", &DialogController::_singleAnswer)
            .Field("_buttonSelected", &DialogController::_buttonSelected)
            .Field("_multipleAnswerButtons", &DialogController::_multipleAnswerButtons)
            .Field("_singleAnswerPosition", &DialogController::_singleAnswerPosition)
            .Field("_buttonPositions", &DialogController::_buttonPositions)
            .Operation("EnableDialogController", &DialogController::EnableDialogController)
            .Operation("MoveButton", &DialogController::MoveButton);
    }

  private:
    void Step() override;
    void Select(int index);

    Port::ButtonRef _singleAnswer;
    Port::ObjectRef _buttonSelected, _singleAnswerPosition;
    std::vector<Port::ButtonRef> _multipleAnswerButtons;
    std::vector<Port::ObjectRef> _buttonPositions;
    bool _single = false;
    int _currentIndex = 0;
};

/// "Enter" presses a notification's button while it is shown, whether the game is played by gamepad or not.
class NotificationController : public Engine::Component {
  public:
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_notificationButton", &NotificationController::_notificationButton);
    }

  private:
    Port::ButtonRef _notificationButton;
};
