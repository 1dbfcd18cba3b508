/*
 * Shows a note for a limited time and lets it be cancelled meanwhile. ShowNotification gets the
 * rule through the virtual GetRule, writes its translated text on the panel and counts the time
 * down frame by frame. It ends through the token when cancelled and through onComplete when the
 * time has run out.
 */
#include "game/screens/notifications/note_notification.h"

#include "engine/core/application.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/showing.h"

namespace Tovrik::Wrenfold {

Engine::Task NotePanelNotification::ShowNotification(Engine::Ref<NotePanel> panel, std::string ruleName,
                                                     Vantor::Notifications::OnComplete onComplete,
                                                     Vantor::Notifications::Token token) {
    // Holding this pointer keeps the object alive while the task is suspended between frames.
    const auto kind = shared_from_this();
    const Rule rule = GetRule(ruleName);
    if (!rule) co_return Showing::GiveUpOnMissingRule(ruleName, token);
    panel->Set(nullptr, rule->TranslatedText());

    // At 5 seconds and half a second a frame, this waits ten times. The duration comes from this
    // object, not from the rule that was found; zero or less completes at once.
    for (float left = WaitTime(); left > 0; left -= Engine::Application::Current().Clock.DeltaTime()) {
        if (token->IsRequestingCancellation()) co_return token->Cancel();
        co_await Engine::NextFrame();
    }
    onComplete(kind);
}

std::string NotePanelNotification::TranslatedText() const {
    return Showing::GameText(Text, WrenfoldRules::GetLocalisationRuleKey<NoteNotification>(Name(), "Text"));
}

std::shared_ptr<NoteNotification> NoteNotification::Create(std::string name, std::string panel, int priority,
                                                           std::string text, std::string icon) {
    auto rule = std::make_shared<NoteNotification>();
    rule->FillValues(std::move(name), std::move(panel), priority);
    rule->Text = std::move(text);
    rule->Icon = std::move(icon);
    return rule;
}

NotePanelNotification::Rule NoteNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<NoteNotification>(ruleName);
}

std::vector<Vantor::LocaliseableText> NoteNotification::GetTextsForLocalising() const {
    return {Vantor::LocaliseableText::Create("Text", Name(), Text, 90)};
}

}  // namespace Tovrik::Wrenfold
