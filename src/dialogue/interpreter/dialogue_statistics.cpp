// What the interpreter remembers of the colours that dialogues went through.

#include <fmt/format.h>

#include "dialogue/interpreter/dialogue.h"
#include "engine/types/json.h"
#include "framework/core/log.h"
#include "framework/core/settings/app_settings.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/records/data_serializer.h"
#include "framework/util/collections/collection_lookup.h"

namespace Vantor {
namespace {

// Keeps the node colours a player went through, grouped by chapter and dialogue, as JSON in a
// player preference. UpdateStatistics turns the visited nodes into one tree, clears them, files
// the tree under its chapter, stores the list and then sets the style properties from it.
// PlayerStatistics loads the list on first use and holds it in _statistics. TryGetStatistics reads
// only that held list and does not load it.
constexpr std::string_view StatisticsPreference = "Stats";

template <class Color>
std::vector<std::string> ColorNames() {
    std::vector<std::string> names;
    for (const Engine::Enumerator& color : Engine::Described<Color>().Enumerators()) names.emplace_back(color.Name);
    return names;
}

// A colour without an entry counts as 0. The search leaves the tree unchanged, where the index
// operator would add an entry.
int AmountOf(const DialogueTreeStatistics& tree, std::string_view color) {
    auto found = tree.Amounts.find(color);
    return found != tree.Amounts.end() ? found->second : 0;
}

/// None, and reported, where nothing readable is stored.
std::optional<Dialogue::Statistics> ReadStatistics() {
    // Nothing stored, a stored "null" and text that can't be read all end in no result.
    // PlayerStatistics then overwrites the preference with an empty list, so the log is where
    // unreadable text can still be found.
    const auto stored = AppSettings::GetPlayerPref<std::string>(StatisticsPreference, "");
    try {
        if (stored.empty()) Log::Error("NO stats creating new");
        else if (stored == "null")
            Log::Error("Failed to deserialise stats clearing previous statistics stats were:\nnull");
        else return Storage::JsonDataSerializer().Deserialize<Dialogue::Statistics>(stored);
    } catch (const std::exception& failure) {
        Log::Error(fmt::format(
            "Exception thrown where deserialising stats clearing previous statistics: {}\n\nstats were:\n{}",
            failure.what(), stored));
    }
    return std::nullopt;
}

/// Whether there were any.
bool DropTreesFrom(int day, Dialogue::Statistics& statistics) {
    bool hasDropped = false;
    for (PlayerChapterStatistics& chapter : statistics)
        for (const auto& [id, tree] : chapter.DialogueTrees)
            if (tree.DateVisited == 0 || tree.DateVisited >= day)
                hasDropped = chapter.DialogueTrees.erase(std::string(id));
    return hasDropped;
}

}  // namespace

std::vector<std::string>& Dialogue::VisitedNodes() {
    // The type is local, so other code can reach this list only through the method. A reference is
    // returned, and changes to it change the list itself.
    struct Visited {
        std::vector<std::string> NodeKeys;
    };
    return Engine::RunState<Visited>().NodeKeys;
}

Dialogue::Statistics& Dialogue::PlayerStatistics() {
    if (_statistics) return *_statistics;
    _statistics = ReadStatistics();
    // Trees from the current day or later are dropped, as are those with day 0. With "Day" at 5, a
    // tree from day 4 stays and one from day 5 goes. This happens only on loading, and the list is
    // stored again only if something was dropped.
    if (!_statistics) _statistics = CreateAndSaveDefaultStatisticsList();
    else if (DropTreesFrom(GlobalProperties::Get("Day", 0), *_statistics)) StoreStatistics(*_statistics);
    return *_statistics;
}

void Dialogue::UpdateStatistics(const std::string& chapterName) {
    // Must come before ClearVisitedNodes, since the counts are drawn from the visited nodes.
    DialogueTreeStatistics tree =
        DialogueTreeStatistics::GetStatsFromVisitedNodes(*this, GlobalProperties::Get("Day", 0));
    ClearVisitedNodes();

    Statistics& statistics = PlayerStatistics();
    PlayerChapterStatistics* chapter = CollectionExtension::FindNamed(statistics, chapterName);
    // The pointer refers into the list, so nothing may be added to the list between here and its
    // last use below.
    if (!chapter) chapter = &statistics.emplace_back(chapterName);
    // Playing the same dialogue again replaces its earlier tree, so its counts do not pile up.
    chapter->DialogueTrees.insert_or_assign(GetUniqueNodeName(_filename, _startingNode), std::move(tree));
    StoreStatistics(statistics);
    UpdateProperties(chapterName, *chapter);
}

void Dialogue::GetParentingStats(const PlayerChapterStatistics& chapter, int& protective, int& informative,
                                 int& positive) {
    // The earlier values of the three outputs are overwritten, not added to.
    protective = informative = positive = 0;
    for (const auto& [id, tree] : chapter.DialogueTrees) {
        protective += AmountOf(tree, "Red");
        informative += AmountOf(tree, "Yellow");
        positive += AmountOf(tree, "Green");
    }
}

void Dialogue::UpdateProperties(const std::string& chapterName, const PlayerChapterStatistics& chapter) {
    int protective, informative, positive;
    GetParentingStats(chapter, protective, informative, positive);
    const int total = protective + informative + positive;
    // With nothing counted the properties keep their values, and the division below never meets a
    // total of 0.
    if (total <= 0) return;
    for (const auto& [style, amount] :
         {std::pair("Authoritative", protective), {"Open", informative}, {"Hopeful", positive}}) {
        // Converted before dividing, as whole numbers would give 0 for any part below the total.
        // Amounts of 1, 1 and 2 give 25, 25 and 50.
        const float percent = static_cast<float>(amount) / static_cast<float>(total) * 100;
        const std::string entry = chapterName + " " + style;
        Log::Visual(entry, fmt::format("{}: {}%", entry, percent));
        // The property is named after the style alone, so the chapter updated last decides its
        // value. The chapter's name appears only in the log.
        GlobalProperties::Set(style, percent, true);
    }
}

// Counts dialogues by their winning colour, not visits. False means that no statistics are held,
// while an unknown chapter gives true with totals of 0.
bool Dialogue::TryGetStatistics(const std::string& chapterName, Engine::OrderedMap<std::string, int>& totals,
                                int& treeCount) const {
    totals.clear();
    treeCount = 0;
    if (!_statistics || _statistics->empty()) {
        Log::Error("Statistics", "No dialogue statistics");
        return false;
    }
    // Each valid colour gets an entry, so a caller also finds those that no dialogue ended in.
    for (const std::string& color : DialogueTreeStatistics::GetValidNames()) totals[color] = 0;
    const PlayerChapterStatistics* chapter = CollectionExtension::FindNamed(*_statistics, chapterName);
    if (!chapter) return true;
    // Trees without a result are included here but not in the totals, which can therefore add up
    // to less.
    treeCount = static_cast<int>(chapter->DialogueTrees.size());
    for (const auto& [id, tree] : chapter->DialogueTrees)
        if (!tree.Result.empty()) ++totals[tree.Result];
    return true;
}

// Reads the preference directly, so the list that PlayerStatistics holds is neither used nor
// changed, and no trees are dropped by day.
Dialogue::Statistics Dialogue::StoredStatistics() { return ReadStatistics().value_or(Statistics()); }

void Dialogue::StoreStatistics(const Statistics& statistics) {
    AppSettings::SetPlayerPref(StatisticsPreference, Storage::JsonDataSerializer().Serialize(statistics));
}

void Dialogue::ClearStatistics() {
    ClearVisitedNodes();
    CreateAndSaveDefaultStatisticsList();
}

Dialogue::Statistics Dialogue::CreateAndSaveDefaultStatisticsList() {
    // Writes the empty list out at once with Save, which StoreStatistics does not do by itself.
    StoreStatistics({});
    AppSettings::Save();
    return {};
}

}  // namespace Vantor

std::vector<std::string> DialogueTreeStatistics::GetNames() { return Vantor::ColorNames<Vantor::NodeColor>(); }
std::vector<std::string> DialogueTreeStatistics::GetValidNames() {
    return Vantor::ColorNames<Vantor::ValidNodeColor>();
}

DialogueTreeStatistics DialogueTreeStatistics::GetStatsFromVisitedNodes(const Vantor::Dialogue& dialogue, int day) {
    DialogueTreeStatistics tree{.StartNode = dialogue.StartingNode(), .File = dialogue.Filename(), .DateVisited = day};
    // Each colour starts at 0, so the ones that were not visited are stored as well.
    for (const std::string& color : GetNames()) tree.Amounts[color] = 0;

    const std::vector<std::string> counting = GetValidNames();
    for (const std::string& key : Vantor::Dialogue::GetVisitedNodeNames()) {
        const std::shared_ptr<Vantor::DialogueNode> node = dialogue[key];
        // A key that this dialogue does not know yields no colour and is skipped below, like a
        // node whose colour does not count.
        const std::string color = node ? Engine::NameOf(node->color) : "";
        if (std::ranges::count(counting, color) == 0) continue;
        tree.Amounts[color] = node->Visits;
        Vantor::Log::Visual(color, fmt::format("{}Visits: {}", color, node->Visits));
    }
    for (const std::string& color : counting)
        if (tree.Amounts[color] > Vantor::AmountOf(tree, tree.Result)) tree.Result = color;
    return tree;
}
