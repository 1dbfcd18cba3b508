/*
 * Covers the shared loading of pictures, the conversion of asset paths and the fading of canvas
 * groups. The resource test holds its sprite by a weak pointer and fires the change of room to see
 * when the sprite is really let go. The fade tests run for a little longer than the fade lasts and
 * then compare the alpha and the number of callbacks.
 */
#include <gmock/gmock.h>

#include "engine/drawing/sprite.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/away_state.h"
#include "game/screens/visuals/canvas_command.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using testing::ElementsAre;
using testing::HasSubstr;

TEST(ResourceHandler, GivesBackAtTheNextChangeOfRoomWhatNobodyHolds) {
    const std::string path = "Pictures/Interface#clock-hand";
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    auto caller = game.Add<Vantor::ManagedBehaviour>("Frame");
    std::weak_ptr<Engine::Sprite> sprite = SimpleResourceHandler::LoadAsset<Engine::Sprite>(path, caller->GameObject());
    // The second load yields the same sprite but adds a second hold, so it takes two marks to free
    // it.
    EXPECT_EQ(SimpleResourceHandler::LoadAsset<Engine::Sprite>(path, caller->GameObject()), sprite.lock());
    for (bool isLast : {false, true}) {
        SimpleResourceHandler::MarkAssetForUnload(sprite.lock());
        // A mark alone frees nothing; that waits for the change of room. After the first mark one
        // hold is left and the sprite survives the change, after the second it does not.
        EXPECT_FALSE(sprite.expired());
        Vantor::GameEventService::Fire("Utility/PostChangeScene", caller);
        EXPECT_EQ(sprite.expired(), isLast);
    }
    const auto guest = game.Add<Vantor::ManagedBehaviour>("Guest");
    sprite = SimpleResourceHandler::LoadAsset<Engine::Sprite>(path, guest->GameObject());
    // Nobody marks the sprite this time: the hold of a destroyed object must lapse by itself.
    Engine::Destroy(guest->GameObject());
    game.Frame();
    Vantor::GameEventService::Fire("Utility/PostChangeScene", caller);
    EXPECT_TRUE(sprite.expired()) << "whoever goes holds nothing any more";

    EXPECT_FALSE(SimpleResourceHandler::LoadTexture("Pictures/None", caller->GameObject()));
    EXPECT_THAT(game.Errors(), ElementsAre(HasSubstr("Unable to load resource at path Pictures/None"),
                                           HasSubstr("Texture2D for object \"Frame\"")));
}

TEST(AssetPath, KeepsWhatFollowsTheResourcesFolder) {
    Stage stage;
    EXPECT_EQ(AssetPath::ConvertToResourcesPath("Assets/Art/Resources/Items/Apple.png", false), "Items/Apple");
    EXPECT_EQ(AssetPath::ConvertToResourcesPath("Assets/Art/Resources/Items/Apple.png", true), "Items/Apple.png");
    // A path without a Resources folder gives an empty text and the one error counted below.
    EXPECT_EQ(AssetPath::ConvertToResourcesPath("Assets/Art/Apple.png", false), "");
    EXPECT_EQ(stage.Errors().size(), 1u);
}

TEST(CanvasFade, EndsExactlyAtItsTargetAndCallsBackOnce) {
    Stage stage;
    auto group = stage.Add<Engine::CanvasGroup>();
    stage.Frame();
    // The second fade starts at its own target, the third has no time and the last a negative one.
    // None of these may skip the callback or end beside the target.
    for (auto [alpha, seconds] : {std::pair{0.25f, 1.f}, {0.25f, 1.f}, {1.f, 0.f}, {0.f, -1.f}}) {
        int calls = 0;
        group->StartTask(CanvasGroupExtensions::FadeTo(group, alpha, seconds, [&] { ++calls; }));
        stage.Run(1.3);
        EXPECT_EQ(group->Alpha(), alpha);
        EXPECT_EQ(calls, 1);
    }
}

TEST(CanvasCommand, GivesUpAFadeToNothingWhenTheChildIsBack) {
    using Tovrik::Wrenfold::Model::AwayState;
    TemporaryFolder content;
    content.Write("Scenes/Veil.json", R"({"Objects": [{"Name": "Veil", "Components": [{"$type": "CanvasGroup"},
        {"$type": "CanvasCommand", "_runCommand": "None", "_group": ":CanvasGroup", "_fade": true, "_fadeTime": 2}]}]})");
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    Engine::LoadScene("Veil", Engine::LoadMode::Additive);
    game.Run(0.3);
    auto veil = Engine::FindSceneObject("Veil");
    Vantor::GlobalProperties::Set("ChildAwayState", AwayState::School);
    veil->GetComponent<CanvasCommand>()->Run();
    EXPECT_FALSE(veil->GetComponent<Engine::CanvasGroup>()->BlocksPointer());
    // The fade must go on although its own object is switched off from here.
    veil->Active(false);
    game.Run(0.9);
    Vantor::GlobalProperties::Set("ChildAwayState", AwayState::Available);
    game.Run(2);
    // After 0.9 of its 2 seconds a steady fade from 1 stands at about 0.55. Had it not been given
    // up, the further two seconds would have brought it to 0.
    EXPECT_NEAR(veil->GetComponent<Engine::CanvasGroup>()->Alpha(), 0.5, 0.06);
}
