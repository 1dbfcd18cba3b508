/*
 * Draws SVG sheets from file to pixel and checks single pixels of the outcome. One path writes a
 * sheet and a scene into a temporary folder, loads the scene, runs the stage and looks at the
 * finished screen. The other loads a sprite and hands it straight to a renderer, repeating the
 * drawing until no rendering is outstanding, and then examines one row. Both share the folder, the
 * stage that reads from it and the run's SvgWork, so a sheet has to be written before the sprite
 * that names it is loaded.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include "engine/drawing/drawing.h"
#include "engine/drawing/renderer.h"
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

// A point of the sheet lies at ten times its distance from (-10, -10) on the screen. The group
// "box" covers 2 to 6 across and -8 to -4 down, which is pixels 120 to 160 and 20 to 60. Its white
// middle begins one unit further in, at pixel 130 across and 30 down.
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

    // Wraps the shapes in a root element with the fixed view box. Writing the same name again
    // replaces the sheet, which is how tests swap the default "Room".
    void Sheet(const std::string& body, const std::string& name = "Room") {
        _folder.Write(name + ".svg",
                      R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -10 20 20">)" + body + "</svg>");
    }
    // Both arguments are pasted into the scene as JSON: `image` as bare members that follow
    // "$type", without braces, and `place` as the whole value of the RectTransform.
    void Show(const std::string& image, const std::string& place = "{}") {
        _folder.Write("Scenes/Room.json", R"({"Objects": [{"RectTransform": {},
            "Components": [{"$type": "Canvas", "ReferenceSize": [20, 20]}],
            "Children": [{"RectTransform": )" +
                                              place + R"(, "Components": [{"$type": "Image", )" + image + "}]}]}]}");
        LoadScene("Room");
        _stage.Run(0.2);
    }
    /// So many pictures one over the other, each of that size.
    void ShowPile(int count, int side) {
        std::string parts, images;
        for (int part = 0; part < count; ++part) {
            parts += fmt::format(R"(<rect id="p{}" x="-10" y="-10" width="20" height="20" fill="#123456"/>)", part);
            // Doubled braces come out of fmt as single ones. The comma goes before each object but
            // the first, as JSON allows none at the end.
            images += fmt::format(R"({}{{"RectTransform": {{"SizeDelta": [{}, {}]}},
                "Components": [{{"$type": "Image", "Sprite": "Pile#p{}"}}]}})",
                                  part ? "," : "", side, side, part);
        }
        Sheet(parts, "Pile");
        _folder.Write("Scenes/Pile.json", R"({"Objects": [{"RectTransform": {}, "Children": [)" + images + R"(],
            "Components": [{"$type": "Canvas", "ReferenceSize": [20, 20]}]}]})");
        LoadScene("Pile");
        _stage.Run(0.2);
    }
    /// From the upper left.
    static std::uint32_t See(int x, int y) { return Drawing::Current().FinishedPicture().Row(y)[x] & 0xffffff; }
    /// The lowest row but one of what `draw` paints on a clear picture of 200 by 20, once all is rendered.
    static std::vector<Pixel> RowOf(const std::function<void(Renderer&)>& draw) {
        const auto picture = std::make_shared<Texture>(200, 20);
        Renderer renderer;
        // A sprite drawn for the first time may not have its pixels yet. WaitForAll tells whether
        // there was something to wait for, and then the whole picture is painted anew with what
        // has arrived.
        do {
            RunState<SvgWork>().BeginPicture();
            renderer.Begin(200, 20);
            draw(renderer);
        } while (RunState<SvgWork>().WaitForAll());
        renderer.End(picture);
        // Pointers are no pixels, so these braces choose the vector's constructor from a range and
        // copy the 200 pixels of the row.
        return {picture->Row(18), picture->Row(18) + 200};
    }

    // Has to stay above _stage, whose initializer reads the path. Being destroyed in reverse
    // order, the stage is also gone before the folder is.
    TemporaryFolder _folder;
    Stage _stage{{.ContentRoots = {_folder.Path}}};
};

// Yellow multiplies the sheet's colours: red stays red and white turns yellow. The pixels on both
// sides of 120 and 130 show that the edges are not blurred.
TEST_F(SvgTest, AGroupStandsAloneInItsPlaceAndIsSharp) {
    Show(R"("Sprite": "Room#box", "InPlace": true, "Color": "#ffff00")");
    EXPECT_EQ(See(119, 20), 0x000000u);
    EXPECT_EQ(See(120, 20), 0xff0000u);
    EXPECT_EQ(See(129, 40), 0xff0000u);
    EXPECT_EQ(See(130, 40), 0xffff00u);
    // The sheet gives the pivot as the point (2, -4), the lower left corner of the box. As a share
    // of its size, counted from below, that is (0, 0).
    EXPECT_EQ(LoadResource<Sprite>("Room#box")->Pivot(), Vector2(0, 0));
}

TEST_F(SvgTest, AGroupWithAnUprightLineIsCutToItsInkToo) {
    Sheet(
        R"(<g id="post"><path d="M6 4V8" stroke="#000" stroke-width="2"/><rect x="5" y="3" width="4" height="1"/></g>)");
    // The stroke reaches from 5 to 7 across and 4 to 8 down, the bar from 5 to 9 and 3 to 4.
    // Together they are 4 wide and 5 high. Place counts upwards, so the lower edge at 8 becomes
    // -8. The path alone has no width, hence its stroke has to be counted.
    EXPECT_EQ(LoadResource<Sprite>("Room#post")->Place(), Rect(5, -8, 4, 5));
}

// Pixel (140, 40) is the point (4, -6), in the white middle of the box. With "#!box" the blue
// ground shows there instead.
TEST_F(SvgTest, TheWholeCanGoWithoutAGroup) {
    Show(R"("Sprite": "Room#!box", "InPlace": true)");
    EXPECT_EQ(See(140, 40), 0x0000ffu);
    Show(R"("Sprite": "Room", "InPlace": true)");
    EXPECT_EQ(See(140, 40), 0xffffffu);
}

// The image fills the screen, yet the border stays one unit wide, which is 10 pixels: 8 is still
// red and 12 already white.
TEST_F(SvgTest, SlicedBordersKeepTheirSize) {
    Show(R"("Sprite": "Room#box", "DrawType": "Sliced")", R"("Fill")");
    EXPECT_EQ(See(8, 100), 0xff0000u);
    EXPECT_EQ(See(12, 100), 0xffffffu);
}

// Here the scale is part of the transform, so the border of one unit grows to 10 pixels across.
// Upright it stays one pixel high, which is why RowOf takes the lowest row but one: the lowest
// would be all border.
TEST_F(SvgTest, SlicedBordersAreStretchedWithTheWhole) {
    const auto box = LoadResource<Sprite>("Room#box");
    const auto row = RowOf([&](Renderer& renderer) {
        renderer.Draw(Affine::Scale({10, 1}), {0, 0, 20, 4}, {.Sprite = box.get(), .Type = DrawType::Sliced});
    });
    EXPECT_EQ(row[9], 0xffff0000u);
    EXPECT_EQ(row[10], 0xffffffffu);
}

// Two borders of 7 leave a middle of 1 out of 15, which is 0.3 pixels wide at the first scale. The
// place is divided by the scale and so covers 200 by 20 pixels each time. A lost middle would
// leave fewer than 200 black pixels.
TEST_F(SvgTest, ASlicedMiddleOfLessThanAPixelStillFillsItsPlace) {
    Sheet(R"(<rect id="bar" data-slice="7" width="15" height="15"/>)");
    const auto bar = LoadResource<Sprite>("Room#bar");
    for (float scale = 0.3f; scale < 1.5f; scale += 0.05f) {
        const auto row = RowOf([&](Renderer& renderer) {
            renderer.Draw(Affine::Scale({scale, scale}), {0, 0, 200 / scale, 20 / scale},
                          {.Sprite = bar.get(), .Type = DrawType::Sliced});
        });
        EXPECT_EQ(std::ranges::count(row, 0xff000000), 200) << scale;
    }
}

// Twenty tiles at least 10 wide cover all 200 columns, and what sticks out is cut off. With a
// width of 10.1 the second tile begins at 10.1, inside a pixel. Any column left at 0 is a gap
// between two neighbours.
TEST_F(SvgTest, NeighboursOnPartOfAPixelLeaveNoGap) {
    const auto tile = LoadResource<Sprite>("Room");
    for (float width : {10.f, 10.1f, 10.3f, 10.45f, 10.7f}) {
        const auto row = RowOf([&](Renderer& renderer) {
            for (int i = 0; i < 20; ++i) renderer.Draw({}, {i * width, 0, width, 20}, {.Sprite = tile.get()});
        });
        EXPECT_EQ(std::ranges::count(row, 0u), 0) << width;
    }
}

TEST_F(SvgTest, AFaintPatternOverWhiteLeavesNoSpecksOfColour) {
    Sheet(R"~(<pattern id="dust" width="2.5" height="2.5" patternUnits="userSpaceOnUse" stroke-width="9">
          <path d="M0 0H2.5" stroke="#fff" stroke-opacity=".2" stroke-dasharray=".13 .3"/>
          <path d="M.2 0H2.5" stroke="#000" stroke-opacity=".2" stroke-dasharray=".11 .2"/></pattern>
        <rect id="grain" x="-10" y="-10" width="20" height="20" fill="url(#dust)"/>)~");
    const auto grain = LoadResource<Sprite>("Room#grain");
    // Each side gives the pattern another scale, and with it other positions of the dashes between
    // the pixels.
    for (float side = 200; side < 208; ++side) {
        const auto row = RowOf([&](Renderer& renderer) {
            renderer.Draw({}, {0, 0, 200, 20}, {});
            renderer.Draw({}, {0, 0, side, side}, {.Sprite = grain.get()});
        });
        // The mask asks for full alpha and at least 128 in each colour. White under one faint
        // black dash is about 204 and passes, while a channel that wrapped round to a small value
        // would not.
        for (Pixel pixel : row) ASSERT_EQ(pixel & 0xff808080, 0xff808080) << side;
    }
}

TEST_F(SvgTest, IsRenderedOnceForASizeAndOnlyWhenSomebodyLooks) {
    Show(R"("Sprite": "Room#box", "InPlace": true)");
    auto& work = RunState<SvgWork>();
    // Loading and running the stage has ordered no rendering, so there is nothing to wait for.
    EXPECT_FALSE(work.WaitForAll());
    EXPECT_NE(Drawing::Current().Screen().Picture()->Row(40)[140], 0xffffffffu);
    // Called for its effect only: asking for the finished picture makes the sprite be rendered at
    // the first size. After the resize a unit takes 20 pixels, so the white begins at 13 * 20 =
    // 260.
    See(0, 0);
    Drawing::Current().Screen().Resize(400, 400);
    _stage.Frame();
    EXPECT_EQ(See(259, 80), 0xff0000u);
    EXPECT_EQ(See(260, 80), 0xffffffu);
}

TEST_F(SvgTest, StaysSharpWhereItLiesBetweenPixels) {
    // From 79.6 to 119.4: edges that are rounded one by one would squeeze its 40 pixels to 39.
    Show(R"("Sprite": "Room#box")", R"({"AnchoredPosition": [-0.05, 0], "SizeDelta": [3.98, 4]})");
    // Only the three pure colours may appear. A mixture of two would mean that an edge was smeared
    // over neighbouring pixels.
    for (int x = 70; x < 130; ++x) EXPECT_THAT(See(x, 100), testing::AnyOf(0x000000u, 0xff0000u, 0xffffffu)) << x;
}

TEST_F(SvgTest, WhatWasNotSeenForLongestGivesUpItsPixelsAndGetsThemBack) {
    std::string pages;
    // Each page is painted in its own number as a colour, so the pixel read back tells which page
    // is on the screen.
    for (int page = 0; page < 30; ++page)
        pages += fmt::format(R"(<rect id="p{}" x="-10" y="-10" width="20" height="20" fill="#{:06x}"/>)", page, page);
    Sheet(pages);
    Show(R"("Sprite": "Room#p0")", R"("Fill")");
    const auto image = FindComponent<Image>();
    // Tells whether the page still had its pixels when it was painted. The lack has to be read
    // before See, which waits until the page is complete.
    const auto isAtHand = [&](unsigned page) {
        image->Sprite(LoadResource<Sprite>(fmt::format("Room#p{}", page)));
        _stage.Frame();
        Drawing::Current().PaintChanges();
        const bool wasLacking = RunState<SvgWork>().IsAnyLacking();
        EXPECT_EQ(See(100, 100), page);
        return !wasLacking;
    };
    // A first look finds no page ready. Afterwards page 25, seen a short while ago, still is,
    // whereas page 0 had to make room for later ones and is rendered again.
    for (unsigned page = 0; page < 30; ++page) EXPECT_FALSE(isAtHand(page));
    EXPECT_TRUE(isAtHand(25));
    EXPECT_FALSE(isAtHand(0));
}

// 100 units are 1000 pixels on a screen of 200, which is accepted in silence. A pile of 40
// pictures, each 90000 pixels wide, is not: a single one of 4096 by 4096 has as many pixels as 419
// such screens.
TEST_F(SvgTest, FarTooLargeOnesAreDrawnCoarselyAndReported) {
    Show(R"("Sprite": "Room")", R"({"SizeDelta": [100, 100]})");
    EXPECT_THAT(_stage.Errors(), testing::IsEmpty()) << "a close look is no fault";
    ShowPile(40, 9000);
    EXPECT_EQ(See(100, 100), 0x123456u);
    EXPECT_LT(RunState<SvgWork>().ScreensInUse(), 60);
    EXPECT_THAT(_stage.Errors(), testing::Contains(HasSubstr("Pile.svg#p1: it would be 4096 by 4096 pixels large")));
}

// Six pictures of 2000 by 2000 have as many pixels as about 43 screens of 750 by 750. Those left
// from the larger window must not make the new ones count as too many.
TEST_F(SvgTest, AWindowThatShrinksKeepsThemSharp) {
    Drawing::Current().Screen().Resize(2000, 2000);
    ShowPile(6, 20);
    See(0, 0);
    Drawing::Current().Screen().Resize(750, 750);
    _stage.Frame();
    See(0, 0);
    EXPECT_THAT(_stage.Errors(), testing::IsEmpty());
}

TEST_F(SvgTest, LoadsNoOtherFile) {
    _folder.Write("Other.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="20">
        <rect id="all" x="-10" y="-10" width="40" height="40" fill="#0f0"/></svg>)");
    Sheet(R"(<use href="Other.svg#all"/><image width="9" height="9" href="file://)" + _folder.Path +
          R"(/Other.svg"/>)");
    Show(R"("Sprite": "Room", "InPlace": true)");
    // Both references would paint this point, (2, 2) on the sheet, green. Nothing else is drawn
    // there, so it has to stay clear.
    EXPECT_EQ(See(120, 120), 0x000000u);
}

TEST_F(SvgTest, ReadsWhatDrawingProgramsWrite) {
    const std::string body = R"(<rect width="20" height="20" fill="#0f0"/></svg>)";
    const std::string root = R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 20 20">)";
    int number = 0;
    // In turn: a byte order mark and a comment with a false root, a document type, unusual ways to
    // write numbers, an entity as the namespace, and bytes that are not UTF-8. In the last,
    // substr(4) drops "<svg" so that an attribute can be put in front.
    for (const std::string& start : std::vector<std::string>{
             "\xef\xbb\xbf<?xml version='1.0'?>\n<!-- <svg viewBox='0 0 1 1'> -->" + root,
             "<!DOCTYPE svg PUBLIC '-//W3C//DTD SVG 1.1//EN' 'svg11.dtd'>" + root,
             "<svg xmlns='http://www.w3.org/2000/svg' viewBox=' -.0,+0 , 2e1\n20. '>",
             "<!DOCTYPE svg [<!ENTITY ns 'http://www.w3.org/2000/svg'>]><svg xmlns='&ns;' viewBox='0 0 20 20'>",
             "<?xml version='1.0' encoding='ISO-8859-1'?><svg id='\xe9t\xe9'" + root.substr(4)}) {
        const std::string name = "Form" + std::to_string(++number);
        _folder.Write(name + ".svg", start + body);
        Show(R"("InPlace": true, "Sprite": ")" + name + '"');
        // Close to the lower left corner, where a view box that was misread would leave the green
        // out.
        EXPECT_EQ(See(1, 198), 0x00ff00u) << start;
    }
    EXPECT_THAT(_stage.Errors(), testing::IsEmpty());
}

// The attribute "fill" stands twice, which XML forbids. The whole sheet is unusable for that, even
// the sound piece "b", and each of the four sprites shows the substitute's grey at the centre.
TEST_F(SvgTest, WhatOnlyTheLibraryFindsIsToldOnceOnLoadingAndShownAsACross) {
    Sheet(R"(<rect id="a" width="2" height="2" fill="#f00" fill="#0f0"/><rect id="b" width="2" height="2"/>)");
    for (const std::string piece : {"", "#!a", "#a", "#b"}) {
        Show(R"("Sprite": "Room)" + piece + '"', R"("Fill")");
        EXPECT_THAT(_stage.Errors(), testing::ElementsAre(HasSubstr("Room.svg: XML parse error"))) << piece;
        EXPECT_EQ(See(100, 100), 0x8a8f98u) << piece;
    }
    // Counted again because the last See came after the last check in the loop, and rendering must
    // not report the error a second time.
    EXPECT_EQ(_stage.Errors().size(), 1u);
}

TEST_F(SvgTest, TellsWhatIsWrong) {
    _folder.Write("Cut.svg", "<svg><g");
    Show(R"("Sprite": "Room#bux")");
    Show(R"("Sprite": "Rom#box")");
    Show(R"("Sprite": "Cut")");
    _folder.Write("Bare.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><g id="air"/></svg>)");
    Show(R"("Sprite": "Bare#air")");
    // Contains is found without its namespace through the type of its argument. It leaves the
    // order of the errors open.
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Bare.svg: its group \"air\" paints nothing")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Room.svg: it has no group \"bux\", the closest is \"box\"")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("no resource \"Rom#box\", the closest is \"Room\"")));
    EXPECT_THAT(_stage.Errors(), Contains(HasSubstr("Cut.svg: XML parse error")));
}

}  // namespace
}  // namespace Engine
