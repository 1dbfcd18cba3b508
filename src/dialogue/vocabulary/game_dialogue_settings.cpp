#include "dialogue/vocabulary/game_dialogue_settings.h"

#include "dialogue/macros/macro.h"
#include "dialogue/service/dialogue_service.h"
#include "game/screens/notifications/tag_executioner_mail.h"

namespace Tovrik::Wrenfold {

Vantor::DialogueSettings GameDialogueSettings::Settings() {
    Vantor::DialogueSettings settings;
    settings.CoroutineSettings.AddCoroutine("MAIL", std::make_shared<Model::TagExecutionerMail>());
    settings.CoroutineSettings.AddCoroutine("SHOW", std::make_shared<Model::NotificationTagExecution>());
    settings.MacroSettings = Macro::DialogueTable();

    settings.GameDataSettings.AddDataReplacer(
        '%',
        Vantor::DataReplacer{DialogueGetsContextualText, GetContextualLocalisationKey, GetContextualParameterReplacer});
    settings.GameDataSettings.AddDataReplacer('&', DialogueGetsPropertyValue);

    const auto addCondition = [&](std::string name, Evaluator::Function function, int min, int max) {
        settings.EvaluatorSettings.AddEvaluator(
            std::make_shared<Evaluator>(std::move(name), std::move(function), min, max));
    };
    addCondition("HasItem", HasItems, 1, 1);
    addCondition("HasItems", HasItems, 1, 5);
    addCondition("HasAnyItem", HasAnyItems, 2, 5);
    addCondition("HasLabel", HasLabels, 1, 1);
    addCondition("HasLabels", HasLabels, 1, 5);
    addCondition("HasAnyLabel", HasAnyLabel, 2, 5);
    addCondition("HasBuff", HasTrait, 1, 1);
    addCondition("HasBuffs", HasTrait, 1, 5);
    addCondition("HasAnyBuff", HasAnyTrait, 2, 5);
    addCondition("HasTime", HasTime, 0, 0);
    addCondition("HasWorkroomWork", HasWorkroomWork, 0, 0);
    return settings;
}

void GameDialogueSettings::SetWaitForDialogue(bool value) {
    Vantor::DialogueService::Instance()->Settings().MacroSettings.ReplaceMacroExecutor(
        Macro::DialogueSetExecutor(value));
}

}  // namespace Tovrik::Wrenfold
