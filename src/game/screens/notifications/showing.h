#pragma once

#include <initializer_list>
#include <string>

#include "engine/ui/label.h"
#include "presentation/notifications/i_notification_config.h"

/// What notes, tutorials and letters do alike.
namespace Tovrik::Wrenfold::Showing {

/// Reports it, and ends the notification so that the queue goes on.
void GiveUpOnMissingRule(const std::string& ruleName, const Vantor::Notifications::Token& token);
/// Right to left in Arabic.
void FollowWritingDirection(std::initializer_list<Engine::Ref<Engine::Label>> labels);
/// Translated if the key exists, with its marks replaced.
std::string GameText(const std::string& rawText, const std::string& key);

}  // namespace Tovrik::Wrenfold::Showing
