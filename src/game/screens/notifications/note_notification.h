/*
 * Defines notes that stay up for a set time. The base class holds the text, the icon name and the
 * showing routine, and asks its virtual methods for the rule and the duration; NoteNotification
 * answers both and adds the texts to be localised.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/localiseable_text.h"
#include "game/screens/notifications/note_panel.h"
#include "presentation/notifications/notification_config.h"

namespace Tovrik::Wrenfold {

// Abstract, because GetRule is left to the subclass that knows which kind of rule to look up.
class NotePanelNotification : public Vantor::Notifications::AbstractNotification<NotePanel> {
  public:
    using Rule = std::shared_ptr<NotePanelNotification>;
    // Applies unless WaitTime is overridden, as NoteNotification does with 5 in place of 3.
    static constexpr float DefaultUpperPanelWaitTime = 3;

    /// The name of a `NoteIcon`.
    std::string Icon;
    std::string Text;

    using AbstractNotification::ShowNotification;
    // Calls onComplete only when the full time has passed, not after a cancellation or when the
    // rule is missing.
    Engine::Task ShowNotification(Engine::Ref<NotePanel> panel, std::string ruleName,
                                  Vantor::Notifications::OnComplete onComplete,
                                  Vantor::Notifications::Token token) override;
    /// Seconds of game time.
    virtual float WaitTime() const { return DefaultUpperPanelWaitTime; }
    // On a null result ShowNotification gives up before it touches the panel.
    virtual Rule GetRule(const std::string& ruleName) const = 0;
    // Translates anew at each call, so the panel can call it again after a language change.
    std::string TranslatedText() const;

    template <class Type>
    static void Describe(Type& type) {
        NotificationConfig::Describe(type);
        type.Field("Icon", &NotePanelNotification::Icon).Field("Text", &NotePanelNotification::Text);
    }
};

/// A line that comes and goes by itself: "queue Note JournalNote".
class NoteNotification : public NotePanelNotification, public virtual Vantor::ILocaliseable {
  public:
    static constexpr float TutorialWaitTime = 5;

    static std::shared_ptr<NoteNotification> Create(std::string name, std::string panel, int priority, std::string text,
                                                    std::string icon);
    float WaitTime() const override { return TutorialWaitTime; }
    Rule GetRule(const std::string& ruleName) const override;
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override;
};

}  // namespace Tovrik::Wrenfold
