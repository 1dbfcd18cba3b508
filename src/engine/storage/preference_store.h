#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace Engine {

class PreferenceFolder;

/// None stands for a value that was deleted.
using PreferenceValue = std::variant<std::monostate, std::int32_t, float, std::string>;

/// What the player keeps between runs: texts of any size, whole numbers and floats by name, the saved games among
/// them. Changes stay in memory until Flush() stores all of them together, or none.
///
///     PreferenceStore::Batch batch(store);
///     store.Set("Saves/1", text);      // whatever leaves this scope early,
///     store.Set("Saves", list);        // the old values are back
///     return batch.Commit();           // kept, and written together
class PreferenceStore {
  public:
    class Batch;
    using Report = std::function<void(const std::string& message)>;

    /// An empty folder name keeps everything in memory. `report` hears of failures, damage and repairs, only ever
    /// from inside a call to the store.
    explicit PreferenceStore(const std::string& folder = {}, Report report = {});
    /// Flushes.
    ~PreferenceStore();
    PreferenceStore(const PreferenceStore&) = delete;
    PreferenceStore& operator=(const PreferenceStore&) = delete;

    /// Another game uses the folder: nothing was read and nothing will be written. The game says so and ends.
    bool InUse() const;

    /// Grows when a repair, or a new attempt to open the folder, may have changed what is stored. Whoever reads values
    /// that belong together reads them again when it grew meanwhile.
    int Generation() const { return _generation; }

    /// A value of another kind counts as missing.
    std::string Get(std::string_view key, std::string_view whenMissing);
    std::int32_t Get(std::string_view key, std::int32_t whenMissing);
    float Get(std::string_view key, float whenMissing);
    void Set(std::string_view key, std::string value) { Change(key, std::move(value)); }
    void Set(std::string_view key, std::int32_t value) { Change(key, value); }
    void Set(std::string_view key, float value) { Change(key, value); }
    bool Has(std::string_view key) const;
    void Delete(std::string_view key) { Change(key, {}); }
    /// In alphabetical order.
    std::vector<std::string> Keys(std::string_view prefix = {}) const;

    /// False when it could not be written: what was stored before is untouched, the changes stay in memory, and the
    /// next flush tries again. Inside a batch it leaves the writing, and the answer, to the commit.
    bool Flush();

  private:
    struct Entry {
        std::shared_ptr<const PreferenceValue> Value;  // none until it is read from the folder
        bool Changed = false;
    };

    static bool IsDeleted(const Entry& entry) {
        return entry.Value && std::holds_alternative<std::monostate>(*entry.Value);
    }
    void Change(std::string_view key, PreferenceValue value);
    std::shared_ptr<const PreferenceValue> Find(std::string_view key);
    void AdoptKeys();

    std::unique_ptr<PreferenceFolder> _folder;  // none when everything stays in memory
    std::map<std::string, Entry, std::less<>> _entries;
    std::vector<std::pair<std::string, std::optional<Entry>>> _undo;
    int _batches = 0;
    int _generation = 0;
};

/// Gives the old values back at its end unless it was committed. May be nested: the outermost one decides.
class PreferenceStore::Batch {
  public:
    explicit Batch(PreferenceStore& store);
    ~Batch();
    Batch(const Batch&) = delete;
    Batch& operator=(const Batch&) = delete;

    /// Keeps the new values. The outermost batch flushes as well and tells whether that worked.
    [[nodiscard]] bool Commit();

  private:
    PreferenceStore& _store;
    std::size_t _start;
    bool _open = true;
};

}  // namespace Engine
