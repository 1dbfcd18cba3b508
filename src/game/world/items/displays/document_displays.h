#pragma once

#include "engine/ui/label.h"
#include "game/world/items/displays/item_display.h"

// These follow the document of an `ItemDisplay`, whose "OnItemUpdated" is wired to them.

/// Shows the document as it is once it has been found.
class UpdateDocumentNonScratchedImage : public Engine::Component {
  public:
    void UpdatedDocumentItem(ItemDisplay::Item item);
    void UnloadImage();

    template <class Type>
    static void Describe(Type& type) {
        using Self = UpdateDocumentNonScratchedImage;
        type.Field("image", &Self::image)
            .Operation("UpdatedDocumentItem", &Self::UpdatedDocumentItem)
            .Operation("UnloadImage", &Self::UnloadImage);
    }

  private:
    Engine::Ref<Engine::Image> image;
};

/// Tells whether the document has to be searched for.
class TestForDocument : public Engine::Component {
  public:
    Engine::CallbackList<void()> OnDocumentSkipSearching, OnDocumentDontSkipSearch;

    void UpatedGameitem(ItemDisplay::Item item);

    template <class Type>
    static void Describe(Type& type) {
        type.Field("OnDocumentSkipSearching", &TestForDocument::OnDocumentSkipSearching)
            .Field("OnDocumentDontSkipSearch", &TestForDocument::OnDocumentDontSkipSearch)
            .Operation("UpatedGameitem", &TestForDocument::UpatedGameitem);
    }
};

namespace Tovrik::Wrenfold {

namespace Model {
class DocumentItem;
}

/// Writes the document's body, in the player's language and its direction.
class HollinbyCloseupInfo : public Engine::Component {
  public:
    void UpdatedDocumentItem(ItemDisplay::Item item);
    void CheckArabicLanguage();

    void EngineFirstFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_bodyText", &HollinbyCloseupInfo::_bodyText)
            .Operation("UpdatedDocumentItem", &HollinbyCloseupInfo::UpdatedDocumentItem)
            .Operation("CheckArabicLanguage", &HollinbyCloseupInfo::CheckArabicLanguage);
    }

  private:
    void ShowBody();

    Engine::Ref<Engine::Label> _bodyText;
    std::shared_ptr<Model::DocumentItem> _document;
};

}  // namespace Tovrik::Wrenfold
