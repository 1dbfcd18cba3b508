#include "game/world/items/game_inventory.h"
#include "tests/dialogue/talk.h"

namespace Vantor {
namespace {

using testing::HasSubstr;

TEST(Condition, CountsFromLeftToRight) {
    Talk talk;
    GlobalProperties::Set("Yes", true);
    GlobalProperties::Set("No", false);
    GlobalProperties::Set("Motif", 1);
    GlobalProperties::Set("Weather", "Rain");
    GlobalProperties::Set("LastActivity", "WatchWren");
    Tovrik::Wrenfold::Model::GameInventory::OfPlayer()->AddItem("Apple", 1, true);

    for (const char* holds : {"$Yes",
                              "Yes",
                              "!$No",
                              "NOT $Day >= 3",
                              "$Weather Rain",
                              "$Day != 2",
                              "$Motif == 1",
                              "if $Yes",
                              "$Yes || $No && $No",
                              "$No || $Yes && $Yes",
                              "$Yes&&$Yes",
                              "HasItem(Apple)",
                              "hasitem( Apple )",
                              "HasItems(Unicorn, Apple)",
                              "HasAnyItem(Oats,Apple)",
                              "Inventory !HasItem(Oats)",
                              "not Shop HasItem(Coat)",
                              "LastActivity HasLabel(anyactivity)",
                              "LastActivity HasAnyLabel(Bake, AnyActivity)",
                              "!HasWorkroomWork()",
                              "!HasVisited(A)"})
        EXPECT_TRUE(Dialogue::Holds(holds)) << holds;
    for (const char* fails : {"$No", "$Day < 1", "$No && $Yes || $Yes", "$Yes && $No || $Yes", "HasItems(Apple, Oats)",
                              "HasItem(Unicorn)", "LastActivity HasLabels(Bake, AnyActivity)"})
        EXPECT_FALSE(Dialogue::Holds(fails)) << fails;
    EXPECT_THAT(talk.Errors(), testing::IsEmpty());
}

TEST(Condition, ThatCannotBeReadIsFalseAndSaysWhy) {
    const std::pair<const char*, const char*> cases[] = {
        {"not $Missing", "was not defined in GameProperties"},
        {"$Day  == 1", "Could not get conditions"},
        {"", "was not defined in GameProperties"},
        {"HasItem(Apple, Pear)", "expected '1' - '1' tokens but got: '2'"},
        {"HasWings()", "'HasWings' does not exist"},
        {"HasVisited()", "HasVisited requires one argument"},
        {"the shop HasItem(Apple)", "Expected two string sequences"},
        {"Basket HasItem(Apple)", "Unrecognised inventory subject"},
        {"HasLabel(Sweet)", "Evaluator 'HasLabel' failed"},
        {"HasBuff(Winged)", "Trait does not exist: Winged"},
    };
    Talk talk;
    for (const auto& [condition, error] : cases) {
        EXPECT_FALSE(Dialogue::Holds(condition)) << condition;
        EXPECT_THAT(talk.Errors().back(), HasSubstr(error));
    }
}

}  // namespace
}  // namespace Vantor
