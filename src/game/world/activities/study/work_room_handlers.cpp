/*
 * Browses inventories item by item, or page by page for pictures. On being enabled a handler calls
 * Browse, which picks the inventory, returns to the first item and calls the handler's own
 * UpdateShowing. The shifts then move currentIndex, and drawing reads through ItemAt, which copes
 * with an empty or missing inventory. Letters can also move from the documents to the archive.
 */
#include "game/world/activities/study/work_room_handlers.h"

#include <algorithm>

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "engine/ui/controls/button.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/activities/study/document_text.h"
#include "game/world/items/rules/picture_items.h"
#include "presentation/localisation/localisation_service.h"

using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::DocumentItem;
using Tovrik::Wrenfold::Model::GameInventory;
using Tovrik::Wrenfold::Model::GameItem;

void WorkRoomHandler::Browse(std::string_view inventoryName) {
    currentGameInventory = WrenfoldRules::Get<GameInventory>(inventoryName);
    // Goes before the drawing, which would otherwise use the index left from the last inventory.
    Initialize();
    UpdateShowing();
}

int WorkRoomHandler::ItemCount() const {
    return currentGameInventory ? static_cast<int>(currentGameInventory->Items().size()) : 0;
}

std::shared_ptr<GameItem> WorkRoomHandler::ItemAt(int index) const {
    // Gives null past the end and without an inventory; the index must not be negative.
    return index < ItemCount() ? currentGameInventory->Items()[index] : nullptr;
}

void WorkRoomHandler::Initialize() {
    currentIndex = 0;
    CheckButtons();
}

void WorkRoomHandler::CheckButtons() {
    leftButton->Active(ItemCount() > 1 && currentIndex > 0);
    // With no items this compares 0 < -1, so the button is hidden.
    rightButton->Active(currentIndex < ItemCount() - 1);
}

void WorkRoomHandler::LeftShift() {
    if (currentIndex <= 0) return;
    --currentIndex;
    // The base moves only the index and the buttons; drawing is left to the overrides.
    CheckButtons();
}

void WorkRoomHandler::RightShift() {
    if (currentIndex >= ItemCount() - 1) return;
    ++currentIndex;
    CheckButtons();
}

void AbstractDocumentHandler::LeftShift() {
    // The base stops at the first item, and then this merely draws the same document again.
    WorkRoomHandler::LeftShift();
    UpdateShowing();
}

void AbstractDocumentHandler::RightShift() {
    WorkRoomHandler::RightShift();
    UpdateShowing();
}

void AbstractDocumentHandler::EngineFirstFrame() {
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew(
        {this, &AbstractDocumentHandler::OnLanguageChanged});
}

void AbstractDocumentHandler::OnLanguageChanged() {
    // A hidden handler can skip this, as Browse draws it afresh when it is enabled.
    if (GameObject()->ActiveInHierarchy()) UpdateShowing();
}

std::shared_ptr<DocumentItem> AbstractDocumentHandler::ShowDocument() {
    // Null both for no item and for an item that is no document, so callers need one test.
    auto document = std::dynamic_pointer_cast<DocumentItem>(ItemAt(currentIndex));
    if (!document) return nullptr;
    Tovrik::Wrenfold::ShowDocumentText(*title, *document, document->Title(), "Title");
    Tovrik::Wrenfold::ShowDocumentText(*body, *document, document->Body(), "Body");
    return document;
}

void LetterHandler::EngineEnabled() {
    if (_onEnableCommand) _onEnableCommand->Run();
    _archive = WrenfoldRules::Get<GameInventory>("LockRoomInventory");
    Browse("DocumentsInventory");
}

void LetterHandler::UpdateShowing() {
    const auto document = ShowDocument();
    // The action button is on only for a document that cannot be responded to.
    SetButtonState(actionButton, document && !document->CanRespondTo());
    if (document) return;
    // Without this the text of the last letter would stay in view after the list has run empty.
    title->Text("");
    body->Text("");
}

void LetterHandler::SetButtonState(Engine::Ref<Engine::SceneObject> button, bool isOn) {
    button->GetComponent<Engine::Button>()->Interactable(isOn);
    button->GetComponent<Engine::Image>()->Enabled(isOn);
}

void LetterHandler::ArchiveLetter() {
    const auto letter = ItemAt(currentIndex);
    if (!letter || !_archive) return;
    // Added to the archive before it is removed, and the shared pointer keeps the letter alive
    // throughout.
    _archive->AddItem(*letter, 1);
    currentGameInventory->RemoveItem(*letter, false);
    // Archiving the last of three leaves index 2 with two items, so it becomes 1. With none left,
    // the inner max keeps it at 0 rather than -1.
    currentIndex = std::min(currentIndex, std::max(ItemCount() - 1, 0));
}

void LockBoxHandler::EngineEnabled() { Browse("LockRoomInventory"); }

void PicturesHandler::EngineEnabled() { Browse("PicturesInventory"); }

void PicturesHandler::LeftShift() {
    if (currentIndex <= 0) return;
    // The index moves by whole pages from 0, so it stays the first item of a page.
    currentIndex -= PageSize;
    UpdateShowing();
}

void PicturesHandler::RightShift() {
    // With pages of four, say, and eight items, index 4 is the last page, as 4 + 4 is not below 8.
    if (currentIndex + PageSize >= ItemCount()) return;
    currentIndex += PageSize;
    UpdateShowing();
}

void PicturesHandler::ClearPictures() {
    for (const auto& slot : pictures) slot->Active(false);
}

void PicturesHandler::UpdateShowing() {
    // All slots go dark first, since a short page would leave old pictures in the rest.
    ClearPictures();
    auto slot = pictures.begin();
    for (int index = currentIndex; index < currentIndex + PageSize && slot != pictures.end(); ++index) {
        const auto photo = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::PhotoItem>(ItemAt(index));
        // A skipped item does not use up a slot, so the photos close the gap. ItemAt's null past
        // the end is skipped in the same way.
        if (!photo || photo->GetResource().empty()) continue;
        (*slot)->GetComponent<Engine::Image>()->Sprite(Engine::LoadResource<Engine::Sprite>(photo->GetResource()));
        (*slot++)->Active(true);
    }
}
