/*
 * Scores a typed pattern against a candidate in one pass over the candidate's decoded letters,
 * ignoring case, and marks the letters it settled on. Each match is held back as a pending best,
 * so that a later copy of the same letter in a better place can still take over before the next
 * pattern letter is found. Rank runs this for each candidate and sorts by the result, while the
 * simple variant only tells whether the letters occur in order.
 */
#include "engine/console/fuzzy_search.h"

#include <algorithm>

#include "engine/text/letters.h"

namespace {

constexpr std::int32_t AdjacencyBonus = 5;
constexpr std::int32_t SeparatorBonus = 10;
constexpr std::int32_t CaseChangeBonus = 10;
constexpr std::int32_t LeadingLetterPenalty = -3;
constexpr std::int32_t MaxLeadingPenalty = -9;

struct Letter {
    char32_t Code;
    std::size_t Start, End;

    char32_t Lower() const { return Engine::LowerCase(Code); }
    // A sign without case, such as a digit, is neither lower nor upper, so it takes no part in the
    // case bonus.
    bool IsLower() const { return Code == Lower() && Code != Engine::UpperCase(Code); }
    bool IsUpper() const { return Code == Engine::UpperCase(Code) && Code != Lower(); }
};

std::vector<Letter> LettersOf(std::string_view text) {
    std::vector<Letter> letters;
    letters.reserve(text.size());
    for (std::size_t i = 0; i < text.size();) {
        std::size_t start = i;
        char32_t code = Engine::NextLetter(text, i);
        letters.push_back({code, start, i});
    }
    return letters;
}

// Needs the matched letters in ascending order without repeats, since each piece is copied from
// the end of the one before. Byte offsets keep the candidate's own spelling.
std::string InBold(std::string_view text, const std::vector<const Letter*>& matched) {
    std::string bold;
    std::size_t done = 0;
    for (const Letter* letter : matched) {
        bold.append(text.substr(done, letter->Start - done)).append("<b>");
        bold.append(text.substr(letter->Start, letter->End - letter->Start)).append("</b>");
        done = letter->End;
    }
    return bold.append(text.substr(done));
}

}  // namespace

bool FuzzySearch::fuzzy_match(std::string_view pattern, std::string_view candidate, std::int32_t& score,
                              std::string& formatted) {
    const std::vector<Letter> wanted = LettersOf(pattern), letters = LettersOf(candidate);
    // Long runs double their bonus past 32 bits: unsigned numbers wrap round.
    std::uint32_t sum = 0, runMultiplier = 1;
    std::size_t next = 0;
    // The start counts as following a separator, so a match on the very first letter earns that
    // bonus.
    bool previousMatched = false, previousLower = false, previousSeparator = true;
    const Letter* best = nullptr;
    std::int32_t bestBonus = 0;
    std::vector<const Letter*> matched;
    auto commitBest = [&] {
        sum += static_cast<std::uint32_t>(bestBonus);
        matched.push_back(best);
        best = nullptr;
        bestBonus = 0;
    };

    for (std::size_t i = 0; i < letters.size(); ++i) {
        const Letter& letter = letters[i];
        const Letter* awaited = next < wanted.size() && wanted[next].Code != 0 ? &wanted[next] : nullptr;
        bool isNext = awaited && awaited->Lower() == letter.Lower();
        bool isBestAgain = best && best->Lower() == letter.Lower();
        // The pending letter is final once the next one is found, or when the pattern wants the
        // same letter again: for "ll" the second l must count as a new match, not as a
        // replacement.
        if (best && (isNext || (awaited && awaited->Lower() == best->Lower()))) commitBest();

        if (isNext || isBestAgain) {
            // Charged once, at the first match: index 2 costs 6, index 5 the full 9, on top of the
            // 1 that each skipped letter costs.
            if (next == 0)
                sum += static_cast<std::uint32_t>(std::max(
                    LeadingLetterPenalty * static_cast<std::int32_t>(std::min<std::size_t>(i, 3)), MaxLeadingPenalty));
            // The second letter of a run earns 10, the third 20; a gap resets this.
            std::uint32_t bonus = previousMatched ? AdjacencyBonus * runMultiplier : 0;
            if (previousSeparator) bonus += SeparatorBonus;
            if (previousLower && letter.IsUpper()) bonus += CaseChangeBonus;
            // On a tie the later letter wins, and the one given up costs 1 like any unmatched
            // letter. For "b" in "ab_b" the b after the separator replaces the first, and the
            // score is 4.
            if (static_cast<std::int32_t>(bonus) >= bestBonus) {
                if (best) --sum;
                best = &letter;
                bestBonus = static_cast<std::int32_t>(bonus);
            }
            runMultiplier *= 2;
            if (isNext) ++next;
            previousMatched = true;
        } else {
            --sum;
            runMultiplier = 1;
            previousMatched = false;
        }
        previousLower = letter.IsLower();
        previousSeparator = letter.Code == '_' || letter.Code == ' ';
    }
    if (best) commitBest();

    score = static_cast<std::int32_t>(sum);
    formatted = InBold(candidate, matched);
    // An empty pattern counts as found, with minus the candidate's length in letters as its score.
    return next == wanted.size();
}

bool FuzzySearch::fuzzy_match_simple(std::string_view pattern, std::string_view candidate) {
    // Unlike the scoring search, an empty pattern finds nothing here; the check also keeps the
    // first access to the wanted letters in range.
    if (pattern.empty() || candidate.empty()) return false;
    const std::vector<Letter> wanted = LettersOf(pattern);
    std::size_t next = 0;
    for (const Letter& letter : LettersOf(candidate))
        if (letter.Lower() == wanted[next].Lower() && ++next == wanted.size()) return true;
    return false;
}

std::vector<std::string> FuzzySearch::Rank(std::string_view pattern, std::vector<std::string> candidates) {
    struct Place {
        std::int64_t Key;
        std::string* Candidate;
    };
    std::vector<Place> places;
    for (std::string& candidate : candidates) {
        std::int32_t score;
        std::string formatted;
        bool isFull = fuzzy_match(pattern, candidate, score, formatted);
        // The smallest key comes first: a full match scoring 20 gets -40 and precedes a partial
        // one at -20. The wide type keeps the doubling from overflowing.
        places.push_back({(isFull ? -2 : -1) * std::int64_t{score}, &candidate});
    }
    std::stable_sort(places.begin(), places.end(), [](const Place& a, const Place& b) { return a.Key < b.Key; });
    std::vector<std::string> ranked;
    for (const Place& place : places) ranked.push_back(std::move(*place.Candidate));
    return ranked;
}
