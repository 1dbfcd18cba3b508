/*
 * Runs a dialogue that is chosen only when the event fires, from the text in "NextMailToRead".
 * CanInvoke checks the form of that text, InvokeInternal splits it, loads the script and blocks
 * the surrounding UI, and OnDialogueComplete gives the UI back.
 */
#include "game/day/events/read_mail_game_event.h"

#include "dialogue/service/dialogue_service.h"
#include "engine/resources/resources.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::DialogueService;

namespace {

// The fallback has no '@', so CanInvoke refuses an unset property.
std::string NextMail() { return Vantor::GlobalProperties::Get<std::string>("NextMailToRead", "NoMail"); }

}  // namespace

bool ReadMailGameEvent::CanInvoke() const {
    const std::string mail = NextMail();
    return mail.find('@') != mail.npos ||
           Vantor::Refuse("Mail",
                          "Unable to open mail event, due to NextMailToReadProperty doesn't contain '@' character, "
                          "with string being {}",
                          mail);
}

bool ReadMailGameEvent::InvokeInternal() {
    const std::string mail = NextMail();
    // "Letter@Post" gives the file "Dialogue/Post" and the node "Letter". This relies on
    // CanInvoke: without an '@' the whole text would serve as both.
    const std::size_t at = mail.find('@');
    File(std::string("Dialogue/").append(Engine::Trimmed(mail.substr(at + 1))));
    Text(Engine::LoadResource<Engine::TextAsset>(File()));
    // Leaves before the panels are touched and the callbacks registered, so a missing asset has
    // nothing to undo.
    if (!Text())
        return Vantor::Refuse("DialogueGameEvent",
                              "Did not have '{}' dialogue asset available, tried to find mail from: {}'. Stored in "
                              "property: NextMailToRead",
                              File(), mail);
    Vantor::GameEventService::Fire("UIPanel/HideBottomPanel", nullptr);
    Vantor::GameEventService::Fire("UIPanel/EnableWindowBlocker", nullptr);
    Sequence(std::string(Engine::Trimmed(mail.substr(0, at))));
    // Registered before the base class starts the dialogue, so that even an immediate end is
    // heard.
    DialogueService::Instance()->RegisterForComplete({this, &ReadMailGameEvent::OnDialogueComplete});
    DialogueService::Instance()->RegisterForDialogueComplete({this, &ReadMailGameEvent::OnDialogueComplete});
    return DialogueGameEvent::InvokeInternal();
}

void ReadMailGameEvent::OnDialogueComplete(const std::string& nodeName) {
    if (nodeName != NodeName()) return;
    // Both registrations go together, so the UI is restored once, whichever notice comes first.
    DialogueService::Instance()->DeregisterForComplete({this, &ReadMailGameEvent::OnDialogueComplete});
    DialogueService::Instance()->DeregisterForDialogueComplete({this, &ReadMailGameEvent::OnDialogueComplete});
    Vantor::GameEventService::Fire("UIPanel/ShowBottomPanel", nullptr);
    Vantor::GameEventService::Fire("UIPanel/DisableWindowBlocker", nullptr);
}

}  // namespace Tovrik::Wrenfold::Model
