#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Tovrik::Wrenfold {

class IMajorTimePeriod;
namespace Model {
class IDayConfig;
struct MandatoryEntry;
}  // namespace Model

/// Proofreads one day of the story against the loaded rules: `DayConfigValidator::ValidateDay(*day)` logs what it
/// finds.
class DayConfigValidator {
  public:
    struct Finding {
        bool IsError;
        std::string Text;
        /// The line of the day's lists that it is about, or empty.
        std::string Entry;
    };

    struct DayConfigPosition {
        std::int32_t x = 0, y = 0;
    };
    /// A node of a script. Only title and body are read.
    struct DayConfigScriptNode {
        std::string title, tags, body;
        DayConfigPosition position;
        std::int32_t colorID = 0;
        /// The nodes that its body links to.
        std::vector<DayConfigScriptNode*> Children;
    };
    using Nodes = std::vector<DayConfigScriptNode*>;

    /// A dialogue that is meant to go round.
    struct LoopDialogueException {
        std::string_view FileName, StartingNode;
        friend bool operator==(const LoopDialogueException&, const LoopDialogueException&) = default;
    };

    /// Logs the findings under "AlphaProofing", errors as errors and warnings as warnings.
    static void ValidateDay(const Model::IDayConfig& day);

    /// Checks the day. Loops and missing nodes in its dialogues are logged at once.
    explicit DayConfigValidator(const Model::IDayConfig& day);
    const std::vector<Finding>& Findings() const { return _validateMessages; }

    /// The most time units that "add activity" can add on one way through the event's dialogue.
    static int GetPossibleAddActivityCostFromEvent(const std::string& eventName);
    /// Only links with a text count.
    static Nodes GetNodesRelated(std::string_view body, std::vector<DayConfigScriptNode>& nodes);
    static constexpr int MostPaths = 10000;
    /// Adds each way from `node` to an end to `paths`. A loop is reported and not followed. Gives up, with a warning,
    /// after that many ways: each fork can double them.
    static void SearchForPaths(DayConfigScriptNode* node, Nodes& path, std::vector<Nodes>& paths,
                               const std::string& fileName);
    void GetSequentialNodes(std::string_view) const {}

  private:
    static void SearchForPaths(DayConfigScriptNode* node, Nodes& path, std::vector<Nodes>& paths,
                               const std::string& fileName, int& count);

    using Entries = std::vector<Model::MandatoryEntry>;

    void ValidateOvertime(const Entries& entries);
    void ValidateCost(const IMajorTimePeriod& period, const Entries& entries);
    void ValidateMandatoryName(const std::string& entry);
    void ValidateActivityWithParameters(const std::vector<std::string>& words);
    void Validate_FindDrawing(const std::vector<std::string>& words);
    void Validate_AddError(std::string text);
    void Validate_AddWarning(std::string text);
    void LogErrorsAndWarningsIfAny() const;

    const Model::IDayConfig& _dayConfigValidating;
    std::string _entryValidating;
    std::vector<Finding> _validateMessages;
};

}  // namespace Tovrik::Wrenfold
