/*
 * Follows the game's clock and works out which crises the child is in and how much hope they cost.
 * A change of time rules out crises whose conditions fail, adds up the costs and enters or leaves
 * the thresholds. A new day is begun in a task that waits a moment first. OnGameLoaded must run
 * before all this, as it fetches the rules and listens to the clock; the two resets undo it.
 */
#include "game/child/hope/hope_service.h"

#include <fmt/ranges.h>

#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_treshold.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {
namespace {

using Vantor::GlobalProperties;

constexpr std::string_view LostHopeProperty = "Hope/Lost";
/// Of the last change of time; -1 before the first.
constexpr std::string_view PreviousDayProperty = "Hope/PreviousDay";
/// The day has changed and its crises have not begun yet. The autosave may come just then.
constexpr std::string_view NewDayIsDueProperty = "Hope/NewDayIsDue";

}  // namespace

void HopeService::OnGameLoaded() {
    Service::OnGameLoaded();
    const auto clock = Vantor::GameTimeService::Instance();
    clock->OnGameTimeChanged.Renew({this, &HopeService::OnGameTimeChanged});
    _hopeTresholds = WrenfoldRules::Get<HopeTreshold>();
    _crisisConditions = WrenfoldRules::Get<CrisisCondition>();
    _isInitialized = true;

    _hopeLost = GlobalProperties::Get(LostHopeProperty, 0);
    // The game was saved after the day changed but before its crises began, so the start of the
    // day is made up for here.
    if (GlobalProperties::Get(NewDayIsDueProperty, false)) StartTask(BeginNewDay());
}

void HopeService::PreGameReset() {
    Service::PreGameReset();
    // A BeginNewDay that is still waiting would otherwise write global properties during the reset
    // or after it.
    StopAllTasks();
    if (Vantor::GameTimeService::HasInstance())
        Vantor::GameTimeService::Instance()->OnGameTimeChanged.Remove({this, &HopeService::OnGameTimeChanged});
}

void HopeService::PostGameReset() {
    Service::PostGameReset();
    _isInitialized = false;
    _hopeTresholds.clear();
    _crisisConditions.clear();
    _previousMajorPeriod = Vantor::GameTime::TimeOfDayPeriod::Undefined;
}

HopeService::Crises HopeService::PotentialCrisisConditions() const {
    Crises potential = _crisisConditions;
    std::erase_if(potential, [](const auto& crisis) { return crisis->IsRuledOut(); });
    return potential;
}

std::string HopeService::GetHopeLostDetailedInfo() const {
    std::vector<std::string> costs;
    for (const auto& crisis : _crisisConditions)
        if (crisis->GetValue() > 0) costs.push_back(fmt::format("{}({})", crisis->Name(), crisis->GetValue()));
    return fmt::to_string(fmt::join(costs, " - "));
}

void HopeService::CalculateHope() {
    _hopeLost = 0;
    for (const auto& crisis : _crisisConditions) _hopeLost += crisis->GetValue();
    GlobalProperties::Set(LostHopeProperty, _hopeLost, true);
    for (const auto& threshold : _hopeTresholds) {
        // A threshold of 3 is left at a loss of 2 and entered at exactly 3.
        if (_hopeLost < threshold->HopeLostThresholdValue()) threshold->Exit();
        else threshold->Enter();
    }
}

void HopeService::OnGameTimeChanged() {
    const auto clock = Vantor::GameTimeService::Instance();
    const int day = clock->Day(), previousDay = GlobalProperties::Get(PreviousDayProperty, -1);
    // The first change of time only records the day: no crisis begins, since none can have held
    // for a whole day yet.
    if (previousDay < 0) {
        CheckAndUpdatePotentialCrisisConditions();
        return GlobalProperties::Set(PreviousDayProperty, day, true);
    }
    if (day < previousDay)
        return Error("HopeService",
                     fmt::format("Day {} follows day {}: a day going backwards should not happen", day, previousDay));
    // A game that is continued sets its clock once more, though no time has passed since the save.
    if (day == previousDay && !Vantor::ServiceManager::Instance()->FinishedPulse()) {
        // Without this the next change within the same period would look like a new period.
        _previousMajorPeriod = clock->PeriodOfDay();
        return;
    }
    // The day is not recorded while this is set. Once it is cleared, the days that passed
    // meanwhile count as a single new one.
    if (GlobalProperties::Get("LoseGameDisabled", false)) return;

    // The period needs no look on a new day, because BeginNewDay checks the conditions itself.
    if (day > previousDay) StartTask(BeginNewDay());
    else if (clock->PeriodOfDay() != _previousMajorPeriod) HandleNewMajorPeriod();
    CalculateHope();
    GlobalProperties::Set(PreviousDayProperty, day, true);
    _previousMajorPeriod = clock->PeriodOfDay();
}

void HopeService::CheckAndUpdatePotentialCrisisConditions() {
    for (const auto& crisis : PotentialCrisisConditions()) {
        if (crisis->ConditionsPass()) continue;
        crisis->IsRuledOut(true);
        crisis->Exit();
    }
}

// A crisis whose conditions fail at a check on day 3 stays ruled out until day 4 begins. It is
// passed over then, and can begin with day 5 at the earliest.
Engine::Task HopeService::BeginNewDay() {
    GlobalProperties::Set(NewDayIsDueProperty, true, true);
    co_await Engine::Seconds(0.1);
    GlobalProperties::Set(NewDayIsDueProperty, false, true);
    // Checked once more before any crisis begins, so that one that held all day but fails now
    // neither begins nor counts another day.
    CheckAndUpdatePotentialCrisisConditions();
    for (const auto& crisis : PotentialCrisisConditions()) crisis->Enter();
    // The marks belong to the day that ended, so they may go only after the crises have begun. The
    // check that follows marks again those that fail right now.
    for (const auto& crisis : _crisisConditions) crisis->IsRuledOut(false);
    CheckAndUpdatePotentialCrisisConditions();
}

}  // namespace Tovrik::Wrenfold
