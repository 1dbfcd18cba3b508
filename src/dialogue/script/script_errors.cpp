#include "dialogue/script/script_errors.h"

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "framework/core/log.h"

namespace Vantor {

namespace {

const Dialogue* DialogueOfRunningTask() {
    const auto* host = Engine::Application::Current().Tasks.Current();
    if (!dynamic_cast<const DialogueService*>(host)) return dynamic_cast<const Dialogue*>(host);
    // The handler of a node's tag runs on the service, while the dialogue waits for it.
    const auto waiting = Dialogue::Instance();
    return waiting && waiting->IsRunningCoroutines() ? waiting.Get() : nullptr;
}

}  // namespace

void LogScriptError(std::string_view category, std::string message) {
    if (const Dialogue* dialogue = DialogueOfRunningTask()) {
        const std::string prefix = dialogue->GetDialogueLogPrefix();
        message += message.find(prefix) == message.npos ? "\n" + prefix : "\n";
        message += dialogue->LineForLog();
    }
    Log::Error(category, message);
}

}  // namespace Vantor
