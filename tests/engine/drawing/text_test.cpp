/*
 * Checks text on its way from marked-up source to ink. Markup turns tags into ranges over a plain
 * text, the right-to-left functions shape and reverse, and TextLayout breaks lines, picks a size
 * and paints a picture. The layout tests share one fixture, and its style is only taken over by a
 * call of Set. Limits on visible characters or lines are set on the layout itself and change what
 * the next Paint shows.
 */
#include <gmock/gmock.h>

#include "engine/text/font.h"
#include "engine/text/markup.h"
#include "engine/text/right_to_left.h"
#include "engine/text/text_layout.h"
#include "tests/engine/drawing/easel.h"

using namespace Engine;

namespace {

TEST(Markup, TakesOutTagsAndShowsWhatIsNone) {
    struct Case {
        const char *Source, *Text;
        std::size_t Ranges;
    };
    // A tag that is understood leaves the text, even a closing one without a partner, and <br>
    // becomes a line break. An unknown name, a senseless value or a missing ">" leaves it standing
    // as text. An opening tag that is never closed still makes a range.
    for (auto [source, text, ranges] : {
             Case{"plain", "plain", 0},
             Case{"<b>bold</b> <i>it</i>", "bold it", 2},
             Case{"<color=red>a<color=#00ff00>b</color>c</color>", "abc", 2},
             Case{"<B>never closed", "never closed", 1},
             Case{"closed</b> <br>twice", "closed \ntwice", 0},
             Case{"1 < 2 and 3 > 2", "1 < 2 and 3 > 2", 0},
             Case{"<<b>>", "<>", 1},
             Case{"<colour=red> <color=rouge> <size=big> <size=> <b=1> <i",
                  "<colour=red> <color=rouge> <size=big> <size=> <b=1> <i", 0},
             Case{"<size=20>a</size><size=+5>b</size><size=50%>c</size>", "abc", 3},
         }) {
        const Markup markup = Markup::Read(source);
        EXPECT_EQ(markup.Text, text);
        EXPECT_EQ(markup.Ranges.size(), ranges) << source;
        // Ranges refer to the text without tags, so also one that was never closed has to end
        // within it.
        for (const auto& range : markup.Ranges) EXPECT_LE(range.Last, markup.Text.size()) << source;
    }
}

// Positions count characters of the source from 1, tags included. In the second case "für " has
// four characters but five bytes, so the tag is at 5 and not at 6. A "<" that resembles no tag is
// no mistake.
TEST(Markup, TellsWhatAnAuthorShouldMend) {
    const std::pair<const char*, const char*> cases[] = {
        {"1 < 2, <b>bold</b> and <3>", ""},
        {"für <color=rouge>red</color>", "<color=rouge> has no sense at character 5"},
        {"<i>one</b>", "</b> closes nothing at character 7"},
        {"one <i>two", "nothing closes the tag at character 5"},
    };
    for (auto [source, problem] : cases) EXPECT_EQ(Markup::Read(source).Problem, problem);
}

// Shaping must be undone completely by Reversed, even around tags, digits and bytes that are no
// valid UTF-8.
TEST(RightToLeft, ShapedAndReversedTextIsAsItWas) {
    for (const char* text : {"", "abc", "مرحبا 123 <b>و</b>", "日本", "\xff\x80\x80\x80\x80\x80 é"})
        EXPECT_EQ(Reversed(ShapeRightToLeft(text)), text);
    // Whole characters change places. Reversing the bytes would tear the two of "ñ" apart.
    EXPECT_EQ(Reversed("añb"), "bña");
}

struct TextLayoutTest : testing::Test {
    /// The first and last column with ink among the visible characters.
    std::pair<int, int> Ink(int characters) {
        // The limit stays in force after the call, so a later Paint in the same test sees it too.
        Text.VisibleCharacters(characters);
        Rect where;
        auto picture = Text.Paint(1, where);
        // Start values that any ink replaces. Without ink the result is the picture's width and
        // -1, which tests use to recognise an empty picture.
        int first = picture->Width(), last = -1;
        for (int y = 0; y < picture->Height(); ++y) {
            const Span span = picture->Spans()[y];
            // Rows without ink are passed over, as their bounds say nothing. Last is one past the
            // ink, hence the minus one.
            if (span.First < span.Last) first = std::min(first, span.First), last = std::max(last, span.Last - 1);
        }
        return {first, last};
    }

    // Declared before the layout, so it exists first and is destroyed last. The type needs its
    // namespace because the member has the same name.
    Engine::Runtime Runtime;
    TextLayout Text;
    TextStyle Style{.Size = 20};
};

TEST_F(TextLayoutTest, NumbersInsideArabicReadForwards) {
    Style.RightToLeft = true;
    Text.Set("مم 17", Style, {200, 30});
    // Three characters are the two letters and the space, the fourth is "1" and the fifth "7".
    const auto letters = Ink(3), one = Ink(4), seven = Ink(5);
    EXPECT_LT(one.first, letters.first) << "the number follows on the left";
    EXPECT_EQ(Text.CharacterCount(), 5);
    // "7" fills the gap between "1" and the letters: what was leftmost stays so.
    EXPECT_EQ(seven.first, one.first);
}

TEST_F(TextLayoutTest, CountsCharactersAndLinesWithoutMarkup) {
    Text.Set("<b>one</b> two\nthree", Style, {500, 100});
    // "one two" has 7 characters, the line break is 1 and "three" has 5. Tags don't count.
    EXPECT_EQ(Text.CharacterCount(), 13);
    EXPECT_EQ(Text.LineCount(), 2);
    Text.Set("one two three", Style, {50, 100});
    EXPECT_EQ(Text.LineCount(), 3);
    Style.Wrap = Style.RichText = false;
    Text.Set("<b>one</b> two three", Style, {50, 100});
    EXPECT_EQ(Text.LineCount(), 1);
    // With RichText off the tags are ordinary characters: 10 for "<b>one</b>" and 10 for the rest.
    EXPECT_EQ(Text.CharacterCount(), 20);
    Text.Set("", Style, {50, 100});
    EXPECT_EQ(Text.LineCount(), 0);
    EXPECT_EQ(Text.PreferredSize().Y, 0);
}

// The three boxes test both limits and the middle: with ample room the size stops at 60, a long
// word has to shrink to the width although there is height for more lines, and where nothing fits
// it stays at 10.
TEST_F(TextLayoutTest, TakesTheLargestSizeThatFits) {
    Style.AutoSize = true;
    Style.MinSize = 10, Style.MaxSize = 60;
    Text.Set("A word", Style, {1000, 1000});
    EXPECT_EQ(Text.FontSize(), 60);
    Text.Set("Incomprehensibilities", Style, {200, 1000});
    EXPECT_EQ(Text.LineCount(), 1) << "shrinks rather than break a word";
    EXPECT_LT(Text.FontSize(), 30);
    EXPECT_GT(Text.FontSize(), 10);
    Text.Set("Incomprehensibilities", Style, {20, 10});
    EXPECT_EQ(Text.FontSize(), 10);
}

TEST_F(TextLayoutTest, PaintsAgainOnlyWhatLooksDifferent) {
    Rect first, second;
    Text.Set("Hello there", Style, {200, 30});
    auto picture = Text.Paint(1, first);
    ASSERT_TRUE(picture);
    Style.Color.A = 0.5f;
    Text.Set("Hello there", Style, {200, 30});
    // The very same picture comes back, since a change of alpha alone is passed on through Opacity
    // and needs no new painting.
    EXPECT_EQ(Text.Paint(1, second), picture);
    EXPECT_EQ(Text.Opacity(), 0.5f);
    Text.VisibleCharacters(5);
    EXPECT_NE(Text.Paint(1, second), picture);
    EXPECT_EQ(first, second) << "nothing moves while it is typed";
    Text.VisibleCharacters(TextLayout::All);
    // "Hello there" has 11 characters, so showing 11 equals showing all.
    EXPECT_EQ(Ink(TextLayout::All).second, Ink(11).second);
    EXPECT_LT(Ink(5).second, Ink(11).second);
    Text.VisibleLines(0);
    // No line is visible, so there is no ink although all characters are allowed.
    EXPECT_EQ(Ink(TextLayout::All).second, -1);
}

// Nothing is compared: the test passes if each call returns. The value serves as size, line
// spacing, width and finally as the scale of painting.
TEST_F(TextLayoutTest, SurvivesBrokenTextAndSenselessNumbers) {
    for (float value : {0.0f, -5.0f, 1e9f, std::nanf("")})
        for (const char* text : {"broken \xf0\x9f utf8 \xff", "<size=9999><b>huge", "\x01\x02\t\n\r\n\n", "   "}) {
            Style.Size = Style.MaxSize = Style.LineSpacing = value;
            Style.AutoSize = !Style.AutoSize;
            Text.Set(text, Style, {value, 20});
            Rect where;
            Text.Paint(1, where);
            Text.Paint(value, where);
        }
}

TEST(Font, SaysThatAFileIsNoFont) {
    Runtime runtime;
    std::string problem;
    // This source file itself serves as the file that is no font. A Font comes back nevertheless
    // and keeps the name it was asked for.
    const Font font = Font::FromFile("Fancy", __FILE__, problem);
    EXPECT_NE(problem, "");
    EXPECT_EQ(font.Name(), "Fancy");
    EXPECT_EQ(font.Family(), "");
}

}  // namespace
