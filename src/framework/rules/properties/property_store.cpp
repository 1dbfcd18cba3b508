/*
 * Keeps properties by name: loads them, completes a saved set with those that only the shipped
 * rules have, and passes reads, writes and observers on to the property concerned. Writing to a
 * name that is not listed creates the property, while reading, linking and monitoring need an
 * existing one. Values change through the methods of `GameProperty`, so its access rules and
 * notifications apply; a newly listed property goes through neither. `LoadKinds` has to finish its
 * steps in order, as `PostProcess` is meant to see the shipped additions too.
 */
#include "framework/rules/properties/property_store.h"

#include <algorithm>

#include "engine/resources/resources.h"
#include "engine/types/json_document.h"
#include "framework/core/log.h"
#include "framework/rules/records/rule_kinds.h"

namespace Vantor {
namespace {

/// Looks only at the names in that rule file. False for one that is missing or broken: reading its rules reports that.
bool HasAllNamesOf(const std::string& path, const Storage::StorageDictionary<>& rules) {
    // A false answer only costs a full read of the shipped rules in `AddShipped`, so every
    // doubtful case gives false.
    const auto file = Engine::RunState<Engine::Resources>().Find(path, {".json"});
    if (!file) return false;
    try {
        const Engine::JsonDocument document(file->Read(), path);
        for (auto [name, rule] : document.Root().Members())
            if (!rules.Contains(name)) return false;
        // A root that is no object cannot list rules, so having found no missing name in it proves
        // nothing.
        return document.Root().IsObject();
    } catch (const std::exception&) {
        return false;
    }
}

}  // namespace

PropertyStore::PropertyStore() : AbstractRules(RuleKinds<GameProperty>()) {}

// The result tells about the load itself; what `AddShipped` finds does not alter it.
bool PropertyStore::LoadKinds(const Sodal::RuleDatasetDefinition& dataset) {
    const Engine::TypeInfo& type = Engine::TypeOf<GameProperty>();
    _newerThanSave.clear();
    bool isLoaded = LoadFrom(type, dataset);
    // Rules loaded from the resources are the shipped ones already, so only another location, such
    // as a save, needs completing.
    const Sodal::RuleDefinition* definition = dataset.Find(type);
    if (definition && definition->Location != Storage::StorageLocationType::Resource) AddShipped();
    PostProcess();
    return isLoaded;
}

// The save wins wherever both know a name. With A and B saved and A, B and C shipped, only C is
// added, and A and B keep their saved values. The names that were added are remembered in
// `_newerThanSave`, which each load clears first.
void PropertyStore::AddShipped() {
    const Engine::TypeInfo& type = Engine::TypeOf<GameProperty>();
    Storage::StorageDictionary<GameProperty>& saved = Properties();
    // Spares building every shipped property when the save lacks none of them.
    if (HasAllNamesOf(GetFullRulePath(type, ""), saved)) return;
    Storage::StorageDictionary<GameProperty> shipped(type);
    Read(shipped, {});
    // The shipped set is processed on its own before it is merged, since `LoadKinds` runs only
    // `PostProcess` afterwards.
    shipped.Process();
    for (const std::shared_ptr<GameProperty>& property : shipped.GetValues()) {
        if (saved.Contains(property->Name())) continue;
        saved.Add(property->Name(), property);
        _newerThanSave.insert(property->Name());
    }
}

void PropertyStore::ReportResourceSave(const Engine::TypeInfo&) const {
    Log::Error("Rules", "Will not save rules to the resources file at runtime.");
}

bool PropertyStore::IsName(std::string_view name, std::string_view problem) {
    Log::ErrorIf("Property", name.empty(), problem);
    return !name.empty();
}

// The flag covers only the check for an empty name. Callers in this file test the result for null
// before they use it.
std::shared_ptr<GameProperty> PropertyStore::GetGameProperty(std::string_view name, bool errorIfMissing) {
    if (errorIfMissing && !IsName(name, ForReading)) return nullptr;
    return Properties().Get(name);
}

// The first value fixes the type: a name first written with 3 becomes an integer property. An
// empty name is reported with the caller's text and gives null.
std::shared_ptr<GameProperty> PropertyStore::Create(std::string_view name, PropertyValue value,
                                                    std::string_view problem) {
    if (!IsName(name, problem)) return nullptr;
    auto property = std::make_shared<GameProperty>(std::string(name), std::move(value));
    Properties().Add(property->Name(), property);
    return property;
}

// `force` matters only for a property that exists, since creating one overrides nothing.
void PropertyStore::SetValue(std::string_view name, const PropertyValue& value, bool force) {
    if (std::shared_ptr<GameProperty> property = Properties().Get(name)) property->Set(value, force);
    else Create(name, value, ForWriting);
}

// The nice name is given only to a new property; an existing one keeps its own.
void PropertyStore::SetValue(std::string_view name, std::string niceName, const PropertyValue& value, bool force) {
    if (std::shared_ptr<GameProperty> property = Properties().Get(name)) property->Set(value, force);
    else if ((property = Create(name, value, ForWriting))) property->NiceName(std::move(niceName));
}

// `other` must not be null. For a name that is not yet listed the object itself is handed over,
// not a copy made here, so its access and observers come with it.
void PropertyStore::SetValue(const std::shared_ptr<GameProperty>& other, bool force) {
    if (!IsName(other->Name(), ForWriting)) return;
    if (std::shared_ptr<GameProperty> property = Properties().Get(other->Name())) property->Set(*other, force);
    else if (other->IsSet(true)) Properties().Add(other->Name(), other);
    else Log::Error("Property", "Other property is not set: " + other->ToString());
}

// A missing property counts as having nothing yet: adding 5 creates it with 5.
void PropertyStore::AddValue(std::string_view name, const PropertyValue& value, bool force) {
    if (std::shared_ptr<GameProperty> property = Properties().Get(name)) property->Add(value, force);
    else Create(name, value, ForWriting);
}

// Passes on the bare value, because the overload of `Add` for a whole property takes no `force`.
void PropertyStore::AddValue(const std::shared_ptr<GameProperty>& other, bool force) {
    if (!IsName(other->Name(), ForWriting)) return;
    if (std::shared_ptr<GameProperty> property = Properties().Get(other->Name())) property->Add(other->Value(), force);
    else if (other->IsSet(true)) Properties().Add(other->Name(), other);
}

// A missing property is created as true, as if it had been false and was turned round.
void PropertyStore::ToggleValue(std::string_view name, bool force) {
    if (std::shared_ptr<GameProperty> property = Properties().Get(name))
        Log::ErrorIf("Property", !property->Toggle(force), "Unexpected error while toggling property");
    else Create(name, true, "Could not toggle property because the name was null");
}

// Only tests whether the text fits the type and writes nothing; the property is returned so that
// the caller can go on with it.
std::shared_ptr<GameProperty> PropertyStore::ParseValue(std::string_view name, std::string_view text) {
    std::shared_ptr<GameProperty> property = GetGameProperty(name, true);
    return property && property->ParseValueToPresetType(text) ? property : nullptr;
}

// A null condition is passed on, and `Evaluate` reports it.
bool PropertyStore::EvaluateCondition(std::string_view name, const GamePropertyCondition* condition) {
    std::shared_ptr<GameProperty> property = GetGameProperty(name, true);
    return property && property->Evaluate(condition);
}

// Without such a property the monitor is dropped, not kept for a later one of that name.
void PropertyStore::AddPropertyMonitor(std::string_view name, PropertyMonitor monitor) {
    if (std::shared_ptr<GameProperty> property = GetGameProperty(name, true)) property->AddMonitor(std::move(monitor));
}

bool PropertyStore::Link(std::string_view name, const PropertyLink& weakReference) {
    std::shared_ptr<GameProperty> property = GetGameProperty(name, true);
    return property && property->Link(weakReference);
}

// A failure in one property's observers is logged and does not keep the rest from being notified.
void PropertyStore::PulseAll() {
    for (const std::shared_ptr<GameProperty>& property : Properties().GetValues())
        if (!property->PulseListeners())
            Log::Error("Properties", "Caught error when pulsing property '" + property->Name() +
                                         "' changed listeners, skipping onto the next property: see the line above");
}

// Removes the observers only; monitors and linked places stay.
void PropertyStore::DeregisterAll() {
    for (const std::shared_ptr<GameProperty>& property : Properties().GetValues()) property->DeregisterAll();
}

}  // namespace Vantor
