#include "port/achievements/achievement_handler.h"

#include <algorithm>

#include "dialogue/service/dialogue_service.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/restrictions.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/picture_items.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "port/achievements/trackers.h"
#include "port/core/pl_file_utils.h"

namespace {

using _PlenvoStudio::PLCoreUtils::FileUtils::PLFileUtils;
using Port::Achievement;
namespace WrenfoldModel = Tovrik::Wrenfold::Model;

constexpr std::string_view LastHomework = "Story_Day_336@end";
constexpr std::string_view HomeworkDialogueEvents[] = {
    "Story_Day_034@homework1_correct",
    "Story_Day_034@homework2_correct",
    "Story_Day_034@homework3_correct",
    "Story_Day_055@right1",
    "Story_Day_055@right2",
    "Story_Day_055@right3",
    "Story_Day_055@study5",
    "Story_Day_145@homework3",
    "Story_Day_145@homework6",
    "Story_Day_145@homework7",
    "Story_Day_220@right1",
    "Story_Day_220@right2",
    "Story_Day_220@right3",
    LastHomework,
};
constexpr std::string_view InventoriesToListen[] = {
    "BillsInventory",    "DocumentsInventory", "DrawingsInventory", "FavoriteImages",
    "HollinbyDocuments", "LockRoomInventory",  "PicturesInventory", "PlayerInventory",
};

/// A toy is remembered by its flag, since all three together count too.
constexpr struct {
    std::string_view Item;
    Achievement CountsFor;
    const char* ToyFlag = nullptr;
} WantedItems[] = {
    {"Flag", Achievement::DontRainOnMyParade},
    {"Scarf", Achievement::HowThoughtfulOfYou},
    {"Fox", Achievement::MrFox, "PLFoxAchievement"},
    {"FoxImage", Achievement::WhatDidTheFoxSay},
    {"Doll", Achievement::FirstToy, "PLDollAchievement"},
    {"WoodBoat", Achievement::FirstToy, "PLWoodBoatAchievement"},
    {"Glasses", Achievement::SunkenTreasure},
};

constexpr const char* OvertimeFlag = "PLWorkingNiveToFiveAchievement";

}  // namespace

void AchievementHandler::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    RegisterListeners();
}

void AchievementHandler::RegisterListeners() {
    using Inventories = Tovrik::Wrenfold::WrenfoldRules;
    Vantor::ActivityService::Instance()->Register({this, &AchievementHandler::OnActivityRan});
    for (std::string_view name : InventoriesToListen)
        if (Inventories::Contains<WrenfoldModel::GameInventory>(name))
            Inventories::Get<WrenfoldModel::GameInventory>(name)->RegisterItemAdded(
                {this, &AchievementHandler::OnWantedInventoriesUpdated});
    Vantor::DialogueService::Instance()->RegisterForVisited({this, &AchievementHandler::OnDialogueNodeVisited});
}

void AchievementHandler::OnActivityRan(WrenfoldModel::Activity& activity) {
    using Tracker = PLStatsActivitiesAchievementManager;
    const std::string& name = activity.Name();
    Engine::LogInformation("AchievementHandler : Activity " + name + " just executed");
    for (const std::string& label : activity.Labels()) {
        Engine::LogInformation("LABEL : " + label);
        if (label == "Play") CountTowards(Achievement::PlayWithMeForeverAndEver);
        if (label == "ActivitiesAchievement") Tracker::WithInstance(&Tracker::AddActivity, name);
    }
    if (name == "OvertimeWork") {
        CountTowards(Achievement::Workaholic);
        PLFileUtils::Instance()->SetBool(OvertimeFlag, true);
    }
    if (name == "GetInBed" && Tovrik::Wrenfold::Restrictions::Time::NoMinorUnitsLeft())
        CountTowards(Achievement::LateNight);
    if (name == "ReadStory") CountTowards(Achievement::Bookworm);
}

void AchievementHandler::OnWantedInventoriesUpdated(const std::shared_ptr<WrenfoldModel::GameItem>& item) {
    Engine::LogInformation("AchievementHandler : GameItem " + item->Name() + " added to inventory");
    const auto store = PLFileUtils::Instance();
    for (const auto& wanted : WantedItems) {
        if (wanted.Item != item->Name()) continue;
        CountTowards(wanted.CountsFor);
        if (wanted.ToyFlag) store->SetBool(wanted.ToyFlag, true);
    }
    if (dynamic_cast<const WrenfoldModel::FindableDrawingItem*>(item.get()))
        CountTowards(Achievement::ArtistInTheMaking);
    if (std::ranges::all_of(WantedItems,
                            [&](const auto& wanted) { return !wanted.ToyFlag || store->GetBool(wanted.ToyFlag); }))
        CountTowards(Achievement::ToyStory);
}

void AchievementHandler::OnDialogueNodeVisited(const std::string& eventName) {
    if (!std::ranges::count(HomeworkDialogueEvents, eventName)) return;
    Engine::LogInformation("AchievementHandler : Homework dialogue " + eventName + " was just visited");
    if (eventName != LastHomework) return;
    if (!PLFileUtils::Instance()->GetBool(OvertimeFlag)) CountTowards(Achievement::WorkingNineToFive);
    if (!PLFileUtils::Instance()->GetBool("PLBadDiet")) CountTowards(Achievement::BadDiet);
}
