/*
 * Plays whole game sessions with several scenes and checks who is told about loading and reset, in
 * which order, and that nothing piles up afterwards. Guests write their callbacks into a list
 * shared through the run state. Session starts the game with one guest outside the session's
 * scenes; Open then loads three scenes, and Close ends the session and gives it time to finish.
 * The last tests, about halted time and the version file, use a stage of their own.
 */
#include <gmock/gmock.h>

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "framework/events/messages/framework_messages.h"
#include "presentation/scenes/scene_service.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Vantor;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

std::vector<std::string>& Calls() { return Engine::RunState<std::vector<std::string>>(); }

class Guest : public ManagedBehaviour {
  public:
    void PreGameReset() override { Calls().push_back(GameObjectName() + " before"); }
    void PostGameReset() override {
        // The override replaces the base method, so it has to call it for the base's own reset to
        // happen.
        ManagedBehaviour::PostGameReset();
        Calls().push_back(GameObjectName() + " after");
    }

  protected:
    void OnStart() override {
        // Things that a careless component leaves behind.
        Game::Register(*this);
        // The task never ends by itself and the delayed call is due long after the test, so both
        // would outlive the guest if its destruction did not end them.
        StartTask(Loiter());
        CallAfter(1e6, {this, &Guest::OnPaused});
        ServiceManager::Instance()->OnAllServicesSetup.Add({this, &Guest::OnPaused});
    }
    void OnGameLoaded() override { Calls().push_back(GameObjectName() + " loaded"); }
    Engine::Task Loiter() {
        for (;;) co_await Engine::NextFrame();
    }
};

/// A started game with its services at the menu.
class Session : public testing::Test {
  protected:
    Session() {
        stage.Add<Guest>("Host");
        stage.Run(3);
        // Drops what the host wrote during the start, so the tests see only their own calls.
        Calls().clear();
    }

    // Marking a scene ties it to the session only while IsLoadingSession is set. That is why Attic
    // is marked before the flag, and Main and Art after it.
    void Open() {
        // What was asked for before the session stays when that ends.
        SceneService::MarkSceneForLoad("Attic");
        SceneService::IsLoadingSession(true);
        for (const std::string name : {"Main", "Art", "Attic"}) {
            auto scene = stage.App.Scenes.Add(name);
            // New objects go into the active scene, so this has to come before the guests are
            // added.
            stage.App.Scenes.Active(scene);
            // Attic is already marked, and a second mark at this point would fall within the
            // session.
            if (name != "Attic") SceneService::MarkSceneForLoad(name);
            for (int i = 0; i < guests; ++i) stage.Add<Guest>(name)->Tag("Guest");
            SceneService::MarkSceneAsLoaded(name);
        }
        stage.Frame();
        Events::MessageManager::BroadcastStatic<Events::GameLoaded>();
        SceneService::IsLoadingSession(false);
        // Gives the session some state that closing has to clear.
        game->AdoptChild("Sanvi");
    }
    void Close() {
        game->CloseGameSession();
        // Closing takes more than the call itself: scenes and objects go while frames run.
        stage.Run(1);
    }

    Stage stage;
    Engine::Ref<Game> game = Game::Instance();
    // Guests per scene. Open reads it, so a test sets it first.
    int guests = 1;
};

}  // namespace

TEST_F(Session, TellsAllBeforeItClosesAndThoseWhoStayAfterwards) {
    Open();
    EXPECT_THAT(std::exchange(Calls(), {}), ElementsAre("Host loaded", "Main loaded", "Art loaded", "Attic loaded"));
    Close();
    // Resets go from the newest to the oldest, the reverse of loading. All four hear "before";
    // "after" reaches only Attic and Host, as Main and Art went with the session.
    EXPECT_THAT(Calls(),
                ElementsAre("Attic before", "Art before", "Main before", "Host before", "Attic after", "Host after"));
    EXPECT_FALSE(SceneService::IsSceneLoaded("Main"));
    EXPECT_TRUE(SceneService::IsSceneLoaded("Attic"));
    EXPECT_FALSE(game->HasAdoptedNewChild());
    Calls().clear();
    Events::MessageManager::BroadcastStatic<Events::GameLoaded>();
    EXPECT_THAT(Calls(), ElementsAre("Host loaded", "Attic loaded"));
    EXPECT_THAT(stage.Errors(), IsEmpty());
}

TEST_F(Session, LeavesNothingBehind) {
    guests = 3;
    auto& messages = Events::MessageManager::Instance();
    // Takes the places where a forgotten guest would show: objects, tasks, registrations by type,
    // and message receivers in all and by tag.
    auto count = [&] {
        return std::array{
            stage.App.Objects.Count(),     stage.App.Tasks.Count(),       Game::FindAll<ManagedBehaviour>().size(),
            Game::FindAll<Guest>().size(), messages.GameObjects().size(), messages["Guest"]->GameObjects().size()};
    };
    auto play = [&] {
        Open();
        Close();
        // The one that the session leaves open goes with the next.
        SceneService::MarkSceneAsUnloaded("Attic");
        // Attic was made active last and outlives the session, so it is the active scene here.
        // Left in place, it would add its guests to the count in each round.
        stage.App.Scenes.Remove(stage.App.Scenes.Active());
        stage.Frame();
        game->CleanGameCache();
        ServiceManager::Instance()->OnAllServicesSetup();
    };
    // Two rounds come first, so that whatever is created once and then kept is already in the
    // count.
    play();
    play();
    const auto second = count();
    for (int i = 0; i < 200; ++i) play();
    EXPECT_EQ(count(), second);
}

TEST(Game, HaltsItsTime) {
    Stage stage;
    auto game = Game::Instance();
    Engine::Clock& clock = stage.App.Clock;
    clock.TimeScale(2);
    // Resuming a game that is not paused must leave the scale of 2 alone.
    Game::Resume();
    stage.App.Focus(false);
    // The lost focus has already paused the game. This second pause must not remember the scale 0,
    // or the return of the focus would restore 0 instead of 2.
    Game::Pause();
    EXPECT_TRUE(game->IsGamePaused());
    EXPECT_EQ(clock.TimeScale(), 0);
    stage.App.Focus(true);
    EXPECT_FALSE(game->IsGamePaused());
    EXPECT_EQ(clock.TimeScale(), 2);
}

TEST(GameInfo, IsReadOnceAndKeptByTools) {
    TemporaryFolder content;
    const Engine::ApplicationSettings settings{.ContentRoots = {content.Path}};
    const std::string file = "GameInfo.json";
    {
        content.Write(file, R"({"DataModelVersion": 2, "BuildVersion": 57})");
        Stage stage(settings);
        EXPECT_EQ(Game::DataModelVersion(), 2);
        EXPECT_EQ(Game::GameVersionString(), "57");
        EXPECT_TRUE(Game::SaveBuildVersion(58));
        // The file now says 58, but the running game keeps the 57 it read first. The Get variants
        // read the file again, and saving has kept the data model version.
        EXPECT_EQ(Game::GameVersion(), 57);
        EXPECT_EQ(Game::GetGameVersion(), 58);
        EXPECT_EQ(Game::GetDataModelVersion(), 2);
        EXPECT_THAT(stage.Errors(), IsEmpty());
    }
    // An unclosed object, text in place of a number, and an empty file. Each reads as version 0,
    // and saving refuses so that the damaged text is not overwritten.
    for (const std::string damaged : {R"({"DataModelVersion": 2)", R"({"DataModelVersion": "two"})", ""}) {
        content.Write(file, damaged);
        Stage stage(settings);
        EXPECT_EQ(Game::GameVersion(), 0);
        EXPECT_FALSE(Game::SaveBuildVersion(3));
        EXPECT_THAT(stage.Errors(), Each(HasSubstr("failed to deserialise game info: " + damaged)));
        EXPECT_EQ(content.Read(file), damaged);
    }
    std::filesystem::remove(content.Path + "/" + file);
    Stage stage(settings);
    EXPECT_EQ(Game::DataModelVersion(), 0);
    // A missing file also gives 0, but with an error of its own.
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("No GameInfo")));
}
