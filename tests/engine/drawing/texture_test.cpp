/*
 * Checks pictures on their way into and out of files, the window that shows them and the search
 * for ink in a row. Textures are saved, read back as bytes and compared, or the bytes are damaged
 * first and the reported problem is examined. The window tests run on SDL's dummy driver, so they
 * need no display, and choose it through the environment before a window is made.
 */
#include "engine/drawing/texture.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/drawing/screen.h"
#include "engine/drawing/window.h"
#include "tests/engine/drawing/easel.h"

using namespace Engine;
using testing::HasSubstr;

namespace {

// Binary mode keeps the bytes as they are. A file that cannot be opened gives an empty string.
std::string Content(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return (std::stringstream() << file.rdbuf()).str();
}

/// A JPEG of 8 by 8 grey pixels, as small as it gets.
std::string GreyJpeg() {
    // The pieces contain zero bytes, at which a plain literal would end, so each of these has its
    // length given. Whoever changes a piece has to change its length too.
    std::string file = "\xff\xd8\xff\xdb" + std::string("\0\x43\0", 3) + std::string(64, 1);
    file += std::string("\xff\xc0\0\x0b\x08\0\x08\0\x08\x01\x01\x11\0", 13);
    file += std::string("\xff\xc4\0\x14\0\x01", 6) + std::string(15, '\0') + std::string("\0", 1);
    file += std::string("\xff\xc4\0\x14\x10\x01", 6) + std::string(15, '\0') + std::string("\0", 1);
    return file + std::string("\xff\xda\0\x08\x01\x01\0\0\x3f\0\x3f\xff\xd9", 13);
}

TEST(Texture, ComesBackFromAPngFile) {
    Runtime runtime;
    const std::string path = testing::TempDir() + "texture_test.png";
    // An opaque, a half transparent and a clear corner, each of which has to come back bit for
    // bit.
    for (std::uint32_t corner : {0xff102030u, 0x80402000u, 0u}) {
        auto texture = Plain(5, 3, 0xffffffff);
        texture->Pixels()[0] = corner;
        // Pixels were written directly, and the texture is told so before it is saved.
        texture->Changed();
        ASSERT_TRUE(texture->SavePng(path));
        std::string problem;
        auto again = Texture::Read(Content(path), problem);
        ASSERT_TRUE(again) << problem;
        EXPECT_EQ(again->Width(), 5);
        EXPECT_EQ(again->Row(0)[0], corner);
        EXPECT_EQ(again->Row(2)[4], 0xffffffffu);
    }
    EXPECT_FALSE(Plain(1, 1, 0)->SavePng("/nowhere/at/all.png"));
}

TEST(Texture, ReadsAJpegFile) {
    Runtime runtime;
    std::string problem;
    auto texture = Texture::Read(GreyJpeg(), problem);
    ASSERT_TRUE(texture) << problem;
    EXPECT_EQ(texture->Width(), 8);
    EXPECT_EQ(texture->Row(7)[7], 0xff808080u);
}

TEST(Texture, TellsWhatIsWrongWithADamagedFile) {
    Runtime runtime;
    const std::string path = testing::TempDir() + "damaged_test.png";
    Plain(50, 50, 0xff123456)->SavePng(path);
    const std::string png = Content(path);
    std::string huge = png;
    // In a PNG the width begins at byte 16 and the height at 20, highest byte first. Both rise
    // above two thousand million, which has to be refused rather than allocated.
    huge[16] = huge[20] = 0x7f;
    std::string wrongSum = png;
    // The header's checksum takes up bytes 29 to 32, so one flipped bit here contradicts a header
    // that is itself intact.
    wrongSum[30] ^= 1;
    const std::pair<std::string, const char*> cases[] = {
        {"", "empty"},     {"some text", "neither"}, {png.substr(0, 12), "cut off"}, {png.substr(0, 60), "cut off"},
        {huge, "size of"}, {wrongSum, ""},           {GreyJpeg().substr(0, 90), ""}, {"\xff\xd8\xff\xd9", ""}};
    for (const auto& [content, expected] : cases) {
        std::string problem;
        Texture::Read(content, problem);
        EXPECT_THAT(problem, HasSubstr(expected));
        EXPECT_NE(problem, "");
    }
}

TEST(Window, HoldsThePictureInItsShapeBetweenBars) {
    Runtime runtime;
    setenv("SDL_VIDEODRIVER", "none such", 1);
    EXPECT_THROW(Window("Nobody sees this", std::nullopt), std::runtime_error);
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    const Screen wide(std::make_unique<Window>("Wide", Window::Size{1000, 600}));
    const Screen high(std::make_unique<Window>("High", Window::Size{200, 600}));
    const Screen fitted(std::make_unique<Window>("Fitted", std::nullopt));
    // Put back so that later tests in the same process don't inherit the dummy driver.
    unsetenv("SDL_VIDEODRIVER");

    // The picture is half as wide as high: 600 high makes it 300 wide, and (1000 - 300) / 2 = 350
    // is left on each side. The last two numbers are the right and lower edges, not a size.
    EXPECT_EQ(wide.Window()->GameArea(), (PixelRect{350, 0, 650, 600}));
    EXPECT_EQ(wide.Width(), 300);
    EXPECT_NEAR(wide.Window()->ToPicture({360, 599}).X, 10, 1e-3);
    // A window of 200 by 600 holds 200 by 400 between bars of 100. Row 499 is the lowest of the
    // picture, and its Y is 0 since the picture counts upwards.
    EXPECT_NEAR(high.Window()->ToPicture({0, 499}).Y, 0, 1e-3);
    EXPECT_EQ(fitted.Height(), 2 * fitted.Width());
    EXPECT_THAT(fitted.Height(), testing::AllOf(testing::Gt(600), testing::Lt(710))) << "on a desktop 768 high";
}

}  // namespace

// Tries ink of many lengths and starts in a row of 43, which is no multiple of 8. The hole is a
// pixel with alpha 0xfe: it counts as ink but not as opaque, and -1 means there is none.
TEST(Span, HoldsAllInkAndCallsNothingOpaqueThatIsNot) {
    for (int first = 0; first <= 20; ++first)
        for (int last = first; last <= 43; ++last)
            for (int hole : {-1, 0, 7, 8, 23, 42}) {
                std::vector<Pixel> row(43);
                for (int x = first; x < last; ++x) row[x] = x == hole ? 0xfe000000 : 0xff000000;
                const Span span = SpanOf(row.data(), 43);
                ASSERT_EQ(span.Last - span.First, last - first);
                // An empty span only has to have no length; where it lies is left open.
                if (first == last) continue;
                ASSERT_EQ(span.First, first);
                const bool hasHole = hole >= first && hole < last;
                // It is enough that the opaque part avoids the hole. How much of the rest it
                // covers is not prescribed, but without a hole it has to be all of the ink.
                if (hasHole) ASSERT_FALSE(span.OpaqueFirst <= hole && hole < span.OpaqueLast);
                else ASSERT_EQ(span.OpaqueLast - span.OpaqueFirst, last - first);
            }
}
