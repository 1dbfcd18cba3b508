#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/runtime.h"
#include "engine/core/type_of.h"
#include "framework/core/i_initialise.h"
#include "framework/rules/collections/rule_dataset_definition.h"
#include "framework/rules/records/storage_dictionary.h"

namespace Vantor {

/// A rule type that a collection holds.
struct RuleKind {
    const Engine::TypeInfo* Type;
    std::unique_ptr<Storage::StorageDictionary<>> (*CreateDictionary)();
};

/// A collection of rules: by name for each of its rule types, read when one is first asked for. The rules lie where its
/// dataset definition says, the shipped ones among the resources. Looking something up never loads more than its type.
class AbstractRules : public virtual IInitialise {
  public:
    AbstractRules(const AbstractRules&) = delete;
    AbstractRules& operator=(const AbstractRules&) = delete;

    void Initialise() {
        Initialised(true);
        OnInitialise();
    }
    bool Initialised() const override { return _initialised; }
    void Initialised(bool initialised) override { _initialised = initialised; }
    void OnInitialise() override {}

    /// Replaces all rules by the shipped ones, or those of a save. Stops at the first type that fails; the rules that
    /// were there before are then back.
    bool LoadAllRules();
    bool LoadAllRules(const Sodal::RuleDatasetDefinition& dataset);
    /// Writes the types that saves carry.
    bool SaveAllRules();
    bool SaveAllRules(const Sodal::RuleDatasetDefinition& dataset);
    /// One type. What is loaded already is not read again.
    bool LoadFrom(const Engine::TypeInfo& ruleType, const Sodal::RuleDatasetDefinition& dataset);
    bool SaveTo(const Engine::TypeInfo& ruleType, const Sodal::RuleDatasetDefinition& dataset);

    /// Drops all rules; the next look-up reads them again.
    void Clear();
    /// For authors' tools: leaves that one type without rules.
    template <class TData>
    void Clear() {
        Clear(Engine::TypeOf<TData>());
    }
    void Clear(const Engine::TypeInfo& ruleType);
    /// Throws: there is no editor.
    template <class TData>
    [[noreturn]] void LoadDictionaryInEditor() {
        throw std::logic_error("Editor only");
    }
    /// For all loaded rules; to be called once all types are there.
    void PostProcess();

    /// Read on first use. Throws for a type that is not of this collection.
    Storage::StorageDictionary<>& LoadDictionary(const Engine::TypeInfo& ruleType);
    template <class TData>
    Storage::StorageDictionary<TData>& LoadDictionary() {
        return static_cast<Storage::StorageDictionary<TData>&>(LoadDictionary(Engine::TypeOf<TData>()));
    }
    /// None when the type is not loaded. All of the collection are then, for the next call.
    Storage::StorageDictionary<>* LoadRulesFromCache(const Engine::TypeInfo& ruleType);
    /// In the order in which they were loaded.
    const std::vector<const Engine::TypeInfo*>& GetLoadedTypes() const;
    bool HasLoadedRules() const { return !_loadedTypes.empty(); }
    bool IsLoaded(const Engine::TypeInfo& ruleType) const;
    /// None for a type that is not loaded, as with `LoadRulesFromCache`.
    const std::vector<std::string>* GetLoadedNames(const Engine::TypeInfo& ruleType);
    /// False, and reported, when nobody has tried to read that type.
    bool Validate(const Engine::TypeInfo& ruleType) const;
    /// Tells an author that there is no rule of that name, and which there are.
    void LogMissingRuleError(const Engine::TypeInfo& ruleType, std::string_view ruleName, bool errorOnce);

    /// The shipped definition of a collection. With `onlyShipped` all types are read from the resources and none is
    /// saved, as for a new game.
    static bool TryLoadRuleCollectionDatasetDefinition(const Engine::TypeInfo& collection,
                                                       Sodal::RuleDatasetDefinition& dataset, bool onlyShipped);
    /// "Tovrik/Wrenfold": where all collections lie.
    static std::string RuleLocation();
    /// "FrameworkRules/GameEventRules"
    std::string GetRuleFolderPath(const Engine::TypeInfo& ruleType) const;
    /// "Tovrik/Wrenfold/FrameworkRules/GameEventRules"; a subdirectory follows the location directly.
    std::string GetFullRulePath(const Engine::TypeInfo& ruleType, std::string_view subdirectory = {}) const;
    /// The file of that in the first content folder, for authors' tools.
    std::string GetRuleFilepath(const Engine::TypeInfo& ruleType, std::string_view subdirectory = {}) const;

  protected:
    explicit AbstractRules(std::vector<RuleKind> kinds) : _kinds(std::move(kinds)) {}

    /// The running application's collection of that class, which its first use initialises.
    template <class TCollection>
    static TCollection& OnlyOne() {
        TCollection& rules = Engine::RunState<TCollection>();
        if (AbstractRules& base = rules; !base._initialised) [[unlikely]]
            base.Initialise();
        return rules;
    }

    const Engine::TypeInfo& CollectionType() const;
    /// Fills the collection, which is empty.
    virtual bool LoadKinds(const Sodal::RuleDatasetDefinition& dataset);
    virtual void ReportNoDataset() const;
    virtual void ReportResourceSave(const Engine::TypeInfo& ruleType) const;
    /// False, and reported, when the data are damaged, or missing from a save.
    bool Read(Storage::StorageDictionary<>& dictionary, const Sodal::IDataStore& store) const;

  private:
    const RuleKind* FindKind(const Engine::TypeInfo& ruleType) const;
    Storage::StorageDictionary<>& LoadDictionary(const Engine::TypeInfo& ruleType, const Sodal::IDataStore& store);

    std::vector<RuleKind> _kinds;
    Engine::OrderedMap<const Engine::TypeInfo*, std::unique_ptr<Storage::StorageDictionary<>>> _dictionaries;
    std::vector<const Engine::TypeInfo*> _loadedTypes;
    bool _initialised = false;
};

}  // namespace Vantor
