#include "game/screens/notifications/upper_panel.h"

#include "framework/core/game.h"
#include "game/screens/notifications/showing.h"
#include "game/world/rooms/navigation.h"
#include "presentation/localisation/localisation_service.h"

namespace Tovrik::Wrenfold {

void UpperPanel::Set(Picture icon, Picture second, std::string rawHeader, std::string headerLocKey, std::string rawText,
                     std::string textLocKey) {
    if (icon) _contextualImage->Sprite(std::move(icon));
    _rawHeader = std::move(rawHeader);
    _headerLocKey = std::move(headerLocKey);
    _rawText = std::move(rawText);
    _textLocKey = std::move(textLocKey);
    CheckArabicLanguage();
    UpdateText();
    _contextualImage2->Enabled(second != nullptr);
    _contextualImage2->Sprite(std::move(second));
}

void UpperPanel::PutAway() {
    if (HasBeenRead()) TryCancel(GameObject(), [](Vantor::Notifications::Token) {});
}

void UpperPanel::UpdateText() {
    _contextualHeader->Text(Showing::GameText(_rawHeader, _headerLocKey));
    _contextualText->Text(Showing::GameText(_rawText, _textLocKey));
}

void UpperPanel::CheckArabicLanguage() { Showing::FollowWritingDirection({_contextualHeader, _contextualText}); }

void UpperPanel::LanguageUpdated() {
    if (_rawHeader.empty() || _headerLocKey.empty() || _rawText.empty() || _textLocKey.empty()) return;
    CheckArabicLanguage();
    UpdateText();
}

bool UpperPanel::CanProcess() const { return !Navigation::IsNavigationSwitchInProgress(); }

void UpperPanel::OnRegister() {
    NotificationPanel::OnRegister();
    Vantor::Game::Register<UpperPanel>(*this);
}

void UpperPanel::OnStart() {
    Vantor::LocalisationService::Instance()->OnLanguageUpdated.Renew({this, &UpperPanel::LanguageUpdated});
    NotificationPanel::OnStart();
}

}  // namespace Tovrik::Wrenfold
