#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/drawing/drawing.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_work.h"
#include "engine/drawing/texture.h"
#include "engine/register_engine.h"
#include "engine/resources/resources.h"
#include "engine/scenes/scene_loader.h"
#include "engine/ui/image.h"
#include "tests/stage.h"
#include "tests/temporary_folder.h"

namespace Engine {
namespace {

using testing::HasSubstr;

class SvgTest : public testing::Test {
  protected:
    /// The sheet of 20 by 20 is shown ten times as large.
    SvgTest() {
        RegisterEngine();
        Drawing::Current().Screen().Resize(200, 200);
        Sheet(R"~(<rect x="-10" y="-10" width="20" height="20" fill="#00f"/>
            <g transform="translate(2 -8)"><g id="box" data-slice="1" data-pivot="2 -4">
              <rect width="4" height="4" fill="#f00"/><rect x="1" y="1" width="2" height="2" fill="#fff"/></g></g>)~");
    }

    void Sheet(const std::string& body) {
        _folder.Write("Room.svg",
                      R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -10 20 20">)" + body + "</svg>");
    }
    void Show(const std::string& image, const std::string& place = "{}") {
        _folder.Write("Scenes/Room.json", R"({"Objects": [{"RectTransform": {},
            "Components": [{"$type": "Canvas", "ReferenceSize": [20, 20]}],
            "Children": [{"RectTransform": )" +
                                              place + R"(, "Components": [{"$type": "Image", )" + image + "}]}]}]}");
        LoadScene("Room");
        _stage.Run(0.2);
    }
    /// From the upper left.
    static std::uint32_t See(int x, int y) { return Drawing::Current().FinishedPicture().Row(y)[x] & 0xffffff; }

    TemporaryFolder _folder;
    Stage _stage{{.ContentRoots = {_folder.Path}}};
};

TEST_F(SvgTest, AGroupStandsAloneInItsPlaceAndIsSharp) {
    Show(R"("Sprite": "Room#box", "InPlace": true, "Color": "#ffff00")");
    EXPECT_EQ(See(119, 20), 0x000000u);
    EXPECT_EQ(See(120, 20), 0xff0000u);
    EXPECT_EQ(See(129, 40), 0xff0000u);
    EXPECT_EQ(See(130, 40), 0xffff00u);
    EXPECT_EQ(LoadResource<Sprite>("Room#box")->Pivot(), Vector2(0, 0));
}

TEST_F(SvgTest, AGroupWithAnUprightLineIsCutToItsInkToo) {
    Sheet(
        R"(<g id="post"><path d="M6 4V8" stroke="#000" stroke-width="2"/><rect x="5" y="3" width="4" height="1"/></g>)");
    EXPECT_EQ(LoadResource<Sprite>("Room#post")->Place(), Rect(5, -8, 4, 5));
}

TEST_F(SvgTest, TheWholeCanGoWithoutAGroup) {
    Show(R"("Sprite": "Room#!box", "InPlace": true)");
    EXPECT_EQ(See(140, 40), 0x0000ffu);
    Show(R"("Sprite": "Room", "InPlace": true)");
    EXPECT_EQ(See(140, 40), 0xffffffu);
}

TEST_F(SvgTest, SlicedBordersKeepTheirSize) {
    Show(R"("Sprite": "Room#box", "DrawType": "Sliced")", R"("Fill")");
    EXPECT_EQ(See(8, 100), 0xff0000u);
    EXPECT_EQ(See(12, 100), 0xffffffu);
}

TEST_F(SvgTest, IsRenderedOnceForASizeAndOnlyWhenSomebodyLooks) {
    Show(R"("Sprite": "Room#box", "InPlace": true)");
    auto& work = RunState<SvgWork>();
    EXPECT_FALSE(work.WaitForAll());
    EXPECT_NE(Drawing::Current().Screen().Picture()->Row(40)[140], 0xffffffffu);
    See(0, 0);
    Drawing::Current().Screen().Resize(400, 400);
    _stage.Frame();
    EXPECT_EQ(See(259, 80), 0xff0000u);
    EXPECT_EQ(See(260, 80), 0xffffffu);
}

TEST_F(SvgTest, StaysSharpWhereItLiesBetweenPixels) {
    // From 79.4 to 119.6: edges that are rounded one by one would stretch its 40 pixels to 41.
    Show(R"("Sprite": "Room#box")", R"({"AnchoredPosition": [-0.05, 0], "SizeDelta": [4.02, 4]})");
    for (int x = 70; x < 130; ++x) EXPECT_THAT(See(x, 100), testing::AnyOf(0x000000u, 0xff0000u, 0xffffffu)) << x;
}

TEST_F(SvgTest, WhatWasNotSeenForLongestGivesUpItsPixelsAndGetsThemBack) {
    std::string pages;
    for (int page = 0; page < 30; ++page)
        pages += fmt::format(R"(<rect id="p{}" x="-10" y="-10" width="20" height="20" fill="#{:06x}"/>)", page, page);
    Sheet(pages);
    Show(R"("Sprite": "Room#p0")", R"("Fill")");
    const auto image = FindComponent<Image>();
    const auto isAtHand = [&](unsigned page) {
        image->Sprite(LoadResource<Sprite>(fmt::format("Room#p{}", page)));
        _stage.Frame();
        Drawing::Current().PaintChanges();
        const bool wasLacking = RunState<SvgWork>().IsAnyLacking();
        EXPECT_EQ(See(100, 100), page);
        return !wasLacking;
    };
    for (unsigned page = 0; page < 30; ++page) EXPECT_FALSE(isAtHand(page));
    EXPECT_TRUE(isAtHand(25));
    EXPECT_FALSE(isAtHand(0));
}

TEST_F(SvgTest, LoadsNoOtherFile) {
    _folder.Write("Other.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20">
        <rect id="all" x="-10" y="-10" width="40" height="40" fill="#0f0"/></svg>)");
    Sheet(R"(<use href="Other.svg#all"/><image width="9" height="9" href="file://)" + _folder.Path +
          R"(/Other.svg"/>)");
    Show(R"("Sprite": "Room", "InPlace": true)");
    EXPECT_EQ(See(120, 120), 0x000000u);
}

TEST_F(SvgTest, TellsWhatIsWrong) {
    _folder.Write("Cut.svg", "<svg><g");
    Show(R"("Sprite": "Room#bux")");
    Show(R"("Sprite": "Rom#box")");
    Show(R"("Sprite": "Cut")");
    _folder.Write("Bare.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><g id="air"/></svg>)");
    Show(R"("Sprite": "Bare#air")");
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Bare.svg: its group \"air\" paints nothing")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Room.svg: it has no group \"bux\", the closest is \"box\"")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("no resource \"Rom#box\", the closest is \"Room\"")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Cut.svg: XML parse error")));
}

}  // namespace
}  // namespace Engine
