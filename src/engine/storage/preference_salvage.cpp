#include "engine/storage/preference_salvage.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <limits>
#include <optional>

namespace Engine {
namespace {

/// More than lie in one page: a damaged page hides only its own.
constexpr int MostMissingIds = 2000;

/// False when the file stood in the way.
template <class Reading>
bool Succeeds(Reading reading) {
    try {
        reading();
        return true;
    } catch (const PreferenceFileError&) {
        return false;
    }
}

/// All that still reads of one file.
class FileRemains {
  public:
    explicit FileRemains(const std::string& path) {
        Succeeds([&] {
            PreferenceFile file(path, PreferenceFile::Access::ReadOnly);
            Succeeds([&] { Revision = file.Revision(); });
            _hasList = Succeeds([&] {
                for (const StoredHead& head : file.List()) _listed[head.Key] = head.Revision;
            });
            TakeValues(file);
        });
    }

    bool HasList() const { return _hasList; }
    bool IsWhole() const { return _hasList && _listed.size() == Values.size(); }
    /// Whether it held that key, or may have, and cannot give it any more.
    bool Misses(const std::string& key) const { return !Values.contains(key) && (!_hasList || _listed.contains(key)); }
    /// Whether that very form of the value is the one that it held.
    bool Listed(const StoredHead& head) const {
        const auto found = _listed.find(head.Key);
        return found != _listed.end() && found->second == head.Revision;
    }

    /// Makes of it what the store was after its last flush, but for older values that are damaged. What is newer yet
    /// comes from another program.
    void CatchUp(const RecentChanges& recent) {
        if (Revision < recent.Since || Revision > recent.Revision) return;
        for (const auto& [key, stored] : recent.Values) {
            const bool isDeleted = std::holds_alternative<std::monostate>(stored.Value);
            _listed.erase(key);
            Values.erase(key);
            Damaged.erase(key);
            if (isDeleted) continue;
            _listed[key] = stored.Revision;
            Values[key] = stored;
        }
        Revision = recent.Revision;
    }

    std::int64_t Revision = 0;
    std::map<std::string, StoredPreference> Values;
    std::set<std::string> Damaged;
    std::string DamagedTexts;

  private:
    void TakeValues(PreferenceFile& file) {
        std::int64_t last = std::numeric_limits<std::int64_t>::max(), found = 0;
        Succeeds([&] { last = file.LastId(); });
        for (std::int64_t id = 1; id <= last && id - found <= MostMissingIds; ++id)
            if (TakeValue(file, id)) found = id;
        for (const auto& [key, revision] : _listed)
            if (!Values.contains(key)) Damaged.insert(key);
    }

    bool TakeValue(PreferenceFile& file, std::int64_t id) {
        std::optional<StoredPreference> stored;
        if (!Succeeds([&] { stored = file.Find(id); })) {
            const auto [key, text] = file.Remains(id);
            if (key.empty()) return false;
            Damaged.insert(key);
            DamagedTexts += fmt::format("===== {}\n{}\n", key, text);
        }
        if (!stored) return false;
        Revision = std::max(Revision, stored->Revision);
        Values[stored->Key] = *stored;
        return true;
    }

    bool _hasList = false;
    std::map<std::string, std::int64_t> _listed;
};

/// Gives `newer` what it misses, as far as `older` has it in the same form. False when it has only another form.
bool FillGaps(FileRemains& newer, const FileRemains& older) {
    bool isExact = true;
    for (const auto& [key, value] : older.Values) {
        if (!newer.Misses(key)) continue;
        if (newer.Revision == older.Revision || newer.Listed(value)) {
            newer.Values[key] = value;
        } else {
            newer.Damaged.insert(key);
            isExact = false;
        }
    }
    return isExact;
}

}  // namespace

PreferenceSalvage PreferenceSalvage::Of(const std::string& storePath, const std::string& copyPath,
                                        const RecentChanges& recent) {
    FileRemains store(storePath), copy(copyPath);
    const bool isCopyWhole = copy.IsWhole();
    for (FileRemains* side : {&store, &copy}) side->CatchUp(recent);
    PreferenceSalvage salvage{.Revision = std::max(store.Revision, copy.Revision),
                              .DamagedTexts = store.DamagedTexts + copy.DamagedTexts,
                              .IsCopyWhole = isCopyWhole};
    std::map<std::string, std::int64_t> soundInStore;
    for (const auto& [key, value] : store.Values) soundInStore[key] = value.Revision;

    // Without its list a store may be a mix of two flushes.
    const bool isCopyBetter = copy.Revision == store.Revision && copy.IsWhole() && !store.HasList();
    FileRemains& newer = copy.Revision > store.Revision || isCopyBetter ? copy : store;
    FileRemains& older = &newer == &store ? copy : store;
    salvage.WentBack = !FillGaps(newer, older) && older.IsWhole();
    if (salvage.WentBack)
        for (const auto& [key, value] : newer.Values) newer.Damaged.insert(key);
    salvage.Values = std::move(salvage.WentBack ? older.Values : newer.Values);

    for (const FileRemains* side : {&store, &copy})
        for (const std::string& key : side->Damaged)
            if (!salvage.Values.contains(key)) salvage.Lost.insert(key);
    salvage.FromCopy = std::ranges::count_if(salvage.Values, [&](const auto& entry) {
        const auto sound = soundInStore.find(entry.first);
        return sound == soundInStore.end() || sound->second != entry.second.Revision;
    });
    return salvage;
}

std::string PreferenceSalvage::Outcome() const {
    std::string outcome = fmt::format("{} of {} values came from the copy", FromCopy, Values.size());
    if (WentBack) outcome += ", and all went back to an earlier flush";
    if (!Lost.empty()) outcome += fmt::format(", lost: '{}'", fmt::join(Lost, "', '"));
    return outcome;
}

bool HasLostItsLog(const std::string& path) {
    // SQLite's documented formats: the index begins with these words, the log with a head, each page with another.
    constexpr int IsSetUp = 3, PagesInLog = 4, PagesInFile = 24;
    constexpr std::uintmax_t LogHead = 32, PageWithHead = 24 + PreferenceFile::PageSize;
    std::uint32_t index[PagesInFile + 1] = {};
    if (!std::ifstream(path + "-shm", std::ios::binary).read(reinterpret_cast<char*>(index), sizeof index))
        return false;
    if (!index[IsSetUp] || index[PagesInLog] <= index[PagesInFile]) return false;
    std::error_code missing;
    const std::uintmax_t size = std::filesystem::file_size(path + "-wal", missing);
    return missing || size < LogHead + index[PagesInLog] * PageWithHead;
}

}  // namespace Engine
