#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/callback.h"
#include "engine/core/type_of.h"
#include "framework/rules/properties/property_value.h"
#include "framework/rules/records/data_model.h"
#include "framework/rules/records/storage.h"

namespace Vantor {

enum class ConditionalOperator { None, Equal, Unequal, LessThan, LessThanOrEqual, MoreThan, MoreThanOrEqual };

enum class PropertyAccess {
    Write,
    /// Changes need force.
    Read,
    Internal
};

class GameProperty;
class GamePropertyCondition;

/// The observers of a property, called with it in the order of their registration.
using PropertyChangedEvent = Engine::CallbackList<void(GameProperty&)>;
using PropertyObserver = PropertyChangedEvent::Entry;
using PropertyMonitor = Engine::Callback<bool(GameProperty&)>;

/// A place for a value, which a property does not keep alive.
using PropertyLink = std::weak_ptr<PropertyValue>;

/// What can be read of a game property.
class IGameProperty : public virtual Storage::IStorage, public virtual Storage::INicelyNamed {
  public:
    virtual const PropertyValue& Value() const = 0;
    /// None until it is set up.
    virtual const Engine::TypeInfo* Type() const = 0;
    virtual bool IsSet() const = 0;
    /// With `willError` an unset one is reported.
    virtual bool IsSet(bool willError) const = 0;
    /// Whether both are set up and hold the same type, which is reported otherwise.
    virtual bool IsComparable(const IGameProperty& other) const = 0;
};

/// A named value of the story: a number, a text, a truth value or the member of an enumeration. Its type is fixed when
/// it is set up. Changes call the observers before they return. Refused changes are reported and give false.
class GameProperty : public virtual IGameProperty, public std::enable_shared_from_this<GameProperty> {
  public:
    /// Empty: for records that are read, which `Process` sets up.
    GameProperty() = default;
    /// Of the value's own type; an absent value is an empty text.
    explicit GameProperty(std::string name, PropertyValue value = {}, PropertyAccess access = PropertyAccess::Write);

    /// Sets it up from data, which drops all observers. `propertyType`, an alias, tells the type; without it a text is
    /// given the one that it looks like.
    virtual void Initialise(std::string name, PropertyValue value, std::string_view propertyType = {},
                            std::string_view niceName = {});

    const std::string& Name() const override { return _name; }
    void Name(std::string name) override { _name = std::move(name); }
    const std::string& NiceName() const override { return _niceName; }
    void NiceName(std::string name) override { _niceName = std::move(name); }
    const PropertyValue& Value() const override { return _value; }
    const Engine::TypeInfo* Type() const override { return _type; }
    /// What rule files call the type.
    const std::string& TypeAliasName() const { return _typeAliasName; }
    PropertyAccess Access() const { return _access; }
    void Access(PropertyAccess access) { _access = access; }

    bool IsSet() const override { return _type != nullptr; }
    bool IsSet(bool willError) const override;
    bool IsComparable(const IGameProperty& other) const override;

    void PreProcess() override { Process(); }
    void Process() override { Initialise(_name, _value, _typeAliasName, _niceName); }
    void PostProcess() override {}

    /// T is `int`, `float`, `bool`, `std::string` or an enumeration, whose members are also read from texts. There is
    /// no conversion between the others: it is reported, and gives the zero of T.
    template <class T>
    T Get() const {
        T value{};
        Get(value);
        return value;
    }
    template <class T>
    bool Get(T& value) const;
    template <class T>
    bool HasValue(T value) const {
        return PropertyValue(Get<T>()) == PropertyValue(value);
    }

    /// An enumeration also takes its members' names and numbers; it throws for a text that is no member.
    bool Set(const PropertyValue& value, bool force = false);
    /// Takes over value and nice name of a property of the same type.
    virtual bool Set(const GameProperty& other, bool force = false);
    /// Adds up numbers, a float within 0 to 1, and appends texts.
    bool Add(const PropertyValue& value, bool force = false);
    bool Add(const GameProperty& other);
    /// Turns a truth value round, and notifies in any case.
    bool Toggle(bool force = false);
    bool CanSet(bool force, bool willError) const;
    bool CanSetValue(const PropertyValue& value) const;

    /// Lists the observer once, last.
    void Register(const PropertyObserver& observer) { _onValueChanged.Renew(observer); }
    void Deregister(const PropertyObserver& observer) { _onValueChanged.Remove(observer); }
    void DeregisterAll() { _onValueChanged.Clear(); }
    /// Called before the observers. What it gives does not matter.
    void AddMonitor(PropertyMonitor monitor) { _monitors.Add(std::move(monitor)); }
    /// Gives the place the present value, and lists it; later changes do not reach it.
    bool Link(const PropertyLink& weakReference);
    const std::vector<PropertyLink>& LinkedReferences() const { return _linkedRefs; }
    /// Notifies without a change. False when an observer failed.
    bool PulseListeners() { return RaiseValueChanged(); }

    /// Whether the condition names this property and its value passes.
    bool Evaluate(const GamePropertyCondition* condition) const;
    bool Evaluate(const GamePropertyCondition& condition) const { return Evaluate(&condition); }
    bool Evaluate(ConditionalOperator op, const PropertyValue& other) const;
    /// With a value that is no text; blanks around the operator do not count.
    template <class T>
        requires(!std::convertible_to<const T&, std::string_view>)
    bool Evaluate(std::string_view op, const T& other) const {
        return EvaluateWritten(op, other);
    }
    /// As scripts write it: "==", "3".
    bool Evaluate(std::string_view op, std::string_view value) const;

    /// Whether the text reads as a value of the property's type.
    bool ParseValueToPresetType(std::string_view text) const;

    virtual std::string ToString() const;

    template <class T>
    static constexpr bool IsValidPropertyType() {
        return std::is_enum_v<T> || std::is_same_v<T, std::int32_t> || std::is_same_v<T, float> ||
               std::is_same_v<T, bool> || std::is_same_v<T, std::string>;
    }
    /// "DefaultInt", which holds 0, and so on. None, and reported, for a type that no property holds.
    template <class T>
    static std::shared_ptr<GameProperty> GetDefaultValue() {
        if constexpr (IsValidPropertyType<T>()) return DefaultOf(Engine::Described<T>());
        else return DefaultOf(Engine::TypeOf<T>());
    }

    template <class Type>
    static void Describe(Type& type) {
        type.Mark(Model::DataModelAttribute{1, Model::DataModelMode::Save})
            .Field("Name", &GameProperty::_name, Engine::FieldUse::Required)
            .Field("Value", &GameProperty::_value)
            .Field("NiceName", &GameProperty::_niceName)
            .Field("Type", &GameProperty::_typeAliasName)
            .Field("Access", &GameProperty::_access);
    }

  protected:
    bool RaiseValueChanged();

  private:
    static std::shared_ptr<GameProperty> DefaultOf(const Engine::TypeInfo& type);
    void SetupInternal(std::string name, PropertyValue value, std::string_view niceName);
    PropertyValue Converted(const PropertyValue& value, const Engine::TypeInfo& type) const;
    PropertyValue Inferred(const PropertyValue& value) const;
    bool UpdateInternal(PropertyValue value);
    bool EvaluateWritten(std::string_view op, const PropertyValue& other) const;
    bool EvaluateValue(ConditionalOperator op, std::string_view opName, const PropertyValue& other) const;
    bool GetMember(const Engine::TypeInfo& type, std::int32_t& number) const;
    bool ReportUnreadable(const Engine::TypeInfo& type) const;

    std::string _name;
    PropertyValue _value;
    const Engine::TypeInfo* _type = nullptr;
    std::string _niceName;
    std::string _typeAliasName;
    PropertyAccess _access = PropertyAccess::Write;
    PropertyChangedEvent _onValueChanged;
    Engine::CallbackList<bool(GameProperty&)> _monitors;
    std::vector<PropertyLink> _linkedRefs;
};

template <class T>
bool GameProperty::Get(T& value) const {
    if constexpr (std::is_enum_v<T>) {
        std::int32_t number = 0;
        bool found = GetMember(Engine::Described<T>(), number);
        value = static_cast<T>(number);
        return found;
    } else {
        const T* held = _type ? _value.As<T>() : nullptr;
        if (!held) return ReportUnreadable(Engine::Described<T>());
        value = *held;
        return true;
    }
}

}  // namespace Vantor
