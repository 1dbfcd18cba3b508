/*
 * Checks the fuzzy search that the console uses: whether a pattern's letters occur in a candidate
 * in order, what score that earns, how hits are marked and how candidates are ranked. The scoring
 * match hands back its score and marked text through references, while the simple one only answers
 * yes or no.
 */
#include "engine/console/fuzzy_search.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(FuzzySearch, ScoresAndMarksWhatItFinds) {
    struct Case {
        const char *Pattern, *Candidate;
        bool IsFull;
        int Score;
        const char* Formatted;
    };
    for (const Case& c : std::vector<Case>{
             {"cd", "changeday", true, 3, "<b>c</b>hange<b>d</b>ay"},
             {"day", "changeday", true, 15, "change<b>d</b><b>a</b><b>y</b>"},
             {"ab", "abc", true, 19, "<b>a</b><b>b</b>c"},
             {"abc", "abc", true, 40, "<b>a</b><b>b</b><b>c</b>"},
             {"am", "clearAllMandatory", true, -4, "clear<b>A</b>ll<b>M</b>andatory"},
             {"fa", "fireASAP", true, 15, "<b>f</b>ire<b>A</b>SAP"},
             {"x", "abc", false, -3, "abc"},
             {"", "abc", true, -3, "abc"},
             {"a", "", false, 0, ""},
             {"é", "Été", true, 9, "<b>É</b>té"},
         }) {
        SCOPED_TRACE(std::string(c.Pattern) + " in " + c.Candidate);
        // Left without a value on purpose of the test: the call has to set it even when nothing
        // matches, as "x" in "abc" gives -3.
        int score;
        std::string formatted;
        EXPECT_EQ(FuzzySearch::fuzzy_match(c.Pattern, c.Candidate, score, formatted), c.IsFull);
        EXPECT_EQ(score, c.Score);
        EXPECT_EQ(formatted, c.Formatted);
    }
}

// Only the match is checked, as no particular score is expected for sixty equal letters in a row.
TEST(FuzzySearch, SurvivesScoresPast32Bits) {
    std::string name(60, 'a'), formatted;
    int score;
    EXPECT_TRUE(FuzzySearch::fuzzy_match(name, name, score, formatted));
}

TEST(FuzzySearch, RanksFullMatchesFirst) {
    // Candidates without a full match stay in the list behind the others. "equip" overtakes
    // "unequip", where the hit begins later.
    EXPECT_THAT(FuzzySearch::Rank("eq", {"unequip", "other", "equip", "another"}),
                ElementsAre("equip", "unequip", "other", "another"));
}

TEST(FuzzySearch, FindsLettersInOrder) {
    EXPECT_TRUE(FuzzySearch::fuzzy_match_simple("CDY", "changeday"));
    EXPECT_FALSE(FuzzySearch::fuzzy_match_simple("dc", "changeday"));
    EXPECT_FALSE(FuzzySearch::fuzzy_match_simple("", "changeday"));
    EXPECT_FALSE(FuzzySearch::fuzzy_match_simple("a", ""));
}
