#include "dialogue/panels/option_button.h"
#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "engine/scenes/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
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

/// A room in which somebody else has a bubble: the panel "Wren" in the panel "Room".
Engine::Ref<Engine::Canvas> AddYard(Talk& talk) {
    const auto yard = Engine::Instantiate(Engine::LoadTemplate("Yard"))->GetComponent<Engine::Canvas>();
    talk.Frame();
    return yard;
}

TEST(Speakers, InARoomAreLedOnUnlessSomethingLiesOverTheTalk) {
    constexpr int None = -1;
    struct Case {
        const char* Speaker;
        /// Of the room, and of a sheet that fills the screen.
        int Room, Sheet;
        bool GoesOn;
    };
    for (const auto& [speaker, room, sheet, goesOn] : std::vector<Case>{{"Wren", 0, None, true},
                                                                        {"Wren", 2, None, true},
                                                                        {"Wren", 50, None, true},
                                                                        {"Wren", 0, 1, true},
                                                                        {"Wren", 0, 30, false},
                                                                        {"Wren", 50, 30, true},
                                                                        {"Wren", 50, 70, false},
                                                                        {"Orvel", 0, 1, true},
                                                                        {"Orvel", 50, None, false},
                                                                        {"Orvel", 0, 30, false},
                                                                        {"Narrator", 0, 30, false}})
        for (const bool isSeenByCamera : {false, true}) {
            SCOPED_TRACE(testing::Message() << speaker << " in " << room << " below " << sheet << isSeenByCamera);
            Talk talk;
            const auto yard = AddYard(talk);
            yard->SortingOrder(room);
            // A wall, as every room has.
            Engine::SceneObject::CreateRect("Wall", yard->Transform())
                ->AddComponent<Engine::Image>()
                ->RectTransform()
                ->Size({512, 1024});
            if (isSeenByCamera) {
                yard->WorldCamera(talk.Add<Engine::Camera>());
                yard->RenderMode(Engine::RenderMode::Camera);
            }
            if (sheet != None) {
                const auto over = Engine::SceneObject::CreateRect("Sheet")->AddComponent<Engine::Canvas>();
                over->SortingOrder(sheet);
                Engine::SceneObject::CreateRect("Paper", over->Transform())
                    ->AddComponent<Engine::Image>()
                    ->RectTransform()
                    ->Size({512, 1024});
            }
            // What lies on the screen itself is always in front of what a camera sees.
            const bool isCovered = isSeenByCamera ? sheet > 2 : !goesOn;
            talk.QueueBody(std::string(speaker) + ": One");
            EXPECT_EQ(talk.Play({}, 100).back(), isCovered ? "LOCKED" : "One");
            if (isCovered) continue;
            talk.QueueBody(std::string(speaker) + ": Two");
            talk.Run(1);
            StrikeSpace(talk);
            StrikeSpace(talk);
            EXPECT_FALSE(talk.Service->IsActive());
        }
}

using HappensToRoom = void (*)(const Engine::Ref<AbstractNamedPanel>& room);
const HappensToRoom isLeft = [](const auto&room) { room->DisableInstant(); },
                    isTakenAway = [](const auto&room) { Engine::Destroy(room->GameObject()); };

TEST(Speakers, LeaveTheirLineToTheBubbleWhenTheyCannotBeSeen) {
    for (const HappensToRoom& happens : {isLeft, isTakenAway}) {
        Talk talk;
        AddYard(talk);
        const auto room = Game::Find<AbstractNamedPanel>("Room");
        talk.QueueBody("Wren: " + FortyLetters + "\nAnd on\nWren: Here?");
        ASSERT_TRUE(talk.RunToLine());
        EXPECT_TRUE(Talk::IsShown("Wren"));
        talk.Run(0.6);
        happens(room);
        talk.Run(0.3);
        EXPECT_TRUE(Talk::IsShown("SpeechBubble"));
        EXPECT_EQ(talk.Line().Text(), FortyLetters);
        EXPECT_NEAR(talk.Line().MaxVisibleCharacters(), 30, 3) << "it goes on where it was";
        EXPECT_THAT(talk.Errors(), testing::IsEmpty());

        EXPECT_EQ(talk.Play(), (Texts{"And on", "Here?"}));
        EXPECT_EQ(talk.Errors().size(), happens == isLeft ? 1u : 0u) << "a name without a panel is the child's";
    }
}

TEST(Speakers, TakeWithThemWhatHasBeenRead) {
    for (const HappensToRoom& happens : {isLeft, isTakenAway})
        for (const char* rest : {"And on", "-> Yes\n-> No"}) {
            Talk talk;
            AddYard(talk);
            talk.QueueBody("Wren: Bye\n<<wait 2>>\n" + std::string(rest));
            ASSERT_TRUE(talk.RunToLine());
            talk.Run(1);
            talk.Tap();
            happens(Game::Find<AbstractNamedPanel>("Room"));
            talk.Run(1);
            EXPECT_FALSE(Talk::IsShown("SpeechBubble"));
            talk.Run(2);
            EXPECT_TRUE(Talk::IsShown("SpeechBubble"));
            EXPECT_EQ(talk.Line().Text(), rest == std::string("And on") ? "And on" : "Bye");
            EXPECT_THAT(talk.Errors(), testing::IsEmpty());
        }
}

TEST(Speakers, AppearWithTheRoomThatTheTalkGoesTo) {
    Talk talk;
    AddYard(talk);
    const auto room = Game::Find<AbstractNamedPanel>("Room");
    room->DisableInstant();
    talk.QueueBody("Hi\nWren: Here");
    ASSERT_TRUE(talk.RunToLine());
    talk.Presenter->SetTextDelaySettings(0, 0, true);
    talk.Run(2);
    talk.Tap();
    room->Enable();
    talk.Run(0.5);
    EXPECT_EQ(talk.Line().Text(), "Here");
    EXPECT_TRUE(Talk::IsShown("Wren"));
    EXPECT_THAT(talk.Errors(), testing::IsEmpty());
}

TEST(Lines, SayTheSameInEveryLanguage) {
    Talk talk;
    talk.Presenter->SetTextDelaySettings(0, 0, true);
    talk.QueueBody("%Weather\n-> %Weather\n-> No");
    talk.Run(0.5);
    const auto change = [&](auto text) {
        const std::string before = text();
        for (const char* language : {"French", "English"}) {
            LocalisationService::Instance()->ChangeLanguagePrebuilt(language);
            EXPECT_EQ(text(), before);
        }
    };
    change([&] { return talk.Line().Text(); });
    ASSERT_TRUE(talk.RunToChoice());
    change([&] { return talk.Answers().front()->TextBox()->Text(); });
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
