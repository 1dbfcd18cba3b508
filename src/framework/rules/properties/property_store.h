#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/runtime.h"
#include "framework/rules/collections/abstract_rules.h"
#include "framework/rules/properties/game_property.h"

namespace Vantor {

/// Game properties by name, case counts. Whoever reads or writes one that does not exist creates it; observing or
/// testing does not.
class PropertyStore : public AbstractRules {
  public:
    /// None without one of that name.
    std::shared_ptr<GameProperty> operator[](std::string_view name) { return GetGameProperty(name, true); }
    /// An empty name is reported if `errorIfMissing`.
    std::shared_ptr<GameProperty> GetGameProperty(std::string_view name, bool errorIfMissing);
    const std::vector<std::string>& Keys() { return Properties().GetNames(); }

    template <class T>
    T GetValue(std::string_view name, const T& defaultValue) {
        if (const GameProperty* property = Properties().Peek(name)) return property->Get<T>();
        std::shared_ptr<GameProperty> created = Create(name, PropertyValue(defaultValue), ForReading);
        return created ? created->Get<T>() : T{};
    }
    /// Without a default nothing is created.
    template <class T>
    T GetValue(std::string_view name) {
        std::shared_ptr<GameProperty> property = GetGameProperty(name, true);
        return property ? property->Get<T>() : T{};
    }
    void SetValue(std::string_view name, const PropertyValue& value, bool force);
    /// Only a property that is created takes the nice name.
    void SetValue(std::string_view name, std::string niceName, const PropertyValue& value, bool force);
    /// Gives the value to the property of the same name; where there is none, `other` itself becomes it.
    void SetValue(const std::shared_ptr<GameProperty>& other, bool force);
    void AddValue(std::string_view name, const PropertyValue& value, bool force);
    void AddValue(const std::shared_ptr<GameProperty>& other, bool force);
    void ToggleValue(std::string_view name, bool force);
    /// The property, when the text reads as a value of its type. It keeps its own.
    std::shared_ptr<GameProperty> ParseValue(std::string_view name, std::string_view text);
    bool EvaluateCondition(std::string_view name, const GamePropertyCondition* condition);

    void AddPropertyMonitor(std::string_view name, PropertyMonitor monitor);
    /// False without such a property.
    bool Link(std::string_view name, const PropertyLink& weakReference);
    /// Whether the save that was loaded last did not know this property: it has the shipped value.
    bool IsNewerThanSave(std::string_view name) const { return _newerThanSave.contains(name); }
    /// Notifies all observers of all properties without a change.
    void PulseAll();
    void DeregisterAll();
    void LogMissingPropertyError(std::string_view ruleName, bool errorOnce) {
        LogMissingRuleError(Engine::TypeOf<GameProperty>(), ruleName, errorOnce);
    }

  protected:
    PropertyStore();

    /// From a save, properties that are newer than it come from the shipped ones.
    bool LoadKinds(const Sodal::RuleDatasetDefinition& dataset) override;
    /// That the definition is missing was said already.
    void ReportNoDataset() const override {}
    void ReportResourceSave(const Engine::TypeInfo& ruleType) const override;
    /// False, and reported, for an empty name.
    static bool IsName(std::string_view name, std::string_view problem);
    Storage::StorageDictionary<GameProperty>& Properties() { return LoadDictionary<GameProperty>(); }

  private:
    static constexpr std::string_view ForReading = "Could not get property because the name was null";
    static constexpr std::string_view ForWriting = "Could not set property because the name was null";

    /// None for an empty name, which is the `problem` to report.
    std::shared_ptr<GameProperty> Create(std::string_view name, PropertyValue value, std::string_view problem);
    void AddShipped();

    std::set<std::string, std::less<>> _newerThanSave;
};

/// The one store of a kind: `GlobalProperties::Get("Day", 1)`.
template <class TPropertyManager>
class AbstractGameProperties : public PropertyStore {
  public:
    static TPropertyManager& Instance() { return OnlyOne<TPropertyManager>(); }
    static bool IsInitialised() { return Instance().Initialised(); }

    template <class T>
    static T Get(std::string_view name, const T& defaultValue) {
        return Instance().template GetValue<T>(name, defaultValue);
    }
    template <class T>
    static T Get(std::string_view name) {
        return Instance().template GetValue<T>(name);
    }
    static bool TryGetGameProperty(std::string_view name, std::shared_ptr<GameProperty>& property,
                                   bool errorIfMissing = false) {
        property = Instance().GetGameProperty(name, errorIfMissing);
        return property != nullptr;
    }
    static bool Contains(std::string_view name) {
        return IsName(name, "Property was invalid, name was null") && Instance().Properties().Contains(name);
    }
    /// Whether it holds this very property.
    static bool Contains(const GameProperty& property) {
        return Instance().Properties().Peek(property.Name()) == &property;
    }
    static bool Has(std::string_view name) {
        return IsName(name, "Property name was null") && Instance().Properties().Contains(name);
    }
    /// As of the first call: properties created later are not listed.
    static const std::vector<std::string>& GetKeys() { return Instance().Keys(); }

    static void Set(std::string_view name, const PropertyValue& value, bool force = false) {
        Instance().SetValue(name, value, force);
    }
    static void Set(std::string_view name, std::string niceName, const PropertyValue& value, bool force) {
        Instance().SetValue(name, std::move(niceName), value, force);
    }
    static void Set(const std::shared_ptr<GameProperty>& other, bool force = false) {
        Instance().SetValue(other, force);
    }
    static void Add(std::string_view name, const PropertyValue& value, bool force = false) {
        Instance().AddValue(name, value, force);
    }
    static void Add(const std::shared_ptr<GameProperty>& other, bool force = false) {
        Instance().AddValue(other, force);
    }
    static void Toggle(std::string_view name, bool force = false) { Instance().ToggleValue(name, force); }

    static std::shared_ptr<GameProperty> Parse(std::string_view name, std::string_view text) {
        return Instance().ParseValue(name, text);
    }
    static bool Evaluate(std::string_view name, const GamePropertyCondition* condition) {
        return Instance().EvaluateCondition(name, condition);
    }

    /// Nothing happens for a property that does not exist yet.
    static void Register(std::string_view name, const PropertyObserver& observer) {
        if (auto property = Instance()[name]) property->Register(observer);
    }
    static void Deregister(std::string_view name, const PropertyObserver& observer) {
        if (auto property = Instance()[name]) property->Deregister(observer);
    }
    static void PulseAllListeners() { Instance().PulseAll(); }
};

}  // namespace Vantor
