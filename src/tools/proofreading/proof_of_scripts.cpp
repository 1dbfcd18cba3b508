// The scripts of `content/Dialogue`, and the events that begin them.

#include <fmt/ranges.h>

#include <algorithm>
#include <functional>

#include "dialogue/events/dialogue_game_event.h"
#include "dialogue/interpreter/dialogue.h"
#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/macros/macro.h"
#include "dialogue/script/script_reader.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/settings/dialogue_coroutine_settings.h"
#include "engine/resources/resources.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "framework/rules/collections/framework_rules.h"
#include "game/day/game_manager.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::EqualsIgnoringCase;
using Engine::Trimmed;
using Vantor::DialogueLine;
using Vantor::DialogueNode;
using Vantor::DialogueNodes;
using Vantor::LineBlock;
namespace Syntax = Vantor::ScriptSyntax;
using Syntax::LineKind;

const DialogueNode* FindNode(const DialogueNodes& nodes, std::string_view title) {
    const auto found =
        std::ranges::find_if(nodes, [&](const auto& node) { return EqualsIgnoringCase(node->title, title); });
    return found != nodes.end() ? found->get() : nullptr;
}

std::string ProblemOfNode(const DialogueNodes& nodes, std::string_view title) {
    if (FindNode(nodes, title)) return "";
    const auto titleOf = [](const auto& node) -> const std::string& { return node->title; };
    return "there is no node " + Engine::WithClosest(title, Engine::ClosestName(title, nodes, titleOf));
}

/// Walks as the interpreter does, and reports each branch that goes on to the end of its lines.
void FindOpenBlocks(LineBlock lines, const std::function<void(const DialogueLine&)>& report) {
    while (!lines.empty()) {
        const DialogueLine& line = lines.front();
        const LineKind kind = Syntax::KindOf(line.text);
        std::size_t length = 1;
        if (kind == LineKind::If || kind == LineKind::ElseIf || kind == LineKind::Else) {
            const LineBlock branch = Syntax::GetIfBlock(lines);
            FindOpenBlocks(branch, report);
            length += branch.size();
            if (length == lines.size()) report(line);
        } else if (kind == LineKind::Option) {
            length = 0;
            for (const auto& [option, block] : Syntax::GetOptionGroup(lines)) {
                FindOpenBlocks(block, report);
                length += 1 + block.size();
            }
        }
        lines = lines.subspan(std::max<std::size_t>(length, 1));
    }
}

struct Links {
    std::vector<std::string_view> Nodes;
    /// Those that no condition can take away.
    int Certain = 0;
};

Links LinksOf(const DialogueNode& node) {
    Links links;
    int openIfs = 0;
    bool hasOptions = false;
    for (const DialogueLine& line : Syntax::SplitLines(node)) {
        const LineKind kind = Syntax::KindOf(line.text);
        openIfs += (kind == LineKind::If) - (kind == LineKind::EndIf);
        hasOptions |= kind == LineKind::Option;
        if (const auto link = Syntax::FindLink(line.text)) {
            links.Nodes.push_back(link->Node);
            links.Certain += openIfs == 0;
        }
    }
    if (hasOptions) links.Certain = 0;
    return links;
}

/// Whatever the player answers, they lead only to each other.
std::vector<std::string_view> NodesWithoutAnEnd(const DialogueNodes& nodes) {
    std::map<const DialogueNode*, Links> endless;
    for (const auto& node : nodes)
        if (Links links = LinksOf(*node); links.Certain > 0) endless[node.get()] = std::move(links);
    const auto leadsOut = [&](const auto& entry) {
        return std::ranges::any_of(entry.second.Nodes,
                                   [&](auto title) { return !endless.contains(FindNode(nodes, title)); });
    };
    for (auto out = endless.begin(); (out = std::ranges::find_if(endless, leadsOut)) != endless.end();)
        endless.erase(out);
    std::vector<std::string_view> titles;
    for (const auto& node : nodes)
        if (endless.contains(node.get())) titles.push_back(node->title);
    return titles;
}

}  // namespace

void Proofs::CheckScripts() {
    for (const auto& [path, file] : _files) {
        if (!path.starts_with(ScriptFolder)) continue;
        const auto text = Engine::LoadResource<Engine::TextAsset>(path);
        DialogueNodes& nodes = _scripts[text->Name];
        Found.Context = path + ".json";
        nodes = Vantor::ReadScript(text->Text, Found.Context);
        Found.Context.clear();
        if (!file.Root().IsList() || IsLeftOver(path)) continue;
        std::size_t index = 0;
        for (Engine::JsonValue entry : file.Root().List()) {
            if (!entry["title"].IsText() || !(entry["body"].IsText() || entry["body"].IsList())) {
                Found.Note(LineOf(file, entry), "a node needs a \"title\" and a \"body\"");
                continue;
            }
            if (FindNode(nodes, Trimmed(entry["title"].Text())) != nodes.at(index).get())
                Found.Note(LineOf(file, entry), fmt::format("another node is called \"{}\"", entry["title"].Text()));
            CheckNode(text->Name, *nodes.at(index++), file, entry["body"]);
        }
        if (const auto endless = NodesWithoutAnEnd(nodes); !endless.empty())
            Found.Note(path + ".json",
                       fmt::format("the links of these nodes only go round, and never come to an end: {}",
                                   fmt::join(endless, ", ")));
    }
    CheckDialogueEvents();
}

void Proofs::CheckNode(const std::string& script, const DialogueNode& node, const Engine::JsonDocument& file,
                       Engine::JsonValue body) {
    const std::vector<DialogueLine> lines = Syntax::SplitLines(node);
    std::vector<std::string> places(lines.size(), LineOf(file, body));
    std::size_t next = 0;
    for (Engine::JsonValue entry : body.List())
        for (std::string_view piece : Syntax::Pieces(entry.Text(), '\n'))
            if (!piece.empty() && next < places.size()) places[next++] = LineOf(file, entry);
    const auto placeOf = [&](const DialogueLine& line) {
        return fmt::format("{}: {}: {}", places[line.index], node.title, Trimmed(line.text));
    };

    const bool isLetter = Vantor::StringExtensions::EqualsAnyInvariant(
        Vantor::DialogueCoroutineSettings::GetFirstTag(node.tag), {"MAIL", "SHOW"});
    bool hasIf = false;
    for (const DialogueLine& line : lines) {
        // An option may have a condition of its own.
        const bool isOption = Trimmed(line.text).starts_with("->");
        const LineKind kind = isOption ? LineKind::Option : Syntax::KindOf(line.text);
        hasIf |= kind == LineKind::If;
        if (!hasIf && (kind == LineKind::ElseIf || kind == LineKind::Else || kind == LineKind::EndIf))
            Found.Note(placeOf(line), "no <<if>> stands before it");
        if (kind == LineKind::Link) {
            const auto link = Syntax::FindLink(line.text);
            Found.Note(placeOf(line), link ? ProblemOfNode(_scripts[script], link->Node) : "the '[[' is never closed");
        }
        for (std::string_view rest = line.text; const auto command = Syntax::FindCommand(rest); rest = command->After) {
            Found.Note(placeOf(line), command->IsClosed
                                          ? ProblemOfCommand(std::string(Trimmed(command->Command)), _scripts[script])
                                          : "the '<<' is never closed");
            if (!command->IsClosed) break;
        }
        if (isLetter && kind == LineKind::Speech)
            Found.Note(placeOf(line), _names.Problem(NameKind::Mail, std::string(Trimmed(line.text))));
        if (isLetter) continue;
        if (kind == LineKind::Speech) Found.Note(placeOf(line), ProblemOfSpeech(line.text));
        AddTextOf(script, node, line, kind, placeOf(line));
    }
    constexpr int MostAnswers = 3;
    if (const int answers = LinksOf(node).Certain; answers > MostAnswers)
        Found.Note(LineOf(file, body),
                   fmt::format("{}: of its {} answers only {} can be chosen", node.title, answers, MostAnswers));
    FindOpenBlocks(lines, [&](const DialogueLine& header) {
        Found.Note(placeOf(header), "no <<endif>> with the same indentation ends it");
    });
}

std::string Proofs::ProblemOfSpeech(std::string_view line) {
    for (const auto& [end, begin] : {std::pair("]]", "[["), std::pair(">>", "<<")})
        if (line.find(end) != line.npos && line.find(begin) == line.npos)
            return fmt::format("there is no \"{}\" before the \"{}\"", begin, end);
    const auto named = Syntax::SplitSpeaker(line).Speaker;
    if (!named && IsCommand(line)) return "the player reads this: a command stands between \"<<\" and \">>\"";
    if (!named && Trimmed(line).starts_with('[') && line.find('|') != line.npos)
        return "the player reads this: a link stands between \"[[\" and \"]]\"";
    const std::vector<std::string> speakers = Speakers();
    const std::string speaker(named.value_or("Orvel"));
    if (std::ranges::count(speakers, speaker) > 0 || _names.Has(NameKind::Panel, speaker)) return "";
    return "nobody speaks as " + Engine::WithClosest(speaker, Engine::ClosestName(speaker, speakers));
}

bool Proofs::IsCommand(std::string_view line) {
    line = Trimmed(line);
    if (line.starts_with('<') && line.ends_with('>')) line = line.substr(1, line.size() - 2);
    // "tell" takes any words, and whoever speaks begins with a large letter.
    return !line.empty() && std::islower(static_cast<unsigned char>(line[0])) && !line.starts_with("tell ") &&
           ProblemOfCommand(std::string(line), {}).empty();
}

std::vector<std::string> Proofs::Speakers() {
    std::vector<std::string> speakers = _names.Of(NameKind::Speaker);
    speakers.insert(speakers.end(), {"Orvel", "Sanvi"});
    return speakers;
}

std::string Proofs::ProblemOfCommand(const std::string& command, const DialogueNodes& nodes) {
    for (std::string_view keyword : {"if", "elseif", "else if"})
        if (EqualsIgnoringCase(command, keyword) || Syntax::BeginsWith(command, std::string(keyword) + " "))
            return _macros.ProblemOfCondition(std::string_view(command).substr(keyword.size()), nodes);
    const auto words = Syntax::Pieces(command, ' ');
    if (EqualsIgnoringCase(words[0], "wait")) {
        const double seconds = Engine::ParseReal(words.back()).value_or(-1);
        const bool isValid =
            words.size() == 2 && seconds >= 0 && seconds <= Vantor::DialogueImplementation::LongestWait;
        return isValid ? ""
                       : fmt::format("it needs a number of seconds, {} at most",
                                     Vantor::DialogueImplementation::LongestWait);
    }
    // It names objects of whatever is on the screen.
    if (EqualsIgnoringCase(words[0], "tell")) return "";
    if (Vantor::StringExtensions::EqualsAnyInvariant(words[0], {"else", "endif", "end"}))
        return words.size() == 1 ? "" : fmt::format("nothing reads the \"{}\" behind \"{}\"", words[1], words[0]);
    return _macros.ProblemOf(command, true);
}

void Proofs::AddTextOf(const std::string& script, const DialogueNode& node, const DialogueLine& line, LineKind kind,
                       std::string place) {
    std::string shown;
    if (kind == LineKind::Speech) {
        shown = Syntax::SplitSpeaker(line.text).Text;
    } else if (kind == LineKind::Command || kind == LineKind::Option) {
        const std::string_view written = Trimmed(line.text);
        shown = Syntax::WithoutCommands(std::string(Trimmed(written.substr(kind == LineKind::Option ? 2 : 0))));
    } else if (kind == LineKind::Link) {
        shown = Syntax::WithoutCommands(std::string(Syntax::FindLink(line.text).value_or(Syntax::Link()).Text));
    }
    if (shown.empty()) return;
    Found.Note(place, ProblemOfMarks(shown, '%'));
    const int number = Syntax::LineNumberIn(node.text, line.text);
    _texts.push_back({Syntax::TextKey(script, node.title, number, kind == LineKind::Link), std::move(shown),
                      std::move(place), std::string(ScriptFolder) + script});
}

bool Proofs::IsLeftOver(const Vantor::DialogueGameEvent& event) {
    return event.Name().starts_with(GameManager::StoryDayNamingPrefix) &&
           !_names.Has(NameKind::Prompt, event.Sequence()) &&
           std::ranges::none_of(_files, [&](const auto& file) { return Says(file.second.Root(), event.Name()); });
}

bool Proofs::IsLeftOver(const std::string& script) {
    const auto events = Vantor::FrameworkRules::GetAs<Vantor::IGameEvent, Vantor::DialogueGameEvent>(true);
    return !IsOwn(script) && script.starts_with(std::string(ScriptFolder).append(GameManager::StoryDayNamingPrefix)) &&
           std::ranges::all_of(events,
                               [&](const auto& event) { return event->File() != script || IsLeftOver(*event); });
}

void Proofs::CheckDialogueEvents() {
    constexpr std::string_view Rules = "FrameworkRules/GameEventRules";
    const std::string path = fmt::format("{}/{}", Vantor::AbstractRules::RuleLocation(), Rules);
    const auto file = _files.find(path);
    if (file == _files.end()) return;
    for (const auto& event : Vantor::FrameworkRules::GetAs<Vantor::IGameEvent, Vantor::DialogueGameEvent>(true)) {
        // One that reads the mail finds its script when it fires.
        if (event->File().empty() || event->Sequence().empty()) continue;
        const std::string place = file->second.PlaceOf(file->second.Root()[event->Name()]);
        const std::string script = event->File().substr(event->File().rfind('/') + 1);
        const auto found = _scripts.find(script);
        if (found == _scripts.end() || !event->File().starts_with(ScriptFolder)) {
            const auto nameOf = [](const auto& entry) { return std::string_view(entry.first); };
            Found.Note(place, "there is no script " +
                                  Engine::WithClosest(
                                      event->File(),
                                      std::string(ScriptFolder).append(Engine::ClosestName(script, _scripts, nameOf))));
            continue;
        }
        const DialogueNodes& nodes = found->second;
        if (!FindNode(nodes, event->Sequence()) && IsLeftOver(*event)) continue;
        if (!FindNode(nodes, event->Sequence() + ".1")) Found.Note(place, ProblemOfNode(nodes, event->Sequence()));
        const std::string name = Vantor::Dialogue::GetUniqueNodeName(script, event->Sequence());
        if (event->Name() != name) Found.Note(place, "its name must be \"" + name + "\"");
    }
}

}  // namespace Tovrik::Wrenfold
