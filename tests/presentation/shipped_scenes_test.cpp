/*
 * Boots the shipped game, then starts a session and returns to the menu five times. Anything a
 * session leaves behind shows up as a growing count of objects, tasks, behaviours or message
 * receivers, and any logged error or warning fails the test.
 */
#include <gmock/gmock.h>

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "framework/events/messages/framework_messages.h"
#include "online/bundles/overlay_main_menu_canvas.h"
#include "presentation/scenes/scene_service.h"
#include "tests/shipped_game.h"

using namespace Vantor;
using testing::IsEmpty;

TEST(ShippedScenes, StartTheGameAndItsSessions) {
    ShippedGame stage;
    auto services = ServiceManager::Instance();
    int completed = 0;
    // Counts the calls, because the setup has to be announced exactly once.
    services->OnAllServicesSetup.Add({Engine::CallbackOwner(), [&] { ++completed; }});
    stage.Run(4);
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(Game::IsReady());
    EXPECT_TRUE(Game::WorldCamera() && Game::UICamera() && Game::Camera());

    auto play = [&] {
        EXPECT_TRUE(stage.NewGame());
        stage.Run(1);
        EXPECT_TRUE(SceneService::HasLoadedScene("Art") && SceneService::HasLoadedScene("Live2D"));
        EXPECT_TRUE(Game::IsReady() && Game::Player());
        EXPECT_TRUE(stage.BackToMenu());
        stage.Run(1);
        EXPECT_FALSE(SceneService::IsSceneLoaded("Main"));
        return std::array{stage.App.Objects.Count(), stage.App.Tasks.Count(), Game::FindAll<ManagedBehaviour>().size(),
                          Events::MessageManager::Instance().GameObjects().size()};
    };
    // The first round may leave things that stay for good, so its counts are dropped. The second
    // round sets the measure for the three after it.
    play();
    const auto second = play();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(play(), second);
    EXPECT_EQ(OverlayMainMenuCanvas::Instance()->TargetCanvas()->SortingOrder(), 55);
    EXPECT_THAT(stage.Errors(), IsEmpty());
    EXPECT_THAT(stage.Warnings(), IsEmpty());
}
