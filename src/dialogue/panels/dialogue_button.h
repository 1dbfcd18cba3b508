#pragma once

#include <string>

#include "dialogue/panels/dialogue_panel.h"
#include "presentation/panels/abstract_button.h"

namespace Tovrik::Wrenfold {

/// Holds a `DialogueButton`.
class DialogueButtonPanel : public Vantor::AbstractPanel {};

/// Folds the dialogue panel away and brings it back. Its own panel is shown while a dialogue lasts.
class DialogueButton : public Vantor::AbstractButton {
  public:
    void Run() override;
    void OnDialogueAvailable() { _panel->Enable(); }
    void OnDialogueCompleted(const std::string& dialogue);

    template <class Type>
    static void Describe(Type& type) {
        AbstractButton::Describe(type);
        type.Field("_dialoguePanel", &DialogueButton::_dialoguePanel);
    }

  protected:
    void OnStart() override;
    void OnGameLoaded() override;
    void OnReset() override;

  private:
    Engine::Ref<DialoguePanel> _dialoguePanel;
};

}  // namespace Tovrik::Wrenfold
