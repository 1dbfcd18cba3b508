/*
 * Tries helpers for walking object trees, finding components, copying templates, sizing rectangles
 * and building layer masks against a small running scene. SceneHelpers gives its tests a fresh
 * House with Kitchen and Cellar below it and Shelf below Cellar. Some tests switch objects off on
 * the way, so later expectations depend on the changes before them.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/drawing/camera.h"
#include "engine/drawing/screen.h"
#include "engine/scenes/register_scenes.h"
#include "engine/ui/canvas.h"
#include "framework/util/objects/game_object_extensions.h"
#include "framework/util/objects/layer_mask_helper.h"
#include "framework/util/objects/rect_transform_extension.h"
#include "framework/util/objects/transform_extensions.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

using namespace Engine;
using namespace GameObjectExtensions;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {
struct Lamp : Component {};

struct SceneHelpers : testing::Test {
    // The stage must be declared first: members are initialised in this order, so it exists before
    // the objects and is destroyed after them.
    Stage World;
    Ref<SceneObject> House = SceneObject::Create("House"), Kitchen = AppendChild(House, "Kitchen"),
                     Cellar = AppendChild(House, "Cellar"), Shelf = AppendChild(Cellar, "Shelf");
};
}  // namespace

TEST_F(SceneHelpers, ListsObjectsAboveAndBelow) {
    Kitchen->Active(false);
    // Direct children are listed even when inactive, but the recursive search leaves Kitchen out
    // unless the last argument asks for inactive objects.
    EXPECT_THAT(GetSelfAndChildren(House), ElementsAre(House, Kitchen, Cellar));
    EXPECT_THAT(GetChildren(House), ElementsAre(Kitchen, Cellar));
    EXPECT_THAT(GetSelfAndChildren(House, true), ElementsAre(House, Cellar, Shelf));
    EXPECT_THAT(GetSelfAndChildren(House, true, true), ElementsAre(House, Kitchen, Cellar, Shelf));
    // The object itself opens this list, whereas FindParent starts one level up and so finds no
    // Shelf above Shelf.
    EXPECT_THAT(GetParents(Shelf), ElementsAre(Shelf, Cellar, House));
    EXPECT_EQ(TransformExtensions::FindParent(Shelf->Transform(), "House"), House->Transform());
    EXPECT_EQ(TransformExtensions::FindParent(Shelf->Transform(), "Shelf"), nullptr);
    EXPECT_EQ(TransformExtensions::GetChildByName(House->Transform(), "Cellar"), Cellar->Transform());
}

TEST_F(SceneHelpers, FindsComponentsNearby) {
    Ref<Lamp> shelfLamp = GetOrAddComponent<Lamp>(Shelf);
    EXPECT_EQ(GetOrAddComponent<Lamp>(Shelf), shelfLamp);
    EXPECT_EQ(GetComponentInDirectChildren<Lamp>(House), nullptr) << "too far below";
    Ref<Lamp> cellarLamp = Cellar->AddComponent<Lamp>(), kitchenLamp = Kitchen->AddComponent<Lamp>();
    Kitchen->Active(false);
    EXPECT_EQ(GetComponentInDirectChildren<Lamp>(House), cellarLamp);
    EXPECT_EQ(GetComponentInDirectChildren<Lamp>(House->Transform(), true), kitchenLamp);
    EXPECT_EQ(GetComponentInImmediateParent<Lamp>(shelfLamp), cellarLamp);

    House->AddComponent<Lamp>();
    // Shelf has a lamp of its own that neither search returns, since both start at the parent.
    // With Cellar off, the first goes on to House and the second still accepts Cellar.
    Cellar->Active(false);
    EXPECT_EQ(TransformExtensions::GetComponentInParent<Lamp>(Shelf, false)->Name(), "House");
    EXPECT_EQ(TransformExtensions::GetComponentInParent(Shelf, TypeOf<Lamp>(), true), cellarLamp);
}

TEST(GameObjectExtensions, PutsCopiesOfTemplatesBelowAnObject) {
    TemporaryFolder content;
    content.Write("UI/Row.json", R"({"Objects": [{"Name": "Row", "Transform": {"Position": [5, 0, 0]}}]})");
    Stage stage({.ContentRoots = {content.Path}});
    RegisterScenes();
    auto list = SceneObject::Create("List");
    list->Transform()->Position({1, 2, 0});
    list->Transform()->LocalScale({2, 2, 2});
    auto row = InstantiatePrefab(list, "UI/Row");
    EXPECT_EQ(row->Transform()->Parent(), list->Transform());
    // The copy keeps its world position below a parent that is moved and doubled in size; taken as
    // a local position, 5 would become 1 + 2 * 5 = 11.
    EXPECT_EQ(row->Transform()->Position(), Vector3(5, 0, 0));
    auto scaled = AppendPrefab(list->Transform(), "UI/Row", false, true);
    EXPECT_EQ(scaled->Position(), Vector3(1, 2, 0));
    EXPECT_EQ(scaled->LocalScale(), Vector3(1, 1, 1)) << "as large as the list, seen from outside";
    EXPECT_THROW(InstantiatePrefab("UI/Rwo"), std::invalid_argument);
}

TEST_F(SceneHelpers, ResizesRectangles) {
    using namespace RectTransformExtension;
    auto panel = SceneObject::CreateRect("Panel")->RectTransform();
    panel->Size({200, 100});
    auto rt = SceneObject::CreateRect("Child")->RectTransform();
    SetSize(rt, {40, 20});
    Vector2 before = rt->OffsetMin();
    SetWidth(rt, 60);
    // The pivot is in the middle, so half of the extra 20 goes to each side.
    EXPECT_EQ(rt->OffsetMin(), before - Vector2(10, 0)) << "grows about its pivot";
    EXPECT_EQ(GetSize(rt), Vector2(60, 20));
    SetRightTopPosition(rt, {100, 50});
    // Half the size is taken off: 100 - 60 / 2 = 70 and 50 - 20 / 2 = 40. From the left bottom
    // corner it is added, which gives (30, 10).
    EXPECT_EQ(rt->LocalPosition(), Vector3(70, 40, 0));
    SetLeftBottomPosition(rt, {0, 0});
    EXPECT_EQ(rt->LocalPosition(), Vector3(30, 10, 0));

    // These anchors stretch the child from the bottom to the top of its parent, so the panel's 100
    // replaces the old height of 20.
    rt->AnchorMin({0.5f, 0});
    rt->AnchorMax({0.5f, 1});
    SetRectTransformParent(rt, panel);
    EXPECT_EQ(rt->LocalPosition(), Vector3());
    EXPECT_EQ(GetHeight(rt), 100) << "as high as the panel";
}

TEST_F(SceneHelpers, FindsRectanglesOnTheScreen) {
    using namespace RectTransformExtension;
    auto rt = SceneObject::CreateRect("Turned")->RectTransform();
    rt->Size({40, 20});
    rt->Position({100, 50, 7});
    rt->Rotation(Quaternion::FromEuler({0, 0, 90}));
    std::array<Vector3, 4> corners;
    Rect onScreen = GetScreenRect(rt, corners);
    // A quarter turn swaps the sides to 20 by 40 around (100, 50), so the rectangle starts at 100
    // - 10 and 50 - 20.
    EXPECT_NEAR(onScreen.X, 90, 0.01);
    EXPECT_NEAR(onScreen.Y, 30, 0.01);
    EXPECT_NEAR(onScreen.Width, 20, 0.01);
    EXPECT_NEAR(onScreen.Height, 40, 0.01);
    EXPECT_EQ(corners[0].Z, 0);

    auto canvas = SceneObject::CreateRect("Canvas")->AddComponent<Canvas>();
    auto button = SceneObject::CreateRect("Button", canvas->Transform())->RectTransform();
    button->Size({40, 20});
    button->Position({100, 50, 0});
    float height = Drawing::Current().Screen().Height();
    // The button's upper edge is 50 + 10 = 60 above the bottom of the screen, and this form counts
    // from the top.
    EXPECT_EQ(GetScreenRect(button, canvas), Rect(80, height - 60, 40, 20)) << "from the top";
    auto camera = SceneObject::Create("Camera")->AddComponent<Camera>();
    canvas->WorldCamera(camera);
    canvas->RenderMode(RenderMode::World);
    button->Position({});
    Rect seen = GetScreenRect(button, canvas);
    EXPECT_NEAR(seen.Y + seen.Height / 2, height / 2, 0.01);
    // The orthographic size is half the height the camera sees, so 20 units take up this share of
    // the screen's pixels.
    EXPECT_NEAR(seen.Height, 20 * height / (2 * camera->OrthographicSize()), 0.1);
}

TEST(LayerMaskHelper, ChangesSetsOfLayers) {
    using namespace LayerMaskHelper;
    auto folder = std::filesystem::temp_directory_path() / "layer_mask_helper_test";
    std::filesystem::create_directories(folder);
    // A line's place is its layer number, and the empty line uses up number 2, so Glass is 3.
    std::ofstream(folder / "Layers.txt") << "Default\nWater\n\nGlass";
    Stage stage({.ContentRoots = {folder}});

    EXPECT_EQ(MakeMask({0, 1}), 3);
    // Masks are signed ints: ~3 is -4, and -1 has every bit set, including the sign bit of layer
    // 31.
    EXPECT_EQ(MakeMaskExcluding({0, 1}), -4);
    EXPECT_TRUE(LayerMaskHelper::Contains(-1, 31));
    // Water is 2 and Glass is 8, so 1 | 10 gives 11; toggling both in 3 gives 3 ^ 10 = 9.
    EXPECT_EQ(Show(1, {"Water", "Glass"}), 11);
    EXPECT_EQ(Hide(-1, std::vector<std::string>{"Water"}), -3);
    EXPECT_EQ(Toggle(3, {"Water", "Glass"}), 9);
    // The empty name must not match the unnamed layer 2, which would give 4.
    EXPECT_EQ(Show(0, {"Watr", ""}), 0) << "an unknown name changes nothing";
    auto object = SceneObject::Create("Window");
    object->Layer(3);
    EXPECT_TRUE(LayerMaskHelper::Contains(MakeMask({"Glass"}), object));
    std::filesystem::remove_all(folder);
}
