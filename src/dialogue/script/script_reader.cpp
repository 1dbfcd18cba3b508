#include "dialogue/script/script_reader.h"

#include <optional>

#include "engine/types/json_document.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "framework/core/refuse.h"

namespace Vantor {
namespace {

constexpr int NodeColorCount = 10;

std::string WithPlainLineEnds(std::string text) {
    for (std::size_t at = 0; (at = text.find('\r', at)) != text.npos;)
        text.replace(at, text.compare(at, 2, "\r\n") == 0 ? 2 : 1, "\n");
    return text;
}

/// A text, or a list with a text for each line.
std::string ReadBody(Engine::JsonValue body) {
    std::string text(body.Text());
    for (Engine::JsonValue line : body.List()) text.append(line.Text()).push_back('\n');
    if (body.IsList() && !text.empty()) text.pop_back();
    return WithPlainLineEnds(std::move(text));
}

NodeColor ReadColor(Engine::JsonValue colorID, std::string_view title) {
    std::optional<std::int64_t> index = Engine::ParseInteger(colorID.Text());
    if (colorID.IsInteger()) index = colorID.Integer();
    if (!index) Refuse("Dialogue", "Could not parse colour in node: {}", title);
    else if (*index >= 0 && *index < NodeColorCount) return static_cast<NodeColor>(*index);
    else
        Refuse("Dialogue",
               "Could not parse colour index in node: {}. There are only {} registered colors but the index was: {}",
               title, NodeColorCount, *index);
    return NodeColor::Unused1;
}

DialogueNodes ReadNodes(Engine::JsonValue list) {
    DialogueNodes nodes;
    for (Engine::JsonValue entry : list.List()) {
        const Engine::JsonValue title = entry["title"], body = entry["body"];
        if (!title.IsText() || !(body.IsText() || body.IsList())) continue;
        DialogueNode& node = *nodes.emplace_back(std::make_shared<DialogueNode>());
        node.title = Engine::Trimmed(title.Text());
        node.text = ReadBody(body);
        node.tag = entry["tags"].Text();
        node.color = ReadColor(entry["colorID"], node.title);
    }
    return nodes;
}

}  // namespace

DialogueNodes ReadScript(const std::string& text, const std::string& file) {
    try {
        const Engine::JsonDocument document(text, file);
        if (document.Root().IsList()) return ReadNodes(document.Root());
        Refuse("Dialogue", "The script '{}' is not a list of nodes", file);
    } catch (const Engine::JsonError& error) {
        Refuse("Dialogue", "The script '{}' could not be read: {}", file, error.what());
    }
    return {};
}

}  // namespace Vantor
