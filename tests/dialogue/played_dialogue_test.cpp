#include "engine/input/input.h"
#include "engine/resources/resources.h"
#include "framework/core/game.h"
#include "game/screens/notifications/mail_modal_panel.h"
#include "tests/dialogue/talk.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

namespace Vantor {
namespace {

struct PlayedDialogue : testing::Test, ShippedGame {
    /// The first line of a new game, once it is whole.
    std::string Begin() {
        EXPECT_TRUE(NewGame());
        EXPECT_TRUE(RunUntil([] { return !Line().empty(); }));
        Stage::Run(4);
        return Line();
    }
    static std::string Line() { return Game::Find<DialogueImplementation>()->Text()->Text(); }
    void Tap(const Engine::Component& element) {
        for (auto what : {Engine::InputEvent::Kind::PointerDown, Engine::InputEvent::Kind::PointerUp})
            Engine::RunState<Engine::Input>().Feed({what, Talk::MiddleOf(element)});
        Stage::Run(0.3);
    }
};

TEST_F(PlayedDialogue, PressesInTheMenuOrOnALetterLeaveTheLineAlone) {
    const std::string first = Begin();
    const auto menu = Game::Find<AbstractNamedPanel>("QuitPanel_2");
    const Engine::Label& speech = *Game::Find<DialogueImplementation>()->Text();
    Tap(*menu->Transform()->Parent()->Children().front());
    ASSERT_TRUE(menu->TargetState()) << "the cog opens it";
    Tap(speech);
    EXPECT_EQ(Line(), first);

    menu->DisableInstant();
    const auto letters = Game::Find<Tovrik::Wrenfold::Model::MailModalPanel>("MailPanel");
    letters->QueueNotification("Mail", "GaleMail");
    ASSERT_TRUE(RunUntil([&] { return letters->IsOpen(); }));
    Tap(*letters->ContextualText());
    EXPECT_EQ(Line(), first);

    letters->CloseMailInstant();
    Stage::Run(0.3);
    Tap(speech);
    EXPECT_NE(Line(), first);
}

TEST_F(PlayedDialogue, AGameAfterOneThatWasLeftInALineBeginsAfresh) {
    const std::string first = Begin();
    Tap(*Game::Find<DialogueImplementation>()->Text());
    ASSERT_TRUE(BackToMenu());
    EXPECT_FALSE(DialogueService::Instance()->IsActive());

    EXPECT_EQ(Begin(), first);
    EXPECT_TRUE(Talk::IsShown("DialoguePanel"));
    EXPECT_EQ(DialogueService::Instance()->Restrictions().size(), 7u);
    EXPECT_THAT(Errors(), testing::IsEmpty());
}

TEST(PlayedScript, GoesToARoomAndIsAnsweredThere) {
    TemporaryFolder content;
    content.Write("Scenes/Locations/Lake.json",
                  R"({"Objects": [{"Name": "Scene", "Components": [{"$type": "TemporarySceneRoot"}],
        "Children": [{"Name": "Lake", "Template": "Rooms/Room", "Children": [{"Name": "Duck", "Template": "Talk/Speaker",
          "Set": {":CanvasGroup": {"Alpha": 0}, ":AbstractNamedPanel": {"_name": "Duck", "_startDisabled": true}}}]}]}]})");
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    ASSERT_TRUE(game.RunUntil([] { return DialogueService::Instance()->CanRunImmediately(); }));
    const auto visit = std::make_shared<DialogueGameEvent>();
    visit->Name("Pond@Visit");
    visit->File("Dialogue/Pond");
    visit->Sequence("Visit");
    visit->Text(std::make_shared<Engine::TextAsset>(
        "Pond", R"([{"title": "Visit", "body": ["<<goto Lake>>", "Duck: Quack."]}])"));
    DialogueService::Instance()->Run(visit);
    game.Run(2, 0.01);
    EXPECT_TRUE(Talk::IsShown("Duck"));
    EXPECT_FALSE(Talk::IsShown("SpeechBubble"));
}

TEST(PlayWord, TalkGivesUpAtAQuestionThatComesBack) {
    for (auto [body, error] : {std::pair("Again?\n[[Yes.|A]]\n[[No.|A]]", "the same question comes again"),
                               {"Again?\n[[Yes.|A]]", "it goes on after"}}) {
        Talk talk;
        talk.Presenter->SetTextDelaySettings(0, 0, true);
        talk.QueueBody(body);
        EXPECT_THAT(talk.Stage::Play("talk 2 1"), testing::HasSubstr(error));
    }
}

}  // namespace
}  // namespace Vantor
