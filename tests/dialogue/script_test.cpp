/*
 * Checks how scripts are read and run, which errors a mistaken one logs, and that the game can go
 * on afterwards. A few tests call the reader or the syntax helpers directly; the others queue a
 * script on a Talk, play it with prepared answers and compare the texts seen. Most are tables
 * whose rows share one Talk, so state carries over from row to row unless the loop resets it, and
 * NewErrors picks out the errors that belong to a single row.
 */
#include <cstdlib>
#include <random>

#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "engine/resources/resources.h"
#include "tests/dialogue/talk.h"

namespace Vantor {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// What is logged from now on.
struct NewErrors {
    // Listener is a member with its own initialiser, so it is complete before this body adds it.
    explicit NewErrors(Talk& talk) : Log(talk.App.Log) { Log.MessageReceived.Add(Listener); }
    // Listener holds a pointer to this object, so it has to leave the log before the object is
    // gone.
    ~NewErrors() { Log.MessageReceived.Remove(Listener); }

    Engine::Log& Log;
    Texts Lines;
    Engine::Callback<void(const Engine::LogEntry&)> Listener = [this](const Engine::LogEntry& entry) {
        // Entries of other levels are passed over, so a warning cannot satisfy a test that expects
        // an error.
        if (entry.Level == Engine::LogLevel::Error) Lines.push_back(entry.Text);
    };
};

// Stands in the scene under the name "Gale" without setting up a label, which is the mistake the
// row "Gale: Hush" relies on.
struct Mute : AbstractNamedPanel {
    void OnAwake() override {
        AbstractNamedPanel::OnAwake();
        _name = "Gale";
    }
};

TEST(Script, IsReadLeniently) {
    Stage stage;
    // Four nodes go in and three come out, as the one without a body is left out. Titles are
    // trimmed, a colour may be a number in quotes, both kinds of carriage return become plain line
    // breaks, and a body given as a list is joined line by line. A colour that is out of range or
    // absent logs an error but does not cost the node.
    const DialogueNodes nodes = ReadScript(R"([
        {"title": " A ", "colorID": "3", "body": "x\r\ny\rz", "position": {}},
        {"title": "No body", "colorID": 0},
        {"title": "B", "tags": "MAIL Panel", "colorID": 12, "body": ["x", "", "y"]},
        {"title": "C", "body": ""}])",
                                           "Test");
    ASSERT_EQ(nodes.size(), 3u);
    EXPECT_EQ(std::tie(nodes[0]->title, nodes[0]->text, nodes[0]->color),
              std::tuple("A", "x\ny\nz", NodeColor::Yellow));
    EXPECT_EQ(std::tie(nodes[1]->tag, nodes[1]->text, nodes[1]->color),
              std::tuple("MAIL Panel", "x\n\ny", NodeColor::Unused1));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("only 10 registered colors but the index was: 12"),
                                            HasSubstr("Could not parse colour in node: C")));
}

TEST(Script, EqualLinesShareTheKeyOfTheLast) {
    // Blank lines are not counted and case is ignored: A is 1, B is 2 and the second a is 3, so
    // the last match wins. The text searched for is trimmed too, and one that is not found gives
    // -1.
    EXPECT_EQ(ScriptSyntax::LineNumberIn("\n A\n\nB\na\n", "A"), 3);
    EXPECT_EQ(ScriptSyntax::LineNumberIn("\n A\n\nB\na\n", "  B"), 2);
    EXPECT_EQ(ScriptSyntax::LineNumberIn("A", "C"), -1);
}

TEST(Script, RunsItsLines) {
    // Answers may be left out, and a lone option is then still taken. An index counts only the
    // options offered: on day 1 the row with "-> b <<if $Day 2>>" shows "a | c", so its first 1
    // picks c, and its second picks e out of "d | e". A link is followed once the rest of the body
    // has run, which is why "[[b]]" above A shows A first, and it finds node B whatever the case.
    const struct {
        const char* Body;
        Texts Seen;
        std::deque<int> Answers;
    } cases[] = {
        {"Mum: Hi\nHello there: x\nOrvel: a: b\n   \nOrvel: Hi <<ignore>>",
         {"Hi", "Hello there: x", "a: b", "Orvel: Hi"}},
        {"<<if $Day 1>>\nA\n<<else>>\nB\n<<endif>>\nC", {"A", "C"}},
        {"<< IF $Day 2>>\nA\n<< else if $Day 1>>\nB\n<<elseif $Day 1>>\nC\n<<else>>\nD\n<<endif>>", {"B"}},
        {"<<if $Day 1>>\n<<if $Day 2>>\nA\n<<else>>\nB\n<<endif>>\nC\n<<else>>\nD\n<<endif>>\nE", {"B", "C", "E"}},
        {"<<else>>\nA\n<<endif>>\nB", {"B"}},
        {"<<if $Day 1>>\nA\n<<end>>\nB\n<<endif>>\nC", {"A", "C"}},
        {"-> a\n  <<if $Day 2>>\n  A\n  <<else>>\n  B\n  <<endif>>\n  C\nD", {"? a", "B", "C", "D"}},
        {"-> a\n A\n-> b <<if $Day 2>>\n B\n-> c\n C\n -> d\n -> e\n  E\nF",
         {"? a | c", "C", "? d | e", "E", "F"},
         {1, 1}},
        {"-> a\n-> b\n-> c\n C\n-> d\n D", {"? a | b | c", "C"}, {2}},
        {"[[dropped|B]]\n-> a\nA", {"? a", "A"}},
        {"[[b]]\nA", {"A", "In B"}},
        {"[[Only links|B]]\n[[are shown too|B]]", {"? Only links | are shown too", "In B"}, {1}},
        {"[[B]] a|b", {"In B"}},
        {"A\n<<hide DialoguePanel>>\n<<wait 1>>\n-> a\nB", {"A", "? a", "B"}},
        {"<<set $Trust to 3>>\n<<if $Trust 3>>\n[[B]]\n<<endif>>", {"In B"}},
        {"<<if HasVisited(a)>>\nA\n<<endif>>", {"A"}},
    };
    Talk talk;
    for (const auto& [body, seen, answers] : cases) {
        // The rows reuse the node names A and B, so visits made by earlier rows are forgotten
        // before HasVisited is asked.
        Dialogue::Instance()->ForgetGame();
        talk.Queue("[" + Talk::Node("A", body) + "," + Talk::Node("B", "In B") + "]");
        EXPECT_EQ(talk.Play(answers), seen) << body;
    }
    // Checked after the loop, so an error logged by any row fails the test.
    EXPECT_THAT(talk.Errors(), IsEmpty());
}

TEST(Script, StartPrefersTheNodeOfTheActiveScene) {
    Talk talk;
    // The two scripts differ only in the scene named after "Start:". The Parlour node is chosen
    // over the plain one, while the Kitchen node is passed over and plain Start runs.
    talk.Queue("[" + Talk::Node("Start", "Anywhere") + "," + Talk::Node("Start:Parlour", "Here") + "]", "Start");
    talk.Queue("[" + Talk::Node("Start", "Anywhere") + "," + Talk::Node("Start:Kitchen", "Here") + "]", "Start");
    EXPECT_THAT(talk.Play(), ElementsAre("Here", "Anywhere"));
}

TEST(Script, AMistakeIsNamedWithItsPlaceAndTheDialogueEnds) {
    // Seen holds what appears beyond the leading "First". Text in front of a broken macro is still
    // shown, as in "Said <<wait 1", whereas a broken condition or link shows nothing.
    const struct {
        const char *Line, *Error;
        Texts Seen;
    } cases[] = {
        {"Said <<wait 1", "never closed", {"Said"}},
        {"[[Open|B", "never closed"},
        {"[[Nowhere]]", "Could not find node: Nowhere"},
        {"[[Lost|Nowhere]]\n[[Gone|Elsewhere]]", "Could not find node: Nowhere", {"? Lost | Gone"}},
        {"[[Lost <<dance>>|Nowhere]]\n[[Gone|Elsewhere]]", "No Custom Macro exists 'dance'", {"? Lost | Gone"}},
        {"Said <<ignore>> <<dance>>", "only the first runs", {"Said"}},
        {"Gale: Hush", "'Gale' has no label", {"Hush"}},
        {"\t-> By a tab", "no option to offer"},
        {"<<if HasItem(Apple>>", "never closed"},
        {"<<if $Dya 1>>", "Variable \"Dya's\" type"},
        {"<<dance>>", "Macro of type 'dance' does not exist"},
        {"<<goto>>", "correct length '2 - 2'"},
        {"<<goto Moon>>", "isn't a valid navigation name"},
        {"<<remove item>>", "Caught exception in macro: 'remove item'"},
        {"<<add buff Played>>", "Caught exception in macro: 'add buff Played'"},
        {"<<set $Trsut to 1>>", "is not a known Property"},
        {"<<set $PeriodOfDay to Teatime>>", "has no such member"},
        {"<<wait Infinity>>", "Failed to Wait"},
        {"<<wait -1>>", "Failed to Wait"},
        {"<<queue Nothing X>>", "Can't find the notification type"},
        {"It goes %Echo", "Gave up after 100 replacements", {"It goes %Echo"}},
        {"[[a >> b <<|Nowhere]]", "END macro chars", {"? a >> b <<"}},
    };
    Talk talk;
    // Has to exist before the rows are played, since one of them speaks through it.
    talk.Add<Mute>("Gale");
    talk.Frame();
    // Taken by value because seen is extended inside the loop while the table is const.
    for (auto [line, error, seen] : cases) {
        const NewErrors errors(talk);
        talk.QueueBody(std::string("First\n") + line);
        seen.insert(seen.begin(), "First");
        EXPECT_EQ(talk.Play(), seen) << line;
        // AllOf sits inside Contains, so one single entry must carry the message, the file and
        // node, and the line. The line is 2 because "First" takes the first.
        EXPECT_THAT(errors.Lines,
                    Contains(AllOf(HasSubstr(error), HasSubstr("[File:Test, Node:A]"), HasSubstr("Line 2: "))))
            << line;
    }
    // One completion for each row: a mistake ends the dialogue but still reports it as completed.
    EXPECT_EQ(talk.Completed.size(), std::size(cases));
}

TEST(Script, ABadMailTagIsReportedWithItsFileAndNode) {
    Talk talk;
    for (auto [tags, error] : {std::pair{"MAIL", "less than 2 entries"}, {"SHOW Letterbox", "by name Letterbox"}}) {
        const NewErrors errors(talk);
        // Doubled braces come out as single ones in the JSON; the lone pair takes the tags.
        talk.Queue(fmt::format(R"([{{"title": "A", "tags": "{}", "colorID": 0, "body": "GaleMail"}}])", tags));
        EXPECT_EQ(talk.Play(), Texts());
        EXPECT_THAT(errors.Lines, Contains(AllOf(HasSubstr(error), HasSubstr("[File:Test, Node:A]"))));
    }
}

TEST(Script, NoneLocksTheGame) {
    // These fail as whole scripts: cut-off or foreign text, an object where a list belongs, a
    // missing start, a node that links to itself with nothing to show in between, and an event
    // that fires itself.
    const std::pair<std::string, const char*> cases[] = {
        {R"([{"title": "A", "bo)", "The script 'Test' could not be read"},
        {"title: A", "The script 'Test' could not be read"},
        {"{}", "is not a list of nodes"},
        {"[" + Talk::Node("B", "Hi") + "]", "Could not find a starting node named: A"},
        {"[" + Talk::Node("A", "[[A]]") + "]", "go round in a circle"},
        {"[" + Talk::Node("A", "<<fire Sample/Echo>>") + "]", "fire Sample/Echo, fire Sample/Echo"},
    };
    Talk talk;
    for (const auto& [script, error] : cases) {
        const NewErrors errors(talk);
        talk.Queue(script);
        // Queued behind the bad script, so seeing exactly "Next" proves both that the queue moved
        // on and that the bad one showed nothing.
        talk.QueueBody("Next");
        EXPECT_THAT(talk.Play(), ElementsAre("Next")) << script;
        EXPECT_THAT(errors.Lines, Contains(HasSubstr(error)));
    }
}

TEST(Script, AChoiceIsOfferedAgainWhileAnotherAnswerLeadsOn) {
    Talk talk;
    talk.Queue("[" + Talk::Node("A", "[[a|Nowhere]]\n[[b|B]]") + "," + Talk::Node("B", "In B") + "]");
    // Answer 0 leads to a missing node, so the same choice returns with both options and 1 then
    // reaches B. Where no option leads on, as in the table of mistakes, the choice is shown once
    // and the dialogue ends.
    EXPECT_THAT(talk.Play({0, 1}), ElementsAre("? a | b", "? a | b", "In B"));
}

/// MUTATIONS=5000 makes a long run of it, for the sanitizers.
TEST(Script, NoMutationLocksTheGame) {
    // The scraps go into raw JSON, so a doubled backslash puts an escape there that the reader
    // turns into a line break or tab. The lone quote can end a JSON string early, and \xC3 begins
    // a UTF-8 character without finishing it.
    const char* const scraps[] = {"<<",          ">>",        "[[",
                                  "]]",          "|",         "->",
                                  "\\n",         "\\n  ",     "\\t",
                                  "(",           ")",         "$",
                                  "%",           "&",         "~",
                                  ":",           " ",         "&&",
                                  "||",          "<<if ",     "<<else>>",
                                  "<<endif>>",   "<<end>>",   "\\n[[Bye]]",
                                  "\\n-> ",      "-",         "not ",
                                  "\"",          "\xC3",      "<b>",
                                  "99999999999", "\\n<<set ", "\\n<<tell Talk "};
    const char* asked = std::getenv("MUTATIONS");
    Talk talk;
    const std::string sample = Engine::LoadResource<Engine::TextAsset>("Dialogue/Sample")->Text;
    // Without the variable 25 rounds are run; a value that is not a number counts as 0 and runs
    // none.
    for (int seed = 0, count = asked ? std::atoi(asked) : 25; seed < count; ++seed) {
        // Seeded with the round's number, so a failing round can be repeated in the same build.
        std::mt19937 random(seed);
        std::string script = sample;
        for (int changes = 1 + random() % 6; changes > 0; --changes) {
            // Mostly in the first body, where most of the language is.
            const std::size_t at = 70 + random() % (random() % 4 ? 520 : script.size() - 70);
            // Two times in three nothing is cut, otherwise up to 11 characters; three times in
            // four a scrap goes in. The position can reach 589, and replace throws beyond the end,
            // so the sample has to be at least that long.
            script.replace(at, random() % 3 ? 0 : random() % 12,
                           random() % 4 ? scraps[random() % std::size(scraps)] : "");
        }
        Dialogue::Instance()->ForgetGame();
        // Reset along with the game, so that a round does not depend on Breakfast having been
        // played in the one before.
        GlobalProperties::Set("Test_Breakfast", 0);
        std::deque<int> answers;
        while (answers.size() < 60) answers.push_back(random() % 6);
        talk.Queue(script, "Breakfast");
        ASSERT_THAT(talk.Play(answers, 10000), testing::Not(Contains("LOCKED"))) << script;
        // Each round must complete exactly one dialogue. ASSERT stops at the first failure, as
        // later rounds would start from a game that is already stuck.
        ASSERT_EQ(std::ssize(talk.Completed), seed + 1) << script;
    }
}

}  // namespace
}  // namespace Vantor
