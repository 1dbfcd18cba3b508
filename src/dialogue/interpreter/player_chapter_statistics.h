#pragma once

#include <string>
#include <vector>

#include "engine/core/ordered_map.h"
#include "framework/util/roles.h"

namespace Vantor {
class Dialogue;
}

/// One dialogue as it was played last: the colours of the nodes that it went through.
struct DialogueTreeStatistics {
    std::string StartNode, File;
    /// For each colour, how often its last node has been entered in this game.
    Engine::OrderedMap<std::string, int> Amounts;
    /// The colour with the highest amount; empty where all are 0.
    std::string Result;
    /// The day.
    int DateVisited = 0;

    static DialogueTreeStatistics GetStatsFromVisitedNodes(const Vantor::Dialogue& dialogue, int day);
    /// Of all colours, and of those that count.
    static std::vector<std::string> GetNames();
    static std::vector<std::string> GetValidNames();

    template <class Type>
    static void Describe(Type& type) {
        using Self = DialogueTreeStatistics;
        type.Field("StartNode", &Self::StartNode)
            .Field("File", &Self::File)
            .Field("Amounts", &Self::Amounts)
            .Field("Result", &Self::Result)
            .Field("DateVisited", &Self::DateVisited);
    }
};

/// The dialogues of one chapter.
class PlayerChapterStatistics : public virtual Vantor::Storage::INamed {
  public:
    PlayerChapterStatistics() = default;
    explicit PlayerChapterStatistics(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }

    int DayVisited = 0;
    /// By "<file>@<start node>".
    Engine::OrderedMap<std::string, DialogueTreeStatistics> DialogueTrees;

    template <class Type>
    static void Describe(Type& type) {
        using Self = PlayerChapterStatistics;
        type.Field("Name", &Self::_name)
            .Field("DayVisited", &Self::DayVisited)
            .Field("DialogueTrees", &Self::DialogueTrees);
    }

  private:
    std::string _name;
};
