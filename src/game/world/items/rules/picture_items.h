/*
 * Holds the pictures of the album: a shared base keeps the day and the number within it, and three
 * kinds add their images and texts. Getters for images go through ForChild, which picks between a
 * standard and an alternate name, so callers should use them and not the raw fields. Each Describe
 * calls its base's first, which brings in the common item fields and the sorting fields.
 */
#pragma once

#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {

/// What photos and drawings share: the album shows them in the order in which they came.
class PictureItem : public GameItem, public virtual ISortableItem {
  public:
    int DayAcquired() const override { return _dayAcquired; }
    void DayAcquired(int day) override { _dayAcquired = day; }
    int AcquiredNumberInDay() const override { return _acquiredNumberInDay; }
    void AcquiredNumberInDay(int number) override { _acquiredNumberInDay = number; }

    // Static functions are hidden, not overridden, so a subclass has to call this one by name to
    // get the sorting fields.
    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("DayAcquired", &PictureItem::_dayAcquired)
            .Field("AcquiredNumberInDay", &PictureItem::_acquiredNumberInDay);
    }

  private:
    // Zero until a setter or the data gives a value. Compare the day before the number, since the
    // number starts again at 1 when a game is loaded: day 3 number 5 came before day 4 number 1.
    int _dayAcquired = 0, _acquiredNumberInDay = 0;
};

class PhotoItem : public ItemOfKind<PhotoItem, ItemType::Photo, PictureItem> {
  public:
    /// Here and below, the alternate is the picture for the girl.
    std::string AlternateResource;
    std::string Text;

    const std::string& GetResource() const override { return ForChild(Resource, AlternateResource); }

    template <class Type>
    static void Describe(Type& type) {
        PictureItem::Describe(type);
        type.Field("AlternateResource", &PhotoItem::AlternateResource).Field("Text", &PhotoItem::Text);
    }
};

/// A drawing that the child colours in.
class DrawingItem : public ItemOfKind<DrawingItem, ItemType::Drawing, PictureItem> {
  public:
    std::string AlternateResource;
    std::string ColorImage, AlternateColorImage;
    bool isColored = false;

    const std::string& GetResource() const override { return ForChild(Resource, AlternateResource); }
    // The choice depends on the child alone; isColored has no part in it, so the caller decides
    // which of the two getters to use.
    const std::string& GetColorImageResource() const { return ForChild(ColorImage, AlternateColorImage); }

    template <class Type>
    static void Describe(Type& type) {
        PictureItem::Describe(type);
        type.Field("AlternateResource", &DrawingItem::AlternateResource)
            .Field("ColorImage", &DrawingItem::ColorImage)
            .Field("AlternateColorImage", &DrawingItem::AlternateColorImage)
            .Field("isColored", &DrawingItem::isColored);
    }
};

/// A drawing that is hidden in a room.
class FindableDrawingItem : public ItemOfKind<FindableDrawingItem, ItemType::FindableDrawing, PictureItem> {
  public:
    std::string ColorImage, AlternateColorImage;
    std::string DialogueOnFound;

    // GetResource is not overridden here, unlike in the two classes above, so only this image has
    // an alternate.
    const std::string& GetUpCloseImageResource() const { return ForChild(ColorImage, AlternateColorImage); }

    template <class Type>
    static void Describe(Type& type) {
        PictureItem::Describe(type);
        type.Field("ColorImage", &FindableDrawingItem::ColorImage)
            .Field("AlternateColorImage", &FindableDrawingItem::AlternateColorImage)
            .Field("DialogueOnFound", &FindableDrawingItem::DialogueOnFound);
    }
};

}  // namespace Tovrik::Wrenfold::Model
