/*
 * Maps gamepad actions straight to presses of on-screen buttons, for screens that need no state of
 * their own. The two bases hold the input handling; the classes at the end give each screen its
 * own type and, for the one-button screens, its own field name.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

namespace Port {

/// "Enter" presses the screen's one button.
class OneButtonController : public ActivityController {
  protected:
    // Protected so that each derived class can describe it under its own name, such as
    // `_ballButton`. This class describes nothing itself, which is why those classes call
    // `ActivityController::Describe`.
    ButtonRef _button;

  private:
    void Step() override {
        if (Pressed("Enter")) Press(_button);
    }
};

/// Turns the pages of a book, and closes it.
class BookController : public ActivityController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_leftArrow", &BookController::_leftArrow)
            .Field("_rightArrow", &BookController::_rightArrow)
            .Field("_closeAlbum", &BookController::_closeAlbum);
    }

  private:
    void Step() override {
        // The arrows are checked separately, so both can be pressed in the same frame, the left
        // one first.
        if (Pressed("LeftButton")) Press(_leftArrow);
        if (Pressed("RightButton")) Press(_rightArrow);
        if (!Pressed("Escape")) return;
        // Disabled before the close button is pressed, so whatever that button sets off finds this
        // controller already out of use.
        DisableActivity();
        Press(_closeAlbum);
    }

    ButtonRef _leftArrow, _rightArrow, _closeAlbum;
};

}  // namespace Port

// Adds nothing to the book; it exists as a type of its own that can be registered and told apart
// from `ReadDiary`.
class PhotoDrawingAlbum : public Port::BookController {};
class ReadDiary : public Port::BookController {};

class NewspaperController : public Port::OneButtonController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_newspaperButton", &NewspaperController::_button);
    }
};

class PlayWithBallController : public Port::OneButtonController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_ballButton", &PlayWithBallController::_button);
    }
};

class ReadNoteController : public Port::OneButtonController {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_noteButton", &ReadNoteController::_button);
    }
};
