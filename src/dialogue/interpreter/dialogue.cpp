/*
 * Runs a dialogue script as a chain of tasks. `Run` starts `RunInternal`, which awaits `RunNodes`;
 * that goes from node to node through `DoRunText`, and the links of each node gather in
 * `_options`. From these comes the next `_currentNode`, directly for a bare link or through the
 * player's answer in `ChooseLink`; null ends the walk. `EndDialogue` then lowers the flags, tells
 * the listeners and hides the speaker. The panel functions further down choose where a line
 * appears, with the main speech panel as fallback.
 */
#include "dialogue/interpreter/dialogue.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/interpreter/dialogue_implementation.h"
#include "dialogue/panels/abstract_dialogue_panel.h"
#include "dialogue/script/script_errors.h"
#include "dialogue/script/script_syntax.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "engine/ui/label.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/rules/properties/global_properties.h"

namespace Vantor {
namespace {

/// Whether a panel stays hidden when it is shown, by what is around it. The talk's own panel comes with the first line.
bool IsOutOfSight(const Engine::Ref<AbstractPanel>& speechPanel) {
    // No panel counts as hidden, so `ShowSpeaker` goes on waiting for one.
    if (!speechPanel) return true;
    for (auto around = speechPanel->Transform()->Parent(); around; around = around->Parent()) {
        const auto panel = around->GameObject()->GetComponent<AbstractPanel>();
        // The search ends at the talk's own panel, even if that is still inactive. Otherwise no
        // speaker inside it could count as visible before the first line.
        if (dynamic_cast<const AbstractDialoguePanel*>(panel.Get())) return false;
        if (!around->GameObject()->Active() || (panel && !panel->TargetState())) return true;
    }
    return false;
}

}  // namespace

Engine::Ref<Dialogue> Dialogue::Instance() {
    return HasInstance() ? Singleton::Instance() : Engine::FindComponent<Dialogue>();
}

void Dialogue::OnAwake() {
    Singleton::OnAwake();
    _implementation = GameObject()->GetComponent<DialogueImplementation>();
}

void Dialogue::EngineDisabled() {
    Stop();
    Singleton::EngineDisabled();
}

void Dialogue::Run(const Script& script, const std::string& startNode, int startLineIndex) {
    if (!script) return;
    // While tasks are running the call is logged and dropped; the dialogue in progress keeps its
    // script and node.
    if (IsRunningCoroutines())
        return Log::Remote(
            Log::RemoteMessageType::Error,
            fmt::format("Trying to run new dialogue '{}' but already running dialogue for '{}' this will "
                        "stop all coroutines and possibly invalidate macros + break the game",
                        startNode, _lastNodeTitle));
    Stop();
    _textAsset = script;
    _filename = script->Name;
    _startingNode = startNode;
    _lastNodeTitle.clear();
    _lastLineText.clear();
    // The same script twice in a row is parsed once. `ForgetGame` clears this pointer along with
    // the node lookup, or the next run would skip the parsing and face an empty lookup.
    if (script != _lastTextAssetParsed) Parse(script);
    StartTask(RunInternal(startNode.empty() ? "Start" : startNode, startLineIndex));
}

void Dialogue::Stop() {
    StopAllTasks();
    _isProcessing = _isRunningUI = _isRunningText = _isToBeRead = false;
}

// Unlike `EndDialogue`, this fires no completion event. The tasks stop before the panels are
// hidden, so that no running line brings them back.
void Dialogue::ForceStop() {
    Listeners().OnOptionlessChat();
    Stop();
    _implementation->StopShowing();
    HideSpeaker();
}

void Dialogue::ForgetGame() {
    ClearVisitedNodes();
    _nodeLookup.clear();
    _lastTextAssetParsed.reset();
    _statistics.reset();
    ForceStop();
}

// Only the change from false to true tells the listeners; repeating true, or setting false, is
// silent. The flag is already up when they are called.
void Dialogue::IsRunningUI(bool isRunning) {
    if (!std::exchange(_isRunningUI, isRunning) && isRunning) Listeners().OnChatStart();
}

void Dialogue::BeginShowing() {
    _isProcessing = false;
    IsRunningUI(true);
    _isToBeRead = true;
    StayInSight();
}

// File "Story_Day_001" and node "Arrival" give "Story_Day_001_Arrival", so nodes of the same name
// in two files keep separate progress.
std::string Dialogue::ProgressVariable(std::string_view startNode) const {
    return fmt::format("{}_{}", _filename, startNode);
}

std::shared_ptr<DialogueNode> Dialogue::FindStartNode(const std::string& name) {
    std::shared_ptr<Node> node;
    // In a scene "Harbour", "Start" prefers the node "Start:Harbour" and falls back to "Start".
    // Progress is read under the name asked for, so both share the variable of "Start".
    if (name == "Start") node = GetNode("Start:" + Engine::Application::Current().Scenes.Active()->Name());
    if (!node) node = GetNode(name);
    // A node that has ended for good gives null, and the dialogue then ends without showing a
    // line.
    if (node) return _implementation->GetVar(ProgressVariable(name), 0) == EndedForGood ? nullptr : node;
    Refuse("Dialogue", "Could not find a starting node named: {} in dialogue file '{}' available nodes are: \n{}", name,
           _filename, fmt::join(GetNodeTitles(), ", "));
    return NextOfSequence(name);
}

// Takes a name without a node of its own as a series "Arrival.1", "Arrival.2" and so on, one
// further each time. With progress 0 it returns "Arrival.1" and stores 1; the next call returns
// "Arrival.2".
std::shared_ptr<DialogueNode> Dialogue::NextOfSequence(const std::string& name) {
    const auto numbered = [&](std::int64_t number) { return GetNode(fmt::format("{}.{}", name, number)); };
    if (!numbered(1)) return nullptr;
    const std::int64_t last = _implementation->GetVar(ProgressVariable(name), 0);
    if (last == EndedForGood) return numbered(1);
    std::shared_ptr<Node> next = numbered(last + 1);
    // Past the end of the series its last node is repeated and the progress stays as it is.
    if (!next) return numbered(last);
    _implementation->SetVar(ProgressVariable(name), static_cast<int>(last + 1));
    return next;
}

// Whatever fails in a nested task ends only that one: the dialogue comes to its end here in any case.
Engine::Task Dialogue::RunInternal(std::string startNode, int startLineIndex) {
    _isRunningText = true;
    co_await RunNodes(startNode, startLineIndex);
    EndDialogue(startNode);
}

// Without a start node it returns early: no statistics are updated and the stored line index is
// left alone.
Engine::Task Dialogue::RunNodes(std::string startNode, int startLineIndex) {
    _nodesWithoutChoice = 0;
    _currentNode = FindStartNode(startNode);
    if (!_currentNode) co_return;
    _implementation->StopShowing();

    while (co_await DoRunText(_currentNode, std::exchange(startLineIndex, 0)) == Engine::TaskResult::Done) {
        Listeners().OnOptionlessChat();
        if (!_currentNode) break;
        // `PresentOptions` sets the count back to zero, so only an unbroken run of nodes without
        // an answer reaches the limit. Without it, two nodes that link to each other would go on
        // forever.
        if (++_nodesWithoutChoice < MostNodesWithoutChoice) continue;
        LogDialogueError(fmt::format("Ended after {} nodes without a choice. Do its links go round in a circle?",
                                     MostNodesWithoutChoice));
        break;
    }
    UpdateStatistics(GlobalProperties::Get<std::string>("Chapter", ""));
    StoreLineIndex(-1);
}

// Runs one node and leaves the next in `_currentNode`. The options are cleared first, so links of
// the former node cannot be followed by mistake.
Engine::Task Dialogue::DoRunText(std::shared_ptr<Node> node, int startLineIndex) {
    _lastNodeTitle = node->title;
    _lastLineText.clear();
    _options.clear();
    Visit(node->title);

    DialogueCoroutineSettings& tags = DialogueService::Instance()->Settings().CoroutineSettings;
    if (tags.CheckValidTags(node->tag)) {
        const std::string next = DialogueCoroutineSettings::ExtractNextNodeInfo(node->text);
        co_await tags.Run(*node);
        if (!next.empty()) AddOption({.nodeTitle = next});
    } else {
        const std::vector<Line> lines = ScriptSyntax::SplitLines(*node);
        co_await RunLines(lines, startLineIndex);
    }

    // No link ends the dialogue. A single link without text is followed unasked; a single one with
    // text is still put to the player.
    if (_options.empty()) _currentNode = nullptr;
    else if (_options.size() == 1 && _options.front().text.empty()) _currentNode = FollowLink(_options.front());
    else if (co_await ChooseLink() != Engine::TaskResult::Done) _currentNode = nullptr;
}

Engine::Task Dialogue::ChooseLink() {
    // The player is asked again as long as another of the answers leads somewhere.
    const auto offered = std::min<std::ptrdiff_t>(std::ssize(_options), DialogueImplementation::MaxDialogueOptions);
    // Only links within the limit count, so one beyond it cannot keep the question coming back.
    // The check precedes the loop because `FollowLink` reports each missing node.
    const bool hasWayOn = std::any_of(_options.begin(), _options.begin() + offered,
                                      [&](const Option& link) { return GetNode(link.nodeTitle) != nullptr; });
    // If only the second of three answers has a node, choosing the first reports the missing one
    // and asks again. If none has a node, the question comes once and the dialogue ends.
    do {
        const bool wasAnswered = co_await PresentOptions() == Engine::TaskResult::Done;
        _currentNode = wasAnswered ? FollowLink(_options.at(_currentOption)) : nullptr;
        if (!wasAnswered) co_return;
    } while (!_currentNode && hasWayOn);
}

Engine::Task Dialogue::PresentOptions() {
    BeginShowing();
    Listeners().OnChatOptions();
    // The exception fails this task, which `ChooseLink` sees as unanswered; it does not end
    // `RunInternal`.
    if (co_await _implementation->RunOptions(_options) != Engine::TaskResult::Done)
        throw std::runtime_error(GetDialogueLogPrefix() + "The answers could not be shown");
    _nodesWithoutChoice = 0;
}

// Null for a title without a node, reported with the closest title. The callers rely on null to
// ask again or to end.
std::shared_ptr<DialogueNode> Dialogue::FollowLink(const Option& link) {
    LookAt(link.line);
    std::shared_ptr<Node> node = GetNode(link.nodeTitle);
    if (!node)
        ScriptError("Dialogue", "Could not find node: {}. The closest is: {}", link.nodeTitle,
                    Engine::ClosestName(link.nodeTitle, GetNodeTitles()));
    return node;
}

// Records the answer and awaits its macros one after another. An index out of range takes the last
// option: 7 among three options becomes 2. With no options at all nothing is run.
Engine::Task Dialogue::SetCurrentOption(int index) {
    _isToBeRead = false;
    _currentOption = index;
    if (index < 0 || index >= std::ssize(_options)) {
        ScriptError("Dialogue", "Option '{}' does not exist. Defaulting user choice...", index);
        if (_options.empty()) {
            ScriptError("Dialogue", "Option '{}' was selected but there are no options!", index);
            co_return;
        }
        _currentOption = static_cast<int>(_options.size()) - 1;
    }
    LookAt(_options[_currentOption].line);
    // Copied, because the options may change while a macro is awaited, and a reference into them
    // would then dangle.
    const std::vector<std::string> macros = _options[_currentOption].macros;
    for (const std::string& macro : macros) co_await _implementation->RunCustomMacro(macro);
}

// The flags go down before the event, so listeners already find the dialogue over. The speaker is
// hidden after they have been told.
void Dialogue::EndDialogue(std::string_view startNode) {
    _isProcessing = _isRunningUI = _isRunningText = _isToBeRead = false;
    FireCompletionEvents(startNode);
    HideSpeaker();
}

void Dialogue::Visit(const std::string& nodeTitle) {
    const std::string key = GetUniqueNodeID(nodeTitle);
    if (std::shared_ptr<Node> node = (*this)[key]) {
        node->Visit();
        _lastVisitedNode = std::move(node);
    } else {
        std::vector<std::string_view> keys;
        for (const auto& entry : _nodeLookup) keys.push_back(entry.first);
        Log::Error(
            fmt::format("Node '{0}' of {0} is not within the lookup, keys are: {1}", key, fmt::join(keys, ", ")));
    }
    // A node is listed once however often it is visited, but listeners hear of each visit.
    if (std::ranges::count(VisitedNodes(), key) == 0) VisitedNodes().push_back(key);
    FireVisitedNode(nodeTitle);
}

void Dialogue::FireVisitedNode(std::string_view nodeName) const {
    Listeners().OnNodeVisited(GetUniqueNodeName(_filename, nodeName));
}

void Dialogue::FireCompletionEvents(std::string_view nodeName) const {
    // While others wait in the queue, only this dialogue is complete; with none left, the whole
    // chat is.
    const bool isLast = DialogueService::Instance()->QueuedDialogues() <= 0;
    (isLast ? Listeners().OnChatComplete : Listeners().OnDialogueComplete)(GetUniqueNodeName(_filename, nodeName));
}

// An empty or unknown name gives the main speech panel, so callers that hide a panel by such a
// name hide that one.
Engine::Ref<AbstractNamedPanel> Dialogue::FindSpeechPanel(const std::string& panelName) {
    Engine::Ref<AbstractNamedPanel> panel;
    if (!panelName.empty()) panel = Game::Find<AbstractNamedPanel>(panelName);
    return panel ? panel : Game::Find<AbstractNamedPanel>(_mainSpeechPanel);
}

void Dialogue::SetPanelEnabledState(const std::string& panelName, bool isEnabled) {
    if (const auto panel = FindSpeechPanel(panelName)) panel->SetEnabled(isEnabled);
    else Log::Error("Dialogue", "No panel can be found, not even the main speech panel");
}

// Waits a limited number of frames for the speaker's panel to come into sight, then speaks from
// it, or from the main speech panel if it is still hidden or has no label.
Engine::Task Dialogue::ShowSpeaker(std::string speaker) {
    if (speaker == "Orvel") speaker = _mainSpeechPanel;
    for (int frames = 0; frames < FramesToChangeRooms && IsOutOfSight(FindSpeechPanel(speaker)); ++frames)
        co_await Engine::NextFrame();
    // Looked up anew, since the panel may have appeared during the wait.
    const Engine::Ref<AbstractNamedPanel> panel = FindSpeechPanel(speaker);
    if (!panel || !_implementation->Panel()) co_return;

    const auto label = panel->GameObject()->GetComponentInChildren<Engine::Label>(Engine::Search::WithInactive);
    if (label && !IsOutOfSight(panel)) co_return SpeakFrom(speaker);
    ScriptError("Dialogue", "The panel '{}' {}, so the speech bubble takes it", speaker,
                label ? "cannot be seen now" : "has no label for what is said");
    SpeakFrom(_mainSpeechPanel);
}

void Dialogue::SpeakFrom(const std::string& panelName) {
    const Engine::Ref<AbstractNamedPanel> panel = FindSpeechPanel(panelName);
    // Panels are compared, not names: two names may both fall back to the main panel, which must
    // not be hidden just before it speaks. The old name is needed here, so it is replaced
    // afterwards.
    if (panel != FindSpeechPanel(_characterName)) SetPanelEnabledState(_characterName, false);
    _characterName = panelName;
    _implementation->Panel()->ChangeSpeechPanel(panel, true);
}

// Moves a line whose panel went out of sight to the main speech panel, then updates the text
// there. Nothing happens if the line is already on it.
void Dialogue::StayInSight() {
    const Engine::Ref<AbstractDialoguePanel> talk = _implementation->Panel();
    if (!talk || !IsOutOfSight(talk->SpeechPanel())) return;
    const Engine::Ref<AbstractNamedPanel> bubble = FindSpeechPanel(_mainSpeechPanel);
    if (!bubble || bubble == talk->SpeechPanel()) return;
    SpeakFrom(_mainSpeechPanel);
    _implementation->UpdateText();
}

void Dialogue::HideSpeaker() {
    DialogueService::Instance()->OnLineChanged();
    // Clears the name as it hides the panel, so the next `SpeakFrom` starts without a former
    // speaker.
    SetPanelEnabledState(std::exchange(_characterName, {}), false);
    const Engine::Ref<AbstractNamedPanel> bubble = FindSpeechPanel(_mainSpeechPanel);
    if (!bubble || !_implementation->Panel()) return;
    _implementation->Panel()->ChangeSpeechPanel(bubble, false);
    bubble->SetEnabled(false);
}

std::string Dialogue::GetDialogueLogPrefix() const {
    return fmt::format("[File:{}, Node:{}] ", _filename, _lastNodeTitle);
}

std::string Dialogue::LineForLog() const {
    return _lastLineText.empty() ? "" : fmt::format("Line {}: {}", _lastLineIndex + 1, _lastLineText);
}

}  // namespace Vantor
