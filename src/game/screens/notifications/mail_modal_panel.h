#pragma once

#include <string>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "presentation/notifications/abstract_modal_panel.h"

namespace Tovrik::Wrenfold::Model {

/// Holds a letter open until the player closes it. It is found by the name of its object.
class MailModalPanel : public Vantor::Notifications::AbstractModalPanel {
  public:
    /// From when a letter is asked for until the panel is hidden.
    bool IsReadingMail = false;

    /// Waits for the letter on the panel of that name. Without such a panel it reports that, and ends.
    static Engine::Task ReadOn(std::string panelName, std::string mailName);

    /// Queues the letter, and ends when it has been closed or cannot be shown.
    Engine::Task WaitForNewMail(std::string name, std::string mailName);
    /// Both do nothing without an open letter.
    void CloseMail();
    void CloseMailInstant();
    bool IsOpen() const { return _openMail != nullptr; }
    /// Its object stays active.
    void DisableInstantInternal(bool invokeChange) override;

    Engine::Ref<Engine::Label> ContentTitle() const { return _contentTitle; }
    Engine::Ref<Engine::Label> ContextualText() const { return _contextualText; }
    Engine::Ref<Engine::Image> ContextualImage() const { return _contextualImage; }
    Engine::Ref<Engine::SceneObject> ContextualImageObject() const { return _contextualImageObject; }
    Engine::Ref<Engine::SceneObject> ContextualTextObject() const { return _contextualTextObject; }

    template <class Type>
    static void Describe(Type& type) {
        using Self = MailModalPanel;
        AbstractModalPanel::Describe(type);
        type.Field("_contentTitle", &Self::_contentTitle)
            .Field("_contextualText", &Self::_contextualText)
            .Field("_contextualImage", &Self::_contextualImage)
            .Field("_contextualImageObject", &Self::_contextualImageObject)
            .Field("_contextualTextObject", &Self::_contextualTextObject)
            .Operation("CloseMail", &Self::CloseMail)
            .Operation("CloseMailInstant", &Self::CloseMailInstant);
    }

  protected:
    void OnAwake() override;
    void OnRegister() override;
    void OnStart() override;
    void OnDisabled() override;
    bool CanProcess() const override;
    void Complete(Vantor::Notifications::TypeRule typeRule) override { _openMail = std::move(typeRule); }

  private:
    void OnLanguageChanged();

    Engine::Ref<Engine::Label> _contentTitle, _contextualText;
    Engine::Ref<Engine::Image> _contextualImage;
    Engine::Ref<Engine::SceneObject> _contextualImageObject, _contextualTextObject;
    Vantor::Notifications::TypeRule _openMail;
};

}  // namespace Tovrik::Wrenfold::Model
