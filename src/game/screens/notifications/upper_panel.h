#pragma once

#include <memory>
#include <string>

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/screens/notifications/notification_panel.h"

namespace Tovrik::Wrenfold {

/// The card below the clock: a header, a text and up to two pictures. No dialogue goes on while it is shown. It waits
/// until the player has entered a room, and goes when they leave it.
class UpperPanel : public Vantor::NotificationPanel {
  public:
    using Picture = std::shared_ptr<const Engine::Sprite>;

    /// Without an icon the last one stays.
    void Set(Picture icon, Picture second, std::string rawHeader, std::string headerLocKey, std::string rawText,
             std::string textLocKey);
    /// For when something comes that it would lie over. One that has only just come stays, or nobody would read it.
    void PutAway();
    void UpdateText();
    void CheckArabicLanguage();
    void LanguageUpdated();
    bool CanProcess() const override;

    template <class Type>
    static void Describe(Type& type) {
        NotificationPanel::Describe(type);
        type.Field("_contextualImage", &UpperPanel::_contextualImage)
            .Field("_contextualImage2", &UpperPanel::_contextualImage2)
            .Field("_contextualImageObject", &UpperPanel::_contextualImageObject)
            .Field("_contextualText", &UpperPanel::_contextualText)
            .Field("_contextualHeader", &UpperPanel::_contextualHeader)
            .Operation("PutAway", &UpperPanel::PutAway);
    }

  protected:
    void OnRegister() override;
    void OnStart() override;

  private:
    Engine::Ref<Engine::Image> _contextualImage, _contextualImage2;
    Engine::Ref<Engine::SceneObject> _contextualImageObject;
    Engine::Ref<Engine::Label> _contextualText, _contextualHeader;
    std::string _rawHeader, _headerLocKey, _rawText, _textLocKey;
};

}  // namespace Tovrik::Wrenfold
