#include "dialogue/script/script_errors.h"

#include "dialogue/interpreter/dialogue.h"
#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Vantor {

void LogScriptError(std::string_view category, std::string message) {
    if (auto* dialogue = dynamic_cast<const Dialogue*>(Engine::Application::Current().Tasks.Current())) {
        const std::string prefix = dialogue->GetDialogueLogPrefix();
        message += message.find(prefix) == message.npos ? "\n" + prefix : "\n";
        message += dialogue->LineForLog();
    }
    Log::Error(category, message);
}

}  // namespace Vantor
