#include "game/screens/notifications/showing.h"

#include "dialogue/service/dialogue_service.h"
#include "framework/core/refuse.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/notifications/cancellation_token.h"

namespace Tovrik::Wrenfold::Showing {

void GiveUpOnMissingRule(const std::string& ruleName, const Vantor::Notifications::Token& token) {
    Vantor::Refuse("Notification", "Notification rule {} can't be found. Exiting show notification early", ruleName);
    token->Cancel();
}

void FollowWritingDirection(std::initializer_list<Engine::Ref<Engine::Label>> labels) {
    for (const auto& label : labels)
        if (label) label->RightToLeft(Vantor::LocalisationService::IsLanguage("Arabic"));
}

std::string GameText(const std::string& rawText, const std::string& key) {
    return Vantor::DialogueService::Instance()->GetGameData(rawText, key);
}

}  // namespace Tovrik::Wrenfold::Showing
