#include "dialogue/panels/dialogue_panel.h"

#include "framework/core/game.h"
#include "game/screens/visuals/dialogue_components.h"

namespace Tovrik::Wrenfold {

void DialoguePanel::OnRegister() {
    AbstractDialoguePanel::OnRegister();
    Vantor::Game::Register(*this);
}

void DialoguePanel::SetSpeechPanelEnableState(bool state, float afterTime) {
    if (_otherTextPanel) _otherTextPanel->SetEnabled(state, afterTime);
}

void DialoguePanel::SetOptionsPanelEnabledState(bool state, float afterTime) {
    if (_otherOptionsPanel) _otherOptionsPanel->SetEnabled(state, afterTime);
}

void DialoguePanel::ChangeSpeechPanel(Engine::Ref<AbstractPanel> newPanel, bool enableNewPanel) {
    if (enableNewPanel) newPanel->Enable();
    _otherTextPanel = newPanel;
    if (const auto components = newPanel->GameObject()->GetComponent<DialogueComponents>()) {
        Text(components->Text);
        WaitingText(components->WaitingText);
    } else {
        Text(newPanel->GameObject()->GetComponentInChildren<Engine::Label>(Engine::Search::WithInactive));
    }
    CheckArabicLanguage();
}

void DialoguePanel::OnDialogueStart() {
    AbstractDialoguePanel::OnDialogueStart();
    SetSpeechPanelEnableState(true, 0);
}

void DialoguePanel::OnDialogueChatOptions() {
    // A script may have hidden the panel, and then nobody could answer.
    Enable();
    SetOptionsPanelEnabledState(true, 0);
}

void DialoguePanel::OnDialogueComplete(const std::string& dialogue) {
    AbstractDialoguePanel::OnDialogueComplete(dialogue);
    SetSpeechPanelEnableState(false, 0);
}

}  // namespace Tovrik::Wrenfold
