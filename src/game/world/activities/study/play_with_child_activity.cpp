/*
 * Fires the event that begins the play talk, provided at least one minor period is free besides
 * the mandatory activities.
 */
#include "game/world/activities/study/play_with_child_activity.h"

#include "framework/events/game_events/game_event_service.h"
#include "game/day/activities/activity_service.h"

void PlayWithChildActivity::Run() {
    if (Vantor::ActivityService::Instance()->MinorPeriodsFreeExcludingMandatoryActivities() > 0)
        Vantor::GameEventService::Fire("Generic_Day_001@PlayerStartedPlayGeneric", this);
}
