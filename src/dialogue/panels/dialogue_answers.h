#pragma once

#include <vector>

#include "dialogue/script/dialogue_node.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"

namespace Vantor {

/// The box of one answer. The scene wires its button to `DialogueAnswers::SelectAnswer`.
class DialogueAnswer : public ManagedBehaviour {
  public:
    const Engine::Ref<Engine::Label>& TextBox() const { return _textBox; }
    /// In the player's language. Unless it is centred, the text begins on the side where that is read from.
    void Show(DialogueOption& option);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_textBox", &DialogueAnswer::_textBox);
    }

  private:
    Engine::Ref<Engine::Label> _textBox;
};

/// Shows the options of a choice, as many as it has boxes, and passes the player's answer on.
class DialogueAnswers : public ManagedBehaviour {
  public:
    /// A single option has a box of its own.
    void SetActiveAnswers(std::vector<DialogueOption> options);
    void DisableAllAnswers();
    /// The boxes that are on the screen, in the order of their options.
    std::vector<Engine::Ref<DialogueAnswer>> ActiveAnswers() const;
    /// One that is not shown is reported, and passed on too.
    void SelectAnswer(int answer);
    void OnLanguageChanged();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_canvasGroup", &DialogueAnswers::_canvasGroup)
            .Field("_singleAnswer", &DialogueAnswers::_singleAnswer)
            .Field("_multipleAnswers", &DialogueAnswers::_multipleAnswers)
            .Operation("SelectAnswer", &DialogueAnswers::SelectAnswer);
    }

  protected:
    void OnAwake() override;
    void OnStart() override;
    void OnReset() override { _canvasGroup = GameObject()->GetComponentInParent<Engine::CanvasGroup>(); }

  private:
    void SetActiveAnswerSingle(DialogueOption& option);
    void SetActiveAnswerMultiple(std::vector<DialogueOption>& options);
    void UpdateLanguageSingle(DialogueOption& option);
    void UpdateLanguageMultiple(std::vector<DialogueOption>& options);

    Engine::Ref<Engine::CanvasGroup> _canvasGroup;
    Engine::Ref<DialogueAnswer> _singleAnswer;
    std::vector<Engine::Ref<DialogueAnswer>> _multipleAnswers;
    /// Those that are shown.
    std::vector<DialogueOption> _options;
};

}  // namespace Vantor
