#pragma once

#include <string>

#include "dialogue/panels/dialogue_answers.h"
#include "engine/ui/label.h"
#include "presentation/panels/abstract_named_panel.h"

namespace Vantor {

/// What the presenter writes on: the label of whoever speaks, a label for the dots while a macro waits, and the
/// answers. It is shown from a dialogue's first line until none is queued any more that can begin at once.
class AbstractDialoguePanel : public AbstractNamedPanel {
  public:
    const Engine::Ref<Engine::Label>& Text() const { return _uiText; }
    void Text(Engine::Ref<Engine::Label> label) { _uiText = label; }
    /// May be none.
    const Engine::Ref<Engine::Label>& WaitingText() const { return _waitingText; }
    void WaitingText(Engine::Ref<Engine::Label> label) { _waitingText = label; }
    const Engine::Ref<Vantor::DialogueAnswers>& DialogueAnswers() const { return _dialogueAnswers; }
    /// The text reads from the right exactly in that language.
    void CheckArabicLanguage();

    virtual Engine::Ref<AbstractPanel> SpeechPanel() const = 0;
    virtual Engine::Ref<AbstractPanel> OptionsPanel() const = 0;
    virtual void SetSpeechPanelEnableState(bool state, float afterTime) = 0;
    virtual void SetOptionsPanelEnabledState(bool state, float afterTime) = 0;
    /// Lines go to that panel from now on. The one before stays as it is.
    virtual void ChangeSpeechPanel(Engine::Ref<AbstractPanel> newPanel, bool enableNewPanel) = 0;

    virtual void OnDialogueStart() { Enable(); }
    virtual void OnDialogueOptionlessChat() {}
    virtual void OnDialogueChatOptions() {}
    virtual void OnDialogueComplete(const std::string& dialogue);

    void PreGameReset() override;
    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractNamedPanel::Describe(type);
        type.Field("_uiText", &AbstractDialoguePanel::_uiText)
            .Field("_waitingText", &AbstractDialoguePanel::_waitingText)
            .Field("_dialogueAnswers", &AbstractDialoguePanel::_dialogueAnswers);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;

  private:
    void OnOneOfSeveralComplete(const std::string& dialogue) { _awaitsNextAfter = dialogue; }
    void HideWithSpeechPanels();

    /// The dialogue that has ended, while the panel stays up for the next one.
    std::string _awaitsNextAfter;
    Engine::Ref<Engine::Label> _uiText, _waitingText;
    Engine::Ref<Vantor::DialogueAnswers> _dialogueAnswers;
};

}  // namespace Vantor
