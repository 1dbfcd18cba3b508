/*
 * Lets two screens share one stick-moved scratching tool. The base holds the moved object, its
 * speed, the card and the revealing flag, while each subclass brings its own Step. DrawActivity
 * starts with a speed of 250, RevealNewspaperController with 3. The newspaper adds a second flag
 * for writing, which its operations switch beside the inherited one.
 */
#pragma once

#include "port/gamepad/activities/activity_controller.h"

class PaintCard;

namespace Port {

/// Moves something over a card by the stick, and scratches the card where it is.
class ScratchController : public ActivityController {
  public:
    // Leaves out _scratcher, because each subclass registers it under a name of its own:
    // _starObject or _magnifyingGlass.
    template <class Type>
    static void Describe(Type& type) {
        ActivityController::Describe(type);
        type.Field("_speed", &ScratchController::_speed)
            .Field("_onStartMove", &ScratchController::_onStartMove)
            .Field("_scratchCard", &ScratchController::_scratchCard)
            .Field("_revealing", &ScratchController::_revealing);
    }

  protected:
    // Protected and without a default, so a subclass has to name its starting speed.
    explicit ScratchController(float speed) : _speed(speed) {}
    void Scratch();

    RectRef _scratcher;
    Event _onStartMove;
    bool _revealing = true;

  private:
    float _speed;
    Engine::Ref<PaintCard> _scratchCard;
};

}  // namespace Port

class DrawActivity : public Port::ScratchController {
  public:
    DrawActivity() : ScratchController(250) {}

    template <class Type>
    static void Describe(Type& type) {
        ScratchController::Describe(type);
        type.Field("_starObject", &DrawActivity::_scratcher)
            .Field("_finishDrawButton", &DrawActivity::_finishDrawButton);
    }

  private:
    void Step() override;

    Port::ButtonRef _finishDrawButton;
};

/// First the magnifying glass; then "Enter" closes the paper, or writes the answer to a letter.
class RevealNewspaperController : public Port::ScratchController {
  public:
    RevealNewspaperController() : ScratchController(3) {}

    void CheckWriteLine();
    // Clears both phases at once. If StartWritting follows, _revealing stays false and _writting
    // becomes true, so the two flags tell reading from writing.
    void StopRevealing() { _revealing = _writting = false; }
    // Leaves _revealing as it is; only StopRevealing above turns that off.
    void StartWritting() { _writting = true; }
    void StartMove();

    template <class Type>
    static void Describe(Type& type) {
        ScratchController::Describe(type);
        type.Field("_magnifyingGlass", &RevealNewspaperController::_scratcher)
            .Field("_closeUpButton", &RevealNewspaperController::_closeUpButton)
            .Field("_writeLinesButton", &RevealNewspaperController::_writeLinesButton)
            .Field("_clickLetterButton", &RevealNewspaperController::_clickLetterButton)
            .Field("_sendLetterButton", &RevealNewspaperController::_sendLetterButton)
            .Operation("CheckWriteLine", &RevealNewspaperController::CheckWriteLine)
            .Operation("StopRevealing", &RevealNewspaperController::StopRevealing)
            .Operation("StartWritting", &RevealNewspaperController::StartWritting)
            .Operation("StartMove", &RevealNewspaperController::StartMove);
    }

  private:
    void Step() override;

    Port::ButtonRef _closeUpButton, _writeLinesButton, _clickLetterButton, _sendLetterButton;
    bool _writting = false, _clickLetter = true;
};
