/*
 * Reveals a document's answer line by line by raising the label's limit of visible lines.
 * UpdateGameItem has to supply a document before SetupLines, which writes the text and sets the
 * limit to zero; WriteLine then raises it, and SendLetter runs the macros.
 */
#include "game/world/activities/study/write_lines.h"

#include "framework/core/log.h"
#include "game/world/activities/study/document_text.h"
#include "presentation/localisation/localisation_service.h"

void WriteLines::OnAwake() {
    ManagedBehaviour::OnAwake();
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &WriteLines::LanguageUpdated});
}

void WriteLines::UpdateGameItem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item) {
    _documentItem = std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::DocumentItem>(item);
}

void WriteLines::SetupLines() {
    if (!_documentItem)
        return Vantor::Log::Error("Workroom", "Unable to create writable script due to no DocumentItem being set");
    _hasFinished = false;
    ShowTexts();
    TextField->MaxVisibleLines(0);
}

void WriteLines::ShowTexts() {
    using Tovrik::Wrenfold::ShowDocumentText;
    ShowDocumentText(*TextField, *_documentItem, _documentItem->ResponseText, "ResponseText");
    if (SendText) ShowDocumentText(*SendText, *_documentItem, _documentItem->ResponseButtonText, "ResponseButtonText");
}

void WriteLines::LanguageUpdated() {
    // ShowTexts dereferences the document, so without one only the writing direction follows the
    // language.
    if (_documentItem) ShowTexts();
    else CheckArabicLanguage();
}

void WriteLines::WriteLine() {
    if (TextField->MaxVisibleLines() != Engine::Label::All)
        TextField->MaxVisibleLines(TextField->MaxVisibleLines() + 1);
    // With three lines, the third stroke gives 3 >= 3 and calls FinishedWriting; the exchange sets
    // the flag in the same test, so further strokes stay silent until SetupLines clears it.
    if (TextField->MaxVisibleLines() >= TextField->LineCount() && !std::exchange(_hasFinished, true)) FinishedWriting();
}

void WriteLines::SendLetter() {
    // The macros move documents, and a display that follows them hands over the next one meanwhile.
    if (const auto letter = _documentItem) letter->UseMacros();
}

void WriteLines::CheckArabicLanguage() { Tovrik::Wrenfold::FollowWritingDirection(*TextField); }
