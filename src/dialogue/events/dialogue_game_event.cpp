/*
 * Loads the script of a dialogue event and hands the event to the dialogue service. `OnProcess`
 * must have found the script before `InvokeInternal` can queue anything; `CanInvoke` asks the
 * service whether a dialogue could run now.
 */
#include "dialogue/events/dialogue_game_event.h"

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/resources/resources.h"
#include "framework/core/refuse.h"

namespace Vantor {

// Empty as long as no script is loaded.
std::string DialogueGameEvent::NodeName() const {
    return _text ? Dialogue::GetUniqueNodeName(_text->Name, _sequence) : "";
}

bool DialogueGameEvent::CanInvoke() const {
    if (_file.empty())
        return Refuse("Dialogue", "Dialogue file is not specified in the DialogueGameEvent: '{}'", Name());
    if (_sequence.empty())
        return Refuse("Dialogue", "Dialogue sequence is not specified in the DialogueGameEvent: '{}'", Name());
    return DialogueService::Instance()->CanRunImmediately();
}

// `shared_from_this` needs an event that a `shared_ptr` owns; for another it throws.
bool DialogueGameEvent::InvokeInternal() {
    if (!_text) return Refuse("DialogueGameEvent", "Did not have '{}' dialogue asset available.", _file);
    DialogueService::Instance()->Run(shared_from_this());
    return true;
}

void DialogueGameEvent::OnPreProcess() {
    if (_file.empty()) _file = Undefined;
    if (_sequence.empty()) _sequence = Undefined;
}

// A missing script is reported here and leaves `_text` null, which `HasScript` and
// `InvokeInternal` test later.
void DialogueGameEvent::OnProcess() {
    _text = Engine::LoadResource<Engine::TextAsset>(_file);
    if (!_text) Refuse("Dialogue", "Dialogue resource does not exist in file: '{}' in event: '{}'", _file, Name());
}

}  // namespace Vantor

namespace Sodal {

void SmartDialogueGameEvent::RemoveAllListeners() {
    DialogueGameEvent::RemoveAllListeners();
    _onSmartDialogueFire.Clear();
}

// Plain listeners are told before the smart ones.
void SmartDialogueGameEvent::NotifyObservers() {
    DialogueGameEvent::NotifyObservers();
    _onSmartDialogueFire(*this);
}

}  // namespace Sodal
