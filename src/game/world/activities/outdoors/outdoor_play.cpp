#include "game/world/activities/outdoors/outdoor_play.h"

#include "game/day/activities/activity.h"
#include "game/day/game_manager.h"

namespace Tovrik::Wrenfold::OutdoorPlay {

void OfferTutorial(std::string_view activityName) {
    if (const auto activity = Model::Activity::Find(activityName)) activity->TryPromptTutorialIfAny();
}

void WithdrawTutorial(std::string_view activityName) {
    if (const auto activity = Model::Activity::Find(activityName)) activity->WithdrawTutorial();
}

void Prompt(std::string_view promptName, bool queueIfCantRun) {
    if (const auto game = GameManager::Instance()) game->TryRunPrompt(promptName, queueIfCantRun);
}

}  // namespace Tovrik::Wrenfold::OutdoorPlay
