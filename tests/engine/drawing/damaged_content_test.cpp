/*
 * Checks that broken pictures, fonts and texts end in one clear message and something usable on
 * the screen, and that a crowded canvas survives tiny screens. A fixture writes good and broken
 * files into a temporary folder. A Board started on that folder loads them, shows them and
 * collects the errors. The tests compare the whole list of messages, so a second report of the
 * same problem fails just as a missing one does.
 */
#include <gmock/gmock.h>

#include "engine/drawing/register_drawing.h"
#include "engine/resources/resources.h"
#include "engine/text/font.h"
#include "engine/types/json.h"
#include "engine/ui/label.h"
#include "engine/ui/layout/layout.h"
#include "engine/ui/shadow.h"
#include "tests/engine/drawing/easel.h"
#include "tests/engine/ui/board.h"
#include "tests/temporary_folder.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace Engine {
namespace {

struct Showcase {
    std::shared_ptr<const Sprite> Picture;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("Picture", &Showcase::Picture);
    }
};

struct DamagedContent : testing::Test {
    DamagedContent() {
        {
            // Making and saving a texture happens under a Runtime of its own, which the inner
            // block ends before a test starts its Board.
            Runtime runtime;
            Plain(20, 20, 0xffff0000)->SavePng(Content.Path + "/Good.png");
        }
        const std::string png = Content.Read("Good.png");
        Content.Write("Cut.png", png.substr(0, png.size() / 2));
        Content.Write("Note.png", "no picture");
        Content.Write("Part.sprite.json", R"({"Texture": "Good", "Pivot": "middle"})");
        // A left border of 99 is wider than the 20 pixels of Good.png.
        Content.Write("Wide.sprite.json", R"({"Texture": "Good", "Border": {"Left": 99}})");
        Content.Write("Cut.sprite.json", R"({"Texture": "Go)");
        Content.Write("Fancy.ttf", "no font");
    }

    TemporaryFolder Content;
};

TEST_F(DamagedContent, PicturesAreReportedOnceAndShownAsACross) {
    // Problem is part of the one expected message, or empty when none may come. Shown is the
    // colour at the image's corner.
    struct Case {
        const char *Name, *Problem;
        std::uint32_t Shown;
    };
    constexpr std::uint32_t Cross = 0x8a8f98;
    // A bad setting costs only itself: Part and Wide still show the red of Good.png. Note and
    // Missing have no pixels to show and get the cross.
    for (const Case& test : {Case{"Good", "", 0xff0000},
                             {"Note", "Note.png: it is neither a PNG nor a JPEG picture", Cross},
                             {"Part", "Part.sprite.json:1: Pivot", 0xff0000},
                             {"Wide", "Wide.sprite.json: its Border does not fit", 0xff0000},
                             {"Missing", "Shop.json:1: Picture: there is no resource \"Missing\"", Cross}}) {
        // A new Board for each case, so that its list of errors holds this case alone.
        Board board({.ContentRoots = {Content.Path}});
        RegisterDrawing();
        const Ref<Image> image = board.Add({0, 0, 20, 20}, Color::White());
        for (int i = 0; i < 2; ++i) {
            Showcase showcase;
            // The second round asks for the same resource again, to catch a repeated report. A
            // picture that failed is then loaded directly, without the JSON whose place the
            // message may name.
            if (i == 0 || test.Shown != Cross)
                FromJson(JsonDocument(R"({"Picture": ")" + std::string(test.Name) + "\"}", "Shop.json"), showcase);
            else showcase.Picture = LoadResource<Sprite>(test.Name);
            if (i == 0) image->Sprite(showcase.Picture);
        }
        EXPECT_EQ(board.See(0, 0), test.Shown) << test.Name;
        if (*test.Problem) EXPECT_THAT(board.Errors(), ElementsAre(HasSubstr(test.Problem)));
        else EXPECT_THAT(board.Errors(), IsEmpty());
    }
}

TEST_F(DamagedContent, AFontIsReportedOnceAndReplaced) {
    Board board({.ContentRoots = {Content.Path}});
    RegisterDrawing();
    const Ref<Label> label = SceneObject::CreateRect("Label", board.Canvas->Transform())->AddComponent<Label>();
    label->Text("Readable");
    // Measured before Fancy is set. The same width afterwards shows that the replacement measures
    // like the label's first font.
    const float width = label->PreferredWidth();
    label->Font(LoadResource<Font>("Fancy"));
    LoadResource<Font>("Fancy");
    EXPECT_EQ(label->Font()->Name(), "Fancy");
    EXPECT_EQ(label->PreferredWidth(), width);
    EXPECT_THAT(board.Errors(), ElementsAre(HasSubstr("Fancy.ttf: it holds no font")));
}

TEST(DamagedText, IsReportedOnceWithTheLabel) {
    Board board;
    const Ref<Label> label = SceneObject::CreateRect("Title", board.Canvas->Transform())->AddComponent<Label>();
    // Two frames for each text give a report the chance to repeat, and the first text comes back
    // after a good one. Positions count from one: six characters stand before the wrong closing
    // tag, so it is at 7, and seven bytes stand before \xff, so it is byte 8.
    for (const char* text : {"<b>one</i>", "fine", "<b>one</i>", "broken \xff"}) {
        label->Text(text);
        board.Frame();
        board.Frame();
    }
    EXPECT_THAT(board.Warnings(),
                ElementsAre(HasSubstr("</i> closes nothing at character 7"), HasSubstr("it is no UTF-8 from byte 8")));
    EXPECT_EQ(board.App.Log.Entries().back().Context, "Canvas/Title:Label");
}

TEST(TinyScreen, ShowsACanvasWithEverything) {
    Board board;
    board.Canvas->ReferenceSize({500, 1000});
    const Ref<Image> panel = board.Add({0, 0, 400, 800}, Red);
    panel->GameObject()->AddComponent<Outline>();
    panel->GameObject()->AddComponent<GridLayout>()->FitsHeight(true);
    for (bool automatic : {false, true}) {
        const Ref<Label> label = SceneObject::CreateRect("Label", panel->Transform())->AddComponent<Label>();
        label->Text("Some <b>text</b> that is longer than the screen is wide");
        label->AutoSize(automatic);
        label->GameObject()->AddComponent<Shadow>();
    }
    for (auto [width, height] : {std::pair{1, 1}, {1, 1000}, {2000, 1}, {60, 40}}) {
        // The screen is replaced under a living canvas, so layout, text and shadows must cope with
        // a single pixel in one or both directions. 60 by 40 comes last, so the pixel read below
        // also shows that the canvas recovers from the extreme sizes.
        Drawing::Current().Screen(std::make_unique<Screen>(width, height));
        board.Frame();
        board.Frame();
    }
    EXPECT_EQ(board.See(14, 2), 0xff0000u);
    EXPECT_THAT(board.Errors(), IsEmpty());
}

}  // namespace
}  // namespace Engine
