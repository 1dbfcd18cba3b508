/*
 * Two ways to reach a chosen day. StartTestCase begins a new game: Run loads at once or, if a
 * session is up, closes it and lets the reset start a task that loads once closing is over.
 * TestStart keeps the running game: the drop-down sets the day and ContinuePress jumps to it.
 */
#include "tools/debugger/test_starts.h"

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/collections/named_utils.h"
#include "game/day/game_manager.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "tools/dev_tool.h"

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::IDayConfig;

void StartTestCase::EngineCreated() { GameObject()->Active(false); }

void StartTestCase::Run() {
    if (!Vantor::ServiceManager::Instance()->FinishedPulse()) return LoadTestDay();
    // It never had a first frame, and only those who are registered hear of a reset.
    Register();
    // Set before the session is closed, so it is in place however soon the reset arrives.
    _waitingForGameReset = true;
    Vantor::Game::Instance()->CloseGameSession();
}

// The flag is cleared as it is read, so one Run gives one load and other resets pass without
// effect.
void StartTestCase::PostGameReset() {
    ManagedBehaviour::PostGameReset();
    // On its own object, which is switched off, no task would run.
    if (std::exchange(_waitingForGameReset, false)) Vantor::Game::Instance()->StartTask(LoadOnceClosed());
}

Engine::Task StartTestCase::LoadOnceClosed() {
    // Waits at least one frame, so the load does not begin inside the reset itself.
    do co_await Engine::NextFrame();
    while (Vantor::Game::Instance()->IsClosingSession());
    LoadTestDay();
}

void StartTestCase::LoadTestDay() {
    _loader->SetBuildStartDate(TestDay);
    _loader->StartLoad(false);
}

void TestStart::OnStart() {
    ManagedBehaviour::OnStart();
    if (const auto manager = Tovrik::Wrenfold::GameManager::Instance(); !manager || !manager->StartInMenu())
        GameObject()->Active(false);
}

void TestStart::SetOptionsToDayconfigs() {
    if (!_dropdown) return;
    auto days = WrenfoldRules::Get<IDayConfig>();
    // Stable, so configurations of the same day keep the order in which the rules gave them.
    std::ranges::stable_sort(days, {}, &IDayConfig::Day);
    _dropdown->Options(Vantor::NamedUtils::GetNames(days));
}

void TestStart::OnDropdownUpdates(int newIndex) {
    // With 3 options only 0 to 2 pass; otherwise the day chosen before stays.
    if (!_dropdown || newIndex < 0 || newIndex >= std::ssize(_dropdown->Options())) return;
    if (const auto config = WrenfoldRules::Get<IDayConfig>(_dropdown->Options()[newIndex])) _dayToStart = config->Day();
}

void TestStart::ContinuePress() {
    Tovrik::Wrenfold::DevTool::StartDay(_dayToStart);
    // Asked for after the jump, so that the macros are those of the new day.
    if (const auto config = Vantor::GameTimeService::Instance()->CurrentDayConfig()) config->TryRunDirectStartMacros();
    GameObject()->Active(false);
}

void TestStart::RunBroadcast() {
    // The configuration comes first, so that listeners woken by the pulse find it loaded.
    Vantor::GameTimeService::Instance()->LoadDayConfig(true);
    Vantor::GlobalProperties::PulseAllListeners();
    Vantor::ServiceManager::Instance()->FinishedPulse(true);
}
