/*
 * Declares the kinds of page in the album: chapter headings, summaries, and four layouts that name
 * photos or drawings. `DiaryBook` gives them a chapter number, a default priority and the
 * inventory questions, and leaves `ShouldBeShown` for each to answer. Text pages answer yes
 * without asking, while picture pages ask whether the player holds at least one of their items.
 * Names are checked in `OnPostProcess`, not in `Create`, so a fresh page carries them as given.
 */
#pragma once

#include <memory>

#include "game/screens/books/page_rule.h"

namespace Tovrik::Wrenfold {

/// A page of the album, which shows the photos and drawings that the player holds.
class DiaryBook : public PageRule {
  public:
    // Which chapter the page belongs to; 0 until it is filled in.
    int Chapter = 0;

    // The middle rank, kept by all the picture pages. `DiaryChapter` gives 1 and `DiarySummary` 3,
    // so in rising order a chapter opens with its heading and ends with its summary.
    int Priority() const override { return 2; }
    /// Not while the player holds none of its pictures.
    virtual bool ShouldBeShown() const = 0;

    /// False, and reported, for an inventory that there is not.
    static bool HasGameItemInInventory(std::string_view itemName, std::string_view inventoryName);
    // Sets only what the pages have in common; the pictures or texts come from each type's own
    // `Create`.
    static void FillOutDiaryFields(int chapter, DiaryBook& rule) { rule.Chapter = chapter; }

    // A member template cannot be virtual, so each class has to call its base's `Describe` by
    // name. Without that call the inherited fields would be missing from the description.
    template <class Type>
    static void Describe(Type& type) {
        PageRule::Describe(type);
        type.Field("Chapter", &DiaryBook::Chapter);
    }

  protected:
    // The list holds views of the caller's strings, so it must not be kept beyond the call.
    static bool PlayerHoldsAny(std::initializer_list<std::string_view> itemNames);
    /// Empties a field that names no item of these kinds.
    void Validate(std::string& field, const ItemTypes& validTypes) const;
};

// A heading, which depends on no item and so is shown even when the player holds nothing.
class DiaryChapter : public DiaryBook {
  public:
    std::string ChapterText;

    static std::shared_ptr<DiaryChapter> Create(std::string chapterText);
    int Priority() const override { return 1; }
    bool ShouldBeShown() const override { return true; }
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("ChapterText", &DiaryChapter::ChapterText);
    }
};

// Closing text of a chapter; like the heading, it does not depend on the inventory.
class DiarySummary : public DiaryBook {
  public:
    std::string SummaryText;

    static std::shared_ptr<DiarySummary> Create(std::string summaryText);
    int Priority() const override { return 3; }
    bool ShouldBeShown() const override { return true; }
    Texts GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("SummaryText", &DiarySummary::SummaryText);
    }
};

class DiaryQuadPhotos : public DiaryBook {
  public:
    std::string PhotoItem1, PhotoItem2, PhotoItem3, PhotoItem4;

    static std::shared_ptr<DiaryQuadPhotos> Create(std::string photoItem1, std::string photoItem2,
                                                   std::string photoItem3, std::string photoItem4);
    // One photo of the four is enough: with only `PhotoItem3` held, the page is shown, though the
    // other three are missing.
    bool ShouldBeShown() const override { return PlayerHoldsAny({PhotoItem1, PhotoItem2, PhotoItem3, PhotoItem4}); }

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("PhotoItem1", &DiaryQuadPhotos::PhotoItem1)
            .Field("PhotoItem2", &DiaryQuadPhotos::PhotoItem2)
            .Field("PhotoItem3", &DiaryQuadPhotos::PhotoItem3)
            .Field("PhotoItem4", &DiaryQuadPhotos::PhotoItem4);
    }

  protected:
    // Accepts photos only, in all four fields.
    void OnPostProcess() override;
};

class DiaryDualDrawings : public DiaryBook {
  public:
    std::string DrawingItem1, DrawingItem2;

    static std::shared_ptr<DiaryDualDrawings> Create(std::string drawingItem1, std::string drawingItem2);
    // Holding either drawing shows the page, so whatever draws it must be ready for the other to
    // be missing.
    bool ShouldBeShown() const override { return PlayerHoldsAny({DrawingItem1, DrawingItem2}); }

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("DrawingItem1", &DiaryDualDrawings::DrawingItem1)
            .Field("DrawingItem2", &DiaryDualDrawings::DrawingItem2);
    }

  protected:
    void OnPostProcess() override;
};

class DiaryPhotoDrawingMix : public DiaryBook {
  public:
    std::string PhotoItem1, PhotoItem2, DrawingItem1;

    static std::shared_ptr<DiaryPhotoDrawingMix> Create(std::string photoItem1, std::string photoItem2,
                                                        std::string drawingItem1);
    // Photos and drawing count alike here: the drawing alone brings up the page, and so does
    // either photo.
    bool ShouldBeShown() const override { return PlayerHoldsAny({PhotoItem1, PhotoItem2, DrawingItem1}); }

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("PhotoItem1", &DiaryPhotoDrawingMix::PhotoItem1)
            .Field("PhotoItem2", &DiaryPhotoDrawingMix::PhotoItem2)
            .Field("DrawingItem1", &DiaryPhotoDrawingMix::DrawingItem1);
    }

  protected:
    void OnPostProcess() override;
};

/// The album makes one of these for each picture, photos too.
class DiaryMonoDrawing : public DiaryBook {
  public:
    // The one item of the page, which also gives it its place in `CompareTo`.
    std::string DrawingItem;

    static std::shared_ptr<DiaryMonoDrawing> Create(std::string drawingItem);
    // With a single name, this is the same as asking whether the player holds it, and `CompareTo`
    // relies on that before it fetches the item.
    bool ShouldBeShown() const override { return PlayerHoldsAny({DrawingItem}); }
    /// Among its like, in the order in which the player got them. A pair of which that is unknown is reported.
    int CompareTo(const PageRule& other) const override;

    template <class Type>
    static void Describe(Type& type) {
        DiaryBook::Describe(type);
        type.Field("DrawingItem", &DiaryMonoDrawing::DrawingItem);
    }

  protected:
    void OnPostProcess() override;
};

}  // namespace Tovrik::Wrenfold
