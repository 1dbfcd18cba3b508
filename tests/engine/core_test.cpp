#include <gmock/gmock.h>

#include <functional>

#include "engine/core/execute.h"
#include "tests/stage.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

std::vector<std::string>& Calls() { return RunState<std::vector<std::string>>(); }
std::vector<std::string> TakeCalls() { return std::exchange(Calls(), {}); }

/// Writes down what the engine calls.
struct Witness : Component {
    void Say(const char* what) { Calls().push_back(Name() + " " + what); }
    void EngineCreated() override { Say("created"); }
    void EngineEnabled() override { Say("enabled"); }
    void EngineFirstFrame() override { Say("first frame"); }
    void EngineFrame() override { Say("frame"); }
    void EngineAfterFrame() override { Say("after frame"); }
    void EngineDisabled() override { Say("disabled"); }
    void EngineDestroyed() override { Say("destroyed"); }
    void EngineQuit() override { Say("quit"); }
};

/// Runs what a test gives it.
struct Actor : Component {
    std::function<void(Actor&)> OnFirstFrame, OnFrame, OnDisabled, OnDestroyed;
    void EngineFirstFrame() override { Run(OnFirstFrame); }
    void EngineFrame() override { Run(OnFrame); }
    void EngineDisabled() override { Run(OnDisabled); }
    void EngineDestroyed() override { Run(OnDestroyed); }
    void Run(const std::function<void(Actor&)>& action) {
        if (action) action(*this);
    }
};

struct IGreeted {
    virtual ~IGreeted() = default;
    virtual void Greeted() = 0;
};
struct Greeter : Witness, virtual IGreeted {
    void Greeted() override { Say("greeted"); }
};
struct Grump : Component, virtual IGreeted {
    void Greeted() override { throw std::runtime_error("Go away"); }
};

Task Steps(std::string name, int count) {
    for (int i = 1; i <= count; ++i) {
        Calls().push_back(name + std::to_string(i));
        co_await NextFrame();
    }
    Calls().push_back(name + " end");
}

}  // namespace

TEST(Life, CallsComeInTheirOrder) {
    Stage stage;
    auto parent = stage.Add<Witness>("A");
    auto child = stage.Add<Witness>("B", parent->Transform());
    EXPECT_THAT(TakeCalls(), ElementsAre("A created", "A enabled", "B created", "B enabled"));
    stage.Frame();
    EXPECT_THAT(TakeCalls(),
                ElementsAre("A first frame", "B first frame", "A frame", "B frame", "A after frame", "B after frame"));

    parent->GameObject()->Active(false);
    EXPECT_THAT(TakeCalls(), ElementsAre("A disabled", "B disabled"));
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre());
    parent->GameObject()->Active(true);
    child->Enabled(false);
    EXPECT_THAT(TakeCalls(), ElementsAre("A enabled", "B enabled", "B disabled"));

    Destroy(parent->GameObject());
    Destroy(parent->GameObject());
    EXPECT_TRUE(child);
    EXPECT_THAT(TakeCalls(), ElementsAre());
    stage.Frame();
    EXPECT_FALSE(child);
    EXPECT_THROW(child->Enabled(), MissingReference);
    EXPECT_THAT(TakeCalls(), ElementsAre("A disabled", "A destroyed", "B destroyed"));
}

TEST(Life, AnInactiveObjectWakesOnFirstActivation) {
    Stage stage;
    auto object = SceneObject::Create("A");
    object->Active(false);
    object->AddComponent<Witness>();
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre());
    object->Active(true);
    EXPECT_THAT(TakeCalls(), ElementsAre("A created", "A enabled"));
    Destroy(object);
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("A disabled", "A destroyed"));
}

TEST(Life, AFailureHarmsNobodyElse) {
    Stage stage;
    auto bad = stage.Add<Actor>("Bad");
    bad->OnFirstFrame = bad->OnFrame = bad->OnDisabled =
        bad->OnDestroyed = [](Actor&) { throw std::runtime_error("no"); };
    stage.Add<Witness>("Good");
    stage.Frame();
    Destroy(bad->GameObject());
    stage.Frame();
    EXPECT_THAT(stage.Errors(), ElementsAre("Failed in EngineFirstFrame: no", "Failed in EngineFrame: no",
                                            "Failed in EngineDisabled: no", "Failed in EngineDestroyed: no"));
    EXPECT_EQ(stage.App.Log.Entries().front().Context, "Bad:Actor");
    EXPECT_THAT(TakeCalls(), ElementsAre("Good created", "Good enabled", "Good first frame", "Good frame",
                                         "Good after frame", "Good frame", "Good after frame"));
}

TEST(Life, QuitComesBeforeTheLastCallbacks) {
    std::vector<std::string> calls;
    {
        Stage stage;
        stage.Add<Witness>("A");
        auto last = stage.Add<Actor>("Last");
        last->OnDestroyed = [&](Actor&) { calls = Calls(); };
        TakeCalls();
    }
    EXPECT_THAT(calls, ElementsAre("A quit", "A disabled", "A destroyed"));
}

TEST(Life, WhatIsGivenToADyingObjectGoesWithIt) {
    Stage stage;
    auto moved = stage.Add<Witness>("Moved");
    const TaskHandle task = moved->StartTask(Steps("a", 9));
    const std::size_t before = stage.App.Objects.Count();
    auto dying = stage.Add<Actor>("Dying");
    dying->OnDestroyed = [&](Actor& self) {
        self.GameObject()->AddComponent<Witness>();
        stage.Add<Witness>("New", self.Transform());
        moved->Transform()->Parent(self.Transform());
    };
    Destroy(dying->GameObject());
    stage.Frame();
    EXPECT_FALSE(task.Running());
    EXPECT_EQ(stage.App.Objects.Count(), before - 3);
    EXPECT_THAT(TakeCalls(), testing::Contains("Moved destroyed"));
}

TEST(Life, ADestroyedObjectHasNoPlaceAmongItsSiblings) {
    Stage stage;
    auto parent = stage.Add<Actor>("Parent")->Transform();
    auto first = stage.Add<Actor>("First", parent)->Transform();
    auto second = stage.Add<Actor>("Second", parent)->Transform();
    Destroy(first->GameObject());
    first->SiblingIndex(1);
    stage.Frame();
    EXPECT_THAT(parent->Children(), ElementsAre(second.Get()));
}

TEST(Tasks, StepOnceAFrameWhereverTheyStart) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    actor->StartTask(Steps("old", 9));
    actor->OnFirstFrame = [](Actor& self) { self.StartTask(Steps("new", 9)); };
    TakeCalls();
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("new1", "old2"));
    // Their waits began in this order.
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("new2", "old3"));
}

TEST(Tasks, OneThatWasStoppedBeginsNoNestedRoutine) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    auto stops = [](Ref<Actor> actor) -> Task {
        actor->StopAllTasks();
        co_await Steps("never", 1);
    };
    actor->StartTask(stops(actor));
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre());
}

TEST(Tasks, APredicateThatFailsEndsOnlyItsOwnRoutine) {
    Stage stage;
    auto inner = []() -> Task { co_await Until([] { return Ref<Actor>()->Enabled(); }); };
    auto outer = [](Task inner) -> Task {
        TaskResult result = co_await std::move(inner);
        Calls().push_back(result == TaskResult::Failed ? "goes on" : "wrong");
    };
    stage.Add<Actor>()->StartTask(outer(inner()));
    stage.Run(0.3);
    EXPECT_THAT(TakeCalls(), ElementsAre("goes on"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("there is none or it is gone")));
}

TEST(Tasks, LongChainsOfWaitsDoNotLiveOnTheStack) {
    struct Diver : Component {
        Task Dive(int depth) {
            if (depth == 0) co_await NextFrame();
            else co_await Dive(depth - 1);
        }
        static Task Follow(TaskHandle other) { co_await other; }
    };
    Stage stage;
    auto diver = stage.Add<Diver>();
    TaskHandle last = diver->StartTask(diver->Dive(100'000));
    for (int i = 0; i < 100'000; ++i) last = diver->StartTask(Diver::Follow(last));
    stage.Frame();
    EXPECT_EQ(last.Result(), TaskResult::Done);
}

TEST(Tasks, StepInTheOrderOfTheirWaits) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    actor->StartTask(Steps("a", 2));
    auto b = actor->StartTask(Steps("b", 1));
    EXPECT_THAT(TakeCalls(), ElementsAre("a1", "b1"));
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("a2", "b end"));
    EXPECT_FALSE(b.Running());
}

TEST(Tasks, WaitForTimePredicatesFramesAndEachOther) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    bool open = false;
    auto frame = [&] { return std::to_string(stage.App.Clock.FrameCount()); };
    auto waits = [](Ref<Actor> actor, bool& open, auto frame) -> Task {
        co_await Seconds(0.5);
        Calls().push_back("time " + frame());
        co_await Until([&open] { return open; });
        Calls().push_back("open " + frame());
        co_await EndOfFrame();
        Calls().push_back("end " + frame());
        co_await Steps("nested", 1);
        TaskHandle handle = actor->StartTask(Steps("other", 1));
        TaskResult result = co_await handle;
        Calls().push_back("both " + frame() + (result == TaskResult::Done ? " done" : ""));
    };
    actor->StartTask(waits(actor, open, frame));
    stage.Run(0.6);
    open = true;
    stage.Run(0.4);
    EXPECT_THAT(TakeCalls(), ElementsAre("time 5", "open 7", "end 7", "nested1", "nested end", "other1", "other end",
                                         "both 9 done"));
}

TEST(Tasks, AStopReachesTheRunningStepOnlyAtItsNextWait) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    auto suicidal = [](Ref<Actor> actor) -> Task {
        co_await NextFrame();
        Destroy(actor->GameObject());
        Calls().push_back("still here");
        actor->StopAllTasks();
        co_await NextFrame();
        Calls().push_back("never");
    };
    auto waiter = [](TaskHandle handle) -> Task {
        TaskResult result = co_await handle;
        Calls().push_back(result == TaskResult::Stopped ? "told of the stop" : "wrong");
    };
    TaskHandle first = actor->StartTask(suicidal(actor));
    stage.Add<Actor>("Other")->StartTask(waiter(first));
    stage.Frame();
    EXPECT_FALSE(first.Running());
    EXPECT_FALSE(actor);
    stage.Run(0.3);
    EXPECT_THAT(TakeCalls(), ElementsAre("still here", "told of the stop"));
    EXPECT_EQ(stage.App.Tasks.Count(), 0u);
}

TEST(Tasks, AFailureEndsOneAndFreesItsWaiter) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    auto fails = []() -> Task {
        co_await NextFrame();
        Ref<Actor> nobody;
        nobody->Enabled(true);
    };
    auto waits = [fails]() -> Task {
        return [](Task inner) -> Task {
            TaskResult result = co_await std::move(inner);
            Calls().push_back(result == TaskResult::Failed ? "goes on" : "wrong");
        }(fails());
    };
    actor->StartTask(waits());
    stage.Run(0.3);
    EXPECT_THAT(TakeCalls(), ElementsAre("goes on"));
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("there is none or it is gone")));
}

TEST(Tasks, CanBeDrivenByHand) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    auto wrapper = [](Task inner) -> Task {
        while (inner.Step()) co_await inner.Current();
        Calls().push_back("wrapper end");
    };
    auto inner = []() -> Task {
        co_await Steps("x", 1);
        co_await Seconds(0.3);
    };
    actor->StartTask(wrapper(inner()));
    stage.Run(0.3);
    EXPECT_THAT(TakeCalls(), ElementsAre("x1", "x end"));
    stage.Frame();
    EXPECT_THAT(TakeCalls(), ElementsAre("wrapper end"));
}

TEST(Tasks, NothingStartsOnAnInactiveObject) {
    Stage stage;
    auto actor = stage.Add<Actor>();
    TaskHandle running = actor->StartTask(Steps("a", 9));
    actor->Enabled(false);
    EXPECT_TRUE(running.Running());
    actor->GameObject()->Active(false);
    EXPECT_FALSE(running.Running());
    EXPECT_FALSE(actor->StartTask(Steps("b", 9)).Running());
    EXPECT_THAT(stage.Warnings(), ElementsAre(HasSubstr("inactive object")));
}

TEST(Tasks, AMemberRoutineKeepsTheMemoryOfItsObject) {
    struct Holder : Component {
        int Value = 7;
        Task Tell() {
            co_await Seconds(0.2);
            Calls().push_back("value " + std::to_string(Value));
        }
    };
    Stage stage;
    auto holder = stage.Add<Holder>();
    stage.Add<Actor>("Host")->StartTask(holder->Tell());
    Destroy(holder->GameObject());
    stage.Run(0.3);
    EXPECT_THAT(TakeCalls(), ElementsAre("value 7"));
}

TEST(Execute, ReachesTheRolesOfOneObject) {
    Stage stage;
    auto greeter = stage.Add<Greeter>("A");
    auto object = greeter->GameObject();
    object->AddComponent<Grump>();
    object->AddComponent<Greeter>()->Enabled(false);
    auto last = object->AddComponent<Greeter>();
    TakeCalls();
    EXPECT_EQ(Execute<IGreeted>(object, [](IGreeted& role) { role.Greeted(); }), 3);
    EXPECT_THAT(TakeCalls(), ElementsAre("A greeted", "A greeted"));
    EXPECT_THAT(stage.Errors(), ElementsAre("Failed in a message: Go away"));

    int called = Execute<IGreeted>(object, [&](IGreeted&) { Destroy(Ref<Component>(last)); });
    EXPECT_EQ(called, 2);
    object->Active(false);
    EXPECT_EQ(Execute<IGreeted>(object, [](IGreeted&) {}), 0);
}

TEST(CallbackList, ListsOnceSkipsTheGoneAndStandsChanges) {
    struct Listener : Component {
        int Heard = 0;
        void Hear(int value) { Heard += value; }
    };
    Stage stage;
    auto stays = stage.Add<Listener>();
    auto goes = stage.Add<Listener>();
    CallbackList<void(int)> list;
    for (auto& listener : {stays, goes, stays}) list.Renew({listener, &Listener::Hear});
    list.Renew({CallbackOwner(), [&](int) {
                    list.Clear();
                    throw std::runtime_error("no");
                }});
    list(1);
    EXPECT_EQ(stays->Heard, 1);
    EXPECT_EQ(goes->Heard, 1);
    EXPECT_FALSE(list.Any());

    list.Add({goes, &Listener::Hear});
    EXPECT_TRUE(list.Any());
    Destroy(goes->GameObject());
    stage.Frame();
    EXPECT_FALSE(list.Any());
    list(1);
}

TEST(Transform, PlacesStayThroughTheTree) {
    Stage stage;
    auto parent = stage.Add<Actor>("Parent")->Transform();
    auto child = stage.Add<Actor>("Child", parent)->Transform();
    parent->LocalPosition({10, 0, 0});
    parent->LocalEulerAngles({0, 0, 90});
    parent->LocalScale({2, 2, 2});
    child->LocalPosition({1, 0, 0});
    auto isAt = [](Ref<Transform> transform, Vector3 place) {
        return (transform->Position() - place).Length() < 1e-4f;
    };
    EXPECT_TRUE(isAt(child, {10, 2, 0}));
    child->ClearChanged();
    EXPECT_FALSE(child->Changed());
    parent->Position({0, 0, 0});
    EXPECT_TRUE(child->Changed());
    child->Parent(nullptr);
    EXPECT_TRUE(isAt(child, {0, 2, 0}));
    child->Parent(parent, false);
    EXPECT_TRUE(isAt(child, {-4, 0, 0}));
    parent->Parent(child);
    EXPECT_THAT(stage.Errors(), ElementsAre("An object cannot hang below itself"));
}

TEST(Transform, TellsOfANewParentHoweverOftenTheOldOneMoved) {
    for (int moves = 0; moves < 5; ++moves) {
        Stage stage;
        auto old = stage.Add<Actor>("Old")->Transform(), fresh = stage.Add<Actor>("Fresh")->Transform();
        auto child = stage.Add<Actor>("Child", old)->Transform();
        for (int i = 0; i < moves; ++i) old->LocalPosition({float(i), 0, 0});
        child->ClearChanged();
        child->Parent(fresh, false);
        EXPECT_TRUE(child->Changed()) << moves;
    }
}

TEST(RectTransform, FollowsItsParent) {
    Stage stage;
    auto screen = SceneObject::CreateRect("Screen")->RectTransform();
    screen->Pivot({0, 0});
    screen->Size({400, 300});
    auto bar = SceneObject::CreateRect("Bar", screen)->RectTransform();
    bar->AnchorMin({0, 1});
    bar->AnchorMax({1, 1});
    bar->OffsetMin({10, -50});
    bar->OffsetMax({-10, 0});
    EXPECT_EQ(bar->Rect(), (Rect{-190, -25, 380, 50}));
    EXPECT_EQ(bar->WorldCorners()[0], Vector3(10, 250));
    screen->Size({500, 300});
    EXPECT_EQ(bar->WorldCorners()[2], Vector3(490, 300));
    bar->Position({250, 100, 0});
    EXPECT_EQ(bar->Position(), Vector3(250, 100));
}

TEST(CallbackList, ThatIsNeverCalledLetsGoOfThoseWhoHaveGone) {
    Stage stage;
    Engine::CallbackList<void()> list;
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 100; ++i) {
        const auto owner = std::make_shared<int>();
        list.Add({Engine::CallbackOwner(owner), [held] {}});
    }
    EXPECT_LE(held.use_count(), 2);
}
