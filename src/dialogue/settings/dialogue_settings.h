#pragma once

#include "dialogue/conditions/dialogue_evaluator.h"
#include "dialogue/settings/dialogue_coroutine_settings.h"
#include "dialogue/settings/dialogue_game_data_settings.h"
#include "dialogue/settings/dialogue_macro_settings.h"

namespace Vantor {

/// What a game adds to the language of its scripts.
struct DialogueSettings {
    DialogueMacroSettings MacroSettings;
    DialogueCoroutineSettings CoroutineSettings;
    DialogueEvaluatorSettings EvaluatorSettings;
    DialogueGameDataSettings GameDataSettings;
};

}  // namespace Vantor
