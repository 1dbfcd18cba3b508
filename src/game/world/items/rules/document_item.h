#pragma once

#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"

namespace Tovrik::Wrenfold::Model {

/// A letter or paper of the work room.
class DocumentItem : public ItemOfKind<DocumentItem, ItemType::Document>, public virtual IMailArchive {
  public:
    /// It is shown without being searched for.
    bool SkipSearching = false;
    /// The day on which an answer is due, 0 for none.
    int DueDate = 0;
    std::string ActionButtonText, ResponseText, ResponseButtonText;
    /// The template of its close-up, and the picture in it.
    std::string UpclosePrefab, UpcloseImageResource;
    std::string ResourceNotBlurred;
    std::vector<std::string> SendLetterMacros;

    bool CanBeArchived() const override { return _canBeArchived; }
    bool IsArchived() const override { return _isArchived; }
    void IsArchived(bool isArchived) { _isArchived = isArchived; }
    bool CanRespondTo() const override { return _canRespondTo; }
    const std::string& Title() const override { return _title; }
    const std::string& Body() const override { return _body; }

    /// The player's answer was sent.
    void UseMacros() const;
    /// How long title and body may be depends on the close-up.
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override;

    template <class Type>
    static void Describe(Type& type) {
        GameItem::Describe(type);
        type.Field("CanBeArchived", &DocumentItem::_canBeArchived)
            .Field("IsArchived", &DocumentItem::_isArchived)
            .Field("CanRespondTo", &DocumentItem::_canRespondTo)
            .Field("SkipSearching", &DocumentItem::SkipSearching)
            .Field("DueDate", &DocumentItem::DueDate)
            .Field("Title", &DocumentItem::_title)
            .Field("Body", &DocumentItem::_body)
            .Field("ActionButtonText", &DocumentItem::ActionButtonText)
            .Field("ResponseText", &DocumentItem::ResponseText)
            .Field("ResponseButtonText", &DocumentItem::ResponseButtonText)
            .Field("UpclosePrefab", &DocumentItem::UpclosePrefab)
            .Field("UpcloseImageResource", &DocumentItem::UpcloseImageResource)
            .Field("ResourceNotBlurred", &DocumentItem::ResourceNotBlurred)
            .Field("SendLetterMacros", &DocumentItem::SendLetterMacros);
    }

  protected:
    void OnInitialise() override;

  private:
    bool _canBeArchived = false, _isArchived = false, _canRespondTo = false;
    std::string _title, _body;
};

}  // namespace Tovrik::Wrenfold::Model
