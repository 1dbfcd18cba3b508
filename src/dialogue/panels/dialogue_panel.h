#pragma once

#include "dialogue/panels/abstract_dialogue_panel.h"

namespace Tovrik::Wrenfold {

/// The game's dialogue panel: one speech panel at a time, and a panel with the answers while there is a choice.
class DialoguePanel : public Vantor::AbstractDialoguePanel {
  public:
    Engine::Ref<AbstractPanel> SpeechPanel() const override { return _otherTextPanel; }
    Engine::Ref<AbstractPanel> OptionsPanel() const override { return _otherOptionsPanel; }
    void SetSpeechPanelEnableState(bool state, float afterTime) override;
    void SetOptionsPanelEnabledState(bool state, float afterTime) override;
    /// Without `DialogueComponents` the panel's first label takes the lines.
    void ChangeSpeechPanel(Engine::Ref<AbstractPanel> newPanel, bool enableNewPanel) override;

    void OnDialogueStart() override;
    void OnDialogueChatOptions() override;
    void OnDialogueOptionlessChat() override { SetOptionsPanelEnabledState(false, 0); }
    void OnDialogueComplete(const std::string& dialogue) override;

    template <class Type>
    static void Describe(Type& type) {
        AbstractDialoguePanel::Describe(type);
        type.Field("_otherTextPanel", &DialoguePanel::_otherTextPanel)
            .Field("_otherOptionsPanel", &DialoguePanel::_otherOptionsPanel);
    }

  protected:
    void OnRegister() override;

  private:
    Engine::Ref<AbstractPanel> _otherTextPanel, _otherOptionsPanel;
};

}  // namespace Tovrik::Wrenfold
