#include <gmock/gmock.h>

#include "engine/scenes/template.h"
#include "engine/services/analytics.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/day/summary/chapter_summary_panel.h"
#include "game/day/time/chapter.h"
#include "game/day/time/game_time_service.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/game/day/story_rules.h"
#include "tests/shipped_game.h"

using testing::ElementsAre;
using testing::HasSubstr;
using Tovrik::Wrenfold::GameManager;
using Vantor::GameEventService;
using Vantor::GlobalProperties;

namespace {

/// The shipped events and some more.
struct MoreEvents : TemporaryFolder {
    explicit MoreEvents(const std::string& members) {
        const std::string name = "Tovrik/Wrenfold/FrameworkRules/GameEventRules.json";
        std::ifstream shipped(PROJECT_FOLDER "/content/" + name);
        std::string text(std::istreambuf_iterator<char>(shipped), {});
        Write(name, text.insert(text.find('{') + 1, members + ","));
    }
};

}  // namespace

TEST(DayEvents, ATimeEventMovesTheClockOnlyToAUnitThatExists) {
    const MoreEvents events(R"(
        "Dusk": {"$type": "Tovrik.Wrenfold.Model.TimeEvent", "MajorPeriod": "Evening", "MinorPeriod": 1},
        "TooLate": {"$type": "Tovrik.Wrenfold.Model.TimeEvent", "MajorPeriod": "Noon", "MinorPeriod": 3})");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewQuietGame());
    EXPECT_EQ(TimesFired("GlobalEvent/Time/Afternoon"), 1) << "the story's first period begins too";
    GameEventService::Fire("Dusk", nullptr);
    GameEventService::Fire("TooLate", nullptr);
    EXPECT_THAT(Vantor::GameTimeService::Instance()->GameTimeString(), HasSubstr("(Evening.1)"));
    EXPECT_EQ(Vantor::ActivityService::Instance()->GetNextMandatoryActivity(), "GoToBedroom");
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("'3' is outside the bounds")));
}

TEST(DayEvents, AScriptCanFireWhatIsDelayedAndAimed) {
    const MoreEvents events(R"("Echo": {"$type": "Vantor.Events.GameEvent", "Targetting": "Camera", "Delay": 0.5})");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewQuietGame());
    EXPECT_EQ(game.Play("fire Echo\nwait 1"), "");
    EXPECT_EQ(TimesFired("Echo"), 1);
}

TEST(DayEvents, AMailEventRunsTheNodeOfItsPropertyAndStaysAmongTheScripts) {
    const MoreEvents events(R"("Post": {"$type": "Tovrik.Wrenfold.Model.ReadMailGameEvent"})");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewQuietGame());
    for (const char* mail : {"NoMail", "Start@Missing", "Start@../../tests/content/Gallery/Ball"}) {
        GlobalProperties::Set("NextMailToRead", mail);
        GameEventService::Fire("Post", nullptr);
        EXPECT_EQ(TimesFired("Post") + TimesFired("UIPanel/EnableWindowBlocker"), 0) << mail;
    }
    GlobalProperties::Set("NextMailToRead", " Bag @ Story_Day_001 ");
    GameEventService::Fire("Post", nullptr);
    EXPECT_EQ(game.Play("until text both straps\ntalk\nwait 1"), "");
    EXPECT_EQ(TimesFired("UIPanel/ShowBottomPanel"), TimesFired("UIPanel/HideBottomPanel")) << "the doors are back";
}

TEST(DayEvents, ADialogueThatCannotRunIsLeftOutAndOneOfAnotherNameIsDoneWhenItEnds) {
    const MoreEvents events(R"(
        "Lost@Node": {"$type": "Vantor.DialogueGameEvent", "File": "Dialogue/Lost", "Sequence": "Node"},
        "Bare@Node": {"$type": "Vantor.DialogueGameEvent"},
        "My@Nests": {"$type": "Vantor.DialogueGameEvent", "File": "Dialogue/Story_Day_001", "Sequence": "Nests"})");
    const std::vector<std::string> entries = {"goto Livingroom", "#Lost@Node", "#Bare@Node", "#My@Nests", "WatchWren"};
    events.Write("Tovrik/Wrenfold/WrenfoldRules/DayConfigRules.json",
                 "{" + StoryRules::Day(1, {{"Morning", entries}}) + "}");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewGame());
    EXPECT_EQ(game.Play("wait 1\ntalk\nwait 1"), "");
    EXPECT_EQ(Vantor::ActivityService::Instance()->GetCurrentMandatoryActivity(), "WatchWren");
    for (const char* silent : {"Event Lost@Node", "Event Bare@Node"})
        EXPECT_THAT(game.Errors(), testing::Contains(HasSubstr(silent)));
}

TEST(DayEvents, ASceneEventTellsTheGameOfItsPlace) {
    const MoreEvents events(
        R"("Upstairs": {"$type": "Tovrik.Wrenfold.Model.ChangeSceneEvent", "SceneName": "BedroomBed"})");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(1);
    GameEventService::Fire("Upstairs", nullptr);
    EXPECT_EQ(GlobalProperties::Get<std::string>("Place"), "BedroomBed");
}

TEST(DayEvents, AnAddedSceneBecomesThePlace) {
    for (const char* type : {"Tovrik.Wrenfold.Model.SwitchSceneEvent", "Vantor.Events.ScreenEvent"}) {
        const MoreEvents events(fmt::format(R"("Up": {{"$type": "{}", "SceneName": "Attic"}})", type));
        events.Write("Scenes/Attic.json", R"({"Objects": [{"Name": "Attic"}]})");
        ShippedGame game({events.Path});
        ASSERT_TRUE(game.NewQuietGame());
        game.Run(1);
        GameEventService::Fire("Up", nullptr);
        EXPECT_EQ(game.Play("until $Place == Attic"), "") << type;
    }
}

TEST(GameManager, APromptIsTodaysBeforeItIsAGlobalOne) {
    const MoreEvents events(R"("Story_Day_002@Bath": {"$type": "Vantor.Events.GameEvent"},
                               "GlobalPrompts@Bath": {"$type": "Vantor.Events.GameEvent"},
                               "RemasterDialogue@Bath": {"$type": "Vantor.Events.GameEvent"})");
    ShippedGame game({events.Path});
    ASSERT_TRUE(game.NewQuietGame());
    EXPECT_TRUE(GameManager::Instance()->TryRunPrompt("Bath", false));
    GlobalProperties::Set("Day", 2);
    EXPECT_TRUE(GameManager::Instance()->TryRunPrompt("Bath", true));
    EXPECT_FALSE(GameManager::Instance()->TryRunPrompt("Shower", true));
    EXPECT_THAT((std::array{TimesFired("Story_Day_002@Bath"), TimesFired("GlobalPrompts@Bath"),
                            TimesFired("RemasterDialogue@Bath")}),
                ElementsAre(1, 1, 0));
}

TEST(ChapterSummary, ItsFormsAppendTheirAnswersToTheAnalytics) {
    const TemporaryFolder content, data;
    content.Write("Forms.json", R"({"Objects": [{"Name": "Forms", "Template": "UI/Canvas", "Components": [
        {"$type": "CanvasGroup"},
        {"$type": "ChapterSummaryPanel", "_feedbackPanel": "./Questions", "_userInputFeedbackPanel": "./Free"}],
      "Children": [
        {"Name": "Questions", "Children": [{"Template": "UI/Question"}], "Components": [{"$type": "CanvasGroup"},
          {"$type": "Button"}, {"$type": "FeedbackPanel", "_button": ".", "_gridObject": "."}]},
        {"Name": "Free", "Components": [{"$type": "CanvasGroup"}, {"$type": "Button"}, {"$type": "TextInput"},
          {"$type": "UserInputFeedbackPanel", "_button": ".", "_inputField": "."}]}]}]})");
    ShippedGame game({content.Path, data.Path});
    const auto forms = Engine::Instantiate(Engine::LoadTemplate("Forms"));
    const auto questions = forms->GetComponentInChildren<FeedbackPanel>();
    const auto free = forms->GetComponentInChildren<UserInputFeedbackPanel>();
    const auto summary = forms->GetComponent<ChapterSummaryPanel>();
    // More questions than rows, and fewer labels than questions.
    const auto chapter = Tovrik::Wrenfold::Model::Chapter::Create("Test", 1, "", 1, 2, {}, {}, {}, {}, {}, {},
                                                                  {"Fun?", "Sad?"}, {"Very", "Very"}, {});
    game.Run(3);

    summary->PopulateChapterQuestions(*chapter);
    questions->Rows<FeedbackQuestion>().at(0)->Slider()->Value(0.25f);
    questions->Button()->OnClick();
    const Engine::TaskHandle form = Vantor::Game::Instance()->StartTask(summary->EnableUserFeedbackForm(chapter));
    free->InputField()->Text("More \"wrens\"");
    free->Button()->OnClick();
    game.Frame();
    EXPECT_FALSE(form.Running());
    EXPECT_EQ(data.Read(Engine::Analytics::Filename), R"({"Event":"TestEnd","Values":{"Fun?":2}}
{"Event":"TestFeedbackText","Values":{"Text":"More \"wrens\""}}
)");
}

TEST(ChapterSummary, AnOpenPageFollowsTheLanguage) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(1.5);
    const auto page = Engine::FindComponent<ChapterSummaryPanel>(Engine::Search::WithInactive);
    const auto chapter = Tovrik::Wrenfold::Model::Chapter::OfDay(1);
    const Engine::TaskHandle end = Vantor::Game::Instance()->StartTask(page->RunChapterEndSequence(chapter, false));
    const auto textsIn = [&](const std::string& language) {
        Vantor::LocalisationService::Instance()->ChangeLanguageFull(language);
        game.Run(1.5);
        std::vector<std::string> texts;
        for (const auto& label : page->GameObject()->GetComponentsInChildren<Engine::Label>())
            texts.push_back(label->Text());
        return texts;
    };
    const std::vector<std::string> english = textsIn("English"), french = textsIn("French");
    ASSERT_EQ(english.size(), french.size());
    EXPECT_GT(english.size(), 6u);
    for (std::size_t i = 0; i < english.size(); ++i) EXPECT_NE(english[i], french[i]);
    EXPECT_EQ(textsIn("English"), english);
    EXPECT_TRUE(end.Running());
}

TEST(DayEvents, MailIsDoneWithAlsoWhenTheChildSpeaksAsItsLetterIsClosed) {
    const StoryRules story(
        {{"DayConfig",
          "{" + StoryRules::Day(1, {{"Morning", {"goto Livingroom", "ReadMail GaleMail", "WatchWren", "Bake"}}}) +
              "}"}});
    ShippedGame game({story.Path, {}});
    ASSERT_TRUE(game.NewGame());
    EXPECT_EQ(game.Play("tap Post\nuntil text Wind coming\nprompt Tickled\nwait 0.2\ntap Letter/Close\n"
                        "until $HasUnreadMail == false\nremove activity Bake\ntalk\nwait 1"),
              "");
    EXPECT_FALSE(GlobalProperties::Get<bool>("HasUnreadMail")) << "the list has changed meanwhile";
    EXPECT_EQ(Vantor::ActivityService::Instance()->GetCurrentMandatoryActivity(), "WatchWren");
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}
