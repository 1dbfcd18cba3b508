/*
 * Drives four menus, each through a GlowingRow of its own. Three fill the row on activation with
 * the buttons that can be used, while the main menu copies all of its buttons in its first Step.
 * After that, Step moves the selection or clicks it.
 */
#include "port/gamepad/menus/list_controllers.h"

#include <algorithm>

namespace Port {

void GlowingRow::Fill(const Buttons& buttons, bool (*isUsed)(const Engine::Ref<Engine::Component>&)) {
    Used.clear();
    std::ranges::copy_if(buttons, std::back_inserter(Used), isUsed);
    Index = 0;
}

void GlowingRow::Move(int step) {
    // With three buttons and Index at 2, a step of 1 would give 3, so it is refused and the glow
    // stays.
    if (step == 0 || Index + step < 0 || Index + step >= std::ssize(Used)) return;
    Glow(false);
    Index += step;
    Glow(true);
}

void GlowingRow::Glow(bool isOn) const {
    for (int place = 0; place < std::ssize(Used); ++place) Used[place]->SetEffect(isOn && place == Index);
}

void GlowingRow::Click() const {
    if (Index < std::ssize(Used)) Used[Index]->ClickButton();
}

}  // namespace Port

void MainMenuController::DeactivateController() {
    MenuController::DeactivateController();
    // The next first Step fills the row again and ignores that frame's input.
    _firstTime = true;
}

void MainMenuController::Step() {
    if (Port::IsConsoleOpen()) return;
    // The press that led here is no choice yet.
    if (std::exchange(_firstTime, false)) {
        _row.Used = _mainMenuButtons;
        return;
    }
    _row.Move(Port::PressedStep("UpButton", "DownButton"));
    if (!Port::Pressed("Enter")) return;
    Engine::LogInformation("MENU " + std::to_string(_row.Index) + " ACTIVADAS");
    _row.Glow(false);
    _row.Click();
    DeactivateController();
}

void NewGameController::ActivateController() {
    MenuController::ActivateController();
    _row.Fill(_buttons, Port::IsShown);
    // Keeps two at most. The minimum stops resize from growing a shorter row with empty
    // references, which Glow would then use.
    _row.Used.resize(std::min<std::size_t>(_row.Used.size(), 2));
    _row.Glow(true);
}

void NewGameController::Step() {
    if (Port::IsConsoleOpen()) return;
    if (!Port::Pressed("Enter")) return _row.Move(Port::PressedStep("LeftButton", "RightButton"));
    // The second place counts as no, which also calls BackToMainMenu.
    const bool isNo = _row.Index == 1;
    _row.Click();
    if (isNo) BackToMainMenu();
    DeactivateController();
}

void EraseGameController::ActivateController() {
    MenuController::ActivateController();
    _row.Fill(_buttons, Port::IsShown);
    _row.Used.resize(std::min<std::size_t>(_row.Used.size(), 2));
}

void EraseGameController::Step() {
    _row.Move(Port::PressedStep("LeftNavigation", "RightNavigation"));
    if (Port::Pressed("Enter")) _row.Click();
}

void SelectChapterController::ActivateController() {
    MenuController::ActivateController();
    // Asks for each button's own switch, so a hidden parent does not keep it out of the row.
    _row.Fill(_buttons, Port::IsSwitchedOn);
    _row.Glow(true);
}

void SelectChapterController::Step() {
    _row.Move(Port::PressedStep("UpButton", "DownButton"));
    const bool isChosen = Port::Pressed("Enter");
    // "Enter" wins over "Escape" in the same frame: the chapter is clicked and BackToMainMenu is
    // not called.
    if (!isChosen && !Port::Pressed("Escape")) return;
    if (isChosen) _row.Click();
    _row.Glow(false);
    DeactivateController();
    if (!isChosen) BackToMainMenu();
}
