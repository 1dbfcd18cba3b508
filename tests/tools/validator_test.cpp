#include "dialogue/events/dialogue_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "game/day/activities/activity.h"
#include "game/day/time/day_config.h"
#include "game/day/wrenfold_rules.h"
#include "tests/shipped_game.h"
#include "tools/console/day_config_validator.h"
#include "tools/console/macro_validator.h"

namespace {

using testing::HasSubstr;
using Tovrik::Wrenfold::DayConfigValidator;
using Period = Vantor::GameTime::TimeOfDayPeriod;

TEST(MacroValidator, NamesWhatIsWrongInALine) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    const struct {
        const char *Line, *Error;
        bool IsDialogue = false;
    } cases[] = {
        {"ADD item WrenBox PlayerInventory", ""},
        {"add activity Play", ""},
        {"add $Cash 5", ""},
        {"despawn Anything", ""},
        {"set Mood blank", ""},
        {"SET $Cash to -5", "", true},
        {"set $Cash -= 5", "", true},
        {"  ", "Macro string was null"},
        {"prompt Tickled", "Problems parsing macro \"prompt Tickled\""},
        {"SET $Cash to 5", "which has 4 and expected 3 ' to '3 params"},
        {"set $Csh to 5", "Csh is invalid property - Closest match is Cash", true},
        {"set $Cash += much", "Unable to convert much to type", true},
        {"set a $Nothing b", "Nothing is invalid GameEvent name", true},
        {"set Mood Blnk", "Enum value Blnk is invalid - Closest match is Blank"},
        {"set Cash much", "Was unable to parse value much"},
        {"add item WrenBx", "Gameitem WrenBx is invalid - Closest match is WrenBox"},
        {"add item WrenBox Pocket", "Inventory Pocket is invalid"},
        {"add buff Glee", "Buff Glee is invalid - Closest"},
        {"add dialogue Nothing", "Dialoge Nothing is invalid"},
        {"add dirt some", "Unable to convert some to float"},
        {"remove item", "needs the name"},
        {"remove activity Nap", "Activity Nap is invalid"},
        {"major Dusk", "Period name Dusk is invalid"},
        {"play tune", "tune is invalid option for Play"},
        {"break WrenBox", "not a breakable gameitem"},
        {"equip WrenBox", "not a equippable gameitem"},
        {"spawn Nothing Forest", "Unable to parse param Nothing to GameItem"},
        {"lock Kitchn", "Kitchn is invalid navigation name - Closest match is Kitchen"},
        {"goto All", "Can't run Goto on navigation of type GroupedNavigation"},
        {"paramDirectly NOSE 1", "NOSEis an invalid param name"},
        {"add historical NestPage", "Pagerule NestPage is invalid - Closest match is NestsPage"},
        {"queue Note JournalNote", ""},
        {"queue Tutorial Cookin", "Cookin doesn't exist as notification - Closest match is Cooking"},
        {"queue Postcard Hello", "Postcard is invalid name for notification type"},
    };
    for (const auto& [line, expected, isDialogue] : cases) {
        std::string error;
        EXPECT_EQ(Tovrik::Wrenfold::Utils::MacroValidator::IsValidMacro(line, error, isDialogue), !*expected) << line;
        EXPECT_THAT(error, HasSubstr(expected)) << line;
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

/// A game with a dialogue event that can be pointed at the scripts of `tests/content/Proofing`.
class DayValidator : public testing::Test {
  protected:
    void SetUp() override {
        ASSERT_TRUE(game.NewQuietGame());
        event = Vantor::FrameworkRules::GetAs<Vantor::IGameEvent, Vantor::DialogueGameEvent>(true).at(0);
    }
    int CostOf(const std::string& file, const std::string& node) {
        event->File("Proofing/" + file);
        event->Sequence(node);
        return DayConfigValidator::GetPossibleAddActivityCostFromEvent(event->Name());
    }
    static auto Day(Period period, const std::vector<std::string>& lines, bool hasOvertime = false) {
        Tovrik::Wrenfold::Model::MandatoryEntries entries{{period, {}}};
        for (const std::string& line : lines) entries[period].push_back({line, 1});
        return Tovrik::Wrenfold::Model::DayConfig::Create(999, "Odd", Period::Morning, 1, hasOvertime, {}, {}, entries);
    }

    ShippedGame game{{.Content = PROJECT_FOLDER "/tests/content"}};
    std::shared_ptr<Vantor::DialogueGameEvent> event;
};

TEST_F(DayValidator, FindsEachKindOfMistake) {
    using Tovrik::Wrenfold::Model::Activity;
    if (!Activity::Find("FindDrawing"))
        Tovrik::Wrenfold::WrenfoldRules::Instance().LoadDictionary<Activity>().Add("FindDrawing",
                                                                                   std::make_shared<Activity>());
    const struct {
        Period When;
        std::vector<std::string> Lines;
        const char* Finding;
        bool HasOvertime = false;
    } cases[] = {
        {Period::Undefined, {"Nap"}, "Invalid period Undefined found in dayconfig Odd"},
        {Period::EveningOvertime, {}, "overtime enabled with no entries", true},
        {Period::EveningOvertime, {"Bake", "Bake"}, "overtime disabled with 2 entries"},
        {Period::Evening, {"#Nothing"}, "Event or dialogue Nothing doesn't exist"},
        {Period::Evening, {"*Nothing"}, "Event or dialogue Nothing doesn't exist"},
        {Period::Evening, {"Bak"}, "Mandatory Bak is not a valid activity or label. Closest match is Bake"},
        {Period::Evening, {""}, "is not a valid activity or label"},
        {Period::Evening, {"Bak WrenBox"}, "Mandatory Bak is not a valid activity. Closest match is Bake"},
        {Period::Evening, {"Bake Cloud"}, "Unable to parse param Cloud for activity Bake"},
        {Period::Evening, {"GOTO Attic"}, "Attic is invalid navigation name"},
        {Period::Evening, {"FindDrawing"}, "FindDrawing activity requires GameItem parameter"},
        {Period::Evening, {"FindDrawing Cloud"}, "Unable to parse param Cloud to GameItem"},
    };
    for (const auto& [period, lines, finding, hasOvertime] : cases) {
        const auto day = Day(period, lines, hasOvertime);
        const DayConfigValidator validator(*day);
        ASSERT_FALSE(validator.Findings().empty()) << finding;
        EXPECT_THAT(validator.Findings()[0].Text, HasSubstr(finding));
    }
    DayConfigValidator::ValidateDay(*Day(Period::Evening, {"ReadMail Anything", "Play", "HideAndSeek Kitchen"}));
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST_F(DayValidator, APeriodIsTooFullOnlyWhenADialogueAddsToIt) {
    std::vector<std::string> lines(9, "Bake");
    DayConfigValidator::ValidateDay(*Day(Period::Evening, lines));
    EXPECT_THAT(game.Errors(), testing::IsEmpty());

    EXPECT_EQ(CostOf("Branches", "Start"), 2);
    lines.push_back("#" + event->Name());
    DayConfigValidator::ValidateDay(*Day(Period::Evening, lines));
    EXPECT_THAT(game.Errors(), testing::ElementsAre(HasSubstr("PROOFING: DayConfig Odd has the following errors"),
                                                    HasSubstr("calculated at 11 (2 which comes from dialogue)")));
}

TEST_F(DayValidator, ReportsLoopsAndMissingNodes) {
    EXPECT_EQ(CostOf("Branches", "Round"), 1);
    EXPECT_EQ(CostOf("Branches", "Nowhere"), 0);
    EXPECT_THAT(game.Errors(), testing::ElementsAre(HasSubstr("following path: Round -> About -> Round"),
                                                    HasSubstr("Was unable to find node Nowhere")));
}

TEST_F(DayValidator, GivesUpWhereThereAreTooManyWays) {
    std::vector<DayConfigValidator::DayConfigScriptNode> nodes(61);
    for (std::size_t fork = 0; fork + 3 < nodes.size(); fork += 3) {
        nodes[fork].Children = {&nodes[fork + 1], &nodes[fork + 2]};
        nodes[fork + 1].Children = nodes[fork + 2].Children = {&nodes[fork + 3]};
    }
    DayConfigValidator::Nodes path;
    std::vector<DayConfigValidator::Nodes> paths;
    DayConfigValidator::SearchForPaths(&nodes[0], path, paths, "Forks");
    EXPECT_EQ(paths.size(), 10000u);
    EXPECT_THAT(game.Warnings(), testing::Contains(HasSubstr("more than 10000 ways")));
}

}  // namespace
