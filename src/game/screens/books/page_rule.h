#pragma once

#include <string>
#include <vector>

#include "framework/rules/records/abstract_rule.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/localiseable_text.h"
#include "game/world/items/rules/item_type.h"

namespace Tovrik::Wrenfold {

namespace Model {
class GameItem;
}

/// One page of a book. Its type is its layout; its fields name the items whose pictures it shows, and hold its texts.
class PageRule : public Vantor::Storage::AbstractRule, public virtual Vantor::ILocaliseable {
  public:
    using Texts = std::vector<Vantor::LocaliseableText>;
    using ItemTypes = std::vector<Model::ItemType>;

    std::string Background;
    /// Orders the pages of the historical book.
    int Index = 0;

    /// A lower one comes first.
    virtual int Priority() const = 0;
    /// Less than 0 when this page comes first, 0 when it does not matter.
    virtual int CompareTo(const PageRule& other) const { return Priority() - other.Priority(); }
    Texts GetTextsForLocalising() const override { return {}; }
    /// Of its class, without the namespace.
    std::string TypeName() const;

    static void FillOutPageFields(std::string name, std::string background, int index, PageRule& rule);
    /// The name, if there is such an item of one of these kinds; else it is reported, and the result empty.
    static std::string GetValidatedGameItemName(const PageRule& rule, const std::string& itemName,
                                                const ItemTypes& validTypes);
    /// The path of the finished picture; empty, and reported, for what is no drawing.
    static std::string GetResourcesFromDrawing(const Model::GameItem& item);

    template <class Type>
    static void Describe(Type& type) {
        AbstractRule::Describe(type);
        type.Mark(::Model::DataModelAttribute{.DataModelVersion = 1})
            .Field("Background", &PageRule::Background)
            .Field("Index", &PageRule::Index);
    }

  protected:
    Vantor::LocaliseableText TextOf(const std::string& field, const std::string& value, int maxLength) const {
        return Vantor::LocaliseableText::Create(field, Name(), value, maxLength);
    }
};

}  // namespace Tovrik::Wrenfold
