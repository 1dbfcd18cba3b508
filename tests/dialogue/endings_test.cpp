// The story's forks, each followed by pointer through the shipped scripts. The plays take only two ways through them.

#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/away_state.h"
#include "tests/dialogue/talk.h"
#include "tests/shipped_game.h"

namespace Vantor {
namespace {

using testing::HasSubstr;

struct Story : ShippedGame {
    explicit Story(int day) {
        EXPECT_TRUE(NewQuietGame(day));
        GlobalProperties::Set("InitialTextDelayPerCharacter", 0.f);
        Run(1);
    }
    ~Story() { EXPECT_THAT(Errors(), testing::IsEmpty()); }

    /// All that is said in a dialogue, when its choice gets that answer.
    std::string Hear(const std::string& event, const std::string& answer = "First") {
        std::string heard;
        GameEventService::Fire(event, nullptr);
        for (int presses = 0; presses < 50; ++presses) {
            Run(0.5);
            if (!DialogueService::Instance()->IsActive()) return heard;
            heard += Game::Find<DialogueImplementation>()->Text()->Text() + "\n";
            EXPECT_EQ(Play(Talk::IsShown("Answers") ? "tap Answers/" + answer : "tap 256 600"), "");
        }
        ADD_FAILURE() << event << " does not end:\n" << heard;
        return heard;
    }
};

TEST(Endings, TheChaptersAnswersDecideWhatBecomesOfTheBag) {
    const struct {
        std::string Answer, Said;
    } endings[] = {{"First", "The wrens can have the bag"}, {"Second", "for holidays"}, {"Third", "its own hook"}};
    for (const auto& ending : endings) {
        Story story(298);
        story.Hear("Story_Day_298@Lining", ending.Answer);
        const std::string heard = story.Hear("Story_Day_298@HungUp");
        for (const auto& other : endings)
            EXPECT_EQ(heard.find(other.Said) != heard.npos, &other == &ending) << other.Said << " in\n" << heard;
    }
}

TEST(Endings, OnlyAPromiseThatWasMadeIsKeptOrBroken) {
    const struct {
        std::string Answer, Homecoming, Said, Traits;
    } cases[] = {{"Third", "Early", "then it happened", "HasBuff(Trusting) && not HasBuff(Hardened)"},
                 {"First", "Late", "I know about promises", "HasBuff(Hardened) && not HasBuff(Trusting)"},
                 {"Second", "Early", "for free", "not HasAnyBuff(Trusting,Hardened)"},
                 {"Second", "Late", "You said you might be", "not HasAnyBuff(Trusting,Hardened)"}};
    for (const auto& [answer, homecoming, said, traits] : cases) {
        Story story(94);
        story.Hear("Story_Day_094@Promise", answer);
        EXPECT_THAT(story.Hear("Story_Day_094@" + homecoming), HasSubstr(said));
        if (homecoming == "Early") story.Hear("Story_Day_094@Hung");
        EXPECT_EQ(story.Play("expect " + traits), "") << answer << ", " << homecoming;
    }
}

TEST(Endings, TheWrensRoostInTheBoxIfItHangsAndElseInTheCoat) {
    Story story(159);
    GlobalProperties::Set("ChildAwayState", Tovrik::Wrenfold::Model::AwayState::Available);
    EXPECT_THAT(story.Hear("Story_Day_159@Eleven"), HasSubstr("into the box"));
    GlobalProperties::Set("BoxHung", false);
    EXPECT_THAT(story.Hear("Story_Day_159@Eleven"), HasSubstr("the old coat"));
}

}  // namespace
}  // namespace Vantor
