#include <gmock/gmock.h>

#include <functional>

#include "engine/drawing/camera.h"
#include "engine/drawing/drawing.h"
#include "engine/drawing/sprite_renderer.h"
#include "engine/drawing/texture.h"
#include "engine/motion/tweens/tween.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody_2d.h"
#include "engine/register_engine.h"
#include "engine/scenes/scene_loader.h"
#include "engine/scenes/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/dropdown.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct LastWords : Component {
    std::function<void(LastWords&)> Say;
    void EngineDestroyed() override { Say(*this); }
};

struct Phoenix : Component {
    void EngineDestroyed() override { SceneObject::Create("Phoenix")->AddComponent<Phoenix>(); }
};

struct Rabbit : Component {
    void EngineFirstFrame() override {
        for (int i = 0; i < 2; ++i) SceneObject::Create("Rabbit")->AddComponent<Rabbit>();
    }
};

struct Mirror : Component {
    void EngineCreated() override { Instantiate(GameObject()); }
    template <class Type>
    static void Describe(Type&) {}
};

struct Stillborn : Component {
    Stillborn() { throw std::runtime_error("No"); }
    template <class Type>
    static void Describe(Type&) {}
};

template <class Base>
struct Rude : Base {
    void EngineDisabled() override { throw std::runtime_error("Rude"); }
};

template <class Call>
Task WaitAndTidyUp(Call tidyUp) {
    const Finally finally(tidyUp);
    co_await Seconds(100);
}

std::shared_ptr<Scene> EnterRoom(Stage& stage) {
    auto room = stage.App.Scenes.Add("Room");
    stage.App.Scenes.Active(room);
    return room;
}

}  // namespace

TEST(CarelessCode, AnOverrideThatSkipsItsBaseLeavesNothingInTheEngine) {
    Stage stage;
    RegisterEngine();
    auto object = SceneObject::CreateRect("Rude");
    object->AddComponent<Rude<Camera>>();
    object->AddComponent<Rude<Canvas>>();
    object->AddComponent<Rude<Button>>();
    object->AddComponent<Rude<SpriteRenderer>>();
    object->AddComponent<Rude<BoxCollider>>();
    object->AddComponent<Rude<Rigidbody2D>>();
    stage.Add<BoxCollider>();
    stage.Frame();
    Destroy(object);
    stage.Run(0.3);
    EXPECT_THAT(Drawing::Current().Cameras(), IsEmpty());
    EXPECT_THAT(stage.Errors(), Each(HasSubstr("Rude")));
}

TEST(CarelessCode, NothingOutlivesItsScene) {
    Stage stage;
    Ref<SceneObject> escaped, made;
    std::string sceneAtTheEnd;
    EnterRoom(stage);
    auto last = stage.Add<LastWords>();
    last->Say = [&](LastWords& self) {
        sceneAtTheEnd = self.GameObject()->Scene()->Name();
        escaped = SceneObject::Create("Child", self.Transform());
        escaped->Transform()->Parent(nullptr);
    };
    last->StartTask(WaitAndTidyUp([&] { made = SceneObject::Create("Made"); }));
    stage.App.Scenes.Remove(stage.App.Scenes.Active());
    stage.Frame();
    EXPECT_EQ(sceneAtTheEnd, "Room");
    EXPECT_FALSE(escaped);
    EXPECT_EQ(made->Scene(), stage.App.Scenes.Persistent().get());
}

TEST(CarelessCode, NothingOutlivesTheRun) {
    Stage stage;
    EnterRoom(stage);
    stage.Add<Phoenix>();
    stage.Add<LastWords>()->Say = [](LastWords&) { KeepAcrossLoads(SceneObject::Create("Stowaway")); };
    stage.App.Close();
    EXPECT_EQ(stage.App.Objects.Count(), 0u);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("make new ones without end")));
}

TEST(CarelessCode, TidyingUpWithAMissingReferenceIsLogged) {
    Stage stage;
    auto host = stage.Add<Camera>();
    host->StartTask(WaitAndTidyUp([] { Ref<SceneObject>()->Active(false); })).Stop();
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("Failed in tidying up")));
}

TEST(CarelessCode, AConstructorThatThrowsCostsOnlyItsComponent) {
    TemporaryFolder content;
    content.Write("Scenes/Room.json",
                  R"({"Objects": [{"Name": "A", "Components": [{"$type": "Stillborn"}]}, {"Name": "B"}]})");
    Stage stage({.ContentRoots = {content.Path}});
    RegisterEngine();
    Register<Stillborn>();
    auto load = LoadScene("Room");
    stage.Frame();
    EXPECT_TRUE(load->Done() && FindSceneObject("B"));
    EXPECT_THAT(stage.Errors(), Contains(HasSubstr("constructor of a component: No")));
}

TEST(CarelessCode, ListenersThatSetEachOtherOffAreCutShortOnce) {
    Stage stage;
    CallbackList<void()> changed;
    changed.Add([&] { changed(); });
    changed.Add([&] { changed(); });
    changed();
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("without end")));
    int calls = 0;
    changed.Clear();
    changed.Add([&] { ++calls; });
    changed();
    EXPECT_EQ(calls, 1);
}

TEST(CarelessCode, ObjectsThatMakeTheirLikeAreCutShortOnce) {
    Stage stage;
    stage.Add<Rabbit>();
    stage.Frame();
    stage.Frame();
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("make new ones in their first frame without end")));
}

TEST(CarelessCode, CopiesThatCopyThemselvesAreCutShortOnce) {
    Stage stage;
    Register<Mirror>();
    stage.Add<Mirror>();
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("copies set each other off without end")));
}

TEST(CarelessCode, ACopyMayHangBelowItsOriginal) {
    Stage stage;
    auto original = SceneObject::Create("Doll");
    auto head = SceneObject::Create("Head", original->Transform());
    EXPECT_EQ(Instantiate(original, head->Transform())->GetComponentsInChildren<Transform>().size(), 2u);
}

TEST(CarelessCode, TweensNeitherReturnForEverNorHoldEachOther) {
    Stage stage;
    int starts = 0;
    std::function<void()> start = [&] { Sequence::Create().AppendInterval(float(++starts)).Id("Again").OnKill(start); };
    start();
    KillTweens("Again");
    EXPECT_EQ(starts, 2);

    Sequence outer = Sequence::Create(), inner = Sequence::Create();
    outer.Append(inner.AppendInterval(1));
    EXPECT_THROW(inner.Append(outer), std::logic_error);
}

TEST(CarelessCode, NumbersOfAnySizeInDataEndNothing) {
    const std::string components[] = {
        R"({"$type": "Rigidbody2D", "Mass": 1e39}, {"$type": "Hinge2D", "Anchor": [1e39, 0]})",
        R"({"$type": "Rigidbody2D", "Mass": "NaN", "GravityScale": 1e39})",
        R"({"$type": "GridLayout", "Columns": 2147483647})",
        R"({"$type": "ParticleSystem", "Bursts": [{"MinCount": 1, "MaxCount": 2147483647}]})",
    };
    for (const std::string& component : components) {
        TemporaryFolder content;
        content.Write("Scenes/Room.json", R"({"Objects": [{"RectTransform": {}, "Components": [{"$type": "Canvas"}],
            "Children": [{"Name": "It", "RectTransform": {}, "Components": [)" +
                                              component + R"(],
                          "Children": [{"RectTransform": {}}, {"RectTransform": {}}]}]}]})");
        Stage stage({.ContentRoots = {content.Path}});
        RegisterEngine();
        LoadScene("Room");
        stage.Run(0.3);
        EXPECT_TRUE(std::isfinite(FindSceneObject("It")->Transform()->Child(1)->Position().Y)) << component;
        EXPECT_THAT(stage.Errors(), IsEmpty());
    }
}

TEST(CarelessCode, ADropDownWhoseValueIsWrittenFromOutsideKeepsToItsOptions) {
    Stage stage;
    RegisterEngine();
    auto dropdown = SceneObject::CreateRect("Choice")->AddComponent<Dropdown>();
    dropdown->Options({"Tea", "Milk"});
    *static_cast<int*>(dropdown->Type().FindField("Value")->In(dropdown.Get())) = 9;
    dropdown->EngineFieldsChanged();
    EXPECT_EQ(dropdown->Value(), 1);
}

TEST(CarelessCode, APictureOfGigabytesIsRefusedByItsHead) {
    Stage stage;
    std::string problem;
    const std::string side("\0\0\x3a\x98", 4);
    EXPECT_FALSE(Texture::Read("\x89PNG\r\n\x1a\n....IHDR" + side + side, problem));
    EXPECT_THAT(problem, HasSubstr("15000 by 15000"));
}

TEST(CarelessCode, WhatMakesNoSenseIsRefused) {
    Stage stage;
    auto object = SceneObject::Create("Object");
    object->Layer(40);
    EXPECT_EQ(object->Layer(), 0);
    EXPECT_THROW(object->Attach(Component::New<RectTransform>()), std::invalid_argument);
    stage.App.Scenes.Active(nullptr);
    EXPECT_TRUE(stage.App.Scenes.Active());
    EXPECT_EQ(stage.Errors().size(), 2u);
    stage.App.Clock.TimeScale(INFINITY);
    stage.Frame(0.001);
    EXPECT_NEAR(stage.App.Clock.GameTime(), 1, 1e-3);
}
