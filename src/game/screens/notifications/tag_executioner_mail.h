#pragma once

#include "dialogue/settings/dialogue_coroutine_settings.h"

namespace Tovrik::Wrenfold::Model {

/// Plays a node with the tags "MAIL MailPanel": its body names the letter, and the dialogue waits until that is closed.
class TagExecutionerMail : public Vantor::AbstractDialogueCoroutine {
  public:
    Engine::Task HandleTagExecution(Vantor::DialogueNode node) override;
};

/// The same for "SHOW".
class NotificationTagExecution : public TagExecutionerMail {};

}  // namespace Tovrik::Wrenfold::Model
