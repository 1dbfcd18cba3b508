#pragma once

namespace Tovrik::Wrenfold {

/// The kinds of notification, as "NotificationConfigRules" names them.
struct NotificationConfigKeys {
    static constexpr const char* ActivityPromptNotification = "ActivityPromptNotification";
    static constexpr const char* GameAlertNotification = "GameAlertNotification";
    static constexpr const char* MailNotification = "MailNotification";
    static constexpr const char* MemoryNotification = "MemoryNotification";
    static constexpr const char* NoteNotification = "NoteNotification";
    static constexpr const char* OutOfResourceNotification = "OutOfResourceNotification";
    static constexpr const char* TutorialNotification = "TutorialNotification";
};

}  // namespace Tovrik::Wrenfold
