/*
 * Declares the pages of the Hedge Book: a chapter page and five layouts that differ in how many
 * pictures and blocks of words they hold. `HistoricalBook` carries what they share, above all the
 * unlocked flag, which decides whether `ReadablePages` lists a page. The flag can be set with the
 * full effects of `Unlock`, or quietly by `UnlockFromSave` and `FillOutDiaryFields`. Unlike the
 * pages of the album, these never ask what the player holds.
 */
#pragma once

#include <memory>

#include "game/screens/books/page_rule.h"

namespace Tovrik::Wrenfold {

/// A page of the Hedge Book, which the story unlocks: "add historical NestsPage".
class HistoricalBook : public PageRule {
  public:
    // Set through `FillOutDiaryFields`; neither the filter nor the sort in `ReadablePages` looks
    // at it.
    int Category = 0;
    // Pages start locked, and `ReadablePages` leaves them out until this is true.
    bool IsUnlocked = false;

    // Shared by all five layouts, which leaves their order in the book to the index.
    int Priority() const override { return 2; }
    /// Marks the book as unread, and unless it is silent tells the player; also when the page was unlocked before.
    void Unlock(bool silentUnlock);
    // Sets the flag and nothing else. Going through `Unlock` instead, even silently, would mark
    // the diary as unread again.
    void UnlockFromSave() { IsUnlocked = true; }

    /// What the book shows, in its order: all that are unlocked, but for chapter pages.
    static std::vector<std::shared_ptr<HistoricalBook>> ReadablePages();
    // Writes the flag directly, so no note, sound or unread mark follows from it.
    static void FillOutDiaryFields(int category, bool isUnlocked, HistoricalBook& rule);

    // Not virtual, since it is a template: each class calls its base's version first, and that
    // call is what brings in `Category` and `IsUnlocked`.
    template <class Type>
    static void Describe(Type& type) {
        PageRule::Describe(type);
        type.Field("Category", &HistoricalBook::Category).Field("IsUnlocked", &HistoricalBook::IsUnlocked);
    }
};

// Has a title but no pictures. `ReadablePages` knows chapters by this type, not by their priority,
// and drops them.
class HistoricalChapter : public HistoricalBook {
  public:
    std::string ChapterTitle;

    static std::shared_ptr<HistoricalChapter> Create(std::string chapterTitle);
    // Ranks a chapter before the layouts wherever pages are sorted by priority. In `ReadablePages`
    // it has no effect, as chapters are gone before the sort.
    int Priority() const override { return 1; }
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("ChapterTitle", &HistoricalChapter::ChapterTitle);
    }
};

/// Here and below, a picture is the name of a photo or a drawing, which the player need not hold.
class HistoricalLayout1 : public HistoricalBook {
  public:
    // Two pictures and one block of words. The pictures are item names, so `GetTextsForLocalising`
    // gives out only the last two fields.
    std::string TopPicture, BottomRigthPicture, LeftTitle, LeftText;

    static std::shared_ptr<HistoricalLayout1> Create(std::string topPicture, std::string bottomRigthPicture,
                                                     std::string leftTitle, std::string leftText);
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("TopPicture", &HistoricalLayout1::TopPicture)
            .Field("BottomRigthPicture", &HistoricalLayout1::BottomRigthPicture)
            .Field("LeftTitle", &HistoricalLayout1::LeftTitle)
            .Field("LeftText", &HistoricalLayout1::LeftText);
    }
};

// Two pictures again, but with the title in the middle and the text at the bottom.
class HistoricalLayout2 : public HistoricalBook {
  public:
    std::string TopPicture, MiddlePicture, MiddleTitle, BottomText;

    static std::shared_ptr<HistoricalLayout2> Create(std::string topPicture, std::string middlePicture,
                                                     std::string middleTitle, std::string bottomText);
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("TopPicture", &HistoricalLayout2::TopPicture)
            .Field("MiddlePicture", &HistoricalLayout2::MiddlePicture)
            .Field("MiddleTitle", &HistoricalLayout2::MiddleTitle)
            .Field("BottomText", &HistoricalLayout2::BottomText);
    }
};

// One picture on the left, with the title and text on the right.
class HistoricalLayout3 : public HistoricalBook {
  public:
    std::string LeftPicture, RightTitle, RightText;

    static std::shared_ptr<HistoricalLayout3> Create(std::string leftPicture, std::string rightTitle,
                                                     std::string rightText);
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("LeftPicture", &HistoricalLayout3::LeftPicture)
            .Field("RightTitle", &HistoricalLayout3::RightTitle)
            .Field("RightText", &HistoricalLayout3::RightText);
    }
};

// The fullest layout: two pictures and two blocks of words, set crosswise, so that each picture
// shares its half of the page with a block.
class HistoricalLayout4 : public HistoricalBook {
  public:
    // Each title belongs to the text with the same corner in its name.
    std::string TopRightPicture, BottomLeftPicture, TopLeftTitle, TopLeftText, BottomRightTitle, BottomRightText;

    // Six strings in a row, in the same order as the fields above; keep the two alike, since a
    // mix-up would still compile.
    static std::shared_ptr<HistoricalLayout4> Create(std::string topRightPicture, std::string bottomLeftPicture,
                                                     std::string topLeftTitle, std::string topLeftText,
                                                     std::string bottomRightTitle, std::string bottomRightText);
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("TopRightPicture", &HistoricalLayout4::TopRightPicture)
            .Field("BottomLeftPicture", &HistoricalLayout4::BottomLeftPicture)
            .Field("TopLeftTitle", &HistoricalLayout4::TopLeftTitle)
            .Field("TopLeftText", &HistoricalLayout4::TopLeftText)
            .Field("BottomRightTitle", &HistoricalLayout4::BottomRightTitle)
            .Field("BottomRightText", &HistoricalLayout4::BottomRightText);
    }
};

// Words only, for a page without a picture.
class HistoricalLayout5 : public HistoricalBook {
  public:
    std::string Title, Text;

    static std::shared_ptr<HistoricalLayout5> Create(std::string title, std::string text);
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        HistoricalBook::Describe(type);
        type.Field("Title", &HistoricalLayout5::Title).Field("Text", &HistoricalLayout5::Text);
    }
};

}  // namespace Tovrik::Wrenfold
