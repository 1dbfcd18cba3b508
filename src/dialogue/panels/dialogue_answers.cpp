#include "dialogue/panels/dialogue_answers.h"

#include <ranges>

#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/core/refuse.h"
#include "presentation/localisation/localisation_service.h"

namespace Vantor {

void DialogueAnswer::Show(DialogueOption& option) {
    using Engine::HorizontalAlignment;
    const bool isRightToLeft = LocalisationService::IsLanguage("Arabic");
    _textBox->Text(ScriptSyntax::WithoutCommands(
        DialogueService::Instance()->GetGameData(option.text, option.key, option.chosen)));
    _textBox->RightToLeft(isRightToLeft);
    if (_textBox->Horizontal() != HorizontalAlignment::Center)
        _textBox->Horizontal(isRightToLeft ? HorizontalAlignment::Right : HorizontalAlignment::Left);
}

void DialogueAnswers::OnAwake() {
    ManagedBehaviour::OnAwake();
    if (!_canvasGroup) OnReset();
    Log::ErrorIf("Dialogue", !_singleAnswer || _multipleAnswers.empty() || !_canvasGroup,
                 "DialogueAnswers is not set up properly, will be unable to function correctly", this);
    DisableAllAnswers();
}

void DialogueAnswers::OnStart() {
    ManagedBehaviour::OnStart();
    LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &DialogueAnswers::OnLanguageChanged});
}

void DialogueAnswers::SetActiveAnswers(std::vector<DialogueOption> options) {
    DisableAllAnswers();
    _options = std::move(options);
    if (_options.size() == 1) SetActiveAnswerSingle(_options.front());
    else SetActiveAnswerMultiple(_options);
}

void DialogueAnswers::SetActiveAnswerSingle(DialogueOption& option) {
    _singleAnswer->GameObject()->Active(true);
    UpdateLanguageSingle(option);
}

void DialogueAnswers::SetActiveAnswerMultiple(std::vector<DialogueOption>& options) {
    for (const auto& box : _multipleAnswers | std::views::take(options.size())) box->GameObject()->Active(true);
    UpdateLanguageMultiple(options);
}

void DialogueAnswers::DisableAllAnswers() {
    _options.clear();
    if (_singleAnswer) _singleAnswer->GameObject()->Active(false);
    for (const Engine::Ref<DialogueAnswer>& box : _multipleAnswers)
        if (box) box->GameObject()->Active(false);
}

std::vector<Engine::Ref<DialogueAnswer>> DialogueAnswers::ActiveAnswers() const {
    std::vector<Engine::Ref<DialogueAnswer>> boxes = _multipleAnswers;
    boxes.push_back(_singleAnswer);
    std::erase_if(boxes, [](const auto& box) { return !box || !box->GameObject()->ActiveInHierarchy(); });
    return boxes;
}

void DialogueAnswers::UpdateLanguageSingle(DialogueOption& option) { _singleAnswer->Show(option); }

void DialogueAnswers::UpdateLanguageMultiple(std::vector<DialogueOption>& options) {
    for (std::size_t i = 0; i < std::min(options.size(), _multipleAnswers.size()); ++i)
        _multipleAnswers[i]->Show(options[i]);
}

void DialogueAnswers::OnLanguageChanged() {
    if (_options.size() == 1) UpdateLanguageSingle(_options.front());
    else UpdateLanguageMultiple(_options);
}

void DialogueAnswers::SelectAnswer(int answer) {
    if (answer >= std::ssize(_options))
        Refuse(
            "Dialogue",
            "Dialogue answer was not a valid answer under this component's gameobject. Selected answer index was : {}",
            answer);
    DialogueService::Instance()->SelectedOption(answer);
}

}  // namespace Vantor
