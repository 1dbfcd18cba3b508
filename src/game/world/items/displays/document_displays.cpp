/*
 * Passes the document of an item display on to a picture, a pair of events or a body text. The
 * picture and the text go through ExpectDocument and keep what they show when an item is refused;
 * the events ignore other items without a report. Only the body text holds on to the document,
 * since it is written again when the language changes.
 */
#include "game/world/items/displays/document_displays.h"

#include "dialogue/service/dialogue_service.h"
#include "framework/core/log.h"
#include "game/screens/visuals/simple_resource_handler.h"
#include "game/world/items/rules/document_item.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::Model::DocumentItem;

namespace {

/// Any other item is reported.
const DocumentItem* ExpectDocument(const ItemDisplay::Item& item) {
    // An empty item gives null without a report, so callers must test the result. The pointer does
    // not own the document and is good only while the item is held.
    const auto* document = dynamic_cast<const DocumentItem*>(item.get());
    if (item && !document)
        Vantor::Log::Error("GameItem", "Did not receive gameitem of type DocumentItem, got " + item->Name() +
                                           " of type " + Engine::NameOf(item->ItemType()) + " instead");
    return document;
}

}  // namespace

void UpdateDocumentNonScratchedImage::UpdatedDocumentItem(ItemDisplay::Item item) {
    const DocumentItem* document = ExpectDocument(item);
    if (!document) return;
    // The call is given the image and not a sprite, so the old sprite has to be marked before the
    // new one is loaded.
    UnloadImage();
    SimpleResourceHandler::LoadSpriteForImage(image, document->ResourceNotBlurred);
}

void UpdateDocumentNonScratchedImage::UnloadImage() { SimpleResourceHandler::MarkSpriteForImageToUnload(image); }

void TestForDocument::UpatedGameitem(ItemDisplay::Item item) {
    if (const auto* document = dynamic_cast<const DocumentItem*>(item.get()))
        document->SkipSearching ? OnDocumentSkipSearching() : OnDocumentDontSkipSearch();
}

namespace Tovrik::Wrenfold {

void HollinbyCloseupInfo::UpdatedDocumentItem(ItemDisplay::Item item) {
    if (!ExpectDocument(item)) return;
    _document = std::dynamic_pointer_cast<DocumentItem>(item);
    ShowBody();
}

void HollinbyCloseupInfo::ShowBody() {
    // The direction is set even without a document, and is switched off again on leaving Arabic.
    CheckArabicLanguage();
    if (_document)
        _bodyText->Text(Vantor::DialogueService::Instance()->GetGameData(_document->Body(),
                                                                         _document->ItemNiceNameLocalisationKey));
}

void HollinbyCloseupInfo::CheckArabicLanguage() {
    _bodyText->RightToLeft(Vantor::LocalisationService::IsLanguage("Arabic"));
}

void HollinbyCloseupInfo::EngineFirstFrame() {
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &HollinbyCloseupInfo::ShowBody});
}

}  // namespace Tovrik::Wrenfold
