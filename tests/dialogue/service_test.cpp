/*
 * Checks how the dialogue service orders, holds back and drops what is queued, and how game texts
 * are translated, filled in and varied. The queue tests build a Talk, some with a Doorman as a
 * restriction, queue scripts and then let time pass or play them. The GameData tests go round the
 * queue and ask the service for a text directly, after setting the properties, translations or
 * inventory it depends on.
 */
#include <set>

#include "dialogue/texts/contextual_dialogue.h"
#include "engine/resources/resources.h"
#include "framework/core/game.h"
#include "game/world/items/game_inventory.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/dialogue/talk.h"

namespace Vantor {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// A restriction the test can open and close at will; it starts closed.
struct Doorman : Engine::Component {
    bool Allows() const { return IsOpen; }
    bool IsOpen = false;
};

TEST(DialogueService, StartsTheMostUrgentOnceItsRestrictionsHold) {
    Talk talk;
    const auto doorman = talk.Add<Doorman>(), gone = talk.Add<Doorman>();
    talk.Service->AddRestriction({gone, &Doorman::Allows});
    // Adding the same restriction twice, as a second load would, must count once: with the one for
    // gone that makes 2.
    for (int loads = 0; loads < 2; ++loads) talk.Service->AddRestriction({doorman, &Doorman::Allows});
    EXPECT_EQ(talk.Service->Restrictions().size(), 2u);
    // Its flag was still false, so the dialogues can start below only if the restriction of a
    // destroyed component no longer counts.
    Engine::Destroy(gone->GameObject());

    const std::string script =
        "[" + Talk::Node("A", "a") + "," + Talk::Node("B", "b") + "," + Talk::Node("C", "c") + "]";
    talk.Service->Run(talk.Queue(script, "A", 5));
    talk.Queue(script, "C", 3);
    talk.Queue(script, "B", 5);
    talk.Run(1);
    EXPECT_EQ(talk.Service->QueuedDialogues(), 3);

    doorman->IsOpen = true;
    // A and B share priority 5 and keep the order they were queued in; C has 3 and comes last
    // although it was queued before B.
    EXPECT_THAT(talk.Play(), ElementsAre("a", "b", "c"));
    EXPECT_THAT(talk.Completed, ElementsAre("Test@A, more", "Test@B, more", "Test@C"));
}

TEST(DialogueService, OneThatCannotBeginYetLeavesTheRoomToThePlayer) {
    Talk talk;
    const auto doorman = talk.Add<Doorman>();
    doorman->IsOpen = true;
    talk.Service->AddRestriction({doorman, &Doorman::Allows});
    talk.QueueBody("a");
    talk.QueueBody("b");
    ASSERT_TRUE(talk.RunToLine());
    // Closed while "a" is on screen: that one may finish, but "b" has to stay in the queue with
    // the panels hidden.
    doorman->IsOpen = false;
    talk.Tap();
    talk.Tap();
    talk.Run(1);
    EXPECT_EQ(talk.Service->QueuedDialogues(), 1);
    EXPECT_FALSE(Talk::IsShown("DialoguePanel") || Talk::IsShown("SpeechBubble"));

    doorman->IsOpen = true;
    ASSERT_TRUE(talk.RunToLine());
    EXPECT_TRUE(Talk::IsShown("DialoguePanel") && Talk::IsShown("SpeechBubble"));
    EXPECT_EQ(talk.Line().Text(), "b");
}

TEST(DialogueService, AGameThatIsClosedLeavesNothingBehind) {
    // Each body stops at a different kind of wait, a line, a choice or a timer, with a change to
    // Trust behind it. Trust staying 0 shows that none went on after the reset.
    for (const char* body :
         {"Narrator: A long, long line\n<<add Trust 1>>", "-> a\n <<add Trust 1>>", "<<wait 1>>\n<<add Trust 1>>"}) {
        Talk talk;
        talk.Queue("[" + Talk::Node("A", body, 7) + "]");
        talk.QueueBody("<<add Trust 1>>");
        // Shorter than the one-second wait, so the third body is still waiting when the game is
        // reset.
        talk.Run(0.4);
        Game::Instance()->NotifyPreGameReset();
        EXPECT_FALSE(talk.Service->IsActive());
        // Late input and more time than the wait needs: none of it may wake the old dialogue or
        // the one queued behind it.
        talk.Service->SelectedOption(0);
        talk.Tap();
        talk.Run(2);
        talk.Tap();

        EXPECT_EQ(GlobalProperties::Get<int>("Trust"), 0) << body;
        EXPECT_FALSE(Talk::IsShown("DialoguePanel") || Talk::IsShown("Narrator") || Talk::IsShown("SpeechBubble"));
        EXPECT_THAT(talk.Answers(), IsEmpty());
        EXPECT_THAT(Dialogue::GetVisitedNodeNames(), IsEmpty());
        EXPECT_THAT(talk.Completed, IsEmpty());
    }
}

TEST(DialogueService, AMacroMayStopItsOwnDialogue) {
    Talk talk;
    talk.QueueBody("<<tell Interpreter ForceStop>>\nNever");
    talk.QueueBody("Next");
    EXPECT_THAT(talk.Play(), ElementsAre("Next"));
    // The single entry belongs to "Next", since a dialogue that is stopped is not reported as
    // completed.
    EXPECT_THAT(talk.Completed, ElementsAre("Test@A"));
}

TEST(DialogueService, WithoutAnInterpreterNoneIsMade) {
    Talk talk;
    Engine::Destroy(talk.Presenter->GameObject());
    talk.Frame();
    // Asking for a position or a condition without an interpreter gives an empty or false answer
    // and must not create one.
    EXPECT_EQ(talk.Service->GetDebugPosition(), "");
    EXPECT_FALSE(Dialogue::Holds("HasVisited(A)"));
    talk.QueueBody("Hi");
    talk.Frame();
    EXPECT_FALSE(Dialogue::Instance() || talk.Service->IsActive());
    EXPECT_THAT(talk.Errors(), ElementsAre(HasSubstr("Could not find dialogue implementation")));
}

TEST(GameData, IsTranslatedAndItsMarksReplaced) {
    Talk talk;
    GlobalProperties::Set("ChosenCharacter", "Sanvi");
    LocalisationService::Instance()->OnTranslationLoaded(
        {{"Plain", "Jour &Day, 5§"},
         {"Marked", "Jour &Day, %Greeting~"},
         {"Varied", "", {{"Greeting=Greeting_1|ChildsName=Sanvi", "La petite dort~"}}}});
    // The & marks are replaced only in texts that also hold a % mark: "Day &Day" stays as it is,
    // while "%Greeting, day &Day%End" becomes "sleepyhead, day 1." A translation is judged by its
    // own text, and a variant is picked by the values of the properties it names.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"Day &Day", "None", "Day &Day"},
        {"%Greeting, day &Day%End", "None", "sleepyhead, day 1."},
        {"x", "Plain", "Jour &Day, 5%"},
        {"x", "Marked", "Jour 1, sleepyhead."},
        {"%Greeting &Day %ChildsName%End", "Varied", "La petite dort."},
        {"", "Plain", ""},
    };
    for (const auto& [raw, key, shown] : cases) EXPECT_EQ(talk.Service->GetGameData(raw, key), shown);
    EXPECT_THAT(talk.Errors(), IsEmpty());
    // Comes after the check for errors. An unknown % name leaves a space, an unknown & name three
    // dots, and a character without a translation the placeholder.
    EXPECT_EQ(talk.Service->GetGameData("(%Nothing) &Nothing &ChosenCharacter", "None"), "( ) ... UNLOCALISED_STRING");
}

TEST(GameData, AllVariantsThatFitComeBeforeOneRepeats) {
    Talk talk;
    const auto draw = [&](int count) {
        // A multiset sorts what was drawn, so the test fixes how often a text appears but not in
        // which order.
        std::multiset<std::string> drawn;
        while (count-- > 0) drawn.insert(talk.Service->GetGameData("%Weather", "None"));
        return drawn;
    };
    // Two variants fit at first, so four draws bring each of them twice.
    EXPECT_THAT(draw(4), ElementsAre("rain", "rain", "sun", "sun"));
    GlobalProperties::Set("Day", 101);
    Tovrik::Wrenfold::Model::GameInventory::OfPlayer()->AddItem("Apple", 1, true);
    EXPECT_THAT(draw(2), ElementsAre("apples", "snow"));

    Tovrik::Wrenfold::ContextualDialogue remark;
    remark.Setup("Remark", {"A", "B", "C"}, {"one", "two", "three"}, Tovrik::Wrenfold::ContextualDialogueMode::InTurn,
                 {}, {});
    std::string said;
    // The fourth call starts again at "one", as there are three texts.
    for (int time = 0; time < 5; ++time) said += remark.GetDialogue() + " ";
    EXPECT_EQ(said, "one two three one two ");
}

}  // namespace
}  // namespace Vantor
