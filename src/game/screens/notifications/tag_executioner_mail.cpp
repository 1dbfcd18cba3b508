#include "game/screens/notifications/tag_executioner_mail.h"

#include "dialogue/script/script_errors.h"
#include "game/screens/notifications/mail_modal_panel.h"

namespace Tovrik::Wrenfold::Model {

Engine::Task TagExecutionerMail::HandleTagExecution(Vantor::DialogueNode node) {
    using Tags = Vantor::DialogueCoroutineSettings;
    const std::size_t space = node.tag.find(' ');
    if (space == std::string::npos)
        co_return Vantor::LogScriptError(
            "DialogueTags", "Unable to process TagExecutionerMail due to tags list having less than 2 entries");
    const std::string panelName(Tags::GetFirstTag(std::string_view(node.tag).substr(space + 1)));
    co_await MailModalPanel::ReadOn(panelName, Tags::ExtractRawContent(node.text));
    co_await Engine::NextFrame();
}

}  // namespace Tovrik::Wrenfold::Model
