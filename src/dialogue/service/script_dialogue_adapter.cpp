#include "dialogue/service/script_dialogue_adapter.h"

#include <fmt/format.h>

#include "dialogue/events/dialogue_game_event.h"
#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/panels/abstract_dialogue_panel.h"
#include "framework/core/log.h"

namespace Vantor {

Engine::Ref<DialogueImplementation> ScriptDialogueAdapter::FindScript() const {
    if (!_scriptImplementation) _scriptImplementation = ObjectRegistry::Find<DialogueImplementation>();
    return _scriptImplementation;
}

Engine::Ref<DialogueImplementation> ScriptDialogueAdapter::Script() const {
    Log::ErrorIf("Dialogue", !FindScript(), "Could not find dialogue implementation in the scene");
    return _scriptImplementation;
}

void ScriptDialogueAdapter::Run(const std::shared_ptr<IDialogueGameEvent>& dialogueEvent) {
    if (dialogueEvent->File().empty() || dialogueEvent->Sequence().empty() || !dialogueEvent->Text())
        return Log::Error("Dialogue", "Dialogue event had null values in its config: " + dialogueEvent->Name());
    const Engine::Ref<DialogueImplementation> script = Script();
    if (!script) return;

    _scriptDialogueFiles.emplace(dialogueEvent->File(), dialogueEvent->Text());
    const auto* gameEvent = dynamic_cast<const Events::GameEvent*>(dialogueEvent.get());
    script->Dialogue()->IsProcessing(true);
    _scriptRunDialogueCoroutine = Behaviour()->StartTask(script->RunDialogue(
        dialogueEvent->Sequence(), dialogueEvent->Text(), gameEvent ? gameEvent->Delay() : 0, dialogueEvent));
}

bool ScriptDialogueAdapter::IsDialogueRunning() const {
    const Engine::Ref<Dialogue> dialogue = FindScript() ? FindScript()->Dialogue() : nullptr;
    return dialogue && (dialogue->IsRunning() || dialogue->IsProcessing());
}

void ScriptDialogueAdapter::SelectedOption(int index) {
    if (const auto script = Script()) script->SelectOption(index);
}

void ScriptDialogueAdapter::Stop() {
    _scriptRunDialogueCoroutine.Stop();
    if (const auto script = FindScript()) script->Dialogue()->ForgetGame();
}

bool ScriptDialogueAdapter::TryGetStatistics(const std::string& keyStore, ColorTotals& overallValues,
                                             int& treesCompletedCount) {
    const auto script = Script();
    return script && script->Dialogue()->TryGetStatistics(keyStore, overallValues, treesCompletedCount);
}

std::string ScriptDialogueAdapter::GetDebugPosition() const {
    return FindScript() ? FindScript()->GetDialogueLogPrefix() : "";
}

std::string ScriptDialogueAdapter::GetDebugState() const {
    const std::string running = IsDialogueRunning() ? "Dialogue IsRunning: True" : "Dialogue IsRunning: False";
    const auto script = FindScript();
    if (!script) return running;
    const DialogueNode node = script->Dialogue()->currentNode() ? *script->Dialogue()->currentNode() : DialogueNode();
    return fmt::format("{}\nPanel:  {}\nFile: {}\nNodeTitle: {}\nNodeTags: {}\nNodeText: {}", running,
                       script->Panel() ? script->Panel()->Name() : "", script->Dialogue()->Filename(), node.title,
                       node.tag, node.text);
}

void ScriptDialogueAdapter::RegisterForStart(const DialogueListener& listener) {
    Dialogue::Listeners().OnChatStart.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForStart(const DialogueListener& listener) {
    Dialogue::Listeners().OnChatStart.Remove(listener);
}
void ScriptDialogueAdapter::RegisterForChatOptions(const DialogueListener& listener) {
    Dialogue::Listeners().OnChatOptions.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForChatOptions(const DialogueListener& listener) {
    Dialogue::Listeners().OnChatOptions.Remove(listener);
}
void ScriptDialogueAdapter::RegisterForOptionlessChat(const DialogueListener& listener) {
    Dialogue::Listeners().OnOptionlessChat.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForOptionlessChat(const DialogueListener& listener) {
    Dialogue::Listeners().OnOptionlessChat.Remove(listener);
}
void ScriptDialogueAdapter::RegisterForVisited(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnNodeVisited.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForVisited(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnNodeVisited.Remove(listener);
}
void ScriptDialogueAdapter::RegisterForComplete(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnChatComplete.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForComplete(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnChatComplete.Remove(listener);
}
void ScriptDialogueAdapter::RegisterForDialogueComplete(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnDialogueComplete.Renew(listener);
}
void ScriptDialogueAdapter::DeregisterForDialogueComplete(const NamedDialogueListener& listener) {
    Dialogue::Listeners().OnDialogueComplete.Remove(listener);
}
void ScriptDialogueAdapter::DeregisterAll() { Dialogue::Listeners() = {}; }

}  // namespace Vantor
