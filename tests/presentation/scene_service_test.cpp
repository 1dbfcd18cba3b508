/*
 * Checks how the scene service loads and unloads scenes, whom it tells, and when it reports itself
 * as loaded. The fixture writes three one-object scenes, and its tasks run on the Usher component,
 * which also serves as the behaviour called after each scene and after all of them. Tests start a
 * task, step frames until it ends, and compare the names gathered by the listener or by the Usher.
 */
#include "presentation/scenes/scene_service.h"

#include <gmock/gmock.h>

#include "engine/register_engine.h"
#include "framework/core/game.h"
#include "presentation/scenes/scene_attribute.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::FloatNear;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

/// Takes three frames for each scene and for the end.
class Usher : public Engine::Component,
              public virtual Scenes::ISceneLoadBehaviour,
              public virtual Scenes::ISceneLoadAllBehaviour {
  public:
    // Name and percentage are noted before the wait, so they show the state at the moment of the
    // call.
    Engine::Task OnSceneLoad(std::string sceneName) override {
        Greeted.push_back(sceneName);
        Percentages.push_back(SceneService::CurrentPercentage());
        co_await Engine::Seconds(0.3);
    }
    // Here the wait comes first: "all" appears only once the service has really awaited this task.
    Engine::Task OnSceneLoadAll() override {
        co_await Engine::Seconds(0.3);
        Greeted.push_back("all");
    }

    std::vector<std::string> Greeted;
    std::vector<float> Percentages;
};

/// A game at its menu, with a few scenes to load.
class ScenesOfTheGame : public testing::Test {
  protected:
    ScenesOfTheGame() {
        Engine::RegisterEngine();
        // Each scene holds one object named after it, such as "In Main", so a search for that
        // object tells whether the scene is there.
        for (const std::string name : {"Main", "Art", "Locations/Barn"})
            _content.Write("Scenes/" + name + ".json", R"({"Objects": [{"Name": "In )" + name + "\"}]}");
        stage.Run(2.5);
    }

    // The task belongs to the Usher and ends with it, which the last test uses to stop a load
    // halfway.
    void Start(Engine::Task task) { running = usher->StartTask(std::move(task)); }
    /// How many frames go by until the task has ended.
    int Finish() {
        int frames = 0;
        // The limit of 100 frames, ten seconds of game time, keeps a task that never ends from
        // hanging the test.
        for (; running.Running() && frames < 100; ++frames) stage.Frame();
        return frames;
    }
    // The listener appends to a list of this fixture, so it records both the order of the calls
    // and the form of the name it was given.
    SceneService::Listener Note() {
        return {Engine::CallbackOwner(), [this](const std::string& scene) { told.push_back(scene); }};
    }

    TemporaryFolder _content;
    Stage stage{{.ContentRoots = {_content.Path}}};
    Engine::Ref<SceneService> service = SceneService::Instance();
    Engine::Ref<Usher> usher = stage.Add<Usher>();
    Engine::TaskHandle running;
    std::vector<std::string> told;
};

}  // namespace

// Name and raw name differ in the folder: "Assets/Scenes/Locations/Barn.json" gives
// "Locations/Barn" and "Barn".
TEST(SceneAttribute, TurnsEveryFormIntoEveryOther) {
    using Utils::SceneAttribute;
    for (const char* form : {"Locations/Barn", "Locations/Barn.json", "Scenes/Locations/Barn",
                             "Assets/Scenes/Locations/Barn", "Assets/Scenes/Locations/Barn.json"}) {
        EXPECT_EQ(SceneAttribute::GetAssetPathWithExtension(form), "Assets/Scenes/Locations/Barn.json");
        EXPECT_EQ(SceneAttribute::GetRelativePathWithoutExtension(form), "Scenes/Locations/Barn");
        EXPECT_EQ(SceneAttribute::ConvertToName(form), "Locations/Barn");
        EXPECT_EQ(SceneAttribute::ConvertToRawName(form), "Barn");
    }
}

TEST_F(ScenesOfTheGame, ComeAndGoOnRequest) {
    EXPECT_TRUE(Game::IsReady());
    Start(SceneService::LoadScenes({"Main", "Locations/Barn"}, Note()));
    // A scene counts as loaded from the moment it is requested, before any frame has run.
    // Game::IsReady() is what tells that the load is still going on.
    EXPECT_TRUE(SceneService::IsSceneLoaded("Assets/Scenes/Main.json"));
    EXPECT_FALSE(Game::IsReady());
    Finish();
    EXPECT_TRUE(Game::IsReady());
    // The exchange empties the list, so the next check sees only what is told from here on.
    EXPECT_THAT(std::exchange(told, {}), ElementsAre("Main", "Locations/Barn"));
    EXPECT_TRUE(Engine::FindSceneObject("In Locations/Barn"));
    EXPECT_TRUE(SceneService::HasLoadedScene("Barn"));

    // What is there already is not loaded again.
    Start(SceneService::LoadScene("Main", Note()));
    // The task is over without a single frame.
    EXPECT_EQ(Finish(), 0);

    Start(SceneService::UnloadScenes({"Art", "Scenes/Main"}, Note()));
    Finish();
    // Only the scene that went is told, in the form the caller used. Neither the repeated load of
    // Main nor the unload of Art, which was never loaded, has reached the listener.
    EXPECT_THAT(told, ElementsAre("Scenes/Main"));
    EXPECT_FALSE(Engine::FindSceneObject("In Main"));
    EXPECT_FALSE(SceneService::IsSceneLoaded("Main"));

    // With false as the last argument the scene goes but its record stays, so the two questions
    // below get different answers.
    Start(SceneService::UnloadScene("Locations/Barn", {}, false));
    Finish();
    EXPECT_FALSE(SceneService::HasLoadedScene("Locations/Barn"));
    EXPECT_TRUE(SceneService::IsSceneLoaded("Locations/Barn"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(ScenesOfTheGame, CountAsLoadedAfterWhatFollowsThem) {
    // Art is there before the others are requested, and is greeted all the same.
    Start(SceneService::LoadScene("Art"));
    Finish();
    Start(SceneService::LoadScenesBehaviour({"Art", "Main", "Locations/Barn"}, usher, usher));
    // The fourth entry is "all". Until then the service must not report itself as loaded, even
    // when the last scene is already there.
    while (usher->Greeted.size() < 4) {
        EXPECT_FALSE(service->IsLoaded());
        stage.Frame();
    }
    EXPECT_TRUE(service->IsLoaded());
    EXPECT_THAT(usher->Greeted, ElementsAre("Art", "Main", "Locations/Barn", "all"));
    // Art is greeted while the percentage is still 0; Main is the second of three scenes, 66.7,
    // and the Barn the third, 100.
    EXPECT_THAT(usher->Percentages, ElementsAre(0, FloatNear(66.7f, 0.1f), 100));
}

TEST_F(ScenesOfTheGame, HoldNobodyUpWhenTheirLoadFailsOrIsStopped) {
    Start(SceneService::LoadScene("Mine", Note()));
    Finish();
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("There is no scene \"Scenes/Mine\", the closest is"),
                                            HasSubstr("The scene 'Mine' could not be loaded")));
    // The failed scene must not keep the mark that a request sets, and its listener is not called,
    // as the last check of this test shows.
    EXPECT_FALSE(SceneService::IsSceneLoaded("Mine"));

    Start(SceneService::LoadScenesBehaviour({"Main", "Art"}, usher, usher));
    while (usher->Greeted.empty()) stage.Frame();
    // Destroying the Usher while it greets Main stops the task before Art's turn. Main stays, and
    // the service must not wait for the rest.
    Engine::Destroy(usher->GameObject());
    stage.Run(0.5);
    EXPECT_TRUE(service->IsLoaded());
    EXPECT_TRUE(SceneService::IsSceneLoaded("Main"));
    EXPECT_FALSE(SceneService::IsSceneLoaded("Art"));
    EXPECT_THAT(told, IsEmpty());
}
