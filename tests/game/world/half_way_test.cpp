#include <gmock/gmock.h>

#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_manager.h"
#include "tests/game/ledger.h"
#include "tests/shipped_game.h"

namespace {

struct Pastime {
    std::string Activity, Room;
    /// What it needs.
    std::vector<std::string> Macros;
    std::string FirstHalf, SecondHalf;
    /// What is pressed to give up, where the shelf is out of reach.
    std::string GiveUp = "";
};

const std::string TwoTaps = "tap Piece\ntap Piece\n";
const std::string Scrub = "down Washing/Tool\nmove Washing/Aim\nwait 0.5\nup\n";
const std::string ScrubOn = "down Washing/Tool\nmove Washing/Aim\nwait 6\nup\n";

const Pastime Pastimes[] = {
    {"Bake", "Counter", {"silentAdd item Oats"}, "tap Hand\n" + TwoTaps, TwoTaps},
    {"Craft", "Workroom", {"silentAdd item PineconeCraftingItem"}, "tap Bench\ntap Hand\n" + TwoTaps, TwoTaps},
    {"ReadStory", "Bed", {}, "tap BedroomBed/Book\n" + TwoTaps, TwoTaps},
    {"Eat", "Table", {"silentAdd item Apple"}, "drag Hand 100 600\n", "drag Hand Meal/Aim\n"},
    {"WashTub", "Tub", {}, Scrub, ScrubOn},
    {"WashSink", "Sink", {}, Scrub, ScrubOn},
    {"ApplyBandage",
     "Sink",
     {"set NeedsPlasters true"},
     "drag Plasters/Plaster Brow\n",
     "drag Plasters/Plaster Cheek\n"},
    {"PlayBall", "Outside", {}, "tap Ball\ntap Flying\n", "wait 16\n"},
    {"Swing",
     "Forest",
     {"silentAdd item Swing", "set Tutorial/RemasterSwing true"},
     "tap Swing/Empty\nwait 1\ndrag 150 200 350 200 0.2\ntalk\n",
     "tap Controls/Enough\nuntil $ChildAwayState == Available\n",
     "tap Controls/Enough\n"},
    {"StoneSkipping",
     "Lake",
     {"set Tutorial/RemasterSkippingStones true"},
     "tap Playthings/Stones\nwait 1\n",
     "drag Stone Aim 0.3\nuntil text Five!\n",
     "tap Skipping/Enough\n"},
};

class HalfWay : public testing::TestWithParam<Pastime> {
  protected:
    static void Macro(const std::string& line) { Vantor::ActivityService::Instance()->FoundAndRunMacro(line); }
    void Enter(const std::string& room) {
        Macro("goto " + room);
        Game.Run(1);
    }
    ShippedGame Game;
};

}  // namespace

TEST_P(HalfWay, WhatThePeriodsEndCutsShortCanBeDoneAgain) {
    const Pastime& pastime = GetParam();
    ASSERT_TRUE(Game.NewQuietGame());
    Game.Run(1);
    // The first day wants nothing of its morning and noon.
    for (const char* line : {"unlock Inside", "unlock Outdoors", "major Morning"}) Macro(line);
    for (const std::string& line : pastime.Macros) Macro(line);
    Enter(pastime.Room);
    const std::string belongings = Ledger::Belongings();
    ASSERT_EQ(
        Game.Play("tap ClockContainer\n" + pastime.FirstHalf + "tap ClockContainer\nuntil $PeriodOfDay == Noon\n" +
                  pastime.GiveUp + "until shown Shelf/Paper\nuntil $ChildAwayState == Available"),
        "");
    Enter("Livingroom");
    for (const char* held : {"PARAM_CROSS_LEGGED", "PARAM_PEBBLES", "PARAM_ARM_R"})
        EXPECT_FALSE(PuppetManager::FindModel()->Params().contains(held)) << held << " came along to the parlour";
    Enter(pastime.Room);
    EXPECT_EQ(Ledger::Belongings(), belongings);

    Macro("major Morning");
    Macro("set LastActivity None");
    EXPECT_EQ(Game.Play(pastime.FirstHalf + pastime.SecondHalf + "until $LastActivity == " + pastime.Activity +
                        "\nexpect $MinorPeriod == 2"),
              "");
    EXPECT_THAT(Game.Errors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, HalfWay, testing::ValuesIn(Pastimes), [](auto& info) { return info.param.Activity; });
