/*
 * Checks when a singleton component is made, found, hidden as a duplicate or refused, and that an
 * unmanaged one is initialised once. Instance takes a Clock that is already in a scene, or makes
 * one that is named after its type and outlives scenes; HasInstance asks without making one.
 */
#include "framework/core/singleton.h"

#include <gmock/gmock.h>

#include "framework/core/unmanaged_singleton.h"
#include "tests/stage.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace Toys {

class Clock : public Singleton<Clock> {
  public:
    void OnShutdown() override { ++Engine::RunState<int>(); }

  protected:
    // Asking on waking lets a clock that was put into a scene claim its place, or turn out to be a
    // duplicate, without help from a test.
    void OnAwake() override { Instance(); }
};

struct Box : Vantor::UnmanagedSingleton<Box> {
    int Openings = 0;
    // This adds 1 only if the flag is already set when the hook runs, so Openings checks the order
    // as well as the count.
    void OnInitialise() override { Openings += Initialised(); }
};

}  // namespace Toys

using Toys::Clock;

TEST(Singleton, IsMadeOnceAndOutlivesSceneLoads) {
    Stage stage;
    EXPECT_FALSE(Clock::HasInstance());
    auto scene = stage.App.Scenes.Add("Room");
    stage.App.Scenes.Active(scene);
    auto clock = Clock::Instance();
    EXPECT_EQ(clock->GameObjectName(), "Toys.Clock");
    EXPECT_EQ(Clock::Instance(), clock);
    EXPECT_EQ(Engine::FindComponents<Clock>().size(), 1u);
    stage.App.Scenes.Remove(scene);
    stage.Frame();
    EXPECT_TRUE(Clock::HasInstance());
}

TEST(Singleton, OfASceneIsFoundAndGoesWithIt) {
    Stage stage;
    auto scene = stage.App.Scenes.Add("Room");
    stage.App.Scenes.Active(scene);
    auto clock = stage.Add<Clock>("Wall clock");
    EXPECT_EQ(Clock::Instance(), clock);
    stage.Frame();
    stage.App.Scenes.Remove(scene);
    stage.Frame();
    EXPECT_FALSE(Clock::HasInstance());
    EXPECT_EQ(Engine::RunState<int>(), 1);
    EXPECT_EQ(Clock::Instance()->GameObjectName(), "Toys.Clock");
}

TEST(Singleton, ReportsAndHidesADuplicate) {
    Stage stage;
    auto first = stage.Add<Clock>("First");
    auto second = stage.Add<Clock>("Second");
    stage.Frame();
    EXPECT_TRUE(first->GameObject()->Active());
    EXPECT_FALSE(second->GameObject()->Active());
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("A singleton (Second (Toys.Clock)) was a duplicate")));
    // The end of a duplicate must not clear the instance that the first one holds.
    Engine::Destroy(second->GameObject());
    stage.Frame();
    EXPECT_EQ(Clock::Instance(), first);
}

TEST(Singleton, IsNotMadeWhileTheApplicationQuits) {
    struct Last : Engine::Component {
        std::vector<std::string>* Lines = nullptr;
        void EngineDestroyed() override {
            EXPECT_FALSE(Clock::HasInstance());
            EXPECT_FALSE(Clock::Instance());
            Lines->push_back(Engine::Application::Current().Log.Entries().back().Text);
        }
    };
    // Declared outside the loop because the stage dies at the end of each pass, and Last writes
    // its line during that.
    std::vector<std::string> lines;
    for (bool isThereOne : {true, false}) {
        Stage stage;
        if (isThereOne) Clock::Instance();
        stage.Add<Last>()->Lines = &lines;
    }
    EXPECT_THAT(lines, testing::Each("[Singleton] Instance (Toys.Clock) was already destroyed on application quit, "
                                     "returning null."));
    EXPECT_EQ(lines.size(), 2u);
}

TEST(UnmanagedSingleton, IsInitialisedOnce) {
    Stage stage;
    EXPECT_FALSE(Toys::Box::ValidateInstance());
    Toys::Box::Instance();
    EXPECT_EQ(Toys::Box::Instance().Openings, 1);
}
