#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_service.h"
#include "game/day/time/game_time_service.h"
#include "tests/game/child/child_game.h"

namespace {

using namespace Tovrik::Wrenfold;
using namespace testing;
using Period = Vantor::GameTime::TimeOfDayPeriod;
using Properties = Vantor::GlobalProperties;

void TimePasses(int day, Period period, int unit = 1) {
    Properties::Set("Day", day);
    Vantor::GameTimeService::Instance()->UpdatePeriod(period, unit, false);
}

bool Has(std::string_view trait) { return ChildGame::Moods().HasTraitOrTraitWithLabel(trait); }
int HopeLost() { return HopeService::Instance()->HopeLost(); }

/// When the game is saved and continued: never, on the morning before the crisis, just before it begins, or just after.
class HopeAcrossASave : public TestWithParam<int> {};

TEST_P(HopeAcrossASave, IsLostAfterAWholeDayWithoutTheWrenAndRegainedWhenItIsBack) {
    ChildGame game({{"Tovrik/Wrenfold/WrenfoldRules/DayConfigRules.json", R"({
        "One": {"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": 1, "StartMajor": "Afternoon"},
        "Two": {"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": 2, "StartMajor": "Morning"},
        "Three": {"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": 3, "StartMajor": "Morning"}})"}});
    const auto mayStop = [&](int moment) {
        if (moment == GetParam()) game.SaveAndContinue();
    };
    TimePasses(1, Period::Evening);
    Properties::Set("WrenMissing", true);
    TimePasses(2, Period::Morning);
    mayStop(1);
    game.Run(0.3);
    EXPECT_FALSE(Has("Grieving")) << "it did not hold all day";

    TimePasses(3, Period::Morning);
    mayStop(2);
    game.Run(0.3);
    mayStop(3);
    EXPECT_TRUE(Has("Grieving"));
    EXPECT_EQ(HopeLost(), 0) << "the sum follows with the next change of time";
    TimePasses(3, Period::Morning, 2);
    game.Run(0.3);
    EXPECT_EQ(HopeService::Instance()->GetHopeLostDetailedInfo(), "EmptyNest(3)");
    EXPECT_EQ(HopeLost(), 3);
    EXPECT_TRUE(Has("Withdrawn") && Properties::Get<bool>("IsLowHope") && Properties::Get<bool>("IsTraumatized"));

    Properties::Set("WrenMissing", false);
    TimePasses(3, Period::Evening);
    game.Run(0.3);
    EXPECT_EQ(HopeLost(), 1);
    EXPECT_FALSE(Has("Grieving") || Has("Withdrawn") || Properties::Get<bool>("TraumatizedForPlayBall"));
}
INSTANTIATE_TEST_SUITE_P(Saved, HopeAcrossASave, Range(0, 4));

TEST(Crisis, CombinesItsConditionsInOrder) {
    using enum Vantor::LogicGateOperator;
    const struct {
        std::vector<bool> Holds;
        std::vector<Vantor::LogicGateOperator> Operators;
        bool Passes;
    } cases[] = {
        {{}, {}, true},
        {{true, false}, {And, And}, false},
        {{true, false}, {Or, And}, true},
        {{false, true}, {Or, And}, true},
        {{true, true}, {Not, And}, false},
        {{false, true}, {Not, And}, true},
        {{false}, {Not}, false},
        {{true, false}, {And}, false},
    };
    ShippedGame game;
    Properties::Set("Fact", true);
    for (const auto& row : cases) {
        CrisisCondition::Conditions conditions;
        for (bool holds : row.Holds)
            conditions.push_back(
                std::make_shared<Vantor::GamePropertyCondition>("Fact", Vantor::ConditionalOperator::Equal, holds));
        EXPECT_EQ(CrisisCondition::Create("Test", false, 1, conditions, row.Operators, {}, {})->ConditionsPass(),
                  row.Passes)
            << "row " << &row - cases;
    }
}

TEST(Crisis, MayCostMoreWithEachDay) {
    ChildGame game;
    const auto crisis = CrisisCondition::Create("Hunger", true, 2, {}, {}, {}, {});
    for (int day = 0; day < 3; ++day) crisis->Enter();
    EXPECT_EQ(crisis->GetValue(), 7);
    crisis->Exit();
    EXPECT_EQ(crisis->GetValue(), 1);
}

TEST(Hardened, ComesOnlyWhenThePropertyRises) {
    ChildGame game;
    Properties::Set("Hardened", 2);
    EXPECT_TRUE(Has("Hardened"));
    game.Moods().RemoveTrait("Hardened");
    Properties::Set("Hardened", 1);
    game.SaveAndContinue();
    EXPECT_FALSE(Has("Hardened"));
}

}  // namespace
