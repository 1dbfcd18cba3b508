#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>

#include "engine/storage/preference_file.h"

namespace Engine {

/// What the running game has written since its copy was last known to be whole. None stands for a value that was
/// deleted.
struct RecentChanges {
    std::int64_t Since = 0;
    std::int64_t Revision = 0;
    std::map<std::string, StoredPreference> Values;
};

/// What can be saved of a store and its copy, read without writing anything. Values of one flush belong together, so
/// it never holds the old form of a value beside newer ones: where the copy is behind and the store has lost something
/// that changed since, everything goes back to the copy.
struct PreferenceSalvage {
    static PreferenceSalvage Of(const std::string& store, const std::string& copy, const RecentChanges& recent = {});

    /// For the log: "2 of 9 values came from the copy, lost: 'save'".
    std::string Outcome() const;

    std::map<std::string, StoredPreference> Values;
    /// The highest that either file has seen.
    std::int64_t Revision = 0;
    std::set<std::string> Lost;
    /// What is left of damaged values, for whoever wants to mend them by hand.
    std::string DamagedTexts;
    std::size_t FromCopy = 0;
    bool WentBack = false;
    bool IsCopyWhole = false;
};

/// Whether the write-ahead log of a file that was not closed is missing, or shorter than its index says.
bool HasLostItsLog(const std::string& path);

}  // namespace Engine
