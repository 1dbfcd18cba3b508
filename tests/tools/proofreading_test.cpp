#include <fstream>

#include "tests/shipped_game.h"
#include "tests/tools/story.h"
#include "tools/proofreading/further_content.h"

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(Proofreading, TellsEachMistakeWithItsFileAndTheClosestName) {
    const std::string days = Rules + "DayConfigRules.json", script = "Dialogue/Story_Day_001.json";
    // A line without a text to replace is one more thing that is told of the mistake above it.
    const struct {
        std::string File, From, To, Told;
    } mistakes[] = {
        // Days
        {days, R"("HideAndSeek")", R"("HideAndSek")", "Closest match is HideAndSeek"},
        {days, "unlock Outdoors", "unlok Outdoors", R"("unlok", the closest is "unlock")"},
        {days, "#Story_Day_002@Pond", "#Story_Day_002@Pnd", "closest match is Story_Day_002@Pond"},
        {days, "*ParcelOpened", "*ParcelOpend", "closest match is ParcelOpened"},
        {days, "ReadMail GaleMail", "ReadMail GaleMial", R"(no mail "GaleMial", the closest is "GaleMail")"},
        {days, "GoToForest", "GetInBed", "the restrictions of GetInBed forbid it in the period Morning"},
        {days, "spawn MossDrawing BedBelowBed", "spawn MossDrawing Livingroom",
         "no SpawnablePlacement in Livingroom takes a FindableDrawing"},
        {Rules + "ActivityRules.json", R"("EmptyBag": {"Navigation": "Closet", "Restrictions": ["ChildAvailable"])",
         R"("EmptyBag": {"Navigation": "Closet", "Restrictions": ["NavigationIsInLivingroom"])", ""},
        {days, "", "", "the restrictions of EmptyBag forbid it"},
        {Rules + "ActivityRules.json", "set BoxHung true", "set $BoxHung true", R"(no global property "$BoxHung")"},
        {days, "goto Livingroom", "goto Livngroom", "Closest match is Livingroom"},
        {days, "show Feather", "show Fether", R"(no panel "Fether", the closest is "Feather")"},
        {days, R"({"Key": "add item Oats", )", "{", R"(Day002.MandatoryActivites.Morning[4]: it needs a "Key")"},
        {days, "#Utility/Day2DayTransition", "PutOutLamp", "Day001: no #Utility/Day2DayTransition ends this day"},
        {Rules + "ActivityRules.json", R"("Navigation": "Outside", "Cost": 1, "RunMacros")",
         R"("Navigation": "Outside", "Cost": 7, "RunMacros")", ""},
        {days, "", "", "Afternoon has 2 time units, and what must be done up to here costs more"},
        {Rules + "DaySkipperRules.json", R"("DaySkipTo": 158)", R"("DaySkipTo": 161)", ""},
        {days, "", "", "Day094: day 161 comes next, and has no rule"},
        {Rules + "DaySkipperRules.json", R"("DaySkipFrom": 3)", R"("DaySkipFrom": 2)", ""},
        {days, "", "", "Day002: it is never reached: the rule ToTheGale of DaySkipperRules.json leaves it out"},
        {days, R"("StartMajor": "Noon")", R"("StartMajor": "Evening")",
         R"(Day298: no "goto" in its Evening shows a room when it begins)"},
        {Rules + "ChapterRules.json", R"("EndDay": 298)", R"("EndDay": 297)", ""},
        {days, "", "", "Day298: no chapter includes day 298"},
        {"Scenes/Locations/LivingRoom.json", R"("activities": ["WatchWren"])", R"("activities": ["PassTime"])", ""},
        {days, "", "", "nothing in a room runs WatchWren"},
        // Other rules
        {"Tovrik/Wrenfold/FrameworkRules/GameEventRules.json", R"("Name": "NeedsPlasters")",
         R"("Name": "NeedPlasters")",
         R"(Set[0].Name: there is no global property "NeedPlasters", the closest is "NeedsPlasters")"},
        {Rules + "ActivityRules.json", R"(["ChildAvailable"])", R"(["ChildAvailble"])",
         R"(no restriction "ChildAvailble", the closest is "ChildAvailable")"},
        {Rules + "GameItemRules.json", R"("Creates": "BerryBowl")", R"("Creates": "BeryBowl")",
         R"(Berries.Creates: there is no item "BeryBowl", the closest is "BerryBowl")"},
        {Rules + "GameItemRules.json", R"("Live2DParamNames": ["Scarf"])", R"("Live2DParamNames": ["Scraf"])",
         R"(there is no parameter of the child "Scraf", the closest is "Scarf")"},
        {Rules + "PuppetCharacterRules.json", R"("Autumn": ["Coat"])", R"("Autumn": ["Cote"])",
         R"(there is no item "Cote", the closest is "Coat")"},
        {Rules + "ContextualDialogueRules.json", R"("AteQuietly": {)",
         R"("AteQuietly": {"_evaluators": {"AteQuietly_1": ["$Promised"]}, )", R"("$Promised" is no call)"},
        {Rules + "GameItemRules.json", "Pictures/Items#Oats", "Pictures/Items#Oots",
         R"("Oots", the closest is "Oats")"},
        {Rules + "MailNotificationRules.json", "Pictures/Mail#apples", "Pictures/Mail#aples",
         R"(GaleMail.Image: "Pictures/Mail#aples": it has no group "aples", the closest is "apples")"},
        {Rules + "ChapterRules.json", R"("Promised")", R"("Promissed")",
         R"(UserChoices[1]: there is no global property)"},
        {Rules + "WaitForConditionRules.json", "HasOpenedMothersPackage", "HasOpenedMotherPackage",
         "ParcelOpened.Condition.Name"},
        {Rules + "WaitForConditionRules.json", R"("Value": false)", R"("Value": "no")",
         "SunIsUp.Condition.Value: this is no bool"},
        {Rules + "WaitForConditionRules.json", R"("MossDrawing")", R"("MosDrawing")",
         R"(DrawingFound.Condition.Value: there is no item "MosDrawing", the closest is "MossDrawing")"},
        {"Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json", R"("Type": "int")", R"("Type": "itn")",
         R"(there is no type "itn", the closest is "int")"},
        // Scripts
        {script, "[\n", R"([
{"title": "One", "colorID": 0, "body": ["[[Two]]"]},
{"title": "Two", "colorID": 0, "body": ["<<if $Dy == 1>>", "Narator: Hello.", "<<endif>>", "[[One]]"]},
{"title": "Three", "colorID": 0, "body": ["<<if HasItem(Aple)>>", "[[Nests|Four]]"]},
{"title": "Three", "colorID": 0, "body": ["Orvel: %ChildsNme?", "Yes.|One]]", "It is day &Day.", "<<esle>>", "add item Apple"]},
{"title": "Five", "colorID": 0, "body": ["[[A|Bag]]", "[[B|Bag]]", "[[C|Bag]]", "[[D|Bag]]"]},
{"title": "Six", "colorID": 0, "body": ["<if $Promised>", "Yes.", "<<endif>>", "[Yes.|Bag]", "else", "[laughs]"]},
)",
         R"(Story_Day_001.json:4: Three: [[Nests|Four]]: there is no node "Four")"},
        {script, "", "", "Three: <<if HasItem(Aple)>>: no <<endif>> with the same indentation ends it"},
        {script, "", "", R"(there is no item "Aple", the closest is "Apple")"},
        {script, "", "", R"(there is no global property "Dy", the closest is "Day")"},
        {script, "", "", R"(nobody speaks as "Narator", the closest is "Narrator")"},
        {script, "", "", R"(:5: another node is called "Three")"},
        {script, "", "", R"(there is no contextual dialogue "ChildsNme", the closest is "ChildsName")"},
        {script, "", "", R"(there is no "[[" before the "]]")"},
        {script, "", "", R"(the player reads "&Day" as it stands)"},
        {script, "", "", R"(there is no macro "esle", the closest is "else")"},
        {script, "", "", R"(Three: add item Apple: the player reads this: a command stands between "<<" and ">>")"},
        {script, "", "", R"(Six: <if $Promised>: the player reads this: a command stands between "<<" and ">>")"},
        {script, "", "", R"(Six: else: the player reads this)"},
        {script, "", "", R"(Six: [Yes.|Bag]: the player reads this: a link stands between "[[" and "]]")"},
        {script, "", "", "Six: <<endif>>: no <<if>> stands before it"},
        {script, "", "", "Five: of its 4 answers only 3 can be chosen"},
        // Languages and scenes
        {"Translations/French_full.json", R"("N": "Hint_Eat")", R"("N": "Hint_Et")",
         R"(no text has the key "Hint_Et", the closest is "Hint_Eat")"},
        {"Translations/French_full.json", "", "", "it lacks Hint_Eat"},
        {"Translations/French_full.json", R"("N": "ChildsName=Sanvi")", R"("N": "ChildsNme=Sanvi")",
         R"(among its "Vs" there is no ChildsName=Sanvi)"},
        {"Translations/French_full.json", R"("V": "Album")", R"("W": "Album")", R"(its text "V" is missing)"},
        {"Translations/French_full.json", R"("N": "French")", R"("N": "English")", R"(it lacks the entry "French")"},
        {"Translations/Arabic_full.json", R"(, "Vs": []})", "}", R"(an entry needs a list "Vs", even an empty one)"},
        {"Scenes/Locations/BathroomTub.json", R"("Hint_WashTub")", R"("Hint_WashTb")",
         R"(there is no text "Hint_WashTb", the closest is "Hint_WashTub")"},
        {"Scenes/Locations/WorkRoom.json", R"("Audio/PlayGlobal")", R"("Audio/PlyGlobal")",
         R"(there is no command "Audio/PlyGlobal", the closest is "Audio/PlayGlobal")"},
        {"Lake/Skipping.json", R"("UIPanel/HideBottomPanel")", R"("UIPanel/HideBotomPanel")",
         R"(there is no game event "UIPanel/HideBotomPanel", the closest is "UIPanel/HideBottomPanel")"},
        {"Scenes/Live2D.json", R"("PropertyChangedHandler", "_name": "ShoesAreLaced")",
         R"("PropertyChangedHandler", "_name": "ShoesAreLaces")",
         R"(no global property "ShoesAreLaces", the closest is "ShoesAreLaced")"},
        {"Scenes/Locations/Bathroom.json", R"("_sceneName": "Bathroom")", R"("_sceneName": "Bath")",
         R"("Bath" must be "Bathroom", as the file is called)"},
        {Rules + "NavigationRules.json", R"("SceneName": "BedroomBed")", R"("SceneName": "BedroomBd")",
         R"("Scenes/Locations/BedroomBd", the closest is "Scenes/Locations/BedroomBed")"},
        {Rules + "ChapterRules.json", "Three Nests", "Four Nests", R"(the player reads "Three Nests")"},
        {"Scenes/Locations/Kitchen.json", R"("activityRule": "GoToCounter")", R"("activityRule": "GoToCountr")",
         R"(the closest is "GoToCounter")"},
    };
    Story story;
    for (const auto& mistake : mistakes) story.Replace(mistake.File, mistake.From, mistake.To);
    const std::vector<std::string> told = story.Check().Mistakes;
    for (const auto& mistake : mistakes)
        if (!mistake.Told.empty())
            EXPECT_THAT(told, Contains(AllOf(testing::StartsWith(mistake.File), HasSubstr(mistake.Told))))
                << mistake.To;
}

TEST(Proofreading, ReadsEachConditionAndMacroToItsEnd) {
    // Without what is told, there is nothing wrong with it.
    const struct {
        std::string Line, Told;
    } lines[] = {
        {"if $Day >= 2 && $Promised || not HasItem(Apple)", ""},
        {"if $Place == Kitchen && $PeriodOfDay Evening", ""},
        {"if Shop HasItem(Apple) || LastActivity HasLabel(Play)", ""},
        {"if $Day = 3", R"("=" is no operator)"},
        {"if $Day is 3", R"("is" is no operator)"},
        {"if $Day => 3", R"("=>" is no operator)"},
        {"if $Day >=1", "needs a blank on each side"},
        {"if $Day>=1", "needs a blank on each side"},
        {"if $Promised and $BoxHung", R"("and" is no operator)"},
        {"if $Promised &&", "a condition is missing"},
        {"if", "a condition is missing"},
        {"if $Promised == yes", R"(Promised is of type bool, and never "yes")"},
        {"if $Promised > true", R"(Promised is of type bool, which ">" cannot compare)"},
        {"if $Day", R"(Day is of type int, and never "true")"},
        {"if $PeriodOfDay == Evenin", R"(PeriodOfDay is never "Evenin", the closest is "Evening")"},
        {"if $Place == Kitchn", R"(no room with the scene "Kitchn", the closest is "Kitchen")"},
        {R"(if $Place == \"Kitchen\")", "leave them out"},
        {"if HasItem(Apple) and $Promised", R"(nothing reads the "and $Promised" behind the ')')"},
        {"if ($Promised)", "conditions stand without brackets"},
        {"if Shp HasItem(Apple)", R"(no inventory "Shp")"},
        {"set $Promised to true", ""},
        {"set $Motion to Excited", ""},
        {"set $Comfort to 0.5", ""},
        {"add Day 1", ""},
        {"play music", ""},
        {"wait 1.5", ""},
        {"set $Promised to 3", R"(Promised is of type bool, which cannot take "3")"},
        {"set $Comfort to 1", R"(Comfort is of type float, which cannot take "1": write 1.0)"},
        {"set $PeriodOfDay to Evenin", R"(which cannot take "Evenin", the closest is "Evening")"},
        {"set $Promised true", R"(as "set $Promised to true")"},
        {"add Promised 1", "Promised is of type bool"},
        {"add bufff Played", "what else can be added is activity, buff"},
        {"fade sideways music", R"("sideways" is none of up, down)"},
        {"fade down musik", R"(only music can fade, not "musik")"},
        {"start actvity Draw", R"("actvity" is none of activity)"},
        {"play sfx", "the name of the sound is missing"},
        {"log eror Word", R"("eror" is none of error, warn, warning, info)"},
        {"achievementSet Bookworm many", R"("many" is no whole number)"},
        {"wait soon", "it needs a number of seconds, 600 at most"},
        {"end if", R"(nothing reads the "if" behind "end")"},
    };
    std::string nodes;
    for (const auto& [line, told] : lines)
        nodes += fmt::format(R"({}{{"title": "Node{}", "colorID": 0, "body": ["<<{}>>", "Hide and seek."{}]}})",
                             nodes.empty() ? "" : ",\n", nodes.size(), line,
                             line.starts_with("if") ? R"(, "<<endif>>")" : "");
    Story story;
    story.Add("Dialogue/Slips.json", "[" + nodes + "]");
    const std::vector<std::string> mistakes = story.Check().Mistakes;
    int line = 0;
    for (const auto& slip : lines) {
        const auto here = testing::StartsWith(fmt::format("Dialogue/Slips.json:{}: ", ++line));
        if (slip.Told.empty()) EXPECT_THAT(mistakes, Not(Contains(here))) << slip.Line;
        else EXPECT_THAT(mistakes, Contains(AllOf(here, HasSubstr(slip.Told)))) << slip.Line;
    }
}

TEST(Proofreading, TellsWhatIsWrongWithRulesTablesAndFilesOfAStory) {
    const std::string events = "Tovrik/Wrenfold/FrameworkRules/GameEventRules.json";
    const struct {
        std::string File, Text, Told;
    } slips[] = {
        {Rules + "DayConfigRules.json", R"("Again": {"$type": "Tovrik.Wrenfold.Model.DayConfig", "Day": 298})",
         "Day298: day 298 is that of Again too"},
        {Rules + "ChapterRules.json", R"("More": {"StartDay": 320, "EndDay": 330, "UserChoices": ["Promised"]})",
         "More: each of its UserChoices needs a text in PositiveChoicesAlone"},
        {events, R"("Bang": {"$type": "Vantor.PlayAudioEvent", "AudioEvent": "SFX/Wrn"})",
         R"(Bang.AudioEvent: there is no sound "SFX/Wrn", the closest is "SFX/Wren")"},
        {events, R"("Away": {"$type": "Vantor.AddSceneEvent", "SceneName": "Kitchn"})",
         R"(Away.SceneName: there is no scene "Kitchn", the closest is "Kitchen")"},
        {"Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json",
         R"("LeftDoorOpen": {"Name": "LeftDorOpen", "Value": false, "Type": "bool"})",
         R"(LeftDoorOpen: its "Name" must be "LeftDoorOpen" again)"},
        {"Dialogue/Slips.json",
         "[{\"title\": \"One\", \"colorID\": 0, \"body\": [\"Narator: A caf\xE9.\", \"Ant: Hello.\"]}]",
         "Slips.json:1: this is not UTF-8"},
        {"Dialogue/Slips.json", "", R"(nobody speaks as "Narator", the closest is "Narrator")"},
        {"Dialogue/Slips.json", "", R"(nobody speaks as "Ant", the closest is "Aunt")"},
        {"dialogue/Story_Day_003.json", R"([{"title": "One", "colorID": 0, "body": ["Hello."]}])",
         "nothing reads it here; it would be read as Dialogue/Story_Day_003.json"},
        {"Translations/German.json", "[]", R"(nothing reads it: LocalisationLanguageRules.json has no "German")"},
        {"ActivityRules.json", "{}",
         "nothing reads it here; it would be read as Tovrik/Wrenfold/WrenfoldRules/ActivityRules.json"},
    };
    Story story;
    for (const auto& slip : slips)
        if (!slip.Text.empty()) story.Add(slip.File, slip.Text);
    story.Replace("Translations/French_full.json", R"(NestsRed_Line_1_Text", "V": ")",
                  R"(NestsRed_Line_1_Text", "V": "Orvel: )");
    story.Add("Scenes/Locations/LivingRoom.json",
              R"({"Name": "Aunt", "Template": "Talk/Speaker", "Set": {":AbstractNamedPanel": {"_name": "Aunt"}}})");
    // The shipped table has two boots here.
    story.Replace("Dialogue/GlobalPrompts.json", "Orvel: %FishedBoot", "Orvel: A boot!");
    const std::vector<std::string> told = story.Check().Mistakes;
    for (const auto& slip : slips)
        EXPECT_THAT(told, Contains(AllOf(testing::StartsWith(slip.File), HasSubstr(slip.Told))));
    EXPECT_THAT(told, Contains(HasSubstr("Orvel: A boot!: the player reads an error instead")));
    EXPECT_THAT(told, Contains(HasSubstr(R"(the player reads "Orvel:" too: a translation names no speaker)")));
}

TEST(Proofreading, TellsOnceForEachNameWhatAnOldCopyLacks) {
    Story story;
    story.Replace("Tovrik/Wrenfold/GlobalProperties/GamePropertyRules.json", R"("ClockWaits": {"Name": "ClockWaits")",
                  R"("ClockWent": {"Name": "ClockWent")");
    story.Replace("Translations/English_full.json", R"("N": "Tale_Page1")", R"("N": "Menu_Motto")");
    story.Replace("Scenes/Locations/LivingRoom.json", R"("_name": "CoveredToys")", R"("_name": "Toys")");
    // "Morning" is a plain word, too.
    story.Replace("Dialogue/Story_Day_002.json", R"("title": "Morning")", R"("title": "Porridge")");
    story.Replace(Rules + "DayConfigRules.json", R"("goto Livingroom", "Value": 1},
        {"Key": "unlock Inside")",
                  R"("unlock Inside")");
    EXPECT_THAT(story.Check().Mistakes,
                testing::IsSupersetOf(
                    {testing::StartsWith(R"(your LivingRoom.json lacks "CoveredToys", which the shipped file has)"),
                     testing::StartsWith(R"(your Story_Day_002.json lacks "Morning", which the shipped file has)"),
                     testing::StartsWith(R"(your GamePropertyRules.json lacks "ClockWaits", which the )"
                                         "shipped file has: needed by Top/Clock.json:"),
                     testing::StartsWith(R"(your English_full.json lacks "Tale_Page1", which the )"
                                         "shipped file has: ")}));
    EXPECT_THAT(story.Check().Mistakes,
                AllOf(testing::SizeIs(5), Contains(HasSubstr(R"(Day002: no "goto" in its Morning)"))));
}

TEST(Proofreading, FoldsWhatRepeats) {
    Story story;
    std::string nodes;
    for (int i = 0; i < 60; ++i)
        nodes +=
            fmt::format("{}{{\"title\": \"{}\", \"colorID\": 0, \"body\": [\"Narator: Hello.\"]}}", i ? ",\n" : "", i);
    story.Add("Dialogue/Slips.json", "[" + nodes + "]");
    EXPECT_THAT(story.Check().Mistakes,
                ElementsAre(HasSubstr(":1: "), HasSubstr(":2: "), HasSubstr(":3: "), "so it is with 57 more"));
}

TEST(Proofreading, LeavesAloneWhatIsMeantSo) {
    Story story;
    // What the author copied from is kept beside it.
    story.Add("old/Dialogue/GlobalPrompts.json", R"([{"title": "One", "colorID": 0, "body": ["Nobody: Hello."]}])");
    story.Add("old/Rooms/Spot.json", R"({"Objects": [{"Name": "Spot", "Template": "Rooms/Gone"}]})");
    // The tables still have the lines that were here.
    const std::string prompts = Story::ReadShipped("Dialogue/GlobalPrompts.json");
    const std::size_t begin = prompts.find(R"({"title": "FishingAtLake")"),
                      end = prompts.find(R"({"title": "Tickled")");
    story.Replace("Dialogue/GlobalPrompts.json", prompts.substr(begin, end - begin),
                  R"({"title": "FishingAtLake ", "colorID": 0, "body": ["<<add Day 0>>", "Orvel: %FishedBoot"]}, )");
    story.Add("Dialogue/Marks.json",
              R"([{"title": "Two", "colorID": 0, "body": ["%FishedBoot That is what %ChildsName found."]}])");
    // Of a first day that the author has written anew.
    story.Add("Tovrik/Wrenfold/FrameworkRules/GameEventRules.json", R"("Story_Day_001@Before": {
        "$type": "Vantor.DialogueGameEvent", "File": "Dialogue/Story_Day_001", "Sequence": "Before"})");
    std::string variants;
    for (const char* boot : {"1", "2"})
        for (const char* child : {"Orvel", "Sanvi"})
            variants += fmt::format(R"({}{{"N": "FishedBoot=FishedBoot_{}|ChildsName={}", "V": "Found."}})",
                                    variants.empty() ? "" : ", ", boot, child);
    for (const char* language : {"English", "French", "Arabic"})
        story.Replace(fmt::format("Translations/{}_full.json", language), "[\n",
                      "[\n{\"N\": \"Marks_Two_Line_0_Text\", \"V\": \"\", \"Vs\": [" + variants + "]},\n");
    // The day begins in a room all the same.
    story.Add(Rules + "GlobalEventMacroRules.json", R"("Utility/RollCalendar": {"Macros": ["goto Livingroom"]})");
    const std::string days = Rules + "DayConfigRules.json", day = R"("Noon": [
        {"Key": ")";
    story.Replace(days, day + "goto Livingroom", day + "#Utility/RollCalendar");
    EXPECT_THAT(story.Check().Mistakes, testing::IsEmpty());
}

TEST(Proofreading, PassesOverTheScriptOfADayThatTheStoryDoesNotHave) {
    Story story;
    const std::string days = Rules + "DayConfigRules.json", text = Story::ReadShipped(days);
    story.Replace(days, text.substr(text.find(",\n  \"Day298\"")), "}");
    story.Replace(Rules + "MailNotificationRules.json", "SpringMail", "MyMail");
    EXPECT_THAT(story.Check().Mistakes, testing::Each(testing::Not(HasSubstr("SpringMail"))));
}

TEST(Proofreading, LeavesAloneWhatIsUnusualButWorks) {
    const std::string loft = "Scenes/Locations/Loft.json";
    Story story;
    story.AddExamplesOfDocuments();
    story.Replace(loft, R"("activityRule": "GoToLivingroom")", R"("activityRule": "GoToLoft")");
    story.Replace("Dialogue/Story_Day_003.json", R"("<<add buff Played>>")",
                  R"("<<goto Loft>>", "Orvel: Dusty.", "<<GoTo Livingroom>>")");
    story.Replace(Rules + "DayConfigRules.json", "spawn LoftScarf", "Spawn LoftScarf");
    story.Replace(Rules + "DayConfigRules.json", R"("PutOutLamp", "Value": 7)", R"("PutOutLamp", "Value": 6)");
    // The hatch is in the living room, and the child stands behind the scarf.
    story.Replace(Rules + "ActivityRules.json", R"("Navigation": "Loft"})",
                  R"("Navigation": "Loft", "Restrictions": ["NavigationIsInLivingroom"]})");
    story.Replace(loft, R"("AnchoredPosition": [150, -330], )", "");
    // What lies beside the story: a copy of a room, and what an editor keeps.
    story.Add("Scenes/Locations/Kitchen (copy).json", Story::ReadShipped("Scenes/Locations/Kitchen.json"));
    story.Add(".editor/settings.json", "// Mine");
    EXPECT_THAT(story.Check().Mistakes, testing::IsEmpty());
}

TEST(Proofreading, FindsLinksThatNeverComeToAnEnd) {
    Story story;
    // An answer may well lead back to its question.
    story.Replace("Dialogue/Story_Day_001.json", "|NestsYellow]]", "|Nests]]");
    story.Replace("Dialogue/Story_Day_001.json", "[\n", R"([
{"title": "One", "colorID": 0, "body": ["[[Two]]"]},
{"title": "Two", "colorID": 0, "body": ["Narrator: Round.", "[[One]]"]},
{"title": "Asked", "colorID": 0, "body": ["[[Again.|Asked]]", "[[Enough.|Nests]]"]},
)");
    const auto report = story.Check();
    EXPECT_THAT(report.Mistakes,
                ElementsAre("Dialogue/Story_Day_001.json: the links of these nodes only go round, and never come to an "
                            "end: One, Two"));
    EXPECT_THAT(report.Hints, ElementsAre(HasSubstr("Not in French: 3"), HasSubstr("Not in Arabic: 3")));
}

TEST(Proofreading, StopsAtAFileThatCannotBeRead) {
    Story story;
    story.Replace(Rules + "GameItemRules.json", R"("Price": 2,)", R"("Price": 2)");
    story.Replace("Scenes/Locations/Kitchen.json", R"({"Objects": [)", R"({"Objects": [,)");
    EXPECT_THAT(story.Check().Mistakes,
                ElementsAre("Scenes/Locations/Kitchen.json:1: a value is missing here, there is ','",
                            HasSubstr("GameItemRules.json:4: ',' or '}' is missing here")));
}

TEST(Documents, ShowAStoryWithoutAMistakeThatCanBePlayed) {
    Story story;
    story.AddExamplesOfDocuments();
    EXPECT_THAT(story.Check().Mistakes, testing::IsEmpty());

    ShippedGame game({.Content = story.Folder()});
    ASSERT_TRUE(game.NewGame(3));
    EXPECT_EQ(game.Play("talk 2\ntap ToLoft\nuntil $Place == Loft\ntap OnTheFloor/Forage/PickUp\nuntil HasItem(Scarf)\n"
                        "until $TimeIsFree"),
              "");
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(Documents, TellWhatEachRestrictionAsksFor) {
    std::ifstream file(PROJECT_FOLDER "/docs/story.md");
    const std::string document(std::istreambuf_iterator<char>(file), {});
    for (const std::string& restriction : Vantor::ActivityService::RestrictionNames())
        EXPECT_THAT(document, HasSubstr("`" + restriction + "`"));
}

TEST(FurtherContent, IsToldInTheLogWithTheRulesAndTextsThatItLacks) {
    TemporaryFolder story;
    story.Write("Pictures/Loft.svg", "<svg/>");
    story.Write(Rules + "DaySkipperRules.json", R"({"ToTheGale": {}})");
    story.Write("Translations/French_full.json", R"([{"N": "French", "V": "French", "Vs": []}])");
    Stage stage({.ContentRoots = {story.Path, Shipped}});
    Tovrik::Wrenfold::TellOfFurtherContent();
    EXPECT_THAT(stage.App.Log.Entries().back().Text, HasSubstr("2 in the place of shipped ones, 1 new"));
    EXPECT_THAT(stage.Warnings(),
                testing::UnorderedElementsAre(HasSubstr("lacks 2 of its rules: ToMidwinter"),
                                              testing::ContainsRegex("lacks [0-9]+ of its texts: .* and [0-9]+ more")));
}

}  // namespace
