#include "game/screens/notifications/upper_panel_notification.h"

#include "engine/core/application.h"
#include "engine/drawing/sprite.h"
#include "engine/resources/resources.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/showing.h"

namespace Tovrik::Wrenfold {

Engine::Task UpperPanelNotification::ShowNotification(Engine::Ref<UpperPanel> panel, std::string ruleName,
                                                      Vantor::Notifications::OnComplete onComplete,
                                                      Vantor::Notifications::Token token) {
    const auto kind = shared_from_this();
    if (token->IsRequestingCancellation()) co_return token->Cancel();
    const Rule rule = GetRule(ruleName);
    if (!rule) co_return Showing::GiveUpOnMissingRule(ruleName, token);
    rule->Fill(*panel);

    const auto& clock = Engine::Application::Current().Clock;
    const double end = clock.RealTime() + WaitTime();
    const std::string place = Vantor::GameTimeService::Instance()->Place();
    while (panel->IgnoringWaitTime() || clock.RealTime() < end) {
        const bool hasLeft = Vantor::GameTimeService::Instance()->Place() != place;
        if (token->IsRequestingCancellation() || hasLeft) co_return token->Cancel();
        co_await Engine::NextFrame();
    }
    onComplete(kind);
}

void UpperPanelNotification::Fill(UpperPanel& panel) const {
    const auto picture = [](const std::string& path) -> UpperPanel::Picture {
        return path.empty() ? nullptr : Engine::LoadResource<Engine::Sprite>(path);
    };
    const auto key = [&](const char* field) {
        return WrenfoldRules::GetLocalisationRuleKey<TutorialNotification>(Name(), field);
    };
    const bool hasSecond = dynamic_cast<const TutorialNotification*>(this) && !Images.empty();
    panel.Set(picture(Icon), picture(hasSecond ? Images.front() : ""), Header, key("Header"), Text, key("Text"));
}

std::shared_ptr<TutorialNotification> TutorialNotification::Create(std::string name, std::string panel, int priority,
                                                                   std::string header, std::string text,
                                                                   std::string icon, std::vector<std::string> images) {
    auto rule = std::make_shared<TutorialNotification>();
    rule->FillValues(std::move(name), std::move(panel), priority);
    rule->Header = std::move(header);
    rule->Text = std::move(text);
    rule->Icon = std::move(icon);
    rule->Images = std::move(images);
    return rule;
}

std::vector<Vantor::LocaliseableText> TutorialNotification::GetTextsForLocalising() const {
    return {Vantor::LocaliseableText::Create("Header", Name(), Header, 15),
            Vantor::LocaliseableText::Create("Text", Name(), Text, 120)};
}

UpperPanelNotification::Rule TutorialNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<TutorialNotification>(ruleName);
}

UpperPanelNotification::Rule ActivityPromptNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<ActivityPromptNotification>(ruleName);
}

UpperPanelNotification::Rule GameAlertNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<GameAlertNotification>(ruleName);
}

UpperPanelNotification::Rule MemoryNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<MemoryNotification>(ruleName);
}

UpperPanelNotification::Rule OutOfResourceNotification::GetRule(const std::string& ruleName) const {
    return WrenfoldRules::Get<OutOfResourceNotification>(ruleName);
}

}  // namespace Tovrik::Wrenfold
