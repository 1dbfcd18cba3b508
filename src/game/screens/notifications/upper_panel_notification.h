#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/rules/records/localiseable_text.h"
#include "game/screens/notifications/upper_panel.h"
#include "presentation/notifications/notification_config.h"

namespace Tovrik::Wrenfold {

/// Each of these is a kind in the framework's rules, and the class of its contents in the game's. All are translated
/// by the keys of the tutorial of the same name.
class UpperPanelNotification : public Vantor::Notifications::AbstractNotification<UpperPanel> {
  public:
    using Rule = std::shared_ptr<UpperPanelNotification>;
    static constexpr float DefaultUpperPanelWaitTime = 3;

    std::string Icon, Text, Header;
    /// Only a tutorial shows one, its first.
    std::vector<std::string> Images;

    using AbstractNotification::ShowNotification;
    /// For `WaitTime`; on a panel that ignores it, until it is cancelled.
    Engine::Task ShowNotification(Engine::Ref<UpperPanel> panel, std::string ruleName,
                                  Vantor::Notifications::OnComplete onComplete,
                                  Vantor::Notifications::Token token) override;
    /// Seconds of real time.
    virtual float WaitTime() const { return DefaultUpperPanelWaitTime; }
    virtual Rule GetRule(const std::string& ruleName) const = 0;

    template <class Type>
    static void Describe(Type& type) {
        using Self = UpperPanelNotification;
        NotificationConfig::Describe(type);
        type.Field("Icon", &Self::Icon)
            .Field("Text", &Self::Text)
            .Field("Header", &Self::Header)
            .Field("Images", &Self::Images);
    }

  private:
    void Fill(UpperPanel& panel) const;
};

class TutorialNotification : public UpperPanelNotification, public virtual Vantor::ILocaliseable {
  public:
    static constexpr float TutorialWaitTime = 5;

    static std::shared_ptr<TutorialNotification> Create(std::string name, std::string panel, int priority,
                                                        std::string header, std::string text, std::string icon,
                                                        std::vector<std::string> images);
    float WaitTime() const override { return TutorialWaitTime; }
    Rule GetRule(const std::string& ruleName) const override;
    std::vector<Vantor::LocaliseableText> GetTextsForLocalising() const override;
};

class ActivityPromptNotification : public UpperPanelNotification {
  public:
    Rule GetRule(const std::string& ruleName) const override;
};

class GameAlertNotification : public UpperPanelNotification {
  public:
    Rule GetRule(const std::string& ruleName) const override;
};

class MemoryNotification : public UpperPanelNotification {
  public:
    Rule GetRule(const std::string& ruleName) const override;
};

class OutOfResourceNotification : public UpperPanelNotification {
  public:
    Rule GetRule(const std::string& ruleName) const override;
};

}  // namespace Tovrik::Wrenfold
