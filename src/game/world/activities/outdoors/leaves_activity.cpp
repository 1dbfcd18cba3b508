#include "game/world/activities/outdoors/leaves_activity.h"

#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/world/activities/outdoors/outdoor_play.h"

void LeavesActivity::StartActivity() {
    Vantor::ActivityService::Instance()->RunActivity("ThrowLeaves");
    _startActivityButton->Interactable(false);
    leavesButtonAnim->SetTrigger("ShakeLeaves");
    StartTask(ThrowLeaves());
}

Engine::Task LeavesActivity::ThrowLeaves() {
    co_await Engine::Seconds(0.25);
    _particlesCommand->Run();
    co_await Engine::Seconds(0.5);
    _happyPuppetCommand->Run();
    Tovrik::Wrenfold::OutdoorPlay::Prompt(Tovrik::Wrenfold::Prompts::ThrowingLeaves);
    co_await Engine::Seconds(2);
    _startActivityButton->Interactable(true);
}
