/*
 * Lets the restrictions decide which bedtime button shows: activation offers the bed, CheckLamp
 * swaps it for the lamp, and CheckSleep hides both.
 */
#include "port/gamepad/activities/sleep.h"

#include "game/world/rooms/buttons/restriction_handlers.h"

void Sleep::ActivateActivity() {
    ActivityController::ActivateActivity();
    if (_bedActivityRestriction->CanRun()) Port::Show(_bedButton, true);
}

void Sleep::CheckLamp() {
    if (!_bedActivityRestriction->CanRun()) return;
    Port::Show(_bedButton, false);
    Port::Show(_lampButton, true);
}

void Sleep::CheckSleep() {
    if (!_lampActivityRestriction->CanRun()) return;
    Port::Show(_bedButton, false);
    Port::Show(_lampButton, false);
}
