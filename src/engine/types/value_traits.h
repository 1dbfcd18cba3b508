/*
 * Defines, for each kind of value, how data reads it, writes it, tests it for zero and copies it.
 * The compiler picks a `ValueTraits` by type, and containers and pointers hand their contents on
 * to the traits of what they hold, so nested types work without further code. Classes without a
 * specialisation go through their `TypeInfo`, whose fields lead back here by way of `ValueOps`,
 * the same functions behind untyped addresses. Simple values are assigned only after a successful
 * read, while lists and maps are cleared first and then filled entry by entry.
 */
#pragma once

#include <algorithm>
#include <concepts>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/types/copied_objects.h"
#include "engine/types/json_reader.h"
#include "engine/types/json_writer.h"
#include "engine/types/type_info.h"

namespace Engine {

// Declarations are enough, since the traits below only refer to these types; the code that needs
// their members is in the source file.
struct Vector2;
struct Vector3;
struct Quaternion;
struct Color;
struct Rect;

template <class T>
class TypeBuilder;

/// Has a description that data goes by.
template <class T>
concept Describable = requires(TypeBuilder<T>& type) { T::Describe(type); };

/// Data may hold one, and a role stands for any that plays it; anything else behind a pointer is a resource.
template <class T>
concept Recorded = Describable<T> || std::is_abstract_v<T>;

/// What data does with values of one type. A type of its own format specialises it; any other class is a record that
/// goes by its description.
///
/// `Read` gives false after it told the reader why; the member then keeps its value. It is never asked about null,
/// which leaves a member as it is. `Copy`, for types that may hold references, gives a copied scene object its own
/// value; other types are assigned.
template <class T>
struct ValueTraits {
    // Specialisations lack this member. `ParameterOf` takes it as the sign that T also needs a
    // `Describe` before data can supply it as an argument.
    static constexpr bool IsRecord = true;

    static bool Read(JsonReader& reader, JsonValue value, T& to) {
        return reader.ReadRecord(value, Described<T>(), &to);
    }
    static void Write(JsonWriter& writer, const T& from) { writer.WriteRecord(Described<T>(), &from); }
    static bool IsZero(const T& value) { return Described<T>().HoldsZero(&value); }
    // Goes field by field through the description, so members that `Describe` doesn't name keep
    // what `to` had.
    static void Copy(const CopiedObjects& copied, const T& from, T& to) { Described<T>().Copy(copied, &from, &to); }
};

// The choice is made at compile time by whether the call to `Copy` is valid. A specialisation
// whose `Copy` has other parameters is therefore not reported but falls back to plain assignment.
template <class T>
void CopyValue(const CopiedObjects& copied, const T& from, T& to) {
    if constexpr (requires { ValueTraits<T>::Copy(copied, from, to); }) ValueTraits<T>::Copy(copied, from, to);
    else to = from;
}

// Bool is an integral type too; this full specialisation takes precedence over the one for
// integers, so the numbers 0 and 1 are not taken for truth values.
template <>
struct ValueTraits<bool> {
    static bool Read(JsonReader& reader, JsonValue value, bool& to) {
        if (!value.IsBool()) return reader.Expect("true or false", value);
        to = value.True();
        return true;
    }
    static void Write(JsonWriter& writer, bool from) { writer.Write(from); }
    static bool IsZero(bool value) { return !value; }
};

template <std::integral T>
struct ValueTraits<T> {
    static bool Read(JsonReader& reader, JsonValue value, T& to) {
        // The reader works with signed 64-bit numbers, so the upper limit is capped there: 255 for
        // an 8-bit unsigned type, but `INT64_MAX` rather than the type's own maximum for a 64-bit
        // unsigned one.
        constexpr auto Most = std::min<std::uintmax_t>(std::numeric_limits<T>::max(), INT64_MAX);
        std::int64_t number = 0;
        if (!reader.ReadInteger(value, std::numeric_limits<T>::min(), Most, number)) return false;
        to = static_cast<T>(number);
        return true;
    }
    static void Write(JsonWriter& writer, T from) { writer.Write(static_cast<std::int64_t>(from)); }
    static bool IsZero(T value) { return value == 0; }
};

template <std::floating_point T>
struct ValueTraits<T> {
    static bool Read(JsonReader& reader, JsonValue value, T& to) {
        double number = 0;
        if (!reader.ReadReal(value, number)) return false;
        to = static_cast<T>(number);
        return true;
    }
    static void Write(JsonWriter& writer, T from) { writer.Write(from); }
    static bool IsZero(T value) { return value == 0; }
};

template <>
struct ValueTraits<std::string> {
    static bool Read(JsonReader& reader, JsonValue value, std::string& to) {
        if (!value.IsText()) return reader.Expect("a text", value);
        to = value.Text();
        return true;
    }
    static void Write(JsonWriter& writer, const std::string& from) { writer.Write(std::string_view(from)); }
    static bool IsZero(const std::string& value) { return value.empty(); }
};

template <Enumeration E>
struct ValueTraits<E> {
    static bool Read(JsonReader& reader, JsonValue value, E& to) {
        // The reader knows enumerations only by description and number, hence the detour through
        // an integer.
        std::int32_t number = 0;
        if (!reader.ReadEnumerator(value, Described<E>(), number)) return false;
        to = static_cast<E>(number);
        return true;
    }
    // The name is a temporary string, which lives until the call to `Write` has returned.
    static void Write(JsonWriter& writer, E from) { writer.Write(std::string_view(NameOf(from))); }
    static bool IsZero(E value) { return static_cast<std::int32_t>(value) == 0; }
};

/// Kept as it is, for as long as its document.
template <>
struct ValueTraits<JsonValue> {
    static bool Read(JsonReader&, JsonValue value, JsonValue& to) {
        to = value;
        return true;
    }
    static void Write(JsonWriter& writer, JsonValue) { writer.Null(); }
    static bool IsZero(JsonValue value) { return !value; }
};

/// A type as a value: its full name.
template <>
struct ValueTraits<const TypeInfo*> {
    static bool Read(JsonReader& reader, JsonValue value, const TypeInfo*& to) {
        const TypeInfo* type = reader.ReadType(value);
        // An unknown type leaves the old pointer in place, as the contract of `Read` asks.
        if (type) to = type;
        return type != nullptr;
    }
    static void Write(JsonWriter& writer, const TypeInfo* from) {
        if (!from) return writer.Null();
        writer.Write(std::string_view(from->Name()));
    }
    static bool IsZero(const TypeInfo* value) { return !value; }
};

/// A few floats: a list of so many numbers.
template <class T>
struct FloatsTraits {
    static bool Read(JsonReader& reader, JsonValue value, T& to);
    static void Write(JsonWriter& writer, const T& from);
    static bool IsZero(const T& value);
};
template <>
struct ValueTraits<Vector2> : FloatsTraits<Vector2> {};
/// Without a third number z is 0.
template <>
struct ValueTraits<Vector3> : FloatsTraits<Vector3> {};
/// Also as three Euler angles in degrees. No rotation counts as zero.
template <>
struct ValueTraits<Quaternion> : FloatsTraits<Quaternion> {};
/// Opaque without a fourth number.
template <>
struct ValueTraits<Color> : FloatsTraits<Color> {};
template <>
struct ValueTraits<Rect> : FloatsTraits<Rect> {};

/// Reads an entry of a list or map; null makes a fresh one.
template <class T>
bool ReadEntry(JsonReader& reader, JsonValue value, T& to) {
    // `Read` must not see null, so it is handled here. The caller passes a newly made entry, which
    // then stays as it is: [1, null, 3] read as integers gives 1, 0, 3.
    return value.IsNull() || ValueTraits<T>::Read(reader, value, to);
}

template <class T>
struct ValueTraits<std::vector<T>> {
    static bool Read(JsonReader& reader, JsonValue value, std::vector<T>& to) {
        if (!value.IsList()) return reader.Expect("a list", value);
        // The new list replaces the old one rather than adding to it. This comes after the type
        // check, so a value that is no list leaves the member untouched.
        to.clear();
        to.reserve(value.List().Count());
        for (JsonValue item : value.List()) {
            T entry{};
            // An entry that can't be read is left out and the rest still counts, so the result may
            // be shorter than the list in the data and later entries move up.
            if (ReadEntry(reader, item, entry)) to.push_back(std::move(entry));
        }
        return true;
    }
    static void Write(JsonWriter& writer, const std::vector<T>& from) {
        writer.BeginList();
        for (const T& entry : from) ValueTraits<T>::Write(writer, entry);
        writer.EndList();
    }
    static bool IsZero(const std::vector<T>& value) { return value.empty(); }
    static void Copy(const CopiedObjects& copied, const std::vector<T>& from, std::vector<T>& to) {
        // `from` and `to` must be different lists, or the source would be emptied before it is
        // copied.
        to.clear();
        for (const T& entry : from) {
            T own{};
            // Entries are copied one at a time, not by assigning the whole list, so that
            // references inside them can be turned to the copied objects.
            CopyValue(copied, entry, own);
            to.push_back(std::move(own));
        }
    }
};

/// How keys of maps are written: as texts, whole numbers, names of members, or full names of types.
inline bool ReadKey(JsonReader&, JsonValue, std::string_view text, std::string& to) {
    to = text;
    return true;
}
// Here and in the other overloads `value` is the member that belongs to the key; it only tells the
// reader where to report a bad key.
bool ReadKey(JsonReader& reader, JsonValue value, std::string_view text, std::int32_t& to);
template <Enumeration E>
bool ReadKey(JsonReader& reader, JsonValue value, std::string_view text, E& to) {
    std::int32_t number = 0;
    if (!reader.FindEnumerator(value, text, Described<E>(), number)) return false;
    to = static_cast<E>(number);
    return true;
}
inline bool ReadKey(JsonReader& reader, JsonValue value, std::string_view text, const TypeInfo*& to) {
    // Unlike the other overloads this one overwrites `to` with null on failure, so callers must go
    // by the result.
    to = reader.FindType(value, text);
    return to != nullptr;
}
// Gives a view where the key or its type already holds the text, and a new string where it has to
// be made. Either lasts through the call to `Member` in which the map's `Write` uses it.
inline std::string_view KeyText(const std::string& key) { return key; }
inline std::string KeyText(std::int32_t key) { return std::to_string(key); }
template <Enumeration E>
std::string KeyText(E key) {
    return NameOf(key);
}
inline std::string_view KeyText(const TypeInfo* key) { return key->Name(); }

template <class Key, class T, class Hash, class Equal>
struct ValueTraits<OrderedMap<Key, T, Hash, Equal>> {
    using Map = OrderedMap<Key, T, Hash, Equal>;

    static bool Read(JsonReader& reader, JsonValue value, Map& to) {
        if (!value.IsObject()) return reader.Expect("an object", value);
        to.clear();
        for (auto [name, member] : value.Members()) {
            Key key{};
            T entry{};
            // A bad key skips its entry without reading it, and a bad entry drops its key. Where
            // two names give the same key, as with a repeated one, the later member wins.
            if (ReadKey(reader, member, name, key) && ReadEntry(reader, member, entry))
                to.insert_or_assign(std::move(key), std::move(entry));
        }
        return true;
    }
    static void Write(JsonWriter& writer, const Map& from) {
        writer.BeginObject();
        for (const auto& [key, entry] : from) {
            writer.Member(KeyText(key));
            ValueTraits<T>::Write(writer, entry);
        }
        writer.EndObject();
    }
    static bool IsZero(const Map& value) { return value.empty(); }
    static void Copy(const CopiedObjects& copied, const Map& from, Map& to) {
        to.clear();
        // Looking up the key in `to` makes a default entry, which `CopyValue` then fills. As with
        // lists, both maps must be different objects.
        for (const auto& [key, entry] : from) CopyValue(copied, entry, to[key]);
    }
};

template <class T>
struct ValueTraits<std::optional<T>> {
    static bool Read(JsonReader& reader, JsonValue value, std::optional<T>& to) {
        // Read aside first, so that a failure neither empties the optional nor leaves it half
        // filled.
        T there{};
        if (!ValueTraits<T>::Read(reader, value, there)) return false;
        to = std::move(there);
        return true;
    }
    static void Write(JsonWriter& writer, const std::optional<T>& from) {
        if (!from) return writer.Null();
        ValueTraits<T>::Write(writer, *from);
    }
    static bool IsZero(const std::optional<T>& value) { return !value; }
    static void Copy(const CopiedObjects& copied, const std::optional<T>& from, std::optional<T>& to) {
        to.reset();
        // `CopyValue` needs an existing target, so an empty value is made in place before it is
        // filled.
        if (from) CopyValue(copied, *from, to.emplace());
    }
};

/// A record of its own that may be of a derived class, which "$type" then names; or, by its path, a resource.
template <class T>
struct ValueTraits<std::shared_ptr<T>> {
    using Plain = std::remove_const_t<T>;

    static bool Read(JsonReader& reader, JsonValue value, std::shared_ptr<T>& to) {
        // `whole` owns the complete object, while `part` is the address of the T inside it. The
        // two can differ when a class has several bases.
        void* part = nullptr;
        std::shared_ptr<void> whole;
        if (value.IsText()) whole = reader.ReadResource(value, StaticTypeOf<Plain>, part);
        else if constexpr (Recorded<Plain>) whole = reader.ReadShared(value, Described<Plain>(), part);
        else return reader.Expect("the path of a resource", value);
        // The pointer shares ownership of the whole object but points at its T part, so the last
        // owner destroys the complete object whatever T is.
        if (whole) to = std::shared_ptr<T>(std::move(whole), static_cast<T*>(part));
        return part != nullptr;
    }
    static void Write(JsonWriter& writer, const std::shared_ptr<T>& from) {
        // Passes on both the declared type and the object's real class, since the two may differ.
        // An empty pointer, or one to a type that is not `Recorded`, is written as null.
        if constexpr (Recorded<Plain>)
            if (from) return writer.WriteShared(Described<Plain>(), ClassOf(*from), WholeOf(from.get()));
        writer.Null();
    }
    static bool IsZero(const std::shared_ptr<T>& value) { return !value; }
    static void Copy([[maybe_unused]] const CopiedObjects& copied, const std::shared_ptr<T>& from,
                     std::shared_ptr<T>& to) {
        // Sharing is the starting point: resources stay shared, and so does a record for which
        // `CopyRecord` gives no copy of its own.
        to = from;
        if constexpr (Recorded<Plain>) {
            void* part = nullptr;
            std::shared_ptr<void> own;
            if (from) own = copied.CopyRecord(from, ClassOf(*from), WholeOf(from.get()), Described<Plain>(), part);
            if (own) to = std::shared_ptr<T>(std::move(own), static_cast<T*>(part));
        }
    }

  private:
    // For a polymorphic T this is the class the object really has, found through the reference;
    // otherwise it is T itself. It needs an object, so callers test the pointer first.
    static const std::type_info& ClassOf(const T& record) { return typeid(record); }
    static const void* WholeOf(const T* record) {
        // Field offsets count from the start of the complete object, which a pointer to a second
        // base does not give. The cast to void finds that start, but the language allows it for
        // polymorphic classes only.
        if constexpr (std::is_polymorphic_v<T>) return dynamic_cast<const void*>(record);
        else return record;
    }
};

/// The same for a value that is known by its address only.
struct ValueOps {
    // Every address passed to these functions must be that of a value of exactly this type,
    // because `ValueOpsMaker` casts it back without conversion; a pointer to a base or derived
    // part would not do.
    const std::type_info* Type;
    bool (*Read)(JsonReader& reader, JsonValue value, void* to);
    void (*Write)(JsonWriter& writer, const void* from);
    bool (*IsZero)(const void* value);
    void (*Copy)(const CopiedObjects& copied, const void* from, void* to);
    std::shared_ptr<void> (*Create)();
};

// Supplies plain functions with equal signatures for every T, which is what lets a `Field` handle
// its member without knowing the type.
template <class T>
struct ValueOpsMaker {
    static bool Read(JsonReader& reader, JsonValue value, void* to) {
        return ValueTraits<T>::Read(reader, value, *static_cast<T*>(to));
    }
    static void Write(JsonWriter& writer, const void* from) {
        ValueTraits<T>::Write(writer, *static_cast<const T*>(from));
    }
    static bool IsZero(const void* value) { return ValueTraits<T>::IsZero(*static_cast<const T*>(value)); }
    static void Copy(const CopiedObjects& copied, const void* from, void* to) {
        // Goes through `CopyValue` because many traits have no `Copy` and their values are simply
        // assigned.
        CopyValue(copied, *static_cast<const T*>(from), *static_cast<T*>(to));
    }
    // The untyped pointer still remembers how to destroy a T. Since `ValueOpsOf` takes this
    // function's address, T must be default-constructible, which `ParameterOf` tests before it
    // names the table.
    static std::shared_ptr<void> Create() { return std::make_shared<T>(); }
};

// One constant per type for the whole program, made at compile time, so descriptions can keep its
// address for good and use it even during start-up.
template <class T>
inline constexpr ValueOps ValueOpsOf = {&typeid(T),
                                        &ValueOpsMaker<T>::Read,
                                        &ValueOpsMaker<T>::Write,
                                        &ValueOpsMaker<T>::IsZero,
                                        &ValueOpsMaker<T>::Copy,
                                        &ValueOpsMaker<T>::Create};

}  // namespace Engine
