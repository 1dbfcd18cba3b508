#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/types/enumerators.h"

namespace Engine {

class Component;
class CopiedObjects;
class TypeInfo;
struct ValueOps;

/// What the compiler knows of a type; its address names the type.
struct StaticType {
    std::string_view Signature;
    /// Given beside the type by `TypeName(std::type_identity<T>)`, for names that C++ cannot hold; else empty.
    std::string_view GivenName;
    const std::type_info* Rtti;
    /// Throws `object` as a T*, which a handler for every public base and role of T catches.
    void (*Throw)(void* object);
    /// Whether what `thrower` throws is a T; `object` then is its T part.
    bool (*Catch)(void (*thrower)(void*), void*& object);
    bool IsAbstract;
    bool IsEnumeration;
};

template <class T>
struct StaticTypeMaker {
    static constexpr std::string_view Signature() { return __PRETTY_FUNCTION__; }
    static constexpr std::string_view GivenName() {
        if constexpr (requires { TypeName(std::type_identity<T>()); }) return TypeName(std::type_identity<T>());
        return {};
    }
    static void Throw([[maybe_unused]] void* object) {
        if constexpr (std::is_class_v<T>) throw static_cast<T*>(object);
    }
    static bool Catch([[maybe_unused]] void (*thrower)(void*), [[maybe_unused]] void*& object) {
        if constexpr (std::is_class_v<T>) {
            try {
                thrower(object);
            } catch (T* part) {
                object = const_cast<std::remove_cv_t<T>*>(part);
                return true;
            } catch (...) {
            }
        }
        return false;
    }
};

template <class T>
inline constexpr StaticType StaticTypeOf = {
    StaticTypeMaker<T>::Signature(), StaticTypeMaker<T>::GivenName(), &typeid(T),       &StaticTypeMaker<T>::Throw,
    &StaticTypeMaker<T>::Catch,      std::is_abstract_v<T>,           std::is_enum_v<T>};

/// Puts what data may do with a type into its description; instantiated only where types are registered and where
/// data reaches them. Needs "engine/types/type_builder.h".
template <class T>
void DescribeType(TypeInfo& info);

/// How data treats a member.
enum class FieldUse : std::uint8_t {
    Stored,
    /// Always written; a record without it is refused.
    Required,
    /// Written with the record, passed over when it is read.
    WrittenOnly,
    /// Neither written nor read.
    NeverStored,
};

struct Field {
    std::string_view Name;
    /// From the start of the whole object.
    std::ptrdiff_t Offset;
    const ValueOps* Value;
    FieldUse Use;

    void* In(void* object) const { return static_cast<char*>(object) + Offset; }
    const void* In(const void* object) const { return static_cast<const char*>(object) + Offset; }
};

struct Parameter {
    const std::type_info* Type;
    /// None where only code can give such an argument.
    const ValueOps* Value;
};

/// A member function that data calls by name.
struct NamedOperation {
    std::string_view Name;
    std::span<const Parameter> Parameters;
    void (*Caller)(const NamedOperation& operation, void* object, void* const* arguments);
    /// The pointer to the member function.
    std::uintptr_t Method[2];

    /// `arguments` point to values of exactly the types that the parameters name.
    void Call(void* object, void* const* arguments) const { Caller(*this, object, arguments); }
};

/// The description of a type in the running application.
class TypeInfo {
  public:
    explicit TypeInfo(const StaticType& type);
    /// For an object whose class nobody described: it has a name, and plays its roles.
    explicit TypeInfo(const std::type_info& rtti);

    /// Qualified by its namespace: "Vantor.Events.GameEvent".
    const std::string& Name() const { return _name; }
    /// The last word of the name: "GameEvent".
    std::string_view ShortName() const;

    /// Whether this type is `other`, or derives from it or plays it as a role.
    bool Is(const TypeInfo& other) const;
    /// Named like one: "IGameEvent". Some have no operations, so the compiler cannot tell.
    bool IsRole() const;
    bool IsAbstract() const { return IsRole() || (_static && _static->IsAbstract); }
    bool IsEnumeration() const { return _static && _static->IsEnumeration; }
    bool IsTemplate() const { return _name.ends_with('>'); }

    /// In the order of the description, those of the bases first.
    std::span<const Field> Fields() const { return _fields; }
    std::span<const NamedOperation> Operations() const { return _operations; }
    const Field* FindField(std::string_view name) const;
    int RequiredFields() const { return _requiredFields; }
    /// Whether all stored fields hold zero.
    bool HoldsZero(const void* record) const;
    /// Gives `to` its own copy of all fields.
    void Copy(const CopiedObjects& copied, const void* from, void* to) const;

    /// What the type, or the nearest base that says so, is marked with; none without such a mark.
    template <class Marker>
    const Marker* Mark() const {
        auto found = _marks.find(&typeid(Marker));
        return found != _marks.end() ? static_cast<const Marker*>(found->second.get()) : nullptr;
    }

    /// A component that no scene object has yet; none where the type is abstract, or no component, and where
    /// its constructor throws, which is logged.
    Component* CreateComponent() const;
    bool CanCreate() const { return _create != nullptr; }
    /// A fresh record; none where the type is abstract, or no record.
    std::shared_ptr<void> Create() const { return _create ? _create() : nullptr; }
    /// A record that nobody changes, to compare with.
    const void* Fresh() const;

    /// The members of an enumeration, by their numbers without sign.
    std::span<const Enumerator> Enumerators() const { return _enumerators; }
    /// The member's name, "A, B" for combined flags, or the number where nothing fits.
    std::string EnumeratorName(std::int32_t number) const;
    /// A member by its exact name.
    std::optional<std::int32_t> FindEnumerator(std::string_view name) const;
    /// Names without regard to case, or numbers; several between commas are combined.
    std::optional<std::int32_t> ParseEnumerator(std::string_view text) const;

    /// The part of `object`, whose class is exactly this one, that is a To; none when it plays no To.
    template <class To, class From>
    To* Cast(From* object) const {
        char* whole = static_cast<char*>(dynamic_cast<void*>(object));
        const std::ptrdiff_t* known = KnownOffset(&StaticTypeOf<To>);
        if (!known) {
            To* part = dynamic_cast<To*>(object);
            known = KeepOffset(&StaticTypeOf<To>, part ? reinterpret_cast<char*>(part) - whole : None);
        }
        return *known == None ? nullptr : reinterpret_cast<To*>(whole + *known);
    }
    /// The same for a whole object of exactly this type that is known by its address only.
    void* Part(void* whole, const TypeInfo& to) const;

  private:
    template <class T>
    friend class TypeBuilder;
    template <class T>
    friend void DescribeType(TypeInfo& info);
    template <Enumeration E>
    friend void DescribeEnumeration(TypeInfo& info);
    friend class TypeTable;

    static constexpr std::ptrdiff_t None = PTRDIFF_MIN;
    struct Offset {
        const StaticType* To = nullptr;
        std::ptrdiff_t Value = 0;
    };

    static std::size_t Slot(const StaticType* to) { return reinterpret_cast<std::size_t>(to) / sizeof(StaticType); }
    const std::ptrdiff_t* KnownOffset(const StaticType* to) const {
        for (std::size_t i = Slot(to);; ++i) {
            const Offset& offset = _offsets[i & (_offsets.size() - 1)];
            if (offset.To == to) return &offset.Value;
            if (!offset.To) return nullptr;
        }
    }
    const std::ptrdiff_t* KeepOffset(const StaticType* to, std::ptrdiff_t value) const;

    const StaticType* _static = nullptr;
    const std::type_info* _rtti;
    bool _isDescribed = false;
    int _requiredFields = 0;
    std::string _name;
    std::vector<Field> _fields;
    std::vector<NamedOperation> _operations;
    std::vector<Enumerator> _enumerators;
    OrderedMap<const std::type_info*, std::shared_ptr<void>> _marks;
    std::shared_ptr<void> (*_create)() = nullptr;
    Component* (*_createComponent)() = nullptr;
    mutable std::shared_ptr<void> _fresh;
    // A dynamic_cast costs hundreds of nanoseconds on a class with many roles: its answers are kept, an open hash
    // table.
    mutable std::vector<Offset> _offsets = std::vector<Offset>(8);
    mutable std::size_t _offsetCount = 0;
    mutable OrderedMap<const TypeInfo*, bool> _isA;
};

template <Enumeration E>
void DescribeEnumeration(TypeInfo& info) {
    info._enumerators = ReadEnumerators(EnumeratorText<E>());
}

/// All descriptions of one run.
class TypeTable {
  public:
    using Describer = void (*)(TypeInfo&);

    /// With its name and roles at least, made on first use.
    const TypeInfo& Of(const StaticType& type) {
        auto found = _byStatic.find(&type);
        return found != _byStatic.end() ? *found->second : Add(type);
    }
    /// With all that data may do with it.
    const TypeInfo& Of(const StaticType& type, Describer describe) {
        const TypeInfo& info = Of(type);
        if (!info._isDescribed) Describe(info, describe);
        return info;
    }
    /// The description of the class that an object really has.
    const TypeInfo& Of(const std::type_info& rtti);

    /// From now on data can name the type. The order decides look-ups that several types fit.
    void Register(const StaticType& type, Describer describe);
    std::span<const TypeInfo* const> Registered() const { return _registered; }
    /// None where no registered type has this name.
    const TypeInfo* FindByFullName(std::string_view name) const { return Find(_byFullName, name); }
    const TypeInfo* FindByShortName(std::string_view name) const { return Find(_byShortName, name); }
    /// All registered types that are a `base`, without itself.
    std::vector<const TypeInfo*> DerivedFrom(const TypeInfo& base) const;

  private:
    using Names = OrderedMap<std::string_view, const TypeInfo*>;

    static const TypeInfo* Find(const Names& names, std::string_view name) {
        auto found = names.find(name);
        return found != names.end() ? found->second : nullptr;
    }
    const TypeInfo& Add(const StaticType& type);
    void Describe(const TypeInfo& info, Describer describe);

    OrderedMap<const StaticType*, std::unique_ptr<TypeInfo>> _byStatic;
    OrderedMap<const std::type_info*, const TypeInfo*> _byRtti;
    std::vector<std::unique_ptr<TypeInfo>> _undescribed;
    std::vector<const TypeInfo*> _registered;
    Names _byFullName;
    Names _byShortName;
};

/// The table of the running application.
TypeTable& Types();

template <class T>
constexpr TypeTable::Describer DescriberOf() {
    if constexpr (Enumeration<T>) return &DescribeEnumeration<T>;
    else return &DescribeType<T>;
}

/// With all that data may do with the type.
template <class T>
const TypeInfo& Described() {
    return Types().Of(StaticTypeOf<T>, DescriberOf<T>());
}

/// Registers types in this order; each folder has one function that does so for all of its own.
template <class... T>
void Register() {
    (Types().Register(StaticTypeOf<T>, DescriberOf<T>()), ...);
}

/// A member of an enumeration that is known only while the game runs.
struct EnumValue {
    const TypeInfo* Type = nullptr;
    std::int32_t Number = 0;

    friend bool operator==(EnumValue, EnumValue) = default;
};

template <Enumeration E>
std::string NameOf(E member) {
    return Described<E>().EnumeratorName(static_cast<std::int32_t>(member));
}

/// Names without regard to case, or numbers; several between commas are combined.
template <Enumeration E>
std::optional<E> ParseEnum(std::string_view text) {
    std::optional<std::int32_t> number = Described<E>().ParseEnumerator(text);
    return number ? std::optional(static_cast<E>(*number)) : std::nullopt;
}

}  // namespace Engine
