/*
 * Draws sprites, masks, groups and texts into small pictures and compares single pixels with
 * values worked out by hand. An Easel usually supplies the frame: its constructor begins one on
 * white, the test adds Draw and Push calls, and the pixels reach the picture in End, so At is read
 * after that. Tests with several frames call Begin again on the same renderer, which remembers
 * enough of the last frame to tell what changed or moved. Sampling and text painting are also
 * called directly.
 */
#include "engine/drawing/renderer.h"

#include <gmock/gmock.h>

#include <array>
#include <cmath>
#include <random>

#include "engine/drawing/material.h"
#include "engine/drawing/painting/sampling.h"
#include "engine/text/text_layout.h"
#include "tests/engine/drawing/easel.h"

using namespace Engine;

namespace {

constexpr std::uint32_t White = 0xffffff, Red = 0xff0000, Green = 0x00ff00, Blue = 0x0000ff, Black = 0;

/// Lower row red and green, upper row blue and black.
std::shared_ptr<Texture> FourColors(int scale = 1) {
    // scale is the side of one colour's square in pixels. Rows are stored from the top, so y >=
    // scale is the lower half.
    auto texture = std::make_shared<Texture>(2 * scale, 2 * scale);
    for (int y = 0; y < 2 * scale; ++y)
        for (int x = 0; x < 2 * scale; ++x)
            texture->Pixels()[y * 2 * scale + x] =
                0xff000000 | (y >= scale ? (x < scale ? Red : Green) : (x < scale ? Blue : Black));
    texture->Changed();
    return texture;
}

TEST(Renderer, ReadsNothingBeyondATextureWhateverTheBorder) {
    // None of these borders fits a picture of 8 pixels. The picture is pure red on a white frame,
    // so any third colour must have been read from outside it.
    for (float border : {-5.f, 99.f, 2e9f, NAN}) {
        Easel easel;
        const Sprite sprite(Plain(8, 8, 0xff000000 | Red), {0, 0, 8, 8}, {}, {border, border, 2, 2}, 100);
        easel.Renderer.Draw({}, {0, 0, 40, 30}, {.Sprite = &sprite, .Type = DrawType::Sliced});
        easel.End();
        for (int y = 0; y < 30; ++y)
            for (int x = 0; x < 40; ++x) ASSERT_THAT(easel.At(x, y), testing::AnyOf(Red, White)) << border;
    }
}

TEST(Renderer, PlacesFlipsTurnsAndStretchesASprite) {
    Easel easel;
    const Sprite sprite(FourColors(4));
    const Brush brush{.Sprite = &sprite};
    easel.Renderer.Draw(Affine::Move({2, 3}), {0, 0, 8, 8}, brush);
    // A negative width draws to the left of the start and mirrors the sprite: it covers pixels 12
    // to 19, with green now on the left.
    easel.Renderer.Draw(Affine::Move({20, 3}), {0, 0, -8, 8}, brush);
    easel.Renderer.Draw(Affine::Move({24, 3}), {0, 0, 16, 8}, brush);
    // Reads from right to left: turned about its own middle first, then moved to (14, 20). A
    // quarter turn against the clock takes red from the lower left to the lower right, and green
    // from there to the upper right.
    easel.Renderer.Draw(Affine::Move({14, 20}) * Affine::Turn(90), {-4, -4, 8, 8}, brush);
    easel.End();

    struct Case {
        int X, Y;
        std::uint32_t Color;
    };
    for (auto [x, y, color] : {Case{2, 3, Red},
                               {9, 3, Green},
                               {2, 10, Blue},
                               {9, 10, Black},
                               {1, 3, White},
                               {10, 3, White},
                               {2, 11, White},
                               Case{12, 3, Green},
                               {19, 3, Red},
                               {24, 3, Red},
                               {39, 3, Green},
                               {39, 10, Black},
                               Case{16, 17, Red},
                               {16, 22, Green},
                               {11, 17, Blue},
                               {11, 22, Black},
                               {19, 20, White}})
        EXPECT_EQ(easel.At(x, y), color) << x << ", " << y;
}

TEST(Renderer, NeighboursOnPartOfAPixelLeaveNoGap) {
    Easel easel;
    // A strip is 2.6 * 1.37 = 3.562 pixels wide, so the first two share pixel 3. If each were
    // blended there by its part alone, some white would shine through. The ten strips end at
    // 35.62, so pixels 0 to 34 have to be fully black.
    for (int i = 0; i < 10; ++i)
        easel.Renderer.Draw(Affine::Scale({1.37f, 1.37f}), {i * 2.6f, 0, 2.6f, 5}, {.Tint = Color::Black()});
    easel.End();
    for (int x = 0; x < 35; ++x) EXPECT_EQ(easel.At(x, 2), Black) << x;
}

TEST(Renderer, MixesTintOpacityAndFlash) {
    Easel easel;
    const Sprite sprite(Plain(4, 4, 0xffffffff));
    easel.Renderer.Draw({}, {0, 0, 4, 4}, {.Sprite = &sprite, .Tint = {1, 0, 0, 0.5f}});
    easel.Renderer.Draw({}, {4, 0, 4, 4}, {.Tint = {0, 0, 0, 0.5f}});
    Material material;
    material.SetColor("_FlashColor", {0, 0, 1, 1});
    material.SetFloat("_FlashAmount", 1);
    easel.Renderer.Draw({}, {8, 0, 4, 4}, {.Sprite = &sprite, .Tint = {1, 0, 0, 1}, .Material = &material});
    // The same material changes between two draws of one frame. The pure blue expected at 9 shows
    // that the first square keeps the amount it was drawn with. At one half, red and blue meet at
    // 0x80 and 0x7f.
    material.SetFloat("_FlashAmount", 0.5f);
    easel.Renderer.Draw({}, {12, 0, 4, 4}, {.Sprite = &sprite, .Tint = {1, 0, 0, 1}, .Material = &material});
    easel.End();
    EXPECT_EQ(easel.At(1, 1), 0xff7f7fu);
    EXPECT_EQ(easel.At(5, 1), 0x7f7f7fu);
    EXPECT_EQ(easel.At(9, 1), Blue);
    EXPECT_EQ(easel.At(13, 1), 0x80007fu);
}

TEST(Renderer, KeepsTheBorderOfASlicedSprite) {
    Easel easel;
    auto texture = Plain(6, 6, 0xff000000);
    // A red middle of 2 by 2 inside a black frame two pixels wide, which is just the border given
    // to the sprite.
    for (int y = 2; y < 4; ++y) std::fill_n(texture->Pixels() + y * 6 + 2, 2, 0xffff0000);
    texture->Changed();
    const Sprite sprite(texture, {0, 0, 6, 6}, {0.5f, 0.5f}, {2, 2, 2, 2});
    easel.Renderer.Draw({}, {0, 0, 20, 10}, {.Sprite = &sprite, .Type = DrawType::Sliced});
    easel.Renderer.Draw({}, {20, 0, 20, 10}, {.Sprite = &sprite, .Type = DrawType::Sliced, .Center = false});
    easel.End();
    for (int x : {0, 1, 18, 19, 20, 21, 38, 39}) EXPECT_EQ(easel.At(x, 5), Black) << x;
    // The first and the last column inside the border. Plain stretching from 6 to 20 pixels would
    // widen the black to more than 6 pixels and cover both.
    for (int x : {2, 17}) EXPECT_EQ(easel.At(x, 2), Red) << x;
    EXPECT_EQ(easel.At(30, 5), White);
}

TEST(Renderer, FillsFromEverySide) {
    // Which of nine points are painted: the lower row first, and without the one in the middle, where all lines meet.
    struct Case {
        FillMethod Method;
        int Origin;
        float Amount;
        bool Clockwise;
        const char* Painted;
    };
    // For example, Radial90 from origin 0 by 0.3 sweeps 27 degrees about the lower left corner.
    // Clockwise it starts at the left edge and takes in (3, 15) and (3, 26), about 13 and 8
    // degrees away, but not (15, 26) at 30 degrees. Counterclockwise it starts at the lower edge
    // and takes in the mirrored points. The amounts 0 and 1 must leave out or paint everything.
    const Case cases[] = {
        {FillMethod::Horizontal, 0, 0.4f, true, "x..x..x.."}, {FillMethod::Horizontal, 1, 0.4f, true, "..x..x..x"},
        {FillMethod::Vertical, 0, 0.4f, true, "xxx......"},   {FillMethod::Vertical, 1, 0.4f, true, "......xxx"},
        {FillMethod::Radial90, 0, 0.3f, true, "...x..x.."},   {FillMethod::Radial90, 0, 0.3f, false, ".xx......"},
        {FillMethod::Radial90, 2, 0.3f, true, "..x..x..."},   {FillMethod::Radial180, 0, 0.2f, true, "x..x....."},
        {FillMethod::Radial180, 0, 0.2f, false, "..x..x..."}, {FillMethod::Radial180, 3, 0.2f, true, ".xx......"},
        {FillMethod::Radial360, 2, 0.3f, true, ".....x.xx"},  {FillMethod::Radial360, 2, 0.3f, false, "...x..x.."},
        {FillMethod::Radial360, 0, 0.8f, true, "x..x.xxxx"},  {FillMethod::Radial360, 0, 0, true, "........."},
        {FillMethod::Radial360, 0, 1, true, "xxxxxxxxx"},
    };
    for (const Case& test : cases) {
        Easel easel(30, 30);
        const Sprite sprite(Plain(30, 30, 0xff000000));
        easel.Renderer.Draw({}, {0, 0, 30, 30},
                            {.Sprite = &sprite,
                             .Type = DrawType::Filled,
                             .Fill = {test.Method, test.Origin, test.Amount, test.Clockwise}});
        easel.End();
        std::string painted;
        for (int y : {3, 15, 26})
            for (int x : {3, 15, 26}) painted += easel.At(x, y) == Black ? 'x' : '.';
        painted[4] = test.Painted[4];
        EXPECT_EQ(painted, test.Painted) << int(test.Method) << " from " << test.Origin << " by " << test.Amount;
    }
}

TEST(Renderer, ShowsOnlyWhatClipsAndMasksLeave) {
    Easel easel;
    auto& renderer = easel.Renderer;
    const Brush black{.Tint = Color::Black()};
    // Its alpha of 0x80 makes it a mask that lets half through.
    const Sprite half(Plain(1, 1, 0x80808080));
    renderer.PushClip({}, {5, 5, 10, 10});
    // Turned by 45 degrees, the square reaches 5.7 pixels from (10, 10) along the axes but only 4
    // along the diagonals, so (6, 6) lies outside it although the clip would let it through.
    renderer.PushMask(Affine::Move({10, 10}) * Affine::Turn(45), {-4, -4, 8, 8}, {});
    renderer.Draw({}, {0, 0, 40, 30}, black);
    renderer.Pop();
    renderer.Pop();
    renderer.PushMask({}, {20, 0, 10, 10}, {.Sprite = &half});
    // Both masks overlap at x 25 to 29. Half of a half leaves a quarter of the black there: 255 *
    // 0.75 = 191, which is 0xbf.
    renderer.PushMask({}, {25, 0, 10, 10}, {.Sprite = &half});
    renderer.Draw({}, {0, 0, 40, 30}, black);
    renderer.Pop();
    // The second mask has been popped, so only the first one still halves this square.
    renderer.Draw({}, {20, 0, 2, 2}, black);
    renderer.Pop();
    // Lies wholly to the right of the 40 pixels of the frame, so the draw inside it must leave no
    // trace.
    renderer.PushClip({}, {50, 5, 10, 10});
    renderer.Draw({}, {0, 0, 40, 30}, black);
    renderer.Pop();
    easel.End();
    EXPECT_EQ(easel.At(10, 10), Black);
    EXPECT_EQ(easel.At(6, 6), White) << "cut off by the turned mask";
    EXPECT_EQ(easel.At(4, 10), White) << "cut off by the clip";
    EXPECT_EQ(easel.At(21, 1), 0x7f7f7fu) << "one mask";
    EXPECT_EQ(easel.At(27, 5), 0xbfbfbfu) << "two masks";
    EXPECT_EQ(easel.At(35, 20), White);
}

TEST(Renderer, CoverShowsWhereItsMaskTextureIsEmpty) {
    Easel easel;
    auto scratched = std::make_shared<Texture>(2, 1);
    // Only the left pixel is filled; the right one stays empty. Stretched over the cover, they
    // stand for its left and right half, and the cover disappears where the mask texture is
    // filled.
    scratched->Pixels()[0] = 0xff000000;
    scratched->Changed();
    Material material;
    material.SetTexture("_MaskTex", scratched);
    const Sprite cover(Plain(8, 8, 0xff000000));
    easel.Renderer.Draw({}, {0, 0, 20, 8}, {.Sprite = &cover, .Material = &material});
    easel.End();
    EXPECT_EQ(easel.At(1, 4), White);
    EXPECT_EQ(easel.At(18, 4), Black);
}

TEST(Renderer, MovesATextureInsideItsSprite) {
    Easel easel;
    const Sprite sprite(FourColors(4));
    Material material;
    // Half of the texture's width. The left edge of the sprite now starts in the green half, and
    // the right edge wraps round to the red one.
    material.SetTextureOffset("_MainTex", {0.5f, 0});
    easel.Renderer.Draw({}, {0, 0, 8, 8}, {.Sprite = &sprite, .Material = &material});
    easel.End();
    EXPECT_EQ(easel.At(0, 0), Green);
    EXPECT_EQ(easel.At(7, 0), Red);
}

TEST(Renderer, PaintsOnlyWhatChanged) {
    Easel easel(300, 200);
    auto texture = Plain(10, 10, 0xff000000);
    const Sprite sprite(texture);
    // Draws one whole frame with the sprite at x. The result of End tells whether anything
    // differed from the frame before.
    auto frame = [&](float x) {
        easel.Begin();
        easel.Renderer.Draw(Affine::Move({x, 10}), {0, 0, 10, 10}, {.Sprite = &sprite});
        return easel.End();
    };
    EXPECT_TRUE(frame(10));
    EXPECT_FALSE(frame(10));
    // A move touches two places: the sprite has to appear at the new one, and the old one has to
    // turn white again.
    EXPECT_TRUE(frame(250));
    EXPECT_EQ(easel.At(12, 12), White);
    EXPECT_EQ(easel.At(252, 12), Black);
    std::fill_n(texture->Pixels(), 100, 0xffff0000);
    // The next Draw call is the same as the last one, so the new pixels have to be noticed through
    // the texture itself.
    texture->Changed();
    EXPECT_TRUE(frame(250));
    EXPECT_EQ(easel.At(252, 12), Red);
}

TEST(Renderer, SurvivesSenselessNumbers) {
    const float huge = 1e30f, none = std::nanf("");
    for (auto [width, height] : {std::pair{1, 1}, {40, 30}}) {
        Easel easel(width, height);
        const Sprite wide(Plain(20000, 3, 0xff000000)), small(FourColors());
        // These draws have no expected picture; they only have to return. Zero, negative, tiny,
        // huge, infinite and NaN values go into sizes, places, scales, angles and tints, with a
        // very wide texture and a very small one.
        for (float value : {0.0f, -1.0f, 1e-30f, 20000.0f, 1e9f, huge, none, INFINITY}) {
            for (DrawType type : {DrawType::Simple, DrawType::Sliced, DrawType::Filled}) {
                for (const Sprite* sprite : {&wide, &small}) {
                    const Brush brush{.Sprite = sprite, .Type = type, .Fill = {.Amount = 0.3f}};
                    easel.Renderer.Draw({}, {0, 0, value, 5}, brush);
                    easel.Renderer.Draw({}, {value, -value, 5, value}, brush);
                    easel.Renderer.Draw(Affine::Turn(30) * Affine::Scale({value, value}), {-1, -1, 2, 2}, brush);
                    easel.Renderer.Draw(Affine::Turn(value), {0, 0, 5, 5},
                                        {.Sprite = sprite, .Tint = {value, 1, 1, value}});
                    easel.Renderer.PushMask(Affine::Turn(value), {0, 0, value, 5}, brush);
                    easel.Renderer.Pop();
                }
            }
        }
        easel.End();
        easel.Begin();
        // A frame with sensible numbers on the same renderer shows that nothing of the senseless
        // ones lingers. The sprite spans -10000 to 10000, so it covers the whole picture.
        easel.Renderer.Draw({}, {-10000, -10000, 20000, 20000}, {.Sprite = &wide});
        easel.End();
        EXPECT_EQ(easel.At(0, 0), Black);
    }
}

TEST(Renderer, AGroupFadesAsOnePicture) {
    Easel easel;
    // Drawn singly at half opacity, blue over red over white would come to about 0x7f3fbf. In a
    // group, blue first hides the red completely and the result is faded once, which gives
    // 0x7f7fff.
    easel.Renderer.PushGroup(0.5f);
    easel.Renderer.Draw({}, {0, 0, 20, 10}, {.Tint = {1, 0, 0, 1}});
    easel.Renderer.Draw({}, {10, 0, 20, 10}, {.Tint = {0, 0, 1, 1}});
    // Nested opacities multiply: 0.5 * 0.5 leaves a quarter of the black, 0xbf on white.
    easel.Renderer.PushGroup(0.5f);
    easel.Renderer.Draw({}, {0, 20, 10, 10}, {.Tint = Color::Black()});
    easel.Renderer.Pop();
    easel.Renderer.Pop();
    easel.End();
    EXPECT_EQ(easel.At(5, 5), 0xff7f7fu);
    EXPECT_EQ(easel.At(15, 5), 0x7f7fffu) << "nothing of the red shows through the blue";
    EXPECT_EQ(easel.At(5, 25), 0xbfbfbfu);
    EXPECT_EQ(easel.At(5, 15), White);
}

TEST(Renderer, WhatCreepsLiesBetweenPixelsAndIsSharpAgainAtRest) {
    Easel easel;
    const Sprite sprite(Plain(10, 10, 0xff000000));
    // Tells how much of pixel 10 the black sprite covers. Its left edge lies at x, so at 10.3 the
    // share is 11 - 10.3 = 0.7.
    auto inkOfEdge = [&](float x) {
        easel.Begin();
        easel.Renderer.Draw(Affine::Move({x, 10}), {0, 0, 10, 10}, {.Sprite = &sprite});
        easel.End();
        return 1 - (easel.At(10, 15) & 0xff) / 255.f;
    };
    // Without an earlier frame there is no movement, so the sprite is set on whole pixels and
    // fills pixel 10 although its edge is at 10.1.
    EXPECT_EQ(inkOfEdge(10.1f), 1) << "what is new rests";
    // 10.3 comes twice: a single frame without movement does not count as rest yet.
    for (float x : {10.2f, 10.3f, 10.3f, 10.4f}) EXPECT_NEAR(inkOfEdge(x), 11 - x, 0.01f);
    // Repeats the same place until the renderer has settled. The limit of 100 frames turns a
    // renderer that never rests into a failed check instead of an endless loop.
    for (int frame = 0; frame < 100 && !easel.Renderer.IsSettled(); ++frame) inkOfEdge(10.4f);
    EXPECT_EQ(easel.At(10, 15), Black);
}

// A line one texel wide, shrunk by 3.9, covers only about a quarter of a pixel. Its darkness
// summed across the picture should then be 1 / 3.9, which the factor shrink brings back to 1. A
// sampler that skips texels would lose the line at some positions, so twenty neighbouring columns
// are tried.
TEST(Renderer, AThinLineKeepsItsInkHoweverItShrinks) {
    for (const float turn : {0.f, 90.f})
        for (const float shrink : {1.3f, 1.95f, 3.9f})
            for (int line = 40; line < 60; ++line) {
                Easel easel(100, 100);
                auto texture = std::make_shared<Texture>(100, 100);
                for (int y = 0; y < 100; ++y) texture->Pixels()[y * 100 + line] = 0xff000000;
                const Sprite sprite(texture);
                easel.Renderer.Draw(
                    Affine::Move({50, 50}) * Affine::Turn(turn) * Affine::Scale({1 / shrink, 1 / shrink}),
                    {-50, -50, 100, 100}, {.Sprite = &sprite});
                easel.End();
                float ink = 0;
                // Turned by 90 degrees the line lies flat, so the sum runs up a column instead of
                // along a row.
                for (int i = 0; i < 100; ++i) ink += 1 - (easel.At(turn ? 50 : i, turn ? i : 50) & 0xff) / 255.f;
                ASSERT_NEAR(ink * shrink, 1, 0.1f) << "turned " << turn << ", shrunk " << shrink << ", line " << line;
            }
}

TEST(Renderer, EveryProcessorSamplesAlike) {
    std::vector<Pixel> texels(64 * 64);
    // A fixed seed gives the same noise in every run, so a failure can be repeated.
    std::ranges::generate(texels, std::mt19937(1));
    for (const TexelWalk walk :
         {TexelWalk{texels.data(), 64, 0.2, 3.7, 1.03, 0.11}, {texels.data(), 64, 60.1, 50.5, -0.4, -0.9}}) {
        // 53 is odd, so a sampler that works in blocks of two, four or more pixels is left with a
        // remainder to handle.
        std::array<Pixel, 53> fast, plain;
        SampleInside(fast.data(), fast.size(), walk);
        SampleInsidePlainly(plain.data(), plain.size(), walk);
        // Compares channel by channel, because a single step in a high channel would be a huge
        // difference in the whole number. Three steps are allowed for rounding.
        for (std::size_t i = 0; i < fast.size(); ++i)
            for (int shift : {0, 8, 16, 24}) ASSERT_NEAR(fast[i] >> shift & 0xff, plain[i] >> shift & 0xff, 3) << i;
    }
}

TEST(Renderer, ATextIsPaintedWhenItComesNear) {
    Easel easel(200, 200);
    TextLayout text;
    text.Set("Hello", {}, {100, 30});
    Rect where;
    // The text fits in a box 30 high, so an area that starts at 500 is far away and no picture is
    // made.
    EXPECT_FALSE(text.Paint(1, where, Rect{0, 500, 200, 200}));
    // This area starts 20 above the box. The text is not in it yet but close enough to be painted
    // ahead.
    const auto picture = text.Paint(1, where, Rect{0, 50, 200, 200});
    ASSERT_TRUE(picture);
    EXPECT_EQ(text.Paint(1, where, Rect{0, 500, 200, 200}), picture) << "it may come back";
}

TEST(Renderer, OfAHugeTextOnlyWhatIsSeenIsPainted) {
    Easel easel(200, 200);
    TextLayout text;
    TextStyle style;
    style.Color = Color::Black();
    text.Set("<size=9999>MMMM MMMM MMMM", style, {200, 200});
    Rect where;
    // The letters are far larger than the area, yet the picture must stay below twice its width of
    // 200. The size of a painted text follows what is seen and not the size of its font.
    EXPECT_LT(text.Paint(1, where, Rect{300, -1500, 200, 200})->Width(), 400);
    int inked = 0;
    // Ten frames slide the text to the left by 150 each, under one fixed pixel. Black in all ten
    // would mean a solid block and black in none an empty picture; real letters give 2 to 8. It
    // also shows that other parts of the text are painted as they come into view.
    for (float x = 0; x > -1500; x -= 150) {
        easel.Begin();
        easel.Renderer.Draw(Affine::Move({x, 1200}), {0, 0, 200, 200}, text);
        easel.End();
        inked += easel.At(100, 100) == Black;
    }
    EXPECT_THAT(inked, testing::AllOf(testing::Gt(1), testing::Lt(9))) << "stems and gaps pass by";
}

}  // namespace
