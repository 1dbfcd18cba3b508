#include "engine/console/console.h"

#include <gmock/gmock.h>

#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Speaker : Component {
    std::string Say(const std::string& text) { return text + "!"; }
};

std::string Repeat(const std::string& text) { return "[" + text + "]"; }
std::string Fail(const std::string&) { throw std::runtime_error("no such room"); }

}  // namespace

TEST(Console, RunsCommandsWithTheirArgument) {
    Stage stage;
    Console& console = RunState<Console>();
    EXPECT_TRUE(console.Add("GoTo", "Opens a room", Repeat, "Usage: goto ROOM"));
    EXPECT_FALSE(console.Add("goto", "Another", Fail));
    EXPECT_FALSE(console.Add("", "Nameless", Repeat));

    EXPECT_EQ(console.Run("goto   Kitchen table "), "[Kitchen table]");
    EXPECT_EQ(console.Run("GOTO"), "[]");
    EXPECT_EQ(console.Run("goo Kitchen"), "There is no command \"goo\" - Closest match is \"goto\"");
    EXPECT_EQ(console.Run("help goto"), "Opens a room\nUsage: goto ROOM");
}

TEST(Console, RemovesACommandFromWithinItself) {
    Stage stage;
    Console& console = RunState<Console>();
    std::string owned = "a reply that lives in the command itself";
    console.Add("Once", "", [&console, owned](const std::string&) {
        console.Remove("ONCE");
        return owned;
    });
    EXPECT_EQ(console.Run("once"), owned);
    EXPECT_THAT(console.Run("once"), HasSubstr("There is no command"));
}

TEST(Console, ReportsAFailingCommand) {
    Stage stage;
    Console& console = RunState<Console>();
    console.Add("fail", "", Fail);
    EXPECT_THAT(console.Run("fail"), HasSubstr("failed"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("no such room")));
}

TEST(Console, GivesTheNameOfAGoneOwnerToTheNext) {
    Stage stage;
    Console& console = RunState<Console>();
    auto first = stage.Add<Speaker>("First");
    console.Add("say", "", {first, &Speaker::Say});
    EXPECT_EQ(console.Run("say hello"), "hello!");
    Destroy(first->GameObject());
    stage.Frame();
    EXPECT_THAT(console.Run("say hello"), HasSubstr("There is no command"));
    EXPECT_TRUE(console.Add("say", "", {stage.Add<Speaker>("Second"), &Speaker::Say}));
    EXPECT_EQ(console.Run("say hello"), "hello!");
}

TEST(Console, OffersOptionsBestFirst) {
    Stage stage;
    Console& console = RunState<Console>();
    console.Add("goto", "", Repeat, "", std::vector<std::string>{"Bathroom", "Kitchen", "Garden"});
    EXPECT_THAT(console.Complete("goto kit"), ElementsAre("Kitchen", "Garden", "Bathroom"));
    EXPECT_THAT(console.Complete("gone"), ElementsAre());
}
