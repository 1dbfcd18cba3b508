#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/runtime.h"
#include "framework/rules/collections/abstract_rules.h"
#include "framework/rules/records/localiseable_text.h"

namespace Vantor {

/// Turns a text of a rule into the player's language. The dialogue service sets it; until then texts stay as they are.
struct GameTextLocaliser {
    std::function<std::string(const std::string& gameText, const std::string& key)> Localise;
};

/// What look-ups share, whatever they ask for.
namespace RuleLookup {

void ReportMissing(std::string_view name, const Engine::TypeInfo& ruleType);
void ReportWrongType(std::string_view name, const Engine::TypeInfo& wanted);
/// False, and reported, for an empty name or for none.
bool IsName(std::string_view name);
bool IsRule(const void* rule);
/// Throws, with the closest name that there is.
[[noreturn]] void ThrowMissing(std::string_view name, const Engine::TypeInfo& ruleType,
                               const std::vector<std::string>& names);
std::string LocalisationKey(const Engine::TypeInfo& ruleType, std::string_view key);
std::string LocalisedText(const AbstractRules& rules, const Engine::TypeInfo& ruleType, const std::string& gameText,
                          const std::string& key);

using TextModels = std::vector<DialogueModel::TextFiles::LocalisedTextModel>;
DialogueModel::TextFiles::LocalisedTextModel TextsOf(const ILocaliseable& rule, const Engine::TypeInfo& ruleType);

/// The record as a TSub: with its derived types, or only when it is exactly one.
template <class TSub, class TData>
std::shared_ptr<TSub> As(const std::shared_ptr<TData>& rule, bool includeSubtypes) {
    const Engine::TypeInfo& type = Engine::Types().Of(typeid(*rule));
    if (!includeSubtypes && &type != &Engine::TypeOf<TSub>()) return nullptr;
    TSub* part = type.template Cast<TSub>(rule.get());
    return part ? std::shared_ptr<TSub>(rule, part) : nullptr;
}

}  // namespace RuleLookup

/// A collection of which there is one, asked by type and name: `FrameworkRules::Get<IGameEvent>("Utility/Tickle")`.
/// Names are exact. Records are shared: what a service holds stays when the collection is loaded again.
template <class TOwner>
class GameRules : public AbstractRules {
  public:
    static TOwner& Instance() { return OnlyOne<TOwner>(); }
    static bool IsInitialised() { return Instance().Initialised(); }

    /// In the order of the file, as all lists here.
    template <class TData>
    static std::vector<std::shared_ptr<TData>> Get() {
        return Rules<TData>().GetValues();
    }
    /// None without a record of that name; with `defaults` the default rule instead.
    template <class TData>
    static std::shared_ptr<TData> Get(std::string_view name, bool defaults = false) {
        std::shared_ptr<TData> rule = Rules<TData>().Get(name);
        return rule || !defaults ? rule : GetDefaultRule<TData>();
    }
    /// For callers that cannot go on without it: never none. A missing one throws, which is logged and ends only the
    /// call that needed it.
    template <class TData>
    static std::shared_ptr<TData> Require(std::string_view name) {
        if (std::shared_ptr<TData> rule = Get<TData>(name)) return rule;
        RuleLookup::ThrowMissing(name, Engine::TypeOf<TData>(), GetKeys<TData>());
    }
    template <class TData, class TDataSubType>
    static std::vector<std::shared_ptr<TDataSubType>> GetAs(bool includeSubtypes) {
        return Rules<TData>().template GetValuesAs<TDataSubType>(includeSubtypes);
    }
    /// A record of another type is reported.
    template <class TData, class TDataSubType>
    static std::shared_ptr<TDataSubType> GetAs(std::string_view name, bool includeSubtypes) {
        return Contains<TData>(name) ? CastNamed<TDataSubType>(name, Get<TData>(name), includeSubtypes) : nullptr;
    }
    /// Missing names are reported and left out.
    template <class TData>
    static std::vector<std::shared_ptr<TData>> GetMany(std::span<const std::string> names) {
        std::vector<std::shared_ptr<TData>> found;
        for (const std::string& name : names) {
            if (std::shared_ptr<TData> rule = Get<TData>(name)) found.push_back(std::move(rule));
            else RuleLookup::ReportMissing(name, Engine::TypeOf<TData>());
        }
        return found;
    }
    /// Only records of another type are reported.
    template <class TData, class TDataSubType>
    static std::vector<std::shared_ptr<TDataSubType>> GetManyAs(std::span<const std::string> names,
                                                                bool includeSubtypes) {
        std::vector<std::shared_ptr<TDataSubType>> found;
        for (const std::string& name : names)
            if (std::shared_ptr<TData> rule = Get<TData>(name))
                if (auto part = CastNamed<TDataSubType>(name, rule, includeSubtypes)) found.push_back(std::move(part));
        return found;
    }

    template <class TData>
    static bool Contains(std::string_view name) {
        return RuleLookup::IsName(name) && Rules<TData>().Contains(name);
    }
    /// Whether it holds that very record.
    template <class TData>
    static bool Contains(const std::shared_ptr<TData>& rule) {
        return RuleLookup::IsRule(rule.get()) && Rules<TData>().Peek(rule->Name()) == rule.get();
    }
    template <class TData>
    static const std::vector<std::string>& GetKeys() {
        return Rules<TData>().GetNames();
    }
    template <class TData>
    static const std::vector<std::string>& GetSortedKeys() {
        return Rules<TData>().GetSortedKeys();
    }
    template <class TData>
    static std::vector<std::shared_ptr<TData>> GetValues() {
        return Get<TData>();
    }
    /// The one named "Default", else the first.
    template <class TData>
    static std::shared_ptr<TData> GetDefaultRule() {
        return Rules<TData>().DefaultRule();
    }
    /// Empty without any rule.
    template <class TData>
    static std::string GetDefaultKey() {
        std::shared_ptr<TData> rule = GetDefaultRule<TData>();
        return rule ? rule->Name() : std::string();
    }
    /// None when the type is not loaded.
    static Storage::StorageDictionary<>* LoadCached(const Engine::TypeInfo& ruleType) {
        return Instance().LoadRulesFromCache(ruleType);
    }

    /// "GameItemRules_AppleActionButtonText": under this key the languages hold a rule's text.
    template <class TRule>
    static std::string GetLocalisationRuleKey(const std::string& rulename, std::string_view localisationname = {}) {
        return RuleLookup::LocalisationKey(Engine::TypeOf<TRule>(), rulename + std::string(localisationname));
    }
    /// The rule's text in the player's language.
    template <class TRule>
    static std::string GetLocalisedGameText(const std::string& gameText, const std::string& rulename,
                                            std::string_view localisationname) {
        return RuleLookup::LocalisedText(Instance(), Engine::TypeOf<TRule>(), gameText,
                                         GetLocalisationRuleKey<TRule>(rulename, localisationname));
    }
    static const std::string& GetLocalisationRuleKey(const LocaliseableText& text) { return text.Key; }
    /// For translators: the texts of all shipped rules of a type, under their keys. It drops all loaded rules.
    template <class TRule>
    static void LocaliseRule(RuleLookup::TextModels& models) {
        Instance().Clear();
        models.clear();
        for (const std::shared_ptr<TRule>& rule : Get<TRule>())
            models.push_back(RuleLookup::TextsOf(*rule, Engine::TypeOf<TRule>()));
    }
    template <class TRule>
    static void AddRuleLocalisation(Engine::OrderedMap<const Engine::TypeInfo*, RuleLookup::TextModels>& byRuleType) {
        LocaliseRule<TRule>(byRuleType[&Engine::TypeOf<TRule>()]);
    }

  protected:
    using AbstractRules::AbstractRules;

  private:
    template <class TData>
    static Storage::StorageDictionary<TData>& Rules() {
        return Instance().template LoadDictionary<TData>();
    }
    template <class TDataSubType, class TData>
    static std::shared_ptr<TDataSubType> CastNamed(std::string_view name, const std::shared_ptr<TData>& rule,
                                                   bool includeSubtypes) {
        auto part = RuleLookup::As<TDataSubType>(rule, includeSubtypes);
        if (!part) RuleLookup::ReportWrongType(name, Engine::TypeOf<TDataSubType>());
        return part;
    }
};

}  // namespace Vantor
