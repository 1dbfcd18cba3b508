#include <gmock/gmock.h>

#include "presentation/scenes/scene_service.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using Vantor::SceneService;

TEST(ClosingAGame, AtAnyFrameOfItsLoadingLeavesNoSceneOpen) {
    ShippedGame game;
    ASSERT_TRUE(game.RunUntil(Vantor::Game::IsReady));
    const auto atTheMenu = SceneService::GetActiveSceneNames();
    const auto record = SceneService::LoadedScenes();
    // On until the first room has come.
    for (int offset = 0, played = 0; played < 12; ++offset) {
        ASSERT_LT(offset, 100);
        game.Loader()->StartLoad(false);
        for (int frame = 0; frame < offset; ++frame) game.Frame();
        played += game.IsPlaying();
        ASSERT_TRUE(game.BackToMenu()) << offset;
        game.Run(0.5);
        ASSERT_EQ(SceneService::GetActiveSceneNames(), atTheMenu) << "closed after frame " << offset;
        ASSERT_EQ(SceneService::LoadedScenes(), record) << "closed after frame " << offset;
    }
    EXPECT_THAT(game.Errors(), testing::IsEmpty());
}

TEST(ClosingAGame, WaitsForASceneAskedForDuringStartUp) {
    ShippedGame game;
    const auto atTheMenu = SceneService::GetActiveSceneNames();
    SceneService::Instance()->StartTask(SceneService::LoadScene("Main"));
    ASSERT_TRUE(game.BackToMenu());
    game.Run(3);
    EXPECT_EQ(SceneService::GetActiveSceneNames(), atTheMenu);
}

TEST(ClosingAGame, FollowsADamagedMainScene) {
    TemporaryFolder content;
    content.Write("Scenes/Main.json", R"({"Objects": [{"Name")");
    ShippedGame game({.Content = content.Path});
    EXPECT_FALSE(game.NewGame());
    EXPECT_TRUE(game.Loader()->CanStartLoad());
    EXPECT_THAT(game.Errors(), testing::Contains(testing::HasSubstr("Scenes/Main.json")));
}
