#pragma once

#include <array>
#include <bit>
#include <cstring>
#include <utility>

#include "engine/types/reference_traits.h"
#include "engine/types/type_info.h"
#include "engine/types/value_traits.h"

namespace Engine {

/// As what an argument is kept for a call.
template <class A>
using StoredArgument =
    std::conditional_t<std::is_same_v<std::remove_cvref_t<A>, std::string_view>, std::string, std::remove_cvref_t<A>>;

template <class T>
constexpr Parameter ParameterOf() {
    if constexpr (std::is_default_constructible_v<T> && (
                                                            !requires { ValueTraits<T>::IsRecord; } ||
                                                            requires(TypeBuilder<T> & type) { T::Describe(type); }))
        return {&typeid(T), &ValueOpsOf<T>};
    return {&typeid(T), nullptr};
}
template <class... T>
inline constexpr std::array<Parameter, sizeof...(T)> ParametersOf = {ParameterOf<T>()...};

/// Member functions of all classes are called alike, so that one caller serves each signature.
template <class Result, class... A>
struct MethodCaller {
    class AnyObject {};

    static void Call(const NamedOperation& operation, void* object, void* const* arguments) {
        Result (AnyObject::*method)(A...);
        std::memcpy(&method, operation.Method, sizeof method);
        [&]<std::size_t... I>(std::index_sequence<I...>) {
            (static_cast<AnyObject*>(object)->*method)(
                static_cast<A>(*static_cast<StoredArgument<A>*>(arguments[I]))...);
        }
        (std::index_sequence_for<A...>());
    }
};

/// What a type's own `Describe` is given to tell what data may do with it:
///
///     template <class Type> static void Describe(Type& type) {
///         Base::Describe(type);
///         type.Field("_speed", &Panel::_speed).Operation("Enable", &Panel::Enable);
///     }
template <class T>
class TypeBuilder {
  public:
    explicit TypeBuilder(TypeInfo& info) : _info(info) {}

    template <class Member, class Owner>
    TypeBuilder& Field(std::string_view name, Member Owner::*member, FieldUse use = FieldUse::Stored) {
        static_assert(!std::is_function_v<Member>, "A field is a data member");
        Member T::*own = member;
        _info._fields.push_back({name, std::bit_cast<std::ptrdiff_t>(own), &ValueOpsOf<Member>, use});
        _info._requiredFields += use == FieldUse::Required;
        return *this;
    }

    /// The fields of a record inside this one, as if they were its own.
    template <class Member, class Owner>
    TypeBuilder& Fields(Member Owner::*member) {
        Member T::*own = member;
        TypeInfo inner(StaticTypeOf<Member>);
        DescribeType<Member>(inner);
        for (Engine::Field field : inner._fields) {
            field.Offset += std::bit_cast<std::ptrdiff_t>(own);
            _info._fields.push_back(field);
            _info._requiredFields += field.Use == FieldUse::Required;
        }
        return *this;
    }

    /// What data may call by name; one of several overloads is picked by `Operation<void(int)>(...)`.
    template <class Function, class Owner>
    TypeBuilder& Operation(std::string_view name, Function Owner::*method) {
        static_assert(std::is_function_v<Function>, "An operation is a member function");
        Function T::*own = method;
        NamedOperation operation = OperationOf(name, own);
        std::memcpy(operation.Method, &own, sizeof own);
        _info._operations.push_back(operation);
        return *this;
    }

    /// Says something about the type that `TypeInfo::Mark` reads; a derived type may say it anew.
    template <class Marker>
    TypeBuilder& Mark(Marker marker) {
        _info._marks.insert_or_assign(&typeid(Marker), std::make_shared<Marker>(std::move(marker)));
        return *this;
    }

  private:
    template <class Result, class... A>
    static NamedOperation OperationOf(std::string_view name, Result (T::*)(A...)) {
        return {name, ParametersOf<StoredArgument<A>...>, &MethodCaller<Result, A...>::Call, {}};
    }
    template <class Result, class... A>
    static NamedOperation OperationOf(std::string_view name, Result (T::*)(A...) const) {
        return {name, ParametersOf<StoredArgument<A>...>, &MethodCaller<Result, A...>::Call, {}};
    }

    TypeInfo& _info;
};

template <class T>
void DescribeType([[maybe_unused]] TypeInfo& info) {
    if constexpr (std::is_class_v<T>) {
        TypeBuilder<T> builder(info);
        if constexpr (Describable<T>) {
            T::Describe(builder);
            if (info.IsAbstract()) return;
            if constexpr (std::is_abstract_v<T>) return;
            else if constexpr (requires { T::template New<T>(); })
                info._createComponent = []() -> Component* { return T::template New<T>(); };
            else if constexpr (std::is_default_constructible_v<T>)
                info._create = []() -> std::shared_ptr<void> { return std::make_shared<T>(); };
        }
    }
}

}  // namespace Engine
