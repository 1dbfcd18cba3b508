/*
 * Puts behaviours on a Stage, moves its clock on by frames or seconds, and checks when their hooks
 * run, which group and scene they belong to, which identity they get and how their tasks pause,
 * stop and finish. Witness writes each hook to a list kept in Engine::RunState; TakeCalls hands
 * that list over and empties it, so an expectation covers what ran since the previous take. A new
 * object wakes as it is added, while register and start wait for the next frame.
 */
#include "framework/core/managed_behaviour.h"

#include <gmock/gmock.h>

#include "framework/core/game.h"
#include "framework/core/service_manager.h"
#include "framework/events/messages/framework_messages.h"
#include "framework/rules/records/serialisable.h"
#include "presentation/scenes/abstract_scene_root.h"
#include "presentation/scenes/scene_service.h"
#include "tests/stage.h"

using namespace Vantor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<std::string>& Calls() { return Engine::RunState<std::vector<std::string>>(); }
std::vector<std::string> TakeCalls() { return std::exchange(Calls(), {}); }

/// Writes down which hooks run.
class Witness : public ManagedBehaviour {
  protected:
    void Say(const std::string& what) { Calls().push_back(GameObjectName() + " " + what); }
    void OnAwake() override { Say("awake"); }
    void OnRegister() override { Say("register"); }
    void OnStart() override { Say("start"); }
    void OnGameLoaded() override { Say("loaded"); }
};

class Diary : public ManagedBehaviour, public virtual Sodal::ISerialisable {
  public:
    const std::string& PersistantInstanceID() const override { return _id; }
    void PersistantInstanceID(std::string id) override { _id = std::move(id); }

  private:
    std::string _id;
};

void BroadcastGameLoaded() { Events::MessageManager::BroadcastStatic<Events::GameLoaded>(); }

}  // namespace

TEST(ManagedBehaviour, RunsGameLoadedOnceForEachGame) {
    Stage stage;
    auto early = stage.Add<Witness>("Early");
    EXPECT_THAT(TakeCalls(), ElementsAre("Early awake"));
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("Early register", "Early start"));

    BroadcastGameLoaded();
    ServiceManager::Instance()->FinishedPulse(true);
    // The second broadcast of the same game adds no line, because Early already counts as loaded.
    BroadcastGameLoaded();
    EXPECT_THAT(TakeCalls(), ElementsAre("Early loaded"));
    EXPECT_TRUE(early->IsLoaded());

    stage.Add<Witness>("Late");
    stage.Frame();
    BroadcastGameLoaded();
    EXPECT_THAT(TakeCalls(), ElementsAre("Late awake", "Late register", "Late start", "Late loaded"));

    // The reset is called on Early alone, so it hears the next broadcast again while Late, which
    // stays loaded, says nothing.
    early->PostGameReset();
    BroadcastGameLoaded();
    EXPECT_THAT(TakeCalls(), ElementsAre("Early loaded"));
}

TEST(ManagedBehaviour, WaitsForTheMessageWhileASessionIsLoaded) {
    Stage stage;
    Game::Instance();
    SceneService::Instance();
    stage.Run(2.5);
    EXPECT_TRUE(Game::IsReady());
    stage.Add<Witness>("AtTheMenu");
    stage.Frame();
    // No broadcast is sent here: the game is already ready, so a newcomer is told within its first
    // frame.
    EXPECT_EQ(TakeCalls().back(), "AtTheMenu loaded");

    SceneService::IsLoadingSession(true);
    stage.Add<Witness>("A");
    stage.Frame();
    // While a session loads, the frame ends with start, and loaded has to wait for the broadcast.
    EXPECT_EQ(TakeCalls().back(), "A start");
    BroadcastGameLoaded();
    EXPECT_THAT(TakeCalls(), ElementsAre("A loaded"));
}

TEST(ManagedBehaviour, JoinsTheGroupOfItsTag) {
    Stage stage;
    stage.Add<Witness>("Lamp");
    auto player = stage.Add<Witness>("Player");
    // The tag is changed before the first frame, which is when register runs. Lamp keeps its tag
    // and brings no group into being.
    player->Tag("Hero");
    stage.Frame();
    auto& messages = Events::MessageManager::Instance();
    EXPECT_THAT(messages["Hero"]->GameObjects(), ElementsAre(player->GameObject()));
    EXPECT_EQ(messages.GetGroup("Untagged"), nullptr);
}

TEST(ManagedBehaviour, KnowsItsPlace) {
    Stage stage;
    auto root = stage.Add<Scenes::AbstractSceneRoot>("House");
    auto lamp = stage.Add<ManagedBehaviour>("Lamp", root->Transform());
    EXPECT_EQ(lamp->ComponentPath(), "/House/Lamp/Vantor.ManagedBehaviour");
    EXPECT_EQ(lamp->SceneRoot(), root->GameObject());
    // House and Lamp are the sole objects so far, so a count of 2 means that the root's own
    // component is included.
    EXPECT_EQ(lamp->GetComponentsInScene<ManagedBehaviour>(false).size(), 2u);
    auto stray = stage.Add<ManagedBehaviour>("Stray");
    EXPECT_FALSE(stray->SceneRoot());
    EXPECT_THAT(stray->GetComponentsInScene<ManagedBehaviour>(true), IsEmpty());
    EXPECT_THAT(stage.Warnings(), IsEmpty());
}

TEST(ManagedBehaviour, GivesCopiesAnIdentityOfTheirOwn) {
    Stage stage;
    auto diary = stage.Add<Diary>("Desk");
    diary->Selected();
    const std::string first = diary->PersistantInstanceID();
    // The 4 and the [89ab] are the version and variant digits of a random UUID; the names of
    // object and class stand before it.
    EXPECT_THAT(first, testing::MatchesRegex("Desk:Diary_[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-"
                                             "[0-9a-f]{12}"));
    diary->Selected();
    EXPECT_EQ(diary->PersistantInstanceID(), first);
    diary->Copied();
    EXPECT_NE(diary->PersistantInstanceID(), first);
    EXPECT_TRUE(diary->PersistantInstanceID().starts_with("Desk:Diary_"));
}

TEST(ManagedBehaviour, PausesItsTasksAndRemembersHowItWas) {
    Stage stage;
    auto component = stage.Add<ManagedBehaviour>();
    Engine::TaskHandle pausable = component->PauseForSeconds(1);
    bool isOver = false;
    component->AfterSeconds(1, [&] { isOver = true; });
    stage.Run(0.5);
    component->Paused();
    EXPECT_EQ(component->PausedDeltaTime(), 0);
    // Half of the pausable second is used up. It keeps the other half during these 2 seconds,
    // while AfterSeconds runs on and finishes.
    stage.Run(2);
    EXPECT_TRUE(isOver);
    EXPECT_TRUE(pausable.Running());
    component->Resumed();
    stage.Run(1);
    EXPECT_FALSE(pausable.Running());

    component->Paused();
    // The second Paused remembers a component that was paused already, so a single Resumed goes
    // back to paused rather than to running.
    component->Paused();
    component->Resumed();
    EXPECT_TRUE(component->IsCoroutinePaused());
}

TEST(ManagedBehaviour, EndsATaskThatStandsStill) {
    struct Stopping : ManagedBehaviour {
        using ManagedBehaviour::IsCoroutineStopped;
    };
    Stage stage;
    auto component = stage.Add<Stopping>();
    Engine::TaskHandle pausable = component->PauseForSeconds(1);
    component->Paused();
    component->IsCoroutineStopped(true);
    // One frame is enough although the task is paused: stopping must not wait for a Resumed.
    stage.Frame();
    EXPECT_FALSE(pausable.Running());
}

TEST(ManagedBehaviour, EndsATimerEarly) {
    Stage stage;
    auto component = stage.Add<ManagedBehaviour>();
    bool isEnough = false;
    int calls = 0;
    // The third argument is asked along the way; once it says yes, the callback runs early, after
    // about 2 of the 9 seconds, and still just once.
    Engine::TaskHandle timer = component->AfterSeconds(
        9, [&] { ++calls; }, [&] { return isEnough; });
    stage.Run(1);
    EXPECT_TRUE(timer.Running());
    isEnough = true;
    stage.Run(1);
    EXPECT_FALSE(timer.Running());
    EXPECT_EQ(calls, 1);
}
