#include <gmock/gmock.h>

#include "game/world/rooms/multi_scene_panel.h"
#include "game/world/rooms/navigation.h"
#include "tests/shipped_game.h"
#include "tests/temporary_folder.h"

using namespace Tovrik::Wrenfold;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

std::vector<std::string> RoomsShown() {
    std::vector<std::string> rooms;
    for (const auto& room : Engine::FindComponents<MultiScenePanel>())
        if (room->CanvasGroup()->Alpha() > 0) rooms.push_back(room->GameObjectName());
    return rooms;
}

/// Gives the scene of the room that is seen in the end.
std::vector<std::string> WalkTo(ShippedGame& game, const std::string& room) {
    Navigation::Find(room)->ChangeToNavigation();
    for (int frame = 0; frame < 30; ++frame) {
        game.Frame();
        EXPECT_THAT(RoomsShown(), SizeIs(1)) << "in frame " << frame << " on the way to " << room;
    }
    return RoomsShown();
}

}  // namespace

TEST(ChangingRooms, ShowsExactlyOneInEveryFrame) {
    ShippedGame game;
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(2);
    for (const std::string room : {"Livingroom", "Bedroom", "Bed", "Bedroom", "Livingroom"})
        EXPECT_THAT(WalkTo(game, room), ElementsAre(Navigation::Find(room)->SceneName));
}

TEST(ChangingRooms, GoesOnAfterADamagedOne) {
    TemporaryFolder content;
    content.Write("Scenes/Locations/Bedroom.json", R"({"Objects": [{"Na)");
    ShippedGame game({.Content = content.Path});
    ASSERT_TRUE(game.NewQuietGame());
    game.Run(2);
    WalkTo(game, "Bedroom");
    EXPECT_THAT(game.Errors(), testing::Contains(testing::HasSubstr("Locations/Bedroom.json")));
    EXPECT_THAT(WalkTo(game, "Livingroom"), ElementsAre("LivingRoom"));
}
