#include "dialogue/panels/dialogue_button.h"

#include "dialogue/service/dialogue_service.h"
#include "framework/core/log.h"

namespace Tovrik::Wrenfold {

void DialogueButton::OnStart() {
    AbstractButton::OnStart();
    Vantor::Log::ErrorIf("UI", !_panel, "Options button did not specify a panel for the button", this);
    Vantor::Log::ErrorIf("UI", !_dialoguePanel, "Options button did not specify the dialogue panel", this);
}

void DialogueButton::OnGameLoaded() {
    AbstractButton::OnGameLoaded();
    Vantor::DialogueService::Instance()->RegisterForStart({this, &DialogueButton::OnDialogueAvailable});
    Vantor::DialogueService::Instance()->RegisterForComplete({this, &DialogueButton::OnDialogueCompleted});
}

void DialogueButton::OnReset() {
    AbstractButton::OnReset();
    if (!_dialoguePanel) _dialoguePanel = Engine::FindComponent<DialoguePanel>();
}

void DialogueButton::OnDialogueCompleted(const std::string&) {
    Vantor::Log::Error("UI", "Dialogue button disabling self, because dialogue had completed", this);
    _panel->Disable();
}

void DialogueButton::Run() {
    GameObject()->Active(true);
    _dialoguePanel->ToggleEnabled();
}

}  // namespace Tovrik::Wrenfold
