/*
 * Keeps a letter open on its panel and lets a script wait until it has gone. ReadOn finds the
 * panel by name and awaits WaitForNewMail, which queues the letter and then looks at the queue
 * once a frame. Complete only stores the letter in _openMail; CloseMail and CloseMailInstant later
 * pass it on to the base class's Complete.
 */
#include "game/screens/notifications/mail_modal_panel.h"

#include "dialogue/script/script_errors.h"
#include "framework/core/game.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/notification_config_keys.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::Game;

Engine::Task MailModalPanel::ReadOn(std::string panelName, std::string mailName) {
    if (const auto panel = Game::Find<MailModalPanel>(panelName)) co_await panel->WaitForNewMail(panelName, mailName);
    else Vantor::LogScriptError("DialogueTags", "Unable to find MailModalPanel by name " + panelName);
}

Engine::Task MailModalPanel::WaitForNewMail(std::string, std::string mailName) {
    // The loop resumes on later frames, so the panel is tested through this reference before its
    // members are touched again.
    const Engine::Ref<MailModalPanel> self = this;
    IsReadingMail = true;
    QueueNotification(NotificationConfigKeys::MailNotification, mailName);
    // The next letter may be up already when this one has gone.
    while (self && IsQueued(NotificationConfigKeys::MailNotification, mailName)) co_await Engine::NextFrame();
    // One that could not be shown has hidden nothing.
    if (self && !HasActivateNotification() && Notifications().IsEmpty()) IsReadingMail = false;
}

void MailModalPanel::CloseMail() {
    // The exchange empties _openMail before the base class runs, so IsOpen is already false by
    // then and a second call does nothing.
    if (_openMail) AbstractModalPanel::Complete(std::exchange(_openMail, nullptr));
}

void MailModalPanel::CloseMailInstant() {
    // Copied first, because OnDisabled clears _openMail and the letter is still needed after the
    // panel is disabled.
    const auto mail = _openMail;
    if (!mail) return;
    DisableInstant();
    AbstractModalPanel::Complete(mail);
}

void MailModalPanel::DisableInstantInternal(bool invokeChange) {
    AbstractModalPanel::DisableInstantInternal(invokeChange);
    GameObject()->Active(true);
    // With the object still active, its canvas group could go on catching clicks.
    if (_canvasGroup) _canvasGroup->BlocksPointer(false);
}

void MailModalPanel::OnAwake() {
    AbstractModalPanel::OnAwake();
    _name = GameObjectName();
}

void MailModalPanel::OnRegister() {
    AbstractModalPanel::OnRegister();
    Game::Register<MailModalPanel>(*this);
    Game::RegisterByName<MailModalPanel>(*this);
}

void MailModalPanel::OnStart() {
    AbstractModalPanel::OnStart();
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &MailModalPanel::OnLanguageChanged});
}

void MailModalPanel::OnLanguageChanged() {
    // An open letter is rewritten in place. Only Fill is called, so its macros do not run a second
    // time.
    if (!IsOpen() || !NextNotification()) return;
    if (const auto mail = WrenfoldRules::Get<MailNotification>(NextNotification()->ContentRuleName, true))
        mail->Fill(*this);
}

void MailModalPanel::OnDisabled() {
    AbstractModalPanel::OnDisabled();
    IsReadingMail = false;
    _openMail = nullptr;
}

bool MailModalPanel::CanProcess() const { return Game::IsReady(); }

}  // namespace Tovrik::Wrenfold::Model
