#pragma once

#include <string>
#include <string_view>

#include "engine/core/ordered_map.h"

namespace _PlenvoStudio::PLCoreUtils::FileUtils {

/// The keys and values of the port's store, and the file that holds them: four bytes of length, lowest first, then the
/// text `key|valueºkey|value`.
struct SaveData {
    static constexpr std::string_view m_sequenceSeparator = "º", m_keyValueSeparator = "|";

    /// Whether the file can carry this as a key or a value.
    static bool CanCarry(std::string_view text);

    std::string GenerateBinary() const;
    /// Throws `std::runtime_error`, and changes nothing, for bytes that are no such file. A malformed entry is logged
    /// and skipped.
    void ImportBinary(std::string_view data);

    Engine::OrderedMap<std::string, std::string> m_saveData;
};

}  // namespace _PlenvoStudio::PLCoreUtils::FileUtils
