#include "dialogue/panels/option_button.h"
#include "engine/input/input.h"
#include "framework/core/game.h"
#include "presentation/localisation/localisation_service.h"
#include "tests/dialogue/talk.h"

namespace Vantor {
namespace {

using Engine::Label;

const std::string FortyLetters(40, 'a');

void StrikeSpace(Talk& talk) {
    for (auto what : {Engine::InputEvent::Kind::KeyDown, Engine::InputEvent::Kind::KeyUp})
        Engine::RunState<Engine::Input>().Feed({.What = what, .Key = Engine::Key::Space});
    talk.Run(0.2);
}

TEST(Typewriter, APressHurriesTheLineAndTheNextOneClosesIt) {
    const std::function<void(Talk&)> presses[] = {[](Talk& talk) { talk.Tap(); }, StrikeSpace};
    Talk talk;
    for (const auto& press : presses) {
        talk.QueueBody(FortyLetters);
        ASSERT_TRUE(talk.RunToLine());
        talk.Run(0.4);
        EXPECT_EQ(talk.Line().MaxVisibleCharacters(), 13);
        EXPECT_EQ(talk.Line().Text(), FortyLetters) << "whole from the start, so that nothing moves";
        press(talk);
        EXPECT_EQ(talk.Line().MaxVisibleCharacters(), 26);
        talk.Run(5);
        EXPECT_EQ(talk.Line().MaxVisibleCharacters(), Label::All);
        EXPECT_TRUE(talk.Service->IsActive());
        press(talk);
        EXPECT_FALSE(talk.Service->IsActive());
    }
}

TEST(Typewriter, ThePressThatShowsAllDoesNotCloseTheLine) {
    Talk talk;
    talk.Presenter->SetTextDelaySettings(1, 1, true);
    talk.QueueBody(FortyLetters);
    ASSERT_TRUE(talk.RunToLine());
    talk.Tap();
    EXPECT_EQ(talk.Line().MaxVisibleCharacters(), Label::All);
    EXPECT_TRUE(talk.Service->IsActive());
}

TEST(Typewriter, WithoutADelayTheLineIsWholeAndSkipAfterClosesItOnce) {
    Talk talk;
    talk.Presenter->SetTextDelaySettings(0, 0, false);
    talk.Presenter->SkipAfter(2);
    talk.QueueBody("One\nTwo");
    talk.Run(1.9);
    EXPECT_EQ(talk.Line().Text(), "One");
    EXPECT_EQ(talk.Line().MaxVisibleCharacters(), Label::All);
    talk.Run(9);
    EXPECT_EQ(talk.Line().Text(), "Two");
    EXPECT_TRUE(talk.Service->IsActive());
}

TEST(Speakers, OnlyTheOneWhoSpeaksIsShown) {
    Talk talk;
    EXPECT_FALSE(Talk::IsShown("SpeechBubble") || Talk::IsShown("Narrator"));
    talk.Presenter->SetTextDelaySettings(0, 0, false);
    talk.Queue("[" + Talk::Node("A", "Narrator: a\n[[B]]") + "," + Talk::Node("B", "b\nOrvel: c\nMum: d\nNarrator: e") +
               "]");
    talk.QueueBody("f");
    for (const auto& [text, isNarrated] :
         {std::pair("a", true), {"b", true}, {"c", false}, {"d", false}, {"e", true}, {"f", false}}) {
        talk.Run(0.6);
        EXPECT_EQ(talk.Line().Text(), text);
        EXPECT_TRUE(talk.Line().ActiveAndEnabled()) << text;
        EXPECT_EQ(Talk::IsShown("Narrator"), isNarrated) << text;
        EXPECT_EQ(Talk::IsShown("SpeechBubble"), !isNarrated) << text;
        talk.Tap();
    }
}

TEST(Answers, FollowTheLanguageWhileTheyAreShown) {
    Talk talk;
    talk.QueueBody("Tea?\n-> Yes\n-> No");
    ASSERT_TRUE(talk.RunToChoice());
    LocalisationService::Instance()->Language("Arabic");
    LocalisationService::Instance()->OnTranslationLoaded(
        {{"Test_A_Line_0_Text", "شاي؟"}, {"Test_A_Line_2_Text", "لا"}});
    const Label& answer = *talk.Answers().at(1)->TextBox();
    EXPECT_EQ(talk.Line().Text() + answer.Text(), "شاي؟لا");
    EXPECT_TRUE(talk.Line().RightToLeft() && answer.RightToLeft());

    LocalisationService::Instance()->ChangeLanguagePrebuilt("English");
    EXPECT_FALSE(talk.Line().RightToLeft() || answer.RightToLeft());
}

TEST(Answers, TheSpaceKeyDoesNotPickTheOneThatWasTappedLastTime) {
    Talk talk;
    talk.QueueBody("-> a\n-> b\nWell?\n-> c\n-> d");
    ASSERT_TRUE(talk.RunToChoice());
    talk.Tap(Talk::MiddleOf(*talk.Answers().at(1)));
    for (int strokes = 0; strokes < 8; ++strokes) StrikeSpace(talk);
    EXPECT_THAT(talk.Answers(), testing::SizeIs(2));
}

TEST(Answers, AnIndexWithoutAnOptionTakesTheLast) {
    Talk talk;
    for (int index : {2, -7}) {
        talk.QueueBody("-> a\n A\n-> b\n B");
        ASSERT_TRUE(talk.RunToChoice());
        talk.Service->SelectedOption(3);
        talk.Frame();
        EXPECT_THAT(talk.Answers(), testing::SizeIs(2)) << "beyond the most it is ignored";
        talk.Service->SelectedOption(index);
        ASSERT_TRUE(talk.RunToLine());
        EXPECT_EQ(talk.Line().Text(), "B");
        talk.Play();
    }
}

TEST(Commands, DotsShowWhileAMacroWaits) {
    Talk talk;
    bool isBusy = true;
    talk.Service->Settings().MacroSettings.AddMacroExecutor(std::make_shared<WaitForExecutor>(
        "knock", [](const MacroTokens&) { GlobalProperties::Add("Trust", 1); },
        [&](const MacroTokens&) { return isBusy; }, 1, false));
    talk.QueueBody("<<KNOCK>>");
    talk.Run(0.5);
    EXPECT_EQ(talk.Presenter->WaitingText()->Text(), "..");
    EXPECT_TRUE(WaitForExecutor::IsWaiting());
    EXPECT_EQ(GlobalProperties::Get<int>("Trust"), 0);
    isBusy = false;
    talk.Run(0.2);
    EXPECT_EQ(GlobalProperties::Get<int>("Trust"), 1);
    EXPECT_EQ(talk.Presenter->WaitingText()->Text(), "");
    EXPECT_FALSE(WaitForExecutor::IsWaiting() || talk.Service->IsActive());
}

TEST(Commands, TellCallsOnlyWhatScenesCanWire) {
    Talk talk;
    const auto sign = Engine::SceneObject::CreateRect("Sign")->AddComponent<Label>();
    talk.QueueBody("<<tell Sign to Text Open>>\n<<tell Sign FontSize 3>>\n<<tell Sign>>\n<<tell>>");
    talk.Play();
    EXPECT_EQ(sign->Text(), "Open");
    EXPECT_NE(sign->FontSize(), 3);
}

TEST(OptionButton, OnlyTheFirstTouchCounts) {
    Talk talk;
    std::vector<Engine::Ref<Tovrik::Wrenfold::OptionButton>> buttons;
    for (int index : {1, 2}) {
        buttons.push_back(talk.Add<Tovrik::Wrenfold::OptionButton>());
        buttons.back()->index = index;
        buttons.back()->dialogue = Dialogue::Instance();
    }
    for (const auto& button : buttons) button->PointerWentDown({});
    EXPECT_EQ(Dialogue::Instance()->currentOption(), 1);
}

}  // namespace
}  // namespace Vantor
