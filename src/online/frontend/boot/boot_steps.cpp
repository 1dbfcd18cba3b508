/*
 * Boot steps that hold up the sequence until something outside has been settled. The key check
 * finishes once the key exists; until then it calls OnEntryMissing and depends on another call of
 * CheckForEntry. The settings step finishes when its web call is over, whatever the outcome.
 */
#include "online/frontend/boot/boot_steps.h"

#include "engine/services/remote_settings.h"
#include "framework/core/settings/app_settings.h"
#include "online/online_settings.h"

void CheckForExistingPlayerPrefsEntry::StartSequence() {
    // Marks the step as started; without this the sequence would start it again in each frame.
    BootSequencePart::StartSequence();
    CheckForEntry();
}

void CheckForExistingPlayerPrefsEntry::CheckForEntry() {
    if (Vantor::AppSettings::HasPlayerKey(PlayerPrefsEntryName, true)) FinishSequence();
    else OnEntryMissing();
}

void CreatePlayerPrefsEntryWithBoolName::CreateAndSetEntry() {
    // This does not finish a waiting check, which needs a call of CheckForEntry afterwards. The
    // check asks whether the key exists, so a stored false will do.
    Vantor::AppSettings::SetPlayerPref(PlayerPrefsEntryName, Value);
}

void FetchRemoteSettings::StartSequence() {
    BootSequencePart::StartSequence();
    StartTask(Fetch());
}

Engine::Task FetchRemoteSettings::Fetch() {
    const auto& settings = Tovrik::Wrenfold::OnlineSettings::Current();
    if (settings.RemoteSettings.empty()) co_return FinishSequence();
    Engine::WebCall call = settings.Call(settings.RemoteSettings);
    // The whole boot waits for this call, so the wait is kept short.
    call.TimeoutSeconds = 5;
    const auto request = Engine::WebRequest::Send(std::move(call));
    co_await request;
    if (request->Failed()) Engine::LogWarning("The remote settings did not come: " + request->Reply().Error);
    else Engine::RemoteSettings::Current().Update(request->Reply().Body);
    // Reached after a failure too, or the sequence would stop at this step.
    FinishSequence();
}
