/*
 * Types lines into the console of the shipped game and checks the replies and their effects. The
 * first test feeds it wrong lines, the second works through two sessions in a row, and the third
 * counts the log lines of subscriptions. Single commands go through Type, which returns the reply
 * at once; those that need frames to pass go through game.Play, which returns an empty text on
 * success.
 */
#include "engine/console/console.h"

#include "dialogue/service/dialogue_service.h"
#include "framework/rules/properties/global_properties.h"
#include "tests/shipped_game.h"

namespace {

using testing::HasSubstr;
using Vantor::GlobalProperties;

std::string Type(const std::string& line) { return Engine::RunState<Engine::Console>().Run(line); }

TEST(ConsoleCommands, AnswerWrongLinesAndChangeNothing) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    // Each line is paired with a part of its reply. They all run in the same game, so a line that
    // changed something could disturb those after it.
    const std::pair<const char*, const char*> cases[] = {
        {"changeday soon", "Unable to parse soon to integer"},
        {"changeday -2147483648", "closest day is 1"},
        {"previousday", "Can't go further back"},
        {"inventory Pocket", "Found no inventory : Pocket"},
        {"major 3", "Unable to parse \"3\" to TimeOfDayPeriod"},
        {"param Coat", "wanted 2"},
        {"param Nose much", "Can't parse much to float"},
        {"param Nose 1", "Invalid param name"},
        {"param Mouth Wide 1", "wanted 2"},
        {"fire Nothing", "Nothing is invalid GameEvent name"},
        {"prompt Tickle", "the closest is \"Tickled\""},
        {"play tune x", R"("tune" is none of audio, sfx, music)"},
        {"paramDirectly Nose 1", "invalid param name"},
        {"changeclothes WrenBox", "not a clothing gameitem"},
        {"spawn Berries Nowhere", "neither a room nor a placement \"Nowhere\""},
        {"remove buff Nothing", "Buff Nothing is invalid"},
        {"add dirt much", "Unable to convert much to float"},
        {"eval", "Couldn't find evaluator by name "},
        {"child orvel", "\"orvel\" is invalid child name"},
        {"get", "Need to provide"},
        {"get Dai", "Unable to parse property Dai to name"},
        {"forceset Day", "needs at least 3 words"},
        {"changeclothes", "needs at least 2 words"},
        {"queue dance", "Invalid macro"},
        {"subscribe Attic", "found no property or navigation named Attic"},
        {"motion Somersault", "Somersault"},
        {"forceload", "There is no command"},
    };
    for (const auto& [line, reply] : cases) EXPECT_THAT(Type(line), HasSubstr(reply)) << line;
    // The day is still 1 after all the attempts to change it.
    EXPECT_EQ(Type("get day"), "1");
    // The last word is the value and everything before it the name, here "Mouth Open".
    EXPECT_EQ(Type("param Mouth Open 1"), "") << "most names hold a blank";
    // Asking for an unknown property must not create it.
    EXPECT_FALSE(GlobalProperties::Contains("Dai"));
}

TEST(ConsoleCommands, ActOnEachGameThatIsLoaded) {
    ShippedGame game;
    // Commands come with a session and go with it, so the second round checks that they are there
    // again and act on the new game.
    for (int session = 0; session < 2; ++session) {
        ASSERT_TRUE(game.NewGame());
        ASSERT_TRUE(game.RunUntil([] { return Vantor::DialogueService::Instance()->IsDialogueRunning(); }));
        Type("canceldialogue");
        EXPECT_FALSE(Vantor::DialogueService::Instance()->IsDialogueRunning());
        // Cash is set to 7 and the queued line adds 2, hence 9. The last line waits, as the move
        // to the Kitchen takes some frames.
        EXPECT_EQ(game.Play("changeday 2\nexpect $Day == 2\nclearallmandatory\nset Cash 7\nqueue set Cash += 2\n"
                            "expect $Cash == 9\nadd item WrenBox\ngoto Kitchen\nuntil $Place == Kitchen"),
                  "");
        EXPECT_EQ(Type("eval HasItem WrenBox"), "True");
        EXPECT_THAT(Type("inventory PlayerInventory"), testing::ContainsRegex("\tWrenBox\\.* - 1\n"));
        // Completion ignores case and gives only the word being typed, not the whole line.
        EXPECT_EQ(Engine::RunState<Engine::Console>().Complete("goto kitch").at(0), "Kitchen");
        EXPECT_EQ(Engine::RunState<Engine::Console>().Complete("spawn wrenbox").at(0), "WrenBox");
        ASSERT_TRUE(game.BackToMenu());
        // Back at the menu the command itself is unknown, which differs from a command that
        // refuses.
        EXPECT_THAT(Type("nextday"), HasSubstr("There is no command"));
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(ConsoleCommands, EachSubscriptionLogsEachChange) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const auto timesLogged = [&](const std::string& text) {
        int times = 0;
        // An entry carries a count of its repeats, so the counts are added up rather than the
        // entries.
        for (const auto& entry : game.App.Log.Entries()) times += entry.Text == text ? entry.Count : 0;
        return times;
    };
    ASSERT_EQ(game.Play("subscribe Cash\nsubscribe Cash\nset Cash 12"), "");
    // Subscribing twice is not merged: one change of Cash gives two lines.
    EXPECT_EQ(timesLogged("#Subscription# Property \"Cash\" has updated to 12"), 2);

    // Lake is unlocked first so that locking it is a real change, and subscribing to everything
    // still logs that change only once.
    ASSERT_EQ(game.Play("unlock Lake\nsubscribe All\nlock Lake"), "");
    EXPECT_EQ(timesLogged("#Subscription# Navigation Lake has been locked"), 1);
}

}  // namespace
