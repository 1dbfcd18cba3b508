#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/localiseable_text.h"
#include "game/screens/notifications/mail_modal_panel.h"
#include "presentation/notifications/notification_config.h"

namespace Tovrik::Wrenfold::Model {

enum class MailType { Unknown = 0, Text = 1, Image = 2, ImageAndText = 4 };

/// A letter, for the activity "ReadMail" or a node with the tag "MAIL".
class MailNotification : public Vantor::Notifications::AbstractNotification<MailModalPanel>,
                         public virtual Vantor::ILocaliseable {
  public:
    std::string Title, Text;
    /// Without one, the picture of the letter before stays.
    std::string Image;
    /// In place of it when the child is the girl.
    std::string AlternateImage;
    std::string MailPanelName;
    /// Run as it opens.
    std::vector<std::string> Macros;

    static std::shared_ptr<MailNotification> Create(std::string name, std::string panel, std::string mailPanelName,
                                                    std::string title, std::string text, std::string image,
                                                    std::vector<std::string> macros);
    MailType GetMailType() const;
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override;
    /// Puts its picture, and its texts in the player's language, on the panel.
    void Fill(const MailModalPanel& panel) const;

    using AbstractNotification::ShowNotification;
    /// An unknown name shows the default letter.
    Engine::Task ShowNotification(Engine::Ref<MailModalPanel> panel, std::string ruleName,
                                  Vantor::Notifications::OnComplete onComplete,
                                  Vantor::Notifications::Token token) override;

    template <class Type>
    static void Describe(Type& type) {
        NotificationConfig::Describe(type);
        type.Field("Title", &MailNotification::Title)
            .Field("Text", &MailNotification::Text)
            .Field("Image", &MailNotification::Image)
            .Field("AlternateImage", &MailNotification::AlternateImage)
            .Field("MailPanelName", &MailNotification::MailPanelName)
            .Field("Macros", &MailNotification::Macros);
    }
};

}  // namespace Tovrik::Wrenfold::Model
