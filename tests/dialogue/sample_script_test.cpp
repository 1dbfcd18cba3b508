/*
 * Plays the sample dialogues through and checks the texts shown, the nodes visited and the state
 * the game is left in. The fixture combines the test base with Talk; a test fires a game event by
 * name, then plays with a queue of answers and compares the texts that come back, a choice being
 * one entry that begins with a question mark. Properties such as Day and the player's inventory
 * are reached globally, so a test sets them before it fires the event that depends on them.
 */
#include "framework/core/game.h"
#include "framework/core/settings/app_settings.h"
#include "framework/events/game_events/game_event_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/notifications/abstract_modal_panel.h"
#include "tests/dialogue/talk.h"

namespace Vantor {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Pair;
using Tovrik::Wrenfold::Model::GameInventory;

/// Holds the dialogue up for a second.
struct LetterReader : AbstractDialogueCoroutine {
    Engine::Task HandleTagExecution(DialogueNode node) override {
        co_await Engine::Seconds(1);
        // Read is filled only after the wait, so finding the text there shows that the coroutine
        // ran to its end.
        Read = DialogueCoroutineSettings::ExtractRawContent(node.text);
    }
    std::string Read;
};

struct UpperPanel : Notifications::AbstractModalPanel {
    UpperPanel() { _name = "UpperPanel"; }
    void Initialise() override { _canvasGroup = GameObject()->AddComponent<Engine::CanvasGroup>(); }
    // Refuses to process, so that a notification sent here can still be found in the queue once
    // the dialogue is over.
    bool CanProcess() const override { return false; }
};

struct SampleScript : testing::Test, Talk {
    SampleScript() {
        Service->Settings().CoroutineSettings = {};
        // Letters is already built here, because member initialisers run before the constructor's
        // body.
        Service->Settings().CoroutineSettings.AddCoroutine("mail", Letters);
        Frame();
    }
    // Hides Talk's own Play, so a test that wants to play on without firing an event has to name
    // Talk::Play.
    Texts Play(const std::string& event, std::deque<int> answers = {}) {
        GameEventService::Fire(event, Service);
        return Talk::Play(std::move(answers));
    }

    std::shared_ptr<LetterReader> Letters = std::make_shared<LetterReader>();
    Engine::Ref<UpperPanel> Notes = Add<UpperPanel>();
};

TEST_F(SampleScript, WithAnAppleToTheTableAndTheLetter) {
    GameInventory::OfPlayer()->AddItem("Apple", 1, true);
    Texts visited;
    Service->RegisterForVisited([&](const std::string& node) { visited.push_back(node); });

    // Answers are indexes from zero into the options shown: 1 gives the apple, 0 chooses the
    // table, and the last 0 reads the letter.
    EXPECT_THAT(Play("Sample@Breakfast", {1, 0, 0}),
                ElementsAre("Good morning, sleepyhead!", "You have an apple.",
                            "? Shall we cook? | Take this apple. | Later.", "Thank you!", "Where do we sit?",
                            "? At the table. | On the floor.", "The table it is.", "? Read the letter.", "Eat well."));
    EXPECT_FALSE(GameInventory::OfPlayer()->HaveItem("Apple"));
    EXPECT_FALSE(GameInventory::OfPlayer()->HaveItem("Oats"));
    EXPECT_EQ(Letters->Read, "LetterFromTansy");
    EXPECT_TRUE(Notes->IsQueued("NoteNotification", "SampleNote"));
    EXPECT_THAT(visited, ElementsAre("Sample@Breakfast", "Sample@Table", "Sample@Letter", "Sample@Bye"));
    EXPECT_THAT(Completed, ElementsAre("Sample@Breakfast"));
    EXPECT_THAT(Errors(), ElementsAre(HasSubstr("Extracted macro: <<fire Sample/Floor>>")));

    EXPECT_EQ(GlobalProperties::Get<float>("Hopeful"), 50);
    EXPECT_EQ(GlobalProperties::Get<float>("Open"), 50);
    EXPECT_EQ(GlobalProperties::Get<float>("Authoritative"), 0);
    ColorTotals totals;
    int trees = 0;
    EXPECT_TRUE(Service->TryGetStatistics("", totals, trees));
    EXPECT_THAT(totals, ElementsAre(Pair("Green", 1), Pair("Yellow", 0), Pair("Red", 0)));
    EXPECT_EQ(trees, 1);
    Stage::Run(0.5);
    EXPECT_FALSE(IsShown("DialoguePanel") || IsShown("SpeechBubble"));
}

TEST_F(SampleScript, WithoutOneToTheFloorAndThenNeverAgain) {
    // These replace three lines by key. The marks in a translation still count, so "&Day~" ends as
    // "1." on the first day, but the macro in the third is not run: Trust stays at 2.
    LocalisationService::Instance()->OnTranslationLoaded(
        {{"Sample_Breakfast_Line_6_Text", "I am hungry on day &Day~"},
         {"Sample_Breakfast_Line_15_Text", "Not now."},
         {"Sample_Breakfast_Line_19_Exit", "Down here. <<add Trust 50>>"}});

    EXPECT_THAT(Play("Sample@Breakfast", {0, 1}),
                ElementsAre("Good morning, sleepyhead!", "I am hungry on day 1.", "? Shall we cook? | Not now.", "Yes!",
                            "Where do we sit?", "? At the table. | Down here.", "Brr!", "Eat well."));
    EXPECT_EQ(GlobalProperties::Get<int>("Trust"), 2) << "a translation runs nothing";
    EXPECT_TRUE(GameInventory::OfPlayer()->HaveItem("Oats")) << "the link fires an event, whose macro adds them";
    EXPECT_EQ(GlobalProperties::Get<float>("Authoritative"), 50);

    // Played a second time the event shows no text, yet it still counts as completed, hence the
    // two entries below.
    EXPECT_THAT(Play("Sample@Breakfast"), IsEmpty());
    EXPECT_THAT(Completed, ElementsAre("Sample@Breakfast", "Sample@Breakfast"));
}

TEST_F(SampleScript, OnTheSecondDayLater) {
    GlobalProperties::Set("Day", 2);
    const Texts seen = Play("Sample@Breakfast", {1});
    // Skips the greeting and compares entries 1 to 3, so at least four texts must have been seen.
    EXPECT_THAT(Texts(seen.begin() + 1, seen.begin() + 4),
                ElementsAre("Like yesterday.", "? Shall we cook? | Later.", "Hm."));
}

TEST_F(SampleScript, ASequenceGoesOnAndThenRepeatsItsLast) {
    for (const char* line : {"First walk.", "Another walk.", "Another walk."})
        EXPECT_THAT(Play("Sample@Walk"), ElementsAre(line));
    EXPECT_THAT(Completed, testing::Each("Sample@Walk"));
    // From -1 the first line comes twice running, whereas the untouched sequence above showed it
    // once and moved on.
    GlobalProperties::Set("Sample_Walk", -1);
    for (int i = 0; i < 2; ++i) EXPECT_THAT(Play("Sample@Walk"), ElementsAre("First walk."));
}

TEST_F(SampleScript, ADelayIsWaitedOnceAndNothingElseFiresMeanwhile) {
    int told = 0;
    using Smart = Sodal::SmartDialogueGameEvent;
    GameEventService::Get<Smart>("Sample@Table")
        ->AddListener(Smart::SmartListener([&](Sodal::ISmartDialogueGameEvent&) { ++told; }));
    GameEventService::Fire("Sample@Table", Service);
    // The delay ends between 1.9 and 2.2 seconds: the listener has been told by now, but the line
    // is still empty until the next 0.3 seconds have run.
    Stage::Run(1.9);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(Line().Text(), "");
    EXPECT_FALSE(GameEventService::CanFire("Sample@Walk"));
    EXPECT_FALSE(GameEventService::FireASAP("Sample@Table", Service)) << "and it is not kept: it is the one that runs";
    Stage::Run(0.3);
    EXPECT_EQ(Line().Text(), "The table it is.");
    Talk::Play();
    Stage::Run(0.5);
    EXPECT_FALSE(Service->IsActive());
}

TEST_F(SampleScript, StatisticsOfTodayAndLaterAreForgottenByTheNextGame) {
    Play("Sample@Walk");
    GlobalProperties::Set("Day", 2);
    Play("Sample@Breakfast", {0, 1});
    const Engine::Ref<Dialogue> dialogue = Dialogue::Instance();
    // Forgetting comes before the new day is set, and the statistics are then read again from what
    // was stored. The trees are returned by value, so the result outlives the next call.
    const auto keptOn = [&](int day) {
        dialogue->ForgetGame();
        GlobalProperties::Set("Day", day);
        return dialogue->PlayerStatistics().at(0).DialogueTrees;
    };
    EXPECT_EQ(keptOn(3).at("Sample@Breakfast").Result, "Yellow") << "of equals the first wins";
    // Walk was played on day 1 and Breakfast on day 2, so a game that resumes on day 2 keeps only
    // Walk. Going back to day 3 afterwards does not restore Breakfast.
    EXPECT_THAT(keptOn(2), ElementsAre(testing::Key("Sample@Walk")));
    EXPECT_EQ(keptOn(3).size(), 1u);

    // The stored text breaks off in the middle of its JSON; reading it must log an error and leave
    // the statistics empty.
    AppSettings::SetPlayerPref("Stats", "[{\"Name\": ");
    dialogue->ForgetGame();
    EXPECT_THAT(dialogue->PlayerStatistics(), IsEmpty());
    EXPECT_THAT(Errors(), Contains(HasSubstr("Exception thrown where deserialising stats")));
}

}  // namespace
}  // namespace Vantor
