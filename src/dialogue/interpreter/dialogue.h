#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "dialogue/conditions/dialogue_conditions.h"
#include "dialogue/interpreter/player_chapter_statistics.h"
#include "dialogue/script/dialogue_node.h"
#include "framework/core/singleton.h"

namespace Engine {
struct TextAsset;
}

namespace Vantor {

class AbstractNamedPanel;
class DialogueImplementation;

/// Runs one dialogue at a time, node by node and line by line, as a single task. What is seen and waited for is the
/// matter of the presenter on the same object. The game reaches both through `DialogueService`.
class Dialogue : public Singleton<Dialogue>, public DialogueConditions {
  public:
    using Node = DialogueNode;
    using Line = DialogueLine;
    using Option = DialogueOption;
    using Script = std::shared_ptr<Engine::TextAsset>;
    /// Is told "<file>@<node>".
    using DialogueEvent = Engine::CallbackList<void(const std::string&)>;

    /// `DialogueService` tells when each is raised.
    struct AllListeners {
        Engine::CallbackList<void()> OnChatStart, OnChatOptions, OnOptionlessChat;
        DialogueEvent OnNodeVisited, OnChatComplete, OnDialogueComplete;
    };
    /// They are the run's, so that a service can listen before the interpreter's scene is there.
    static AllListeners& Listeners() { return Engine::RunState<AllListeners>(); }

    /// A dialogue that enters more nodes without a choice in between goes round in a circle, and is ended.
    static constexpr int MostNodesWithoutChoice = 1000;

    /// That of the open scenes; never makes one.
    static Engine::Ref<Dialogue> Instance();

    // Running: dialogue.cpp

    /// Refused while another runs. Each start ends with a completion, also when there was no node to run.
    void Run(const Script& script, const std::string& startNode, int startLineIndex = 0);
    /// Both end it without statistics and without a completion; the second also clears the screen.
    void Stop();
    void ForceStop();
    /// Stops, and forgets the nodes that were entered and the statistics that were read.
    void ForgetGame();

    bool IsRunning() const { return _isRunningUI || IsRunningCoroutines(); }
    bool IsRunningCoroutines() const { return _isRunningText; }
    /// From the moment a dialogue is handed over until it shows something.
    bool IsProcessing() const { return _isProcessing; }
    void IsProcessing(bool isProcessing) { _isProcessing = isProcessing; }
    /// From the first line or choice to the end.
    bool IsRunningUI() const { return _isRunningUI; }
    void IsRunningUI(bool isRunning);

    int currentOption() const { return _currentOption; }
    void SetCurrentOptionImmediate(int index) { _currentOption = index; }
    /// Also runs its macros. An index without an option is reported, and takes the last.
    Engine::Task SetCurrentOption(int index);

    const Script& textAsset() const { return _textAsset; }
    const std::string& Filename() const { return _filename; }
    /// Both as it was asked for: "Walk", while "Walk.2" runs.
    const std::string& StartingNode() const { return _startingNode; }
    const std::string& runningNode() const { return _startingNode; }
    const std::shared_ptr<Node>& currentNode() const { return _currentNode; }
    const std::string& LastNodeTitle() const { return _lastNodeTitle; }
    int LastLineIndex() const { return _lastLineIndex; }
    const Engine::Ref<DialogueImplementation>& implementation() const { return _implementation; }
    /// "[File:Story_Day_001, Node:Arrival] "
    std::string GetDialogueLogPrefix() const;
    /// "Line 3: <<wait>>", counted from 1; empty before a node's first.
    std::string LineForLog() const;

    void Visit(const std::string& nodeTitle);
    void FireVisitedNode(std::string_view nodeName) const;
    void FireCompletionEvents(std::string_view nodeName) const;
    /// Of the named panel, or else of the main speech panel.
    static void SetPanelEnabledState(const std::string& panelName, bool isEnabled);

    // Scripts and their nodes: dialogue_nodes.cpp

    /// Its nodes become the current ones.
    void Parse(const Script& script);
    /// Both list the nodes under the current file, where a key keeps the first node that it was given.
    void ParseInto(const std::string& text, DialogueNodes& nodes);
    void BuildNodeLookup(const DialogueNodes& nodes);
    /// Letter case does not count. None without one.
    std::shared_ptr<Node> GetNode(std::string_view title) const;
    /// Letter case counts. Empty without one.
    std::string GetNodeText(std::string_view title) const;
    std::vector<std::string> GetNodeTitles() const;
    std::vector<std::string> GetNodeTags() const;
    /// As a node, or as a sequence. The current nodes stay.
    bool HasNode(const Script& script, const std::string& name) const;
    /// Of all scripts parsed so far, by "<file>:<title>".
    std::shared_ptr<Node> operator[](std::string_view nodeKey) const;
    /// "<file>:<title>"
    std::string GetUniqueNodeID(std::string_view title) const;
    std::string GetUniqueNodeID(const Node& node) const { return GetUniqueNodeID(node.title); }
    /// "<file>@<node>"
    static std::string GetUniqueNodeName(std::string_view file, std::string_view node);
    /// Under which the languages hold a line of the node that was entered last.
    std::string GetDialogueKey(std::string_view file, const Line& line, bool isExit) const;
    /// Replaces each span from `start` through `end` by what `replace` makes of the text between them.
    static std::string ProcessLine(std::string line, std::string_view start, std::string_view end,
                                   const std::function<std::string(const std::string&)>& replace);

    // Statistics: dialogue_statistics.cpp

    using Statistics = std::vector<PlayerChapterStatistics>;
    /// Read on first use, without the dialogues of today and later days: a game that is loaded plays those again.
    Statistics& PlayerStatistics();
    void PlayerStatistics(Statistics statistics) { _statistics = std::move(statistics); }
    /// Records the dialogue that has just ended, and sets "Authoritative", "Open" and "Hopeful" from the chapter.
    void UpdateStatistics(const std::string& chapterName);
    static void UpdateProperties(const std::string& chapterName, const PlayerChapterStatistics& chapter);
    static void GetParentingStats(const PlayerChapterStatistics& chapter, int& protective, int& informative,
                                  int& positive);
    /// How many dialogues of the chapter came out in each colour. False, and reported, before the first has ended.
    bool TryGetStatistics(const std::string& chapterName, Engine::OrderedMap<std::string, int>& totals,
                          int& treeCount) const;
    /// What is stored; what an interpreter has read already stays with it.
    static void ClearStatistics();
    /// For a save: the stored records, and those that are to stand in their place before the first dialogue.
    static Statistics StoredStatistics();
    static void StoreStatistics(const Statistics& statistics);
    static Statistics CreateAndSaveDefaultStatisticsList();
    /// "<file>:<title>" of the nodes entered since the last update, each once.
    static const std::vector<std::string>& GetVisitedNodeNames() { return VisitedNodes(); }
    static void ClearVisitedNodes() { VisitedNodes().clear(); }

    void EngineFrame() override {
        if (_isToBeRead) StayInSight();
    }
    void EngineDisabled() override;

    template <class Type>
    static void Describe(Type& type) {
        Singleton::Describe(type);
        type.Field("varLineIndex", &Dialogue::_varLineIndex).Operation("ForceStop", &Dialogue::ForceStop);
    }

  protected:
    void OnAwake() override;

  private:
    static constexpr const char* _mainSpeechPanel = "SpeechBubble";
    /// A room is shown so long after it was asked for.
    static constexpr int FramesToChangeRooms = 3;
    /// What the command "end" leaves in a start node's property.
    static constexpr int EndedForGood = -1;

    static std::vector<std::string>& VisitedNodes();
    static Engine::Ref<AbstractNamedPanel> FindSpeechPanel(const std::string& panelName);

    std::shared_ptr<Node> FindStartNode(const std::string& name);
    std::shared_ptr<Node> NextOfSequence(const std::string& name);
    /// The property that counts a sequence on, or holds -1 after the command "end".
    std::string ProgressVariable(std::string_view startNode) const;
    Engine::Task RunInternal(std::string startNode, int startLineIndex);
    Engine::Task RunNodes(std::string startNode, int startLineIndex);
    /// Leaves the node that follows as the current one, or none.
    Engine::Task DoRunText(std::shared_ptr<Node> node, int startLineIndex);
    Engine::Task ChooseLink();
    Engine::Task PresentOptions();
    std::shared_ptr<Node> FollowLink(const Option& link);
    void EndDialogue(std::string_view startNode);
    /// A panel that cannot show a line is reported, and the speech bubble takes it.
    Engine::Task ShowSpeaker(std::string speaker);
    void SpeakFrom(const std::string& panelName);
    /// When the room of whoever speaks is left, the speech bubble takes over.
    void StayInSight();
    void HideSpeaker();
    void BeginShowing();

    // The lines of a node: dialogue_lines.cpp
    Engine::Task RunLines(LineBlock lines, int startLineIndex);
    Engine::Task RunNested(LineBlock lines, int startLineIndex);
    LineBlock TakeBranch(LineBlock& lines) const;
    /// Offers the options that `lines` begin with, and gives the block of each.
    std::vector<LineBlock> TakeOptionGroup(LineBlock& lines);
    Engine::Task RunOptionGroup(std::vector<LineBlock> blocks);
    Engine::Task RunLine(Line line, int startLineIndex);
    Engine::Task RunCommand(std::string command);
    void AddLink(const Line& line);
    void AddOption(Option option);
    bool ExtractMacros(std::string_view rawText, std::string& text, std::vector<std::string>& macros) const;
    void LookAt(const Line& line);
    void StoreLineIndex(int index) const;

    /// An integer property that follows the line that is run; empty for none.
    std::string _varLineIndex;
    Engine::Ref<DialogueImplementation> _implementation;

    Script _textAsset, _lastTextAssetParsed;
    std::string _filename, _startingNode;
    DialogueNodes _nodes;
    Engine::OrderedMap<std::string, std::shared_ptr<Node>> _nodeLookup;
    std::optional<Statistics> _statistics;

    bool _isProcessing = false, _isRunningUI = false, _isRunningText = false;
    /// While a line or a question is before the player. What has been read goes with the room of whoever said it.
    bool _isToBeRead = false;
    std::shared_ptr<Node> _currentNode, _lastVisitedNode;
    std::string _lastNodeTitle, _lastLineText;
    int _lastLineIndex = 0;
    int _nodesWithoutChoice = 0;
    /// The panel of whoever spoke last, and goes on where a line names nobody.
    std::string _characterName;
    std::vector<Option> _options;
    int _currentOption = 0;
};

}  // namespace Vantor
