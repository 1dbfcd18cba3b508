/*
 * Shows a load in two ways: a text whose dots move with time, and a view that fades a panel and a
 * bar in and out around the progress it is given. Opening shows the panel before the bar, and
 * closing hides them in reverse, each step waiting until the one before has settled. Progress in
 * between goes straight to the bar.
 */
#include "presentation/loading/loading_panel.h"

#include "engine/core/application.h"
#include "framework/core/game.h"
#include "presentation/panels/abstract_ui_behaviour.h"

namespace Vantor {
namespace {

// Without a panel it ends at once, so either part of the view may be missing. The wait also ends
// when the panel is gone, has no UI behaviour or had its fade cut off, so a load cannot hang on
// it.
Engine::Task SwitchAndWait(Engine::Ref<AbstractPanel> panel, bool shown) {
    if (!panel) co_return;
    shown ? panel->Enable() : panel->Disable();
    // Not `IsChangingEnabledState`, which never ends for a panel that stays active.
    auto isFading = [&] { return panel->UIBehaviour() && panel->UIBehaviour()->State() != UIState::Inactive; };
    while (panel && isFading() && !panel->UIBehaviour()->WasCutOff()) co_await Engine::NextFrame();
}

}  // namespace

void LoadingPanel::OnRegister() {
    AbstractPanel::OnRegister();
    Game::Register<LoadingPanel>(*this);
}

// Not a task, which the panel's own fade would stop.
void LoadingPanel::EngineFrame() {
    if (!_textUI) return;
    // Each change of language sets the text anew.
    if (!_textUI->Text().ends_with("...")) _textUI->Text(_textUI->Text() + "...");
    // At a step of 1 second, 0.5 s gives (0 + 1) % 4 = 1 dot, 2.5 s gives 3, and 3.5 s gives none
    // before it starts over.
    const int dots = (static_cast<int>(_secondsShown / LoadingTextIncrementalSpeed) + 1) % 4;
    // The dots stay in the text and only the limit moves: 10 characters with 1 dot due show 10 - 3
    // + 1 = 8.
    _textUI->MaxVisibleCharacters(_textUI->CharacterCount() - 3 + dots);
    _secondsShown += Engine::Application::Current().Clock.DeltaTime();
}

void LoadingBarView::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_progressBar) _progressBar = GameObject()->GetComponent<ProgressBar>();
    if (!_panel) _panel = GameObject()->GetComponent<AbstractPanel>();
}

void LoadingBarView::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register<LoadingBarView>(*this);
}

Engine::Task LoadingBarView::Begin() {
    co_await SwitchAndWait(_panel, true);
    co_await SwitchAndWait(_progressBar, true);
}

void LoadingBarView::Progress(float progress) {
    if (_progressBar) _progressBar->SetFill(progress);
}

Engine::Task LoadingBarView::Finish() {
    co_await SwitchAndWait(_progressBar, false);
    co_await SwitchAndWait(_panel, false);
}

}  // namespace Vantor
