/*
 * Builds letters and puts them on a MailModalPanel. ShowNotification looks a letter up by name,
 * fills the panel, runs the letter's macros and then reports completion. The panel calls Fill
 * again when the language changes, so Fill starts from the untranslated texts each time and has to
 * stay free of effects that should happen once.
 */
#include "game/screens/notifications/mail_notification.h"

#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/showing.h"

namespace Tovrik::Wrenfold::Model {

std::shared_ptr<MailNotification> MailNotification::Create(std::string name, std::string panel,
                                                           std::string mailPanelName, std::string title,
                                                           std::string text, std::string image,
                                                           std::vector<std::string> macros) {
    auto rule = std::make_shared<MailNotification>();
    // Letters made here have priority 0. AlternateImage is no parameter and stays empty, so Fill
    // takes Image for them.
    rule->FillValues(std::move(name), std::move(panel), 0);
    rule->MailPanelName = std::move(mailPanelName);
    rule->Title = std::move(title);
    rule->Text = std::move(text);
    rule->Image = std::move(image);
    rule->Macros = std::move(macros);
    return rule;
}

MailType MailNotification::GetMailType() const {
    // A letter with neither picture nor words counts as Text. With a picture, a title or a text
    // alone is enough for ImageAndText.
    if (Image.empty()) return MailType::Text;
    return Title.empty() && Text.empty() ? MailType::Image : MailType::ImageAndText;
}

std::vector<Vantor::LocaliseableText> MailNotification::GetTextsForLocalising() const {
    // Fill builds its lookup keys from the same rule name and field names, so keep the two in
    // step.
    return {Vantor::LocaliseableText::Create("Title", Name(), Title, 35),
            Vantor::LocaliseableText::Create("Text", Name(), Text, 201)};
}

Engine::Task MailNotification::ShowNotification(Engine::Ref<MailModalPanel> panel, std::string ruleName,
                                                Vantor::Notifications::OnComplete onComplete,
                                                Vantor::Notifications::Token token) {
    const auto mail = WrenfoldRules::Get<MailNotification>(ruleName, true);
    if (!mail) co_return Showing::GiveUpOnMissingRule(ruleName, token);
    // The letter found under ruleName supplies the content and the macros, while onComplete
    // receives this object; the two may differ.
    mail->Fill(*panel);
    Vantor::ActivityService::Instance()->FoundAndRunMacros(mail->Macros);
    onComplete(shared_from_this());
}

void MailNotification::Fill(const MailModalPanel& panel) const {
    const auto translated = [&](const std::string& text, const char* field) {
        return Showing::GameText(text, WrenfoldRules::GetLocalisationRuleKey<MailNotification>(Name(), field));
    };
    Showing::FollowWritingDirection({panel.ContentTitle(), panel.ContextualText()});
    panel.ContentTitle()->Text(translated(Title, "Title"));
    panel.ContextualText()->Text(translated(Text, "Text"));
    // With Image "a" and AlternateImage "b", Orvel gets "a" and the other child "b". When
    // AlternateImage is empty, both get "a".
    const std::string& image = AlternateImage.empty() || PuppetManager::ChildIsOrvel() ? Image : AlternateImage;
    if (!image.empty()) panel.ContextualImage()->Sprite(Engine::LoadResource<Engine::Sprite>(image));
}

}  // namespace Tovrik::Wrenfold::Model
