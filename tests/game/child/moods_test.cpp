#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_state.h"
#include "game/child/moods/character_state.h"
#include "game/day/time/game_time_service.h"
#include "tests/game/child/child_game.h"

namespace {

using namespace Tovrik::Wrenfold;
using namespace testing;
namespace Rules = Tovrik::Wrenfold::Model;
using Period = Vantor::GameTime::TimeOfDayPeriod;
using Properties = Vantor::GlobalProperties;

ChildGame GameWithTraits(const std::string& rules) {
    return ChildGame({{"Tovrik/Wrenfold/WrenfoldRules/TraitRules.json", rules},
                      {"Curves/Wane.json", R"({"Name": "Wane", "Curve": {"Keys": [
             {"Time": 0, "Value": 1.37}, {"Time": 0.5, "Value": 0.46}, {"Time": 1, "Value": 0}]}})"}});
}

void GoTo(int day, Period period) {
    Properties::Set("Day", day);
    Vantor::GameTimeService::Instance()->UpdatePeriod(period, 1, false);
}

std::vector<std::string> TraitNames() {
    std::vector<std::string> names;
    for (const auto& trait : ChildGame::Moods().Traits()) names.push_back(trait->Name());
    return names;
}

TEST(Moods, TheStrongestShowsAndItsLeadGradesTheFace) {
    using enum CharacterMode;
    const struct {
        std::vector<std::pair<CharacterMode, int>> Pushes;
        CharacterMode Dominant;
        Mood Face;
    } cases[] = {
        {{}, Happy, Mood::LowHappy},
        {{{Sad, 3}}, Sad, Mood::MidSad},
        {{{Sad, 3}, {Happy, 2}}, Sad, Mood::LowSad},
        {{{Sad, 3}, {Anxious, 2}}, Sad, Mood::MidSad},
        {{{Sad, 2}, {Sad, 3}, {Anxious, 1}}, Sad, Mood::ExtremeSad},
        {{{Angry, 4}, {Sad, 4}}, Angry, Mood::MidAngry},
        {{{Trauma, 25}, {Happy, 9}}, Trauma, Mood::MidTraumatized},
        {{{Shame, 5}, {Shame, -4}, {Happy, 6}}, Happy, Mood::ExtremeHappy},
    };
    ChildGame game;
    for (const auto& [pushes, dominant, face] : cases) {
        CharacterMoodState state;
        state.Traits.emplace();
        for (const auto& [mode, amount] : pushes)
            state.Traits->push_back(
                Rules::Trait::Create("Push", Rules::EndsAfter::Duration, true, {}, {{mode, amount, 1}}, {}, {}, {}));
        game.Moods().Load(state, 0);
        game.Run(8, 1);
        SCOPED_TRACE(Engine::NameOf(face));
        EXPECT_EQ(game.Moods().Character()->CurrentStateID(), dominant);
        EXPECT_EQ(Properties::Get<Mood>("Mood"), face);
        for (CharacterMode mode : {Happy, Sad, Shame, Anxious, Angry, Trauma})
            EXPECT_EQ(Properties::Get<bool>(game.Moods().GetState(mode)->PropertyName()), mode == dominant);
    }
    EXPECT_THAT(game.Errors(), IsEmpty());
}

TEST(Moods, ANewChildIsAnxiousFromTheStartAndSettlesOvernight) {
    ChildGame game;
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::MidAnxious);
    EXPECT_FLOAT_EQ(Properties::Get<float>("Anxiety"), 0.3f);
    EXPECT_FLOAT_EQ(Properties::Get<float>("Happiness"), 0.2f);

    game.SaveAndContinue();
    EXPECT_THAT(TraitNames(), ElementsAre("Content", "NewHere"));
    Properties::Set("Day", 2);
    game.Frame();
    EXPECT_THAT(TraitNames(), ElementsAre("Content"));
    EXPECT_EQ(Properties::Get<float>("Anxiety"), 0);
    EXPECT_TRUE(Properties::Get<bool>("IsHappy"));
}

TEST(Moods, ASleepingChildKeepsItsStateAndFaceUntilItWakes) {
    ChildGame game;
    Properties::Set("ChildInteractionState", Rules::InteractionState::Sleeping);
    game.Moods().AddTrait("Grieving");
    game.Run(4, 0.5);
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::Sleeping);
    EXPECT_FALSE(Properties::Get<bool>("IsSad"));
    EXPECT_FLOAT_EQ(Properties::Get<float>("Sadness"), 0.6f);
    EXPECT_EQ(game.Parameter("PARAM_EYE_L_OPEN"), 0);

    Properties::Set("ChildInteractionState", Rules::InteractionState::Normal);
    game.Frame();
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::Sad);
}

TEST(Moods, AFaceThatAScriptHoldsOutlastsTheNight) {
    ChildGame game = GameWithTraits(
        R"({"Grieving": {"Duration": 9, "Influences": [{"State": "Sad", "Amount": 5, "Duration": 9}]}})");
    game.Moods().AddTrait("Grieving");
    game.Run(1);
    Properties::Set("Live2D/IsExpressionLocked", true);
    Properties::Set("Mood", Mood::Pouty);
    game.SaveAndContinue();
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::Pouty);
    EXPECT_EQ(game.Moods().CurrentDominantState(), CharacterMode::Sad);
    Properties::Set("Live2D/IsExpressionLocked", false);
    game.Run(4);
    EXPECT_EQ(Properties::Get<Mood>("Mood"), Mood::ExtremeSad);
}

TEST(Traits, FollowTheirCurvesAndEndOnTimeAcrossASave) {
    ChildGame game = GameWithTraits(R"({"Blue": {"Duration": 2, "OnStart": ["set $Count += 1"],
        "OnFinish": ["set $Count += 10"], "Influences": [
          {"State": "Sad", "Amount": 5, "Duration": 2, "Curve": "Wane"},
          {"State": "Angry", "Amount": 2, "Duration": 0.5}]}})");
    const auto strengths = [&] {
        game.Frame();
        return std::vector{Properties::Get<float>("Sadness"), Properties::Get<float>("Anger")};
    };
    Properties::Set("Count", 0);
    game.Moods().AddTrait("Blue");
    EXPECT_THAT(strengths(), ElementsAre(FloatEq(0.5f), FloatEq(0.2f)));

    game.SaveAndContinue();
    GoTo(2, Period::Afternoon);
    EXPECT_THAT(strengths(), ElementsAre(FloatEq(0.2f), 0));
    GoTo(3, Period::Noon);
    EXPECT_THAT(TraitNames(), ElementsAre("Blue"));
    EXPECT_EQ(Properties::Get<int>("Count"), 1);

    GoTo(3, Period::Afternoon);
    EXPECT_THAT(strengths(), ElementsAre(0, 0));
    EXPECT_THAT(TraitNames(), IsEmpty());
    EXPECT_EQ(Properties::Get<int>("Count"), 11);
}

TEST(Traits, OneThatTheGameBeginsWithDoesNotBeginAnewAtEachLoad) {
    ChildGame game = GameWithTraits(R"({"Shy": {"Duration": 3, "IsApplied": true}})");
    EXPECT_EQ(game.Moods().Traits().at(0)->DayApplied(), 1);
    game.SaveAndContinue();
    EXPECT_EQ(game.Moods().Traits().at(0)->DayApplied(), 1);

    game.Moods().RemoveTrait("shy");
    game.SaveAndContinue();
    EXPECT_THAT(TraitNames(), IsEmpty()) << "no traits is not the same as no saved state";
}

TEST(Traits, MacrosMayAddAndRemoveOthersWhileTraitsEnd) {
    ChildGame game = GameWithTraits(R"({
        "Cold": {"Duration": 9, "EndsAfter": "Day", "OnFinish": ["nonsense", "add buff Better"]},
        "Fever": {"Duration": 9, "EndsAfter": "Day", "OnFinish": ["remove buff Cold"]},
        "Better": {"Duration": 9, "Labels": ["Food"]}})");
    for (const char* name : {"Cold", "Fever", "Unknown"}) game.Moods().AddTrait(name);
    Properties::Set("Day", 2);
    EXPECT_THAT(TraitNames(), ElementsAre("Better"));
    game.Moods().AddTrait("Better");
    EXPECT_THAT(TraitNames(), ElementsAre("Better"));
    EXPECT_TRUE(game.Moods().HasTraitOrTraitWithLabel("better"));
    EXPECT_TRUE(game.Moods().HasTraitOrTraitWithLabel("Food"));
    EXPECT_FALSE(game.Moods().HasTraitOrTraitWithLabel("Cold"));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Could not find trait in trait rules: Unknown"),
                                           HasSubstr("Macro named: nonsense does not exist")));
}

TEST(Traits, ThatStartEachOtherAreReportedAndBeginOnce) {
    ChildGame game = GameWithTraits(R"({"Cold": {"Duration": 9, "OnStart": ["add buff Fever"]},
                                        "Fever": {"Duration": 9, "OnStart": ["add buff Cold"]}})");
    game.Moods().AddTrait("Cold");
    EXPECT_THAT(TraitNames(), ElementsAre("Fever", "Cold"));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("start macros of Cold add it again")));
}

}  // namespace

TEST(ClosingGame, TheChildOutlivesItsMoodsWithoutAnError) {
    ChildGame game;
    ChildGame::Moods().PreGameReset();
    game.Run(4);
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
