/*
 * Unlocks the pages of the Hedge Book, picks out those that can be read, and builds each layout
 * with its texts for localising. Unlocking sets a flag on the page and two global properties, and
 * unless silent also queues a note, plays a sound and counts towards an achievement.
 * `ReadablePages` later reads that flag, so a page gets into the book only once it is set. The
 * factories leave the flag, the category and the order alone.
 */
#include "game/screens/books/historical_pages.h"

#include <algorithm>

#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "port/achievements/pl_stats_manager_base.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold {
namespace {

// Shared by the five layouts, so that titles and texts have the same limits wherever they stand on
// a page. Chapter titles have a limit of their own.
constexpr int LongestPageTitle = 15, LongestPageText = 120;

}  // namespace

// Does not ask whether the page was unlocked already, so a second loud call repeats the note, the
// sound and the count.
void HistoricalBook::Unlock(bool silentUnlock) {
    IsUnlocked = true;
    // Both properties are set before the silent way out, so a silent unlock still makes the diary
    // available and marks it unread.
    Vantor::GlobalProperties::Set("Game/HasUnlockedDiary", true);
    Vantor::GlobalProperties::Set("Game/HasUnreadDiary", true);
    // From here on come only the things that the player notices, and the achievement; a silent
    // unlock skips them all.
    if (silentUnlock) return;
    Vantor::ActivityService::Instance()->FoundAndRunMacro("queue Note JournalNote");
    Middleware::MiddlewareAudioController::Current().PlayAudioEvent("SFX/GUI_Journal_Entry", true);
    CountTowards(_PlenvoStudio::PLCoreUtils::Achievements::Achievements::DearDiary);
}

// Builds a new list on each call, so a page unlocked since the last one turns up without further
// steps.
std::vector<std::shared_ptr<HistoricalBook>> HistoricalBook::ReadablePages() {
    auto pages = WrenfoldRules::GetAs<PageRule, HistoricalBook>(true);
    // Chapters go even when unlocked. The cast also catches any type derived from
    // `HistoricalChapter`.
    std::erase_if(pages,
                  [](const auto& page) { return !page->IsUnlocked || dynamic_cast<HistoricalChapter*>(page.get()); });
    // Lower priority first, then lower index: (2, 3) comes before (2, 7). The layouts here all
    // keep priority 2, so among them the index decides. Being stable, the sort leaves pages with
    // equal keys in the order in which they were fetched.
    std::ranges::stable_sort(pages, {}, [](const auto& page) { return std::pair(page->Priority(), page->Index); });
    return pages;
}

// Overwrites the flag either way, so passing false locks a page that was open.
void HistoricalBook::FillOutDiaryFields(int category, bool isUnlocked, HistoricalBook& rule) {
    rule.Category = category;
    rule.IsUnlocked = isUnlocked;
}

// A new page is locked and in category 0; `FillOutDiaryFields` sets both.
std::shared_ptr<HistoricalChapter> HistoricalChapter::Create(std::string chapterTitle) {
    auto page = std::make_shared<HistoricalChapter>();
    page->ChapterTitle = std::move(chapterTitle);
    return page;
}

// The limit of 20 is wider than the 15 that the layouts allow their titles.
PageRule::Texts HistoricalChapter::GetTextsForLocalising() const { return {TextOf("ChapterTitle", ChapterTitle, 20)}; }

// Pictures come first, then title and text. All four are strings, so the compiler will not notice
// two that are swapped.
std::shared_ptr<HistoricalLayout1> HistoricalLayout1::Create(std::string topPicture, std::string bottomRigthPicture,
                                                             std::string leftTitle, std::string leftText) {
    auto page = std::make_shared<HistoricalLayout1>();
    page->TopPicture = std::move(topPicture);
    page->BottomRigthPicture = std::move(bottomRigthPicture);
    page->LeftTitle = std::move(leftTitle);
    page->LeftText = std::move(leftText);
    return page;
}

// Only the words are given out; the picture fields hold item names, which must stay as they are to
// be found.
PageRule::Texts HistoricalLayout1::GetTextsForLocalising() const {
    return {TextOf("LeftTitle", LeftTitle, LongestPageTitle), TextOf("LeftText", LeftText, LongestPageText)};
}

std::shared_ptr<HistoricalLayout2> HistoricalLayout2::Create(std::string topPicture, std::string middlePicture,
                                                             std::string middleTitle, std::string bottomText) {
    auto page = std::make_shared<HistoricalLayout2>();
    page->TopPicture = std::move(topPicture);
    page->MiddlePicture = std::move(middlePicture);
    page->MiddleTitle = std::move(middleTitle);
    page->BottomText = std::move(bottomText);
    return page;
}

// The label given with each text repeats the name of its field, which keeps the texts of one page
// apart.
PageRule::Texts HistoricalLayout2::GetTextsForLocalising() const {
    return {TextOf("MiddleTitle", MiddleTitle, LongestPageTitle), TextOf("BottomText", BottomText, LongestPageText)};
}

std::shared_ptr<HistoricalLayout3> HistoricalLayout3::Create(std::string leftPicture, std::string rightTitle,
                                                             std::string rightText) {
    auto page = std::make_shared<HistoricalLayout3>();
    page->LeftPicture = std::move(leftPicture);
    page->RightTitle = std::move(rightTitle);
    page->RightText = std::move(rightText);
    return page;
}

PageRule::Texts HistoricalLayout3::GetTextsForLocalising() const {
    return {TextOf("RightTitle", RightTitle, LongestPageTitle), TextOf("RightText", RightText, LongestPageText)};
}

// Both pictures come first, then the title and text at the top left, then those at the bottom
// right.
std::shared_ptr<HistoricalLayout4> HistoricalLayout4::Create(std::string topRightPicture, std::string bottomLeftPicture,
                                                             std::string topLeftTitle, std::string topLeftText,
                                                             std::string bottomRightTitle,
                                                             std::string bottomRightText) {
    auto page = std::make_shared<HistoricalLayout4>();
    page->TopRightPicture = std::move(topRightPicture);
    page->BottomLeftPicture = std::move(bottomLeftPicture);
    page->TopLeftTitle = std::move(topLeftTitle);
    page->TopLeftText = std::move(topLeftText);
    page->BottomRightTitle = std::move(bottomRightTitle);
    page->BottomRightText = std::move(bottomRightText);
    return page;
}

// Two blocks of words make four entries, and each block has the full limits: 15 for its title and
// 120 for its text.
PageRule::Texts HistoricalLayout4::GetTextsForLocalising() const {
    return {TextOf("TopLeftTitle", TopLeftTitle, LongestPageTitle), TextOf("TopLeftText", TopLeftText, LongestPageText),
            TextOf("BottomRightTitle", BottomRightTitle, LongestPageTitle),
            TextOf("BottomRightText", BottomRightText, LongestPageText)};
}

std::shared_ptr<HistoricalLayout5> HistoricalLayout5::Create(std::string title, std::string text) {
    auto page = std::make_shared<HistoricalLayout5>();
    page->Title = std::move(title);
    page->Text = std::move(text);
    return page;
}

// Keeps the same limits as the layouts with pictures, although this page has words only.
PageRule::Texts HistoricalLayout5::GetTextsForLocalising() const {
    return {TextOf("Title", Title, LongestPageTitle), TextOf("Text", Text, LongestPageText)};
}

}  // namespace Tovrik::Wrenfold
