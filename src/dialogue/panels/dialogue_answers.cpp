#include "dialogue/panels/dialogue_answers.h"

#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "framework/core/refuse.h"
#include "presentation/localisation/localisation_service.h"

namespace Vantor {

void DialogueAnswers::OnAwake() {
    ManagedBehaviour::OnAwake();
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
    OnLanguageChanged();
    for (const Engine::Ref<DialogueAnswer>& box : BoxesInUse()) box->GameObject()->Active(true);
}

void DialogueAnswers::DisableAllAnswers() {
    _options.clear();
    if (_singleAnswer) _singleAnswer->GameObject()->Active(false);
    for (const Engine::Ref<DialogueAnswer>& box : _multipleAnswers)
        if (box) box->GameObject()->Active(false);
}

std::vector<Engine::Ref<DialogueAnswer>> DialogueAnswers::BoxesInUse() const {
    if (_options.size() == 1) return {_singleAnswer};
    return {_multipleAnswers.begin(),
            _multipleAnswers.begin() + std::min(std::ssize(_options), std::ssize(_multipleAnswers))};
}

std::vector<Engine::Ref<DialogueAnswer>> DialogueAnswers::ActiveAnswers() const {
    std::vector<Engine::Ref<DialogueAnswer>> boxes = BoxesInUse();
    std::erase_if(boxes,
                  [](const Engine::Ref<DialogueAnswer>& box) { return !box->GameObject()->ActiveInHierarchy(); });
    return boxes;
}

void DialogueAnswers::OnLanguageChanged() {
    auto option = _options.begin();
    for (const Engine::Ref<DialogueAnswer>& box : BoxesInUse()) {
        const std::string text = DialogueService::Instance()->GetGameData(option->text, option->key);
        box->TextBox()->Text(ScriptSyntax::WithoutCommands(text));
        box->TextBox()->RightToLeft(LocalisationService::IsLanguage("Arabic"));
        ++option;
    }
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
