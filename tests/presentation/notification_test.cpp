#include "presentation/notifications/notification.h"

#include <gmock/gmock.h>

#include "presentation/notifications/notification_config.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using namespace Vantor::Notifications;
using testing::ElementsAre;
using testing::HasSubstr;

namespace NotificationTest {

class Board : public AbstractModalPanel {
  public:
    void Set(UIBehaviourType type) {
        _name = "TestBoard";
        _transitionType = type;
        _transitionSpeed = 4;
        _startDisabled = true;
    }

    std::vector<std::string> Shown;
};

/// Stays for a second ("Long" for two), or until it is asked to go.
class PinNotification : public AbstractNotification<Board> {
  public:
    Engine::Task ShowNotification(Engine::Ref<Board> board, std::string ruleName, OnComplete onComplete,
                                  Token token) override {
        if (ruleName == "Torn") throw std::runtime_error("torn");
        board->Shown.push_back(ruleName);
        for (int frame = 0; frame < (ruleName == "Long" ? 20 : 10); ++frame) {
            if (token->IsRequestingCancellation()) co_return token->Cancel();
            co_await Engine::NextFrame();
        }
        onComplete(shared_from_this());
    }
};

class ModalPanels : public testing::TestWithParam<UIBehaviourType> {
  protected:
    ModalPanels() {
        Engine::Register<PinNotification>();
        content.Write("Tovrik/Wrenfold/FrameworkRules/NotificationConfigRules.json", R"({
            "PinNotification": {"$type": "NotificationTest.PinNotification", "Priority": 1},
            "NewsNotification": {"$type": "NotificationTest.PinNotification", "Priority": 3},
            "AlarmNotification": {"$type": "NotificationTest.PinNotification", "Priority": 5}})");
        auto object = Engine::SceneObject::Create("Board");
        object->Active(false);
        object->AddComponent<Engine::CanvasGroup>();
        board = object->AddComponent<Board>();
        board->Set(GetParam());
        EXPECT_TRUE(game.RunUntil(Game::IsReady));
        object->Active(true);
        game.Run(0.5);
    }

    TemporaryFolder content;
    ShippedGame game{{.Content = content.Path}};
    Engine::Ref<Board> board;
};

INSTANTIATE_TEST_SUITE_P(WithEachTransition, ModalPanels,
                         testing::Values(UIBehaviourType::Immediate, UIBehaviourType::FadeOverTime,
                                         UIBehaviourType::Hide));

TEST_P(ModalPanels, ShowTheMostUrgentFirstAndEachOnce) {
    for (auto [kind, rule] : {std::pair{"Pin", "a"}, {"Alarm", "b"}, {"Alarm", "c"}, {"News", "d"}, {"Alarm", "B"}})
        Notification::Queue("TestBoard", kind, rule);
    EXPECT_TRUE(board->IsQueued<PinNotification>("A"));
    game.Run(0.5);
    board->QueueNotification("Alarm", "b");
    game.Run(7);
    EXPECT_THAT(board->Shown, ElementsAre("b", "c", "d", "a"));
    EXPECT_FALSE(board->TargetState());
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST_P(ModalPanels, GoOnAfterWhatCannotBeShown) {
    for (auto [kind, rule] : {std::pair{"Pin", ""}, {"Pin", "Torn"}, {"Pin", "a"}, {"Pun", "b"}})
        board->QueueNotification(kind, rule);
    game.Run(4);
    EXPECT_THAT(board->Shown, ElementsAre("a"));
    EXPECT_FALSE(board->IsQueued("PunNotification", "b"));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("torn"), HasSubstr("No notification to show 'b'")));
}

TEST_P(ModalPanels, ShowAgainWhatWasCutOffAndGoOn) {
    auto parent = Engine::SceneObject::Create("Parent");
    board->Transform()->Parent(parent->Transform());
    for (const char* rule : {"a", "b"}) board->QueueNotification("Pin", rule);
    ASSERT_TRUE(game.RunUntil([&] { return board->HasActivateNotification(); }));
    parent->Active(false);
    game.Run(1);
    parent->Active(true);
    game.Run(4);
    EXPECT_THAT(board->Shown, ElementsAre("a", "a", "b"));
    EXPECT_FALSE(board->HasActivateNotification());
}

TEST_P(ModalPanels, PassOverWhatWasWithdrawn) {
    for (const char* rule : {"a", "b", "c"}) board->QueueNotification("Pin", rule);
    ASSERT_TRUE(game.RunUntil([&] { return board->HasActivateNotification(); }));
    EXPECT_TRUE(board->Withdraw("PinNotification", "b"));
    EXPECT_TRUE(board->Withdraw("PinNotification", "a")) << "it has only just come, and ends early";
    ASSERT_TRUE(game.RunUntil([&] { return board->Shown.size() == 2; }, 0.6));
    game.Run(3);
    EXPECT_THAT(board->Shown, ElementsAre("a", "c"));

    board->QueueNotification("Pin", "Long");
    ASSERT_TRUE(game.RunUntil([&] { return board->HasActivateNotification(); }));
    game.Run(1.5);
    EXPECT_FALSE(board->Withdraw("PinNotification", "Long")) << "it has been read";
}

TEST_P(ModalPanels, TellWhoAskedWhenOneWasCancelled) {
    std::vector<std::string> told;
    auto tell = [&](Token) { told.push_back("cancelled"); };
    board->AddNotificationCompletedListener([&](TypeRule rule) { told.push_back(rule->Name()); });
    EXPECT_FALSE(board->TryCancel(board->GameObject(), tell));
    board->QueueNotification<PinNotification>("a");
    ASSERT_TRUE(game.RunUntil([&] { return board->HasActivateNotification(); }));
    EXPECT_TRUE(board->TryCancel(board->GameObject(), tell));
    game.Run(0.5);
    EXPECT_THAT(told, ElementsAre("PinNotification", "cancelled"));
    EXPECT_FALSE(board->HasActivateNotification());
}

}  // namespace NotificationTest
