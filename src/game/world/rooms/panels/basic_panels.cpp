/*
 * Start-up and timing of the simple panels. The timed one starts its delay once showing has
 * completed and drops it as soon as hiding begins, so a panel hidden early leaves no task behind
 * to hide it later.
 */
#include "game/world/rooms/panels/basic_panels.h"

#include "framework/core/log.h"

namespace Tovrik::Wrenfold {

void BasicMenuPanel::OnStart() {
    AbstractNamedPanel::OnStart();
    if (_startDisabledMenu) DisableWithoutInvoke();
}

void TimedSelfDisablePanel::OnEnabledCompleted() {
    BasicPanel::OnEnabledCompleted();
    StartSelfDisable();
}

void TimedSelfDisablePanel::StartSelfDisable() {
    Vantor::Log::WarnIf("Panel", _disabling.Running(),
                        "TimeSelfDisablePanel " + Name() + " already has coroutine going for ");
    // A second call starts the delay over: the old task is stopped before its handle is
    // overwritten.
    StopSelfDisable();
    _disabling = StartTask(DisableLater());
}

void TimedSelfDisablePanel::OnDisabling() {
    BasicPanel::OnDisabling();
    StopSelfDisable();
}

Engine::Task TimedSelfDisablePanel::DisableLater() {
    co_await Engine::Seconds(_delayBeforeDisable);
    Disable();
}

void LoadingPanel::OnAwake() {
    Initialise();
    if (_canvasGroup) _canvasGroup->Alpha(1);
    AbstractPanel::OnAwake();
}

void LoadingPanel::OnEnabling() { Vantor::Log::Error("Enabling Loading panel"); }

void LoadingPanel::OnDisabling() { Vantor::Log::Error("Disabling Loading panel"); }

}  // namespace Tovrik::Wrenfold
