/*
 * Checks text helpers on UTF-8 strings: comparing, searching, reshaping names, splitting and
 * sorting. Letters beyond ASCII, empty texts and broken bytes appear among the cases, because a
 * character may take several bytes while the positions handed back count bytes. Searches report
 * through output arguments, which a miss resets to -1 or an empty text.
 */
#include "framework/util/text/string_extensions.h"

#include <gmock/gmock.h>

#include <algorithm>

#include "engine/core/ordered_map.h"
#include "tests/stage.h"

using namespace Vantor;
using namespace Vantor::StringExtensions;
using testing::ElementsAre;
using testing::HasSubstr;

TEST(StringExtensions, ComparesNamesIgnoringCaseInEveryScript) {
    struct Case {
        std::string_view A, B;
        bool Same;
    };
    // Broken bytes still count as characters, but not which byte it was: FF equals FE, while a
    // followed by a cut-off sequence differs from a alone.
    for (auto [a, b, same] : {Case{"Day", "dAY", true},
                              {"", "", true},
                              {"Day", "Days", false},
                              {"Days", "Day", false},
                              {"", "a", false},
                              {"ÄRGER Ω", "ärger ω", true},
                              {"é", "e", false},
                              {" day", "day", false},
                              {"\xFF", "\xFE", true},
                              {"a\xC3", "a", false}}) {
        EXPECT_EQ(EqualsInvariant(a, b), same) << a << " " << b;
        EXPECT_EQ(EqualsInvariantLower(a, b), same) << a << " " << b;
        // The hash must agree with the comparison, or the map below could not find Int under iNT.
        // That unequal names also differ in hash holds for these samples, not for hashes in
        // general.
        EXPECT_EQ(IgnoringCase()(a) == IgnoringCase()(b), same) << a << " " << b;
    }
    EXPECT_TRUE(EqualsAny("Day", {"night", "Day"}, StringComparison::Ordinal));
    EXPECT_FALSE(EqualsAny("Day", {"night", "day"}, StringComparison::Ordinal));
    EXPECT_TRUE(EqualsAnyInvariant("Day", std::vector<std::string>{"night", "day"}));

    Engine::OrderedMap<std::string, int, IgnoringCase, IgnoringCase> map = {{"Int", 1}};
    EXPECT_EQ(map.at("iNT"), 1);
}

TEST(StringExtensions, FindsTheEarliestOfSeveralTexts) {
    int index, end;
    std::string match;
    // The earliest place wins, not the order of the list: b at 1 comes before c at 2. At the same
    // place the text listed first wins, so bc beats b below.
    EXPECT_TRUE(TryGetIndexOfAny("abcabc", {"c", "b"}, index, match, StringComparison::Ordinal));
    EXPECT_EQ(index, 1);
    EXPECT_EQ(match, "b");
    EXPECT_EQ(IndexOfAny("abc", {"bc", "b"}, match, StringComparison::Ordinal), 1);
    EXPECT_EQ(match, "bc");
    EXPECT_EQ(IndexOfAny("abc", {"x", "B"}, match, StringComparison::Ordinal), -1);
    EXPECT_EQ(match, "");

    EXPECT_TRUE(TryGetStartWith("Hello", "he", end, StringComparison::OrdinalIgnoreCase));
    EXPECT_EQ(end, 2);
    EXPECT_FALSE(TryGetStartWith("Hello", "he", end, StringComparison::InvariantCulture));
    EXPECT_EQ(end, -1);
    EXPECT_TRUE(TryGetEndOfIndex("größe = 2", "SSE", end, StringComparison::OrdinalIgnoreCase) == false);
    EXPECT_TRUE(TryGetEndOfIndex("Größe = 2", "ÖßE", end, StringComparison::OrdinalIgnoreCase));
    // The end counts bytes: ö and ß take two each, so Größe ends at 7.
    EXPECT_EQ(std::string_view("Größe = 2").substr(end), " = 2");
    EXPECT_TRUE(TryGetIndexOf("abc", "", index, StringComparison::OrdinalIgnoreCase));
    EXPECT_EQ(index, 0);
    EXPECT_TRUE(ContainsAny("ein Fluß", U"xß"));
    EXPECT_FALSE(ContainsAny("", U"x"));
}

TEST(StringExtensions, ChangesTheFormOfNames) {
    struct Case {
        std::string Result, Expected;
    };
    // DeCamel turns a run of underscores into one space and capitalises the letter after it, but
    // drops underscores at either end. The two Add functions do not double a separator that is
    // already there, and ToUpper keeps ß instead of widening it to SS.
    for (const auto& [result, expected] : {
             Case{AddSpacesBeforeCamel("HelloWorld"), "Hello World"},
             {AddSpacesBeforeCamel("Hello World"), "Hello World"},
             {AddSpacesBeforeCamel("ABC"), "A B C"},
             {AddCharacterBeforeCamel("HelloWorld", '_'), "Hello_World"},
             {AddCharacterBeforeCamel("Hello_Örk", '_'), "Hello_Örk"},
             {DeCamel("playerName"), "player Name"},
             {DeCamel("max_speed"), "max Speed"},
             {DeCamel("_hidden"), "hidden"},
             {DeCamel("ALL_CAPS"), "A L L C A P S"},
             {DeCamel("a__b"), "a B"},
             {DeCamel("end_"), "end"},
             {Capitalize("élan vital"), "Élan vital"},
             {Capitalize(""), ""},
             {RemoveWhitespace("a b\tc "), "ab\tc"},
             {ToUpper("straße"), "STRAßE"},
             {ToLower("ÀB"), "àb"},
         })
        EXPECT_EQ(result, expected);
    // The no-break space U+00A0 splits like a space, and two separators in a row leave an empty
    // entry. The literal is broken up because c would be read as another hex digit.
    EXPECT_THAT(ToStringArray("a  b\xC2\xA0"
                              "c"),
                ElementsAre("a", "", "b", "c"));
}

TEST(StringExtensions, SplitsWithABound) {
    Stage stage;
    EXPECT_THAT(SplitSafe("a,b,,c,", ","), ElementsAre("a", "b", "", "c", ""));
    EXPECT_THAT(stage.Errors(), testing::IsEmpty());
    // An empty separator is found again and again without moving on, so a limit ends the loop with
    // 102 pieces and a logged error.
    EXPECT_EQ(SplitSafe("x", "").size(), 102u);
    EXPECT_THAT(stage.Errors(), ElementsAre(HasSubstr("GAME: Indexing error. Infinite loop")));
}

TEST(StringExtensions, SortsLikeADictionary) {
    Stage stage;
    std::vector<std::string> words = {"zebra", "Äpfel", "Bär", "apfel", "", "bar", "Zoo"};
    std::sort(words.begin(), words.end(), [](const auto& a, const auto& b) { return Compare(a, b) < 0; });
    // Base letters decide first, and accents only between otherwise equal words. By bytes, Zoo
    // would come before apfel and Äpfel after zebra.
    EXPECT_THAT(words, ElementsAre("", "apfel", "Äpfel", "bar", "Bär", "zebra", "Zoo"));
}
