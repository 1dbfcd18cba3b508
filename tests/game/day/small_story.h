#pragma once

#include "engine/register_engine.h"
#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/register_game.h"
#include "project_folder.h"
#include "tests/game/day/story_rules.h"
#include "tests/stage.h"

/// The clock and the activity service on the shipped rules and some others, without any scene. The morning and the
/// noon have two units each.
class SmallStory : public StoryRules, public Stage {
  public:
    explicit SmallStory(const Files& files)
        : StoryRules(files), Stage({.ContentRoots = {Path, PROJECT_FOLDER "/content"}}) {
        Engine::RegisterEngine();
        Tovrik::Wrenfold::RegisterGame();
        Vantor::Game::Instance();
        Vantor::GameEventService::Instance();
        Clock = Vantor::GameTimeService::Instance();
        Activities = Vantor::ActivityService::Instance();
        Tovrik::Wrenfold::WrenfoldRules::Instance().LoadAllRules();
        Run(3);
    }

    /// The texts of the mandatory entries.
    std::vector<std::string> Left() const {
        std::vector<std::string> texts;
        for (const auto& entry : Activities->CurrentMandatoryActivities()) texts.push_back(entry.fullName);
        return texts;
    }
    /// "Noon.2"
    std::string Time() const {
        return fmt::format("{}.{}", Engine::NameOf(Clock->PeriodOfDay()), Clock->MinorPeriod());
    }

    Engine::Ref<Vantor::GameTimeService> Clock;
    Engine::Ref<Vantor::ActivityService> Activities;
};
