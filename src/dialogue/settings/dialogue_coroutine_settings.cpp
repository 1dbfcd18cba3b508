/*
 * Keeps the handlers of node tags, starts the one that a node's first tag asks for, and takes link
 * targets and plain text out of node bodies. A handler has to be added before CheckValidTags can
 * find it, and Run relies on that check having passed for the node. The two Extract functions
 * share no state with the handlers.
 */
#include "dialogue/settings/dialogue_coroutine_settings.h"

#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/types/text.h"
#include "framework/core/refuse.h"

namespace Vantor {

bool DialogueCoroutineSettings::AddCoroutine(const std::string& name,
                                             std::shared_ptr<AbstractDialogueCoroutine> handler) {
    if (_coroutines.contains(name))
        return Refuse("Dialogue", "Could not add dialogue coroutine, since '{}' was already added", name);
    if (!handler) return Refuse("Dialogue", "Could not add dialogue coroutine, since coroutine was null");
    _coroutines.emplace(name, std::move(handler));
    return true;
}

// The answer is stored as well as returned, for HasValidTags. An empty list, or one that begins
// with a space, has an empty first tag and fails before the lookup.
bool DialogueCoroutineSettings::CheckValidTags(std::string_view tagsList) {
    const std::string_view tag = GetFirstTag(tagsList);
    return _hasValidTags = !tag.empty() && _coroutines.contains(tag);
}

// Looks the handler up without testing that it exists, so the first tag must be one that was
// added.
Engine::TaskHandle DialogueCoroutineSettings::Run(const DialogueNode& node) const {
    return DialogueService::Instance()->StartTask(_coroutines.at(GetFirstTag(node.tag))->HandleTagExecution(node));
}

std::string DialogueCoroutineSettings::ExtractNextNodeInfo(std::string_view nodeText) {
    std::string target;
    // Each line with a link overwrites the target, so the last one wins.
    for (std::string_view line : ScriptSyntax::Pieces(nodeText, '\n'))
        if (auto link = ScriptSyntax::FindLink(line)) target = link->Node;
    return target;
}

std::string DialogueCoroutineSettings::ExtractRawContent(std::string_view nodeText) {
    std::string content;
    for (std::string_view line : ScriptSyntax::Pieces(nodeText, '\n')) {
        if (auto link = ScriptSyntax::FindLink(line)) {
            const std::size_t open = line.find("[[");
            content.append(line.substr(0, open)).append(link->Text);
            // Only what follows the brackets is left for the append below: "Go [[...]] now" with
            // the link text "home" becomes "Go home now".
            line.remove_prefix(line.find("]]", open) + 2);
        }
        content.append(line).push_back('\n');
    }
    return std::string(Engine::Trimmed(content));
}

}  // namespace Vantor
