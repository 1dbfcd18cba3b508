/*
 * Runs tweens on interface elements and checks the values half way and the places where they end.
 * The first test drives many kinds of tween through one sequence. The others change the
 * surroundings while a move is under way: on a screen canvas the goal follows the layout when the
 * window is resized, while on a world canvas it stays a fixed point in the world.
 */
#include <gtest/gtest.h>

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "tests/engine/ui/board.h"

using namespace Engine;

TEST(InterfaceTween, FadesMovesAndFills) {
    Stage stage;
    auto object = SceneObject::CreateRect("Element");
    auto image = object->AddComponent<Image>();
    auto label = SceneObject::CreateRect("Text", object->Transform())->AddComponent<Label>();
    auto group = object->AddComponent<CanvasGroup>();
    auto glow = std::make_shared<Material>("Sprites/DefaultColorFlash");
    auto gone = std::make_shared<Material>();
    image->Color({1, 0.5f, 0, 0});
    image->FillAmount(0);
    label->MaxFontSize(40);
    group->Alpha(2);

    Sequence all = Sequence::Create();
    Tween lost = MaterialTo(gone, "_FlashAmount", 1, 1);
    // The tweens are inserted at time 0 to run side by side, and the linear ease makes half the
    // time half the way.
    for (const Tween& tween :
         {FadeTo(image, 1, 1), ColorTo(label, {0, 0, 0, 1}, 1), FadeTo(group, 0, 1), FillTo(image, 1, 1),
          MaxFontSizeTo(label, 60, 1), MoveAnchoredTo(object->RectTransform(), {8, 4}, 1),
          SizeTo(label->RectTransform(), {200, 300}, 1), MaterialTo(glow, "_FlashAmount", 1, 1)})
        all.Insert(0, Tween(tween).Ease(Ease::Linear));
    // Drops the owner's pointer while the tween exists. The tween does not keep the material
    // alive, so it has to end by itself without an error.
    gone = nullptr;
    // Two frames of half a second leave the one-second tweens half way, as the first frame adds no
    // time to them.
    stage.Frame(0.5);
    stage.Frame(0.5);
    EXPECT_EQ(image->Color(), (Color{1, 0.5f, 0, 0.5f})) << "a fade keeps the colour";
    EXPECT_EQ(label->Color(), (Color{0.5f, 0.5f, 0.5f, 1}));
    EXPECT_EQ(group->Alpha(), 1);
    EXPECT_EQ(image->FillAmount(), 0.5f);
    EXPECT_EQ(label->MaxFontSize(), 50);
    EXPECT_EQ(object->RectTransform()->AnchoredPosition(), Vector2(4, 2));
    EXPECT_EQ(label->RectTransform()->SizeDelta(), Vector2(150, 200));
    EXPECT_EQ(glow->GetFloat("_FlashAmount"), 0.5f);
    EXPECT_FALSE(lost.IsActive()) << "its material is gone";
    EXPECT_TRUE(stage.Errors().empty());
}

TEST(InterfaceTween, EndsWhereItWasToWhateverBecomesOfTheWindow) {
    using Moved = const Ref<Transform>&;
    const std::pair<const char*, void (*)(Moved, Vector3)> ways[] = {
        {"to", [](Moved moved, Vector3 mark) { MoveTo(moved, mark, 1); }},
        {"by", [](Moved moved, Vector3 mark) { MoveBy(moved, mark - moved->Position(), 1); }},
        {"through",
         [](Moved moved, Vector3 mark) {
             MoveThrough(moved, {mark / 2, mark}, 1);
         }},
        {"strike", [](Moved moved, Vector3 mark) {
             // A punch ends where it began, so the object is put on the mark first to share the
             // final check.
             moved->Position(mark);
             PunchPosition(moved, {5, 5}, 1);
         }}};
    for (const auto& [name, start] : ways)
        for (float size : {1.0f, 2.0f, 0.5f}) {
            SCOPED_TRACE(testing::Message() << name << " at " << size);
            Board board;
            board.Canvas->ReferenceSize({60, 40});
            const Ref<Image> mark = board.Add({40, 30, 2, 2}, Red);
            const Ref<Transform> tray = board.Add({10, 0, 30, 20}, Green)->Transform();
            // The scaled parent makes local and world distances differ, so a mix-up of the two
            // would miss the mark.
            tray->LocalScale({2, 2, 1});
            const Ref<Transform> moved = board.Add({3, 3, 2, 2}, Blue, tray)->Transform();
            start(moved, mark->Transform()->Position());
            board.Run(0.5);
            // Resizing in mid-flight moves the mark as well. The goal was taken from its old
            // position, so the tween has to carry it over to the new layout; size 1 keeps the
            // window as the plain case.
            Drawing::Current().Screen().Resize(int(60 * size), int(40 * size));
            board.Run(1);
            EXPECT_NEAR((moved->Position() - mark->Transform()->Position()).Length(), 0, 0.01f);
        }
}

TEST(InterfaceTween, AWorldCanvasIsAThingInTheWorld) {
    Board board;
    const Ref<Transform> moved = board.Add({3, 3, 2, 2}, Red)->Transform();
    board.Canvas->RenderMode(RenderMode::World);
    MoveTo(moved, {7, 8}, 1);
    board.Run(0.5);
    // Moving the canvas carries its children along, but the goal stays at (7, 8) in the world. A
    // goal tied to the canvas would end near x 57.
    board.Canvas->Transform()->Position({50, 0, 0});
    board.Run(1);
    EXPECT_NEAR((moved->Position() - Vector3(7, 8)).Length(), 0, 0.01f);
}
