#include <gtest/gtest.h>

#include "engine/motion/tweens/interface_tweens.h"
#include "engine/motion/tweens/transform_tweens.h"
#include "tests/stage.h"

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
    for (const Tween& tween :
         {FadeTo(image, 1, 1), ColorTo(label, {0, 0, 0, 1}, 1), FadeTo(group, 0, 1), FillTo(image, 1, 1),
          MaxFontSizeTo(label, 60, 1), MoveAnchoredTo(object->RectTransform(), {8, 4}, 1),
          SizeTo(label->RectTransform(), {200, 300}, 1), MaterialTo(glow, "_FlashAmount", 1, 1)})
        all.Insert(0, Tween(tween).Ease(Ease::Linear));
    gone = nullptr;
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
