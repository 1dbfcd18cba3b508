// The interpreter's scripts, and the names of their nodes and lines.

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "framework/core/log.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {
namespace {

// Reads a script into nodes and finds them again by title or by key. Parse sets the file name
// before ParseInto, because both reading and the node keys use it. The node list is replaced with
// each parse, while the lookup behind the index operator is only added to. Keys for the texts of
// lines depend on the node visited last, so they can be made only once a node has been entered.
std::shared_ptr<DialogueNode> FindTitled(const DialogueNodes& nodes, std::string_view title) {
    auto found = std::ranges::find_if(nodes, [&](const auto& node) { return IgnoringCase()(node->title, title); });
    return found != nodes.end() ? *found : nullptr;
}

// Gives one entry for each node in their order, empty and repeated ones included, so titles and
// tags can be matched by index.
std::vector<std::string> OfEachNode(const DialogueNodes& nodes, std::string DialogueNode::* member) {
    std::vector<std::string> texts;
    for (const auto& node : nodes) texts.push_back(*node.*member);
    return texts;
}

void ReportLostLine(const DialogueNode& node, const DialogueLine& line) {
    const std::vector<std::string_view> pieces = ScriptSyntax::Pieces(Engine::Trimmed(node.text), '\n');
    Log::Remote(Log::RemoteMessageType::Error,
                fmt::format("Dialogue could not find line '{}' within the marked node text: {} closest match was: '{}' "
                            "lines were:\n{}",
                            line.text, node.text, Engine::ClosestName(line.text, pieces), fmt::join(pieces, "\n")));
    // A line carries the title of its own node. If that differs, the line was looked up in the
    // wrong node, which explains why it was not found.
    if (line.nodeTitle != node.title)
        Log::Error(fmt::format("RACE CONDITION: Node line from ({}) did not belong to the node: {}", line.nodeTitle,
                               node.title));
}

}  // namespace

void Dialogue::Parse(const Script& script) {
    // Remembered so that HasNode can use the nodes already read instead of reading the same script
    // again.
    _lastTextAssetParsed = script;
    _filename = script->Name;
    ParseInto(script->Text, _nodes);
}

void Dialogue::ParseInto(const std::string& text, DialogueNodes& nodes) {
    nodes = ReadScript(text, _filename);
    BuildNodeLookup(nodes);
}

void Dialogue::BuildNodeLookup(const DialogueNodes& nodes) {
    if (nodes.empty()) Log::Error("No nodes, cannot build node lookup");
    // Does not empty the lookup first, so keys from an earlier parse can still be found.
    for (const std::shared_ptr<Node>& node : nodes) _nodeLookup.emplace(GetUniqueNodeID(*node), node);
}

std::shared_ptr<DialogueNode> Dialogue::GetNode(std::string_view title) const {
    Log::ErrorIf("Dialogue", _nodes.empty(), "No nodes in dialogue tree");
    return FindTitled(_nodes, title);
}

// Compares the title exactly, unlike GetNode, which ignores letter case. An unknown title and a
// node without text both give an empty text.
std::string Dialogue::GetNodeText(std::string_view title) const {
    auto found = std::ranges::find(_nodes, title, &Node::title);
    return found != _nodes.end() ? (*found)->text : "";
}

std::vector<std::string> Dialogue::GetNodeTitles() const { return OfEachNode(_nodes, &Node::title); }
std::vector<std::string> Dialogue::GetNodeTags() const { return OfEachNode(_nodes, &Node::tag); }

bool Dialogue::HasNode(const Script& script, const std::string& name) const {
    if (!script) return false;
    // Another script is read into a local list on each call, which leaves the nodes of the current
    // one untouched.
    const DialogueNodes nodes = script == _lastTextAssetParsed ? _nodes : ReadScript(script->Text, script->Name);
    // A name also counts when only its numbered form exists: "Intro" is found if there is a node
    // "Intro.1".
    return FindTitled(nodes, name) || FindTitled(nodes, name + ".1");
}

// Expects the full key with the file name, as GetUniqueNodeID builds it, and gives null for an
// unknown one.
std::shared_ptr<DialogueNode> Dialogue::operator[](std::string_view nodeKey) const {
    auto found = _nodeLookup.find(nodeKey);
    return found != _nodeLookup.end() ? found->second : nullptr;
}

// In the file "intro" the title "Start" becomes "intro:Start". GetUniqueNodeName joins with '@'
// instead, so the two can't stand in for each other.
std::string Dialogue::GetUniqueNodeID(std::string_view title) const { return (_filename + ":").append(title); }

std::string Dialogue::GetUniqueNodeName(std::string_view file, std::string_view node) {
    return fmt::format("{}@{}", file, node);
}

std::string Dialogue::GetDialogueKey(std::string_view file, const Line& line, bool isExit) const {
    if (!_lastVisitedNode) return {};
    // The line is searched by its wording, not by its index, so equal lines in one node share a
    // number. A negative number is reported, yet a key is still built from it.
    const int number = ScriptSyntax::LineNumberIn(_lastVisitedNode->text, line.text);
    if (number < 0) ReportLostLine(*_lastVisitedNode, line);
    return ScriptSyntax::TextKey(file, _lastVisitedNode->title, number, isExit);
}

std::string Dialogue::ProcessLine(std::string line, std::string_view start, std::string_view end,
                                  const std::function<std::string(const std::string&)>& replace) {
    // An empty start would match everywhere and never end, hence the test. With braces as marks,
    // "Hi {name}!" has open at 3 and close at 8. If the replacement is "Ann", the line becomes "Hi
    // Ann!" and the search goes on at 6.
    for (std::size_t open = 0; !start.empty() && (open = line.find(start, open)) != line.npos;) {
        const std::size_t inner = open + start.size(), close = line.find(end, inner);
        // A start without an end leaves the rest of the line as it is.
        if (close == line.npos) break;
        const std::string result = replace(line.substr(inner, close - inner));
        line.replace(open, close + end.size() - open, result);
        // Continues behind the inserted text, so a replacement that contains the start mark is not
        // replaced again.
        open += result.size();
    }
    return line;
}

}  // namespace Vantor
