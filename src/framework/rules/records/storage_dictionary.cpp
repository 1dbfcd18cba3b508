/*
 * Fills a dictionary of rule records from JSON, leads them through their processing steps and
 * writes them back. Reading stores each record with its owner, its typed address and its real
 * type. The three processing steps share one walk over a list of entry pointers taken beforehand,
 * so records added meanwhile are not visited in that walk. The name lists are made at the first
 * request and then kept.
 */
#include "framework/rules/records/storage_dictionary.h"

#include <algorithm>
#include <utility>

#include "engine/types/json_reader.h"
#include "engine/types/json_writer.h"
#include "engine/types/type_info.h"
#include "framework/core/log.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor::Storage {
namespace {

// Asks for one address in each 64-byte line. This is only a hint to the processor and reads
// nothing itself.
void Prefetch(const void* start, std::size_t bytes) {
    constexpr std::size_t CacheLine = 64;
    for (std::size_t at = 0; at < bytes; at += CacheLine) __builtin_prefetch(static_cast<const char*>(start) + at);
}

/// The records of a real story are far more than the processor's near caches hold, and a walk would mostly wait for
/// memory. So each entry, and then its record, is asked for some turns before it is needed.
template <class TEntry, class Call>
void Walk(const std::vector<const TEntry*>& entries, Call call) {
    // The entry is asked for twice as early as its record, because the record's address stands in
    // the entry: at turn 0, entry 8 and the record of entry 4 are fetched.
    constexpr std::size_t Ahead = 4, LargeRecord = 768;
    for (std::size_t i = 0; i < entries.size(); ++i) {
        if (i + 2 * Ahead < entries.size()) Prefetch(entries[i + 2 * Ahead], sizeof(TEntry));
        if (i + Ahead < entries.size()) Prefetch(entries[i + Ahead]->second.Rule.get(), LargeRecord);
        // This copy keeps the record alive during the call, even when the call replaces it in the
        // dictionary.
        const std::shared_ptr<IStorage> rule = entries[i]->second.Rule;
        call(entries[i]->first, *rule);
    }
}

}  // namespace

const std::vector<std::string>& StorageDictionary<>::GetNames() {
    // An empty list counts as not yet made, so asking while there are no records does not fix the
    // answer.
    if (_names.empty())
        for (const auto& [name, record] : _records) _names.push_back(name);
    return _names;
}

const std::vector<std::string>& StorageDictionary<>::GetSortedKeys() {
    if (_sortedKeys.empty()) {
        _sortedKeys = GetNames();
        // Stable, so names that compare as equal stay in the order of the file.
        std::ranges::stable_sort(_sortedKeys, [](const std::string& a, const std::string& b) {
            return StringExtensions::Compare(a, b) < 0;
        });
    }
    return _sortedKeys;
}

const StorageDictionary<>::Record* StorageDictionary<>::FindDefault() const {
    if (const Record* record = Find("Default")) return record;
    return _records.empty() ? nullptr : &_records.begin()->second;
}

void StorageDictionary<>::ReportMissing(std::string_view name) {
    std::string valid;
    for (const std::string& known : GetNames()) valid.append(valid.empty() ? "" : ", ").append(known);
    Log::Error("Dictionary",
               "Key does not exist in the collection '" + std::string(name) + "'. Valid keys are: \n" + valid);
}

std::vector<const StorageDictionary<>::Entry*> StorageDictionary<>::Entries() const {
    std::vector<const Entry*> entries;
    entries.reserve(_records.size());
    for (const Entry& entry : _records) entries.push_back(&entry);
    return entries;
}

void StorageDictionary<>::Process() {
    // The exception is caught inside the walk, once for each record, so that one failure does not
    // stop the rest. Only exceptions derived from std::exception are held back.
    Walk(Entries(), [](const std::string& name, IStorage& rule) {
        try {
            rule.Name(name);
            rule.Process();
        } catch (const std::exception& error) {
            Log::Error("Serialisation",
                       "Caught serialisation exception in Processing of '" + rule.Name() + "': " + error.what());
        }
    });
}

void StorageDictionary<>::PreProcess() {
    Visit("Pre Processor", [](IStorage& rule) { rule.PreProcess(); });
}
void StorageDictionary<>::PostProcess() {
    Visit("Post Processor", [](IStorage& rule) { rule.PostProcess(); });
}

void StorageDictionary<>::Visit(std::string_view visitor, void (*visit)(IStorage&)) const {
    std::string filename = RuleUtil::GetRuleFilename(_ruleType);
    Walk(Entries(), [&](const std::string& name, IStorage& rule) {
        // This only warns; the record is still visited under the name it has.
        if (name.find(filename) != std::string::npos)
            Log::Warn("Rules", std::string(visitor) + " - Found Entry named '" + name +
                                   "' had the base type information in its key from rules '" + _ruleType.Name() +
                                   "'. This should have been renamed on export!");
        if (rule.Name() != name) rule.Name(name);
        visit(rule);
    });
}

bool StorageDictionary<>::Read(Engine::JsonReader& reader, Engine::JsonValue value) {
    // Tested before the records are cleared, so a value of the wrong kind leaves the old ones in
    // place.
    if (!value.IsObject()) return reader.Expect("an object with a rule for each name", value);
    _records.clear();
    for (auto [name, member] : value.Members()) {
        void* data = nullptr;
        std::shared_ptr<void> whole = reader.ReadShared(member, _ruleType, data);
        if (!whole) continue;
        auto [record, isNew] = _records.try_emplace(name);
        if (!isNew) reader.Fail(member, "there is another rule of this name");
        IStorage& rule = StorageOf(data);
        // Rule shares ownership with the whole object but points at its IStorage part, which may
        // lie at another address than data. The typeid of the reference gives the record's real
        // type, not the declared one.
        record->second = {{std::move(whole), &rule}, data, &Engine::Types().Of(typeid(rule))};
    }
    return true;
}

void StorageDictionary<>::Write(Engine::JsonWriter& writer) const {
    writer.BeginObject();
    for (const auto& [name, record] : _records) {
        const IStorage& rule = *record.Rule;
        writer.Member(name);
        // The cast to void gives the start of the complete object, which fits the real type passed
        // beside it; the address of the IStorage part need not be the same.
        writer.WriteShared(_ruleType, typeid(rule), dynamic_cast<const void*>(&rule));
    }
    writer.EndObject();
}

}  // namespace Vantor::Storage
