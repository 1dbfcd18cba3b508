#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <vector>

namespace Engine {

class TypeInfo;

/// What the compiler knows of a type; its address names the type.
struct StaticType {
    std::string_view Signature;
    const std::type_info* Rtti;
    /// Throws a null T*, which a handler for every public base and role of T catches.
    void (*ThrowPointer)();
    bool (*Catches)(void (*throwPointer)());
    void (*Describe)(TypeInfo&);
};

template <class T>
struct StaticTypeMaker {
    static constexpr std::string_view Signature() { return __PRETTY_FUNCTION__; }
    static void ThrowPointer() {
        if constexpr (std::is_class_v<T>) throw static_cast<T*>(nullptr);
    }
    static bool Catches(void (*throwPointer)()) {
        if constexpr (std::is_class_v<T>) {
            try {
                throwPointer();
            } catch (T*) {
                return true;
            } catch (...) {
            }
        }
        return false;
    }
    static void Describe(TypeInfo& info);
};

template <class T>
inline constexpr StaticType StaticTypeOf = {StaticTypeMaker<T>::Signature(), &typeid(T),
                                            &StaticTypeMaker<T>::ThrowPointer, &StaticTypeMaker<T>::Catches,
                                            &StaticTypeMaker<T>::Describe};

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

  private:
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
    std::string _name;
    // A dynamic_cast costs hundreds of nanoseconds on a class with many roles: its answers are kept, an open hash
    // table.
    mutable std::vector<Offset> _offsets = std::vector<Offset>(8);
    mutable std::size_t _offsetCount = 0;
    mutable std::unordered_map<const TypeInfo*, bool> _isA;
};

/// All descriptions of one run.
class TypeTable {
  public:
    /// Described on first use.
    const TypeInfo& Of(const StaticType& type) {
        auto found = _byStatic.find(&type);
        return found != _byStatic.end() ? *found->second : Add(type);
    }
    /// The description of the class that an object really has.
    const TypeInfo& Of(const std::type_info& rtti);

  private:
    const TypeInfo& Add(const StaticType& type);

    std::unordered_map<const StaticType*, std::unique_ptr<TypeInfo>> _byStatic;
    std::unordered_map<const std::type_info*, const TypeInfo*> _byRtti;
    std::vector<std::unique_ptr<TypeInfo>> _undescribed;
};

}  // namespace Engine
