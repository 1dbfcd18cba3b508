#pragma once

#include <memory>

#include "engine/ui/label.h"
#include "framework/core/managed_behaviour.h"
#include "game/world/items/rules/document_item.h"

/// The answer to a letter, which appears a line with each stroke of the player.
class WriteLines : public Vantor::ManagedBehaviour {
  public:
    Engine::Ref<Engine::Label> TextField;
    /// On the button that sends the answer; it may be left out.
    Engine::Ref<Engine::Label> SendText;
    /// Once for each `SetupLines`.
    Engine::CallbackList<void()> FinishedWriting;

    /// Any other kind of item counts as none.
    void UpdateGameItem(std::shared_ptr<Tovrik::Wrenfold::Model::GameItem> item);
    /// Begins on a blank sheet.
    void SetupLines();
    void WriteLine();
    /// Runs the document's macros.
    void SendLetter();
    void LanguageUpdated();
    void CheckArabicLanguage();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("TextField", &WriteLines::TextField)
            .Field("SendText", &WriteLines::SendText)
            .Field("FinishedWriting", &WriteLines::FinishedWriting)
            .Operation("UpdateGameItem", &WriteLines::UpdateGameItem)
            .Operation("SetupLines", &WriteLines::SetupLines)
            .Operation("WriteLine", &WriteLines::WriteLine)
            .Operation("SendLetter", &WriteLines::SendLetter);
    }

  protected:
    void OnAwake() override;

  private:
    void ShowTexts();

    bool _hasFinished = false;
    std::shared_ptr<Tovrik::Wrenfold::Model::DocumentItem> _documentItem;
};
