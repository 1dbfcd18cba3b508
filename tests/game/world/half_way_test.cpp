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
    /// Shows that it was done, where that costs no time.
    std::string Proof = "";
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
    {"Comb",
     "Bathroom",
     {},
     "down Comb\nmove 150 300 0.2\nup\n",
     "down Comb\nmove Combing/Aim 0.4\nmove 60 640 0.3\nup\n",
     "",
     "until $LastHairStyleEquipped == HairVariety1"},
    {"ChangeClothes",
     "Closet",
     {"silentAdd item RedClothes"},
     "drag Hand 20 700\n",
     "drag Hand Dressing/Body\n",
     "",
     "until $LastClothingEquipped == RedClothes"},
    {"Draw",
     "Bedroom",
     {},
     "tap Crayons\nuntil shown Sketchbook\ndrag Card/Outline 400 300\n",
     "down Card/Outline\nmove 50 410 0.2\nmove 460 410 0.2\nmove 460 350 0.1\nmove 50 350 0.2\nmove 50 290 0.1\n"
     "move 460 290 0.2\nmove 460 230 0.1\nmove 50 230 0.2\nmove 50 170 0.1\nmove 460 170 0.2\nmove 460 120 0.1\n"
     "move 50 120 0.2\nup\n"},
};

class HalfWay : public testing::TestWithParam<Pastime> {
  protected:
    static void Macro(const std::string& line) { Vantor::ActivityService::Instance()->FoundAndRunMacro(line); }
    void Enter(const std::string& room) {
        Macro("goto " + room);
        Game.Run(1);
    }

    /// A morning that wants nothing, in the room and with all that is needed.
    void SetUp() override {
        ASSERT_TRUE(Game.NewQuietGame());
        Game.Run(1);
        for (const char* line : {"unlock Inside", "unlock Outdoors", "major Morning"}) Macro(line);
        for (const std::string& line : GetParam().Macros) Macro(line);
        Enter(GetParam().Room);
        _belongings = Ledger::Belongings();
    }

    /// The player is in the parlour again.
    void ExpectThatNothingCameAlong() {
        EXPECT_EQ(Game.Play("expect $ChildAwayState == Available\nexpect $IsOnGoingActivity == false\n"
                            "expect shown Shelf/Paper\nexpect shown ClockContainer\nexpect shown Model/Body"),
                  "");
        for (const char* held : {"PARAM_CROSS_LEGGED", "PARAM_PEBBLES", "PARAM_ARM_R"})
            EXPECT_FALSE(PuppetManager::FindModel()->Params().contains(held)) << held;
    }

    void DoItAgain() {
        const Pastime& pastime = GetParam();
        Enter(pastime.Room);
        EXPECT_EQ(Ledger::Belongings(), _belongings);
        Macro("major Morning");
        Macro("set LastActivity None");
        const std::string proof = "until $LastActivity == " + pastime.Activity + "\nexpect $MinorPeriod == 2";
        EXPECT_EQ(Game.Play(pastime.FirstHalf + pastime.SecondHalf + (pastime.Proof.empty() ? proof : pastime.Proof)),
                  "");
        EXPECT_THAT(Game.Errors(), testing::IsEmpty());
    }

    ShippedGame Game;

  private:
    std::string _belongings;
};

}  // namespace

TEST_P(HalfWay, WhatThePeriodsEndCutsShortCanBeDoneAgain) {
    const Pastime& pastime = GetParam();
    ASSERT_EQ(
        Game.Play("tap ClockContainer\n" + pastime.FirstHalf + "tap ClockContainer\nuntil $PeriodOfDay == Noon\n" +
                  pastime.GiveUp + "until shown Shelf/Paper\nuntil $ChildAwayState == Available"),
        "");
    Enter("Livingroom");
    ExpectThatNothingCameAlong();
    DoItAgain();
}

TEST_P(HalfWay, WhatTheStoryCutsShortCanBeDoneAgain) {
    ASSERT_EQ(Game.Play(GetParam().FirstHalf), "");
    Enter("Livingroom");
    ExpectThatNothingCameAlong();
    EXPECT_EQ(Game.Play("expect $MinorPeriod == 1"), "");
    DoItAgain();
}

TEST_P(HalfWay, WhomTheStorySendsToSchoolMeanwhileIsThere) {
    const char* sending = "set ChildAwayState School";
    for (const auto& lines : {std::pair(sending, "goto Livingroom"), {"goto Livingroom", sending}}) {
        ASSERT_EQ(Game.Play(GetParam().FirstHalf), "");
        Macro(lines.first);
        Macro(lines.second);
        Game.Run(1);
        EXPECT_EQ(Game.Play("expect $ChildAwayState == School\nexpect shown Shelf/Paper"), "") << lines.first;
        Macro("set ChildAwayState Available");
        Enter(GetParam().Room);
    }
    EXPECT_THAT(Game.Errors(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, HalfWay, testing::ValuesIn(Pastimes), [](auto& info) { return info.param.Activity; });
