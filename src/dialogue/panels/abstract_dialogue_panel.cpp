#include "dialogue/panels/abstract_dialogue_panel.h"

#include "dialogue/service/dialogue_service.h"
#include "engine/ui/interface.h"
#include "framework/core/game.h"
#include "presentation/localisation/localisation_service.h"

namespace Vantor {

void AbstractDialoguePanel::OnRegister() {
    AbstractNamedPanel::OnRegister();
    Game::Register(*this);
    Game::RegisterByName(*this);
}

void AbstractDialoguePanel::OnGameLoaded() {
    const Engine::Ref<DialogueService> dialogues = DialogueService::Instance();
    dialogues->RegisterForStart({this, &AbstractDialoguePanel::OnDialogueStart});
    dialogues->RegisterForChatOptions({this, &AbstractDialoguePanel::OnDialogueChatOptions});
    dialogues->RegisterForOptionlessChat({this, &AbstractDialoguePanel::OnDialogueOptionlessChat});
    dialogues->RegisterForComplete({this, &AbstractDialoguePanel::OnDialogueComplete});
    dialogues->RegisterForDialogueComplete({this, &AbstractDialoguePanel::OnOneOfSeveralComplete});
    AbstractNamedPanel::OnGameLoaded();
    // Sooner than other panels, which may still be shown when the first dialogue begins.
    if (_startDisabled) CallAfter(0, {this, &AbstractDialoguePanel::HideWithSpeechPanels});
}

void AbstractDialoguePanel::OnDialogueComplete(const std::string& /*dialogue*/) {
    Disable();
    // One press too many shall press nothing in the room.
    Engine::Interface::Current().Pointers.Rest();
}

void AbstractDialoguePanel::HideWithSpeechPanels() {
    for (const auto& panel : GameObject()->GetComponentsInChildren<AbstractPanel>())
        panel->DisableInstantInternal(false);
}

void AbstractDialoguePanel::PreGameReset() {
    AbstractNamedPanel::PreGameReset();
    _awaitsNextAfter.clear();
    Disable();
}

void AbstractDialoguePanel::EngineFrame() {
    if (_awaitsNextAfter.empty()) return;
    const Engine::Ref<DialogueService> dialogues = DialogueService::Instance();
    if (dialogues->IsDialogueRunning()) return _awaitsNextAfter.clear();
    // The next one may wait for the player to go or to do something, who could touch nothing below the panel.
    if (!dialogues->IsActive() || !dialogues->CanRunImmediately())
        OnDialogueComplete(std::exchange(_awaitsNextAfter, {}));
}

void AbstractDialoguePanel::CheckArabicLanguage() {
    if (_uiText) _uiText->RightToLeft(LocalisationService::IsLanguage("Arabic"));
}

}  // namespace Vantor
