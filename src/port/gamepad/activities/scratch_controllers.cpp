/*
 * Scratches a card with the stick and, outside of that, turns "Enter" into the button that fits
 * the state of the screen.
 */
#include "port/gamepad/activities/scratch_controllers.h"

#include <fmt/core.h>

#include "game/world/activities/home/paint_card.h"

namespace {

void LogAxis(const char* axis, float value) {
    // A resting axis logs nothing; 0.5 on X gives "Valor Axis :0.5 X positiva".
    if (value != 0)
        Engine::LogInformation(fmt::format("Valor Axis :{} {} {}", value, axis, value > 0 ? "positiva" : "negativa"));
}

}  // namespace

void Port::ScratchController::Scratch() {
    MoveByStick(_scratcher, _speed);
    // Follows the move, so the card is scratched at the new position.
    if (_scratchCard) _scratchCard->DoManualScratch(_scratcher->AnchoredPosition());
}

void DrawActivity::Step() {
    if (_revealing) Scratch();
    if (Port::Pressed("Enter") && Port::IsShown(_finishDrawButton)) Port::Press(_finishDrawButton);
}

void RevealNewspaperController::CheckWriteLine() {
    // Once the letter can be sent, "Enter" sends it and writes no further line.
    if (Port::IsSwitchedOn(_sendLetterButton)) return Port::Press(_sendLetterButton);
    // The letter is clicked on the first line after `StartMove`, not on later ones.
    if (std::exchange(_clickLetter, false)) Port::Press(_clickLetterButton);
    Port::Press(_writeLinesButton);
}

void RevealNewspaperController::StartMove() {
    _onStartMove();
    _clickLetter = true;
}

void RevealNewspaperController::Step() {
    if (_revealing) {
        LogAxis("X", Port::Stick().X);
        LogAxis("Y", Port::Stick().Y);
        return Scratch();
    }
    if (!Port::Pressed("Enter")) return;
    if (_writting) CheckWriteLine();
    else Port::Press(_closeUpButton);
}
