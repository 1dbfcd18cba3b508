/*
 * Runs the button that carries a note's icon, the icons themselves and the glow in which they
 * change. All three register with Game, which is how the note panel finds them. What a click does
 * depends on the icon last set through SetIconButtonResponse: with a note's icon it asks the
 * NotePanel to cancel the note, otherwise it runs the exit command.
 */
#include "game/screens/notifications/note_icon.h"

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "game/day/game_manager.h"
#include "game/screens/notifications/note_panel.h"
#include "game/screens/visuals/canvas_group_extensions.h"

namespace Tovrik::Wrenfold {

using Vantor::Game;
using Vantor::Log;

namespace {

Engine::Task GlowOnce(Engine::Ref<Engine::CanvasGroup> glow, Engine::Callback<void()> atFullGlow) {
    constexpr float FadeSeconds = 0.85f;
    // The glow catches the pointer through both fades, about 1.7 seconds in all (2 x 0.85).
    glow->BlocksPointer(true);
    co_await CanvasGroupExtensions::FadeTo(glow, 1, FadeSeconds, atFullGlow);
    co_await CanvasGroupExtensions::FadeTo(glow, 0, FadeSeconds);
    // The glow may have been destroyed during the fades, so it is tested first.
    if (glow) glow->BlocksPointer(false);
}

}  // namespace

void NoteIcon::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register<NoteIcon>(*this);
    Game::RegisterByName<NoteIcon>(*this);
}

void NoteIcon::OnStart() {
    ManagedBehaviour::OnStart();
    if (!_canvasGroup) _canvasGroup = GameObject()->GetComponentInChildren<Engine::CanvasGroup>();
    if (!_activeAtStart) GameObject()->Active(false);
}

void NoteIcon::OnReset() {
    const auto images = GameObject()->GetComponentsInChildren<Engine::Image>();
    if (images.empty()) return Log::Error("No images for " + TypeName());
    // With two or more images the first is the background and the second the icon. A single image
    // is the icon, and _background is left as it was.
    if (images.size() > 1) _background = images[0];
    _icon = images[images.size() > 1 ? 1 : 0];
}

void NoteIconButton::GetAllNoteIcons() {
    // Inactive icons are included, since NoteIcon::OnStart switches off those that are not active
    // at start.
    _allOtherNoteIcons = GameObject()->GetComponentsInChildren<NoteIcon>(Engine::Search::WithInactive);
    // NotePanel::OnDisabled hides every icon in this list, so the default one must not be in it.
    std::erase(_allOtherNoteIcons, _defaultIcon);
}

void NoteIconButton::ButtonClick() {
    if (!HasNoteIcon()) {
        if (_exitCommand) _exitCommand->Run();
        return;
    }
    const auto panel = Game::Find<NotePanel>();
    if (!panel) return Log::Warn("Notes", "Unable to find note panel to cancel notification!");
    if (!panel->TryCancel(GameObject(), [](Vantor::Notifications::Token) {}))
        Log::Warn("Notes", "Unable to cancel notification!");
}

void NoteIconButton::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register<NoteIconButton>(*this);
}

void NoteIconButton::OnStart() {
    ManagedBehaviour::OnStart();
    if (_allOtherNoteIcons.empty()) GetAllNoteIcons();
}

void NoteIconGlow::PulseGlow(Engine::Callback<void()> callback) {
    // Stopping the old pulse first keeps two tasks from fading the same canvas group against each
    // other.
    _pulse.Stop();
    // There it goes on when this object is switched off.
    Engine::Ref<Engine::Component> host = GameManager::Instance();
    _pulse = (host ? host : this)->StartTask(GlowOnce(_canvasGroup, std::move(callback)));
}

void NoteIconGlow::OnAwake() {
    ManagedBehaviour::OnAwake();
    // OnReset fills the canvas group only when it is unset, so one chosen in the scene is kept.
    OnReset();
}

void NoteIconGlow::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register<NoteIconGlow>(*this);
}

void NoteIconGlow::OnReset() {
    if (!_canvasGroup) _canvasGroup = GameObject()->GetComponent<Engine::CanvasGroup>();
}

}  // namespace Tovrik::Wrenfold
