#pragma once

#include <array>

#include "engine/core/callback.h"
#include "engine/types/value_traits.h"

namespace Engine {

/// An object of the scene, or one of its components: "House/Table", "House/Table:Drawer".
template <class T>
struct ValueTraits<Ref<T>> {
    static bool Read(JsonReader& reader, JsonValue value, Ref<T>& to) {
        void* part = nullptr;
        InstanceId id = reader.ReadReference(value, StaticTypeOf<T>, part);
        to = Ref<T>(static_cast<T*>(part), id);
        // A list keeps its empty entries.
        return true;
    }
    static void Write(JsonWriter& writer, const Ref<T>&) { writer.Null(); }
    static bool IsZero(const Ref<T>& value) { return !value; }
    static void Copy(const CopiedObjects& copied, const Ref<T>& from, Ref<T>& to) {
        T* part = from.Get();
        InstanceId id = part ? from.Id() : 0;
        copied.Follow(part, id);
        to = Ref<T>(part, id);
    }
};

/// What a scene wires to an event: an operation of an object or component, with fixed arguments or the event's own.
struct WiredCall {
    Ref<Object> Target;
    void* Whole = nullptr;
    const NamedOperation* Operation = nullptr;
    /// None where the event's own arguments are passed on.
    std::vector<std::shared_ptr<void>> Fixed;

    void operator()(void* const* arguments) const;
    WiredCall CopyFor(const CopiedObjects& copied) const;
};

/// As a list of calls: {"Target": "Menu:Panel", "Call": "SetEnabled", "With": [true]}.
template <class R, class... A>
struct ValueTraits<CallbackList<R(A...)>> {
    using List = CallbackList<R(A...)>;

    struct Wired {
        WiredCall Call;
        R operator()(A... arguments) const {
            std::array<void*, sizeof...(A) + 1> addresses = {
                const_cast<void*>(static_cast<const void*>(std::addressof(arguments)))...};
            Call(addresses.data());
            return R();
        }
    };

    static bool Read(JsonReader& reader, JsonValue value, List& to) {
        if (!value.IsList()) return reader.Expect("a list of calls", value);
        to.ClearWired();
        static constexpr std::array<const std::type_info*, sizeof...(A)> Passed = {&typeid(std::remove_cvref_t<A>)...};
        for (JsonValue item : value.List()) {
            WiredCall call;
            if (reader.ReadCall(item, Passed, call)) Wire(to, std::move(call));
        }
        return true;
    }
    static void Write(JsonWriter& writer, const List&) { writer.Null(); }
    static bool IsZero(const List& value) { return value.WiredCount() == 0; }
    static void Copy(const CopiedObjects& copied, const List& from, List& to) {
        to.ClearWired();
        for (const Callback<R(A...)>& callback : from.Wired())
            if (const Wired* wired = callback.template Made<Wired>()) Wire(to, wired->Call.CopyFor(copied));
    }

  private:
    static void Wire(List& to, WiredCall call) {
        const Object* target = call.Target.Get();
        to.Wire(Callback<R(A...)>(CallbackOwner(target), Wired{std::move(call)}));
    }
};

}  // namespace Engine
