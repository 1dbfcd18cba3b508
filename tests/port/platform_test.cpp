/*
 * Checks the layer between the game and the platform: the three kinds of singleton, the choice of
 * screen resolutions, and the way from the splash scene to the title. Each test builds its own
 * stage, and the singletons are checked across frames because objects that are destroyed go away
 * only as the stage runs on.
 */
#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "port/core/pl_file_utils.h"
#include "port/core/pl_pc_resolution_manager.h"
#include "tests/framework/commands/wiring.h"
#include "tests/shipped_game.h"

using namespace _PlenvoStudio::PLCoreUtils;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

TEST(PortSingletons, TheFirstPersistentOneStaysAndLeavesItsParent) {
    struct Keeper : Core::PersistentSingleton<Keeper> {};
    Stage stage;
    EXPECT_TRUE(Keeper::IsNull());
    // Created under a parent, so that the move to the persistent scene can be seen.
    const auto first = stage.Add<Keeper>("First", Engine::SceneObject::Create("Parent")->Transform());
    const auto second = stage.Add<Keeper>("Second")->GameObject();
    stage.Frame();
    EXPECT_EQ(Keeper::Instance(), first);
    EXPECT_EQ(first->GameObject()->Scene(), stage.App.Scenes.Persistent().get());
    EXPECT_FALSE(second);
    Engine::Destroy(first->GameObject());
    stage.Frame();
    // The order of the two matters: IsNull only looks, while Instance makes a new one when there
    // is none.
    EXPECT_TRUE(Keeper::IsNull() && Keeper::Instance());
}

TEST(PortSingletons, RivalsGiveWayToTheLastOrToANewOne) {
    struct Last : Core::Singleton<Last> {};
    struct Only : Core::SingletonAsComponent<Only> {};
    Stage stage;
    stage.Add<Last>();
    const auto last = stage.Add<Last>();
    EXPECT_EQ(Last::Instance(), last);
    const Engine::Ref<Only> rivals[] = {stage.Add<Only>(), stage.Add<Only>()};
    // Asking for the instance is what reports the rivals, dooms both and makes a third; the frame
    // after it lets them go.
    const auto only = Only::Instance();
    stage.Frame();
    EXPECT_TRUE(only && !rivals[0] && !rivals[1]);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Only 1 singleton at the time")));
}

TEST(PortPlatform, KeepsOnlyTheWideResolutions) {
    using Sizes = PLPCResolutionManager::Resolutions;
    const auto wide = PLPCResolutionManager::GetSupportedResolutionsWideScreen;
    EXPECT_EQ(wide({{1920, 1080, 50}, {1280, 1024, 60}, {1280, 720, 75}}), (Sizes{{1920, 1080, 50}, {1280, 720, 75}}));
    // 1366 by 768 comes to 1.7786 against 1.7778 for 1920 by 1080, and is left out. With nothing
    // left, the list falls back to a single entry instead of being empty.
    EXPECT_EQ(wide({{1366, 768, 75}}), (Sizes{{1920, 1080, 60}}));
}

TEST(PortPlatform, TheSplashLeadsToOneGame) {
    TemporaryFolder content;
    content.Write("Build.json",
                  R"({"m_version": {"m_majorVersion": 1, "m_minorVersion": 3, "m_version_text": "beta"}})");
    Stage stage({.ContentRoots = {content.Path, PROJECT_FOLDER "/content"}});
    Engine::RegisterEngine();
    Tovrik::Wrenfold::RegisterGame();
    Wiring::LoadInto(stage, content, {R"({"Name": "Version", "RectTransform": {}, "Components": [{"$type": "Canvas"},
        {"$type": "Label"}, {"$type": "SyncBuildVersion", "buildSettings": "Build", "buildText": ":Label"}]})"});
    // The file gives no value for the middle number, which shows as 0.
    EXPECT_EQ(Wiring::Get<Engine::Label>("Version")->Text(), "v1.0.3 beta");

    Stage fresh({.ContentRoots = {PROJECT_FOLDER "/content"}});
    Engine::RegisterEngine();
    Tovrik::Wrenfold::RegisterGame();
    Engine::LoadScene("Splash");
    EXPECT_EQ(fresh.Play("until shown Title/NewStory\nwait 3"), "");
    // Inactive objects are counted too, so a second game that is merely hidden would be found.
    EXPECT_EQ(Engine::FindComponents<Vantor::Game>(Engine::Search::WithInactive).size(), 1u);
    EXPECT_THAT(fresh.Errors(), IsEmpty());
}
