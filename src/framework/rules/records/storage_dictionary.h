#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/types/type_info.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/records/storage.h"

namespace Engine {
class JsonReader;
class JsonValue;
class JsonWriter;
}  // namespace Engine

namespace Vantor::Storage {

template <class... TData>
class IStorageCollection;

template <>
class IStorageCollection<> {
  public:
    virtual ~IStorageCollection() = default;
    virtual const std::vector<std::string>& GetNames() = 0;
};

template <class TData>
class IStorageCollection<TData> : public virtual IStorageCollection<> {
  public:
    virtual std::vector<std::shared_ptr<TData>> GetValues() const = 0;
};

template <class... TData>
class StorageDictionary;

/// The records of one rule type by name, in the order of their file. What does not depend on the type.
template <>
class StorageDictionary<> : public virtual IStorageCollection<>, public virtual IProcess {
  public:
    const Engine::TypeInfo& RuleType() const { return _ruleType; }
    std::size_t Count() const { return _records.size(); }
    bool Contains(std::string_view name) const { return _records.contains(name); }

    /// In the order of the file, and sorted for people. Both are made once: records added later are not in them.
    const std::vector<std::string>& GetNames() override;
    const std::vector<std::string>& GetSortedKeys();
    /// False for what only stands in for a rule.
    static bool IsValidEntry(std::string_view name) { return !name.starts_with(RuleUtil::DummyPrefix); }

    /// Names each record by its key, then processes it. A record that fails is reported, and the others go on.
    void Process() override;
    void PreProcess() override;
    /// What a record throws ends the walk.
    void PostProcess() override;

    /// Replaces all records. A wrong one is told to the reader and left out.
    bool Read(Engine::JsonReader& reader, Engine::JsonValue value);
    void Write(Engine::JsonWriter& writer) const;

  protected:
    /// The type must be described: data makes records of it.
    explicit StorageDictionary(const Engine::TypeInfo& ruleType) : _ruleType(ruleType) {}

    struct Record {
        std::shared_ptr<IStorage> Rule;
        /// The same as a pointer to the rule type.
        void* Data;
        /// What it really is. Kept here, so that a search by type need not fetch thousands of large records.
        const Engine::TypeInfo* Type;
    };

    virtual IStorage& StorageOf(void* data) const = 0;
    const Record* Find(std::string_view name) const {
        auto found = _records.find(name);
        return found != _records.end() ? &found->second : nullptr;
    }
    /// "Default", or the first.
    const Record* FindDefault() const;
    void ReportMissing(std::string_view name);

    Engine::OrderedMap<std::string, Record> _records;

  private:
    using Entry = std::pair<const std::string, Record>;

    /// For walks on which the records may add others, or replace themselves: entries stay where they are.
    std::vector<const Entry*> Entries() const;
    void Visit(std::string_view visitor, void (*visit)(IStorage&)) const;

    const Engine::TypeInfo& _ruleType;
    std::vector<std::string> _names, _sortedKeys;
};

template <class TData>
class StorageDictionary<TData> : public StorageDictionary<>, public virtual IStorageCollection<TData> {
  public:
    explicit StorageDictionary(const Engine::TypeInfo& ruleType) : StorageDictionary<>(ruleType) {}

    /// None without one of that name. The record is shared: it outlives the dictionary with whoever holds it.
    std::shared_ptr<TData> Get(std::string_view name) const { return Shared(Find(name)); }
    /// Only for a look: the dictionary keeps it.
    TData* Peek(std::string_view name) const {
        const Record* record = Find(name);
        return record ? static_cast<TData*>(record->Data) : nullptr;
    }
    /// None, and reported, for each name that is missing.
    std::vector<std::shared_ptr<TData>> Get(std::span<const std::string> names);
    /// None without one of that name. A record of another type throws `std::bad_cast`.
    template <class TDataSubType>
    std::shared_ptr<TDataSubType> GetAsType(std::string_view name) const {
        std::shared_ptr<TData> rule = Get(name);
        return {rule, rule ? &dynamic_cast<TDataSubType&>(*rule) : nullptr};
    }
    template <class TDataSubType>
    bool TryGetAsType(std::string_view name, std::shared_ptr<TDataSubType>& rule) const {
        return (rule = GetAsType<TDataSubType>(name)) != nullptr;
    }
    std::vector<std::shared_ptr<TData>> GetValues() const override;
    /// Those that are exactly a TSub, or also those of its derived types.
    template <class TSub>
    std::vector<std::shared_ptr<TSub>> GetValuesAs(bool includeSubtypes) const;
    std::shared_ptr<TData> DefaultRule() const { return Shared(FindDefault()); }
    void Add(const std::string& name, const std::shared_ptr<TData>& rule) {
        _records.insert_or_assign(name, Record{rule, rule.get(), &Engine::Types().Of(typeid(*rule))});
    }

  protected:
    IStorage& StorageOf(void* data) const override { return *static_cast<TData*>(data); }

  private:
    static std::shared_ptr<TData> Shared(const Record* record) {
        return record ? std::shared_ptr<TData>(record->Rule, static_cast<TData*>(record->Data)) : nullptr;
    }
};

template <class TData>
std::vector<std::shared_ptr<TData>> StorageDictionary<TData>::Get(std::span<const std::string> names) {
    std::vector<std::shared_ptr<TData>> rules;
    for (const std::string& name : names) {
        rules.push_back(Get(name));
        if (!rules.back()) ReportMissing(name);
    }
    return rules;
}

template <class TData>
std::vector<std::shared_ptr<TData>> StorageDictionary<TData>::GetValues() const {
    std::vector<std::shared_ptr<TData>> rules;
    rules.reserve(_records.size());
    for (const auto& [name, record] : _records) rules.push_back(Shared(&record));
    return rules;
}

template <class TData>
template <class TSub>
std::vector<std::shared_ptr<TSub>> StorageDictionary<TData>::GetValuesAs(bool includeSubtypes) const {
    const Engine::TypeInfo& wanted = Engine::TypeOf<TSub>();
    std::vector<std::shared_ptr<TSub>> rules;
    for (const auto& [name, record] : _records) {
        if (record.Type != &wanted && !(includeSubtypes && record.Type->Is(wanted))) continue;
        if (TSub* part = record.Type->template Cast<TSub>(static_cast<TData*>(record.Data)))
            rules.emplace_back(record.Rule, part);
    }
    return rules;
}

}  // namespace Vantor::Storage
