/*
 * Gives types readable names, answers how they relate, and keeps the descriptions of one run. A
 * description made from a `StaticType` starts with little more than a name; `TypeTable::Describe`
 * lets a describer fill in the rest on first need, and `Register` then makes it findable by name.
 * Questions about bases are settled by the matching that exception handlers use, and the answers
 * are kept in mutable members, so const calls such as `Is` and `Part` write to the object.
 */
#include "engine/types/type_info.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "engine/core/guard.h"
#include "engine/core/runtime.h"
#include "engine/types/value_traits.h"

namespace Engine {
namespace {

/// "Vantor::Events::GameEvent" becomes "Vantor.Events.GameEvent".
std::string DottedName(std::string_view name) {
    // Unnamed namespaces leave no trace: "Engine::{anonymous}::Probe" gives "Engine.Probe". Both
    // spellings are tried because signatures and demangled names can write them differently.
    std::string dotted;
    for (std::size_t i = 0; i < name.size(); ++i) {
        for (std::string_view unnamed : {"{anonymous}::", "(anonymous namespace)::"})
            if (name.substr(i).starts_with(unnamed)) i += unnamed.size();
        if (name.substr(i).starts_with("::")) {
            dotted += '.';
            ++i;
        } else {
            dotted += name[i];
        }
    }
    return dotted;
}

/// The compiler writes "... [with T = NAME; ...]".
std::string_view NameInSignature(std::string_view signature) {
    // "[with T = Engine::Color; std::string_view = ...]" gives "Engine::Color". Without that alias
    // the last bracket ends the name, so "[with T = int [3]]" still gives "int [3]".
    std::size_t start = signature.find("T = ") + 4;
    std::size_t end = signature.find("; std::string_view", start);
    if (end == std::string_view::npos) end = signature.rfind(']');
    return signature.substr(start, end - start);
}

}  // namespace

TypeInfo::TypeInfo(const StaticType& type) : _static(&type), _rtti(type.Rtti), _name(type.GivenName) {
    if (*type.Rtti == typeid(std::string)) _name = "string";
    if (_name.empty()) _name = DottedName(NameInSignature(type.Signature));
}

TypeInfo::TypeInfo(const std::type_info& rtti) : _rtti(&rtti) {
    // The demangler allocates the text, hence the `free`; on failure it gives null and the raw
    // name is used.
    char* readable = abi::__cxa_demangle(rtti.name(), nullptr, nullptr, nullptr);
    _name = DottedName(readable ? readable : rtti.name());
    std::free(readable);
}

std::string_view TypeInfo::ShortName() const {
    std::string_view name = _name;
    // Dots among template arguments must not count: "Engine.Box<Engine.Color>" gives
    // "Box<Engine.Color>".
    std::size_t end = std::min(name.find('<'), name.size());
    std::size_t dot = name.rfind('.', end);
    return dot == std::string_view::npos ? name : name.substr(dot + 1);
}

bool TypeInfo::Is(const TypeInfo& other) const {
    if (this == &other) return true;
    auto [known, isNew] = _isA.try_emplace(&other);
    void* nothing = nullptr;
    // The question that a handler asks of what was thrown; it needs no description of either class.
    if (isNew) known->second = other._rtti->__do_catch(_rtti, &nothing, 1);
    return known->second;
}

bool TypeInfo::IsRole() const {
    std::string_view name = ShortName();
    return name.size() > 1 && name[0] == 'I' && name[1] >= 'A' && name[1] <= 'Z';
}

const Field* TypeInfo::FindField(std::string_view name) const {
    auto found = std::ranges::find(_fields, name, &Field::Name);
    return found != _fields.end() ? &*found : nullptr;
}

bool TypeInfo::HoldsZero(const void* record) const {
    return std::ranges::all_of(_fields, [&](const Field& field) {
        return field.Use == FieldUse::NeverStored || field.Value->IsZero(field.In(record));
    });
}

void TypeInfo::Copy(const CopiedObjects& copied, const void* from, void* to) const {
    for (const Field& field : _fields) field.Value->Copy(copied, field.In(from), field.In(to));
}

Component* TypeInfo::CreateComponent() const {
    Component* component = nullptr;
    if (_createComponent) Guard(nullptr, "the constructor of a component", [&] { component = _createComponent(); });
    return component;
}

const void* TypeInfo::Fresh() const {
    if (!_fresh) _fresh = Create();
    return _fresh.get();
}

void* TypeInfo::Part(void* whole, const TypeInfo& to) const {
    // `whole` must be the start of an object of exactly this class, because the distance found for
    // one object is reused for all later ones. A miss is kept too, as `None`, so the costly throw
    // happens once per target.
    const std::ptrdiff_t* known = KnownOffset(to._static);
    if (!known) {
        void* part = whole;
        bool isPart = to._static->Catch(_static->Throw, part);
        known = KeepOffset(to._static, isPart ? static_cast<char*>(part) - static_cast<char*>(whole) : None);
    }
    return *known == None ? nullptr : static_cast<char*>(whole) + *known;
}

const std::ptrdiff_t* TypeInfo::KeepOffset(const StaticType* to, std::ptrdiff_t value) const {
    // At most half the slots are filled, so a probe always meets an empty one and ends. The fifth
    // entry turns 8 slots into 16; the count restarts at 1 for the new entry and the recursion
    // counts the old four. Growing invalidates pointers returned earlier.
    if (++_offsetCount * 2 > _offsets.size()) {
        std::vector<Offset> old = std::exchange(_offsets, std::vector<Offset>(_offsets.size() * 2));
        _offsetCount = 1;
        for (const Offset& offset : old)
            if (offset.To) KeepOffset(offset.To, offset.Value);
    }
    for (std::size_t i = Slot(to);; ++i) {
        Offset& offset = _offsets[i & (_offsets.size() - 1)];
        if (offset.To) continue;
        offset = {to, value};
        return &offset.Value;
    }
}

const TypeInfo& TypeTable::Add(const StaticType& type) {
    TypeInfo& info = *_byStatic.emplace(&type, std::make_unique<TypeInfo>(type)).first->second;
    // Takes the place of a bare description made from the `type_info` alone, which `_undescribed`
    // keeps alive for those who still refer to it.
    _byRtti.insert_or_assign(type.Rtti, &info);
    return info;
}

const TypeInfo& TypeTable::Of(const std::type_info& rtti) {
    auto [known, isNew] = _byRtti.try_emplace(&rtti);
    if (isNew) known->second = _undescribed.emplace_back(std::make_unique<TypeInfo>(rtti)).get();
    return *known->second;
}

void TypeTable::Describe(const TypeInfo& info, Describer describe) {
    TypeInfo& own = *_byStatic.at(info._static);
    // Set before the describer runs, so that one asking for its own type gets the unfinished
    // description instead of recursing forever.
    own._isDescribed = true;
    describe(own);
}

void TypeTable::Register(const StaticType& type, Describer describe) {
    const TypeInfo& info = Of(type, describe);
    if (std::ranges::find(_registered, &info) != _registered.end()) return;
    _registered.push_back(&info);
    // The keys are views into the description's own name, which therefore must neither move nor
    // change.
    _byFullName.emplace(info.Name(), &info);
    _byShortName.emplace(info.ShortName(), &info);
}

std::vector<const TypeInfo*> TypeTable::DerivedFrom(const TypeInfo& base) const {
    std::vector<const TypeInfo*> derived;
    for (const TypeInfo* type : _registered)
        if (type != &base && type->Is(base)) derived.push_back(type);
    return derived;
}

TypeTable& Types() { return Runtime::Current().Types; }

}  // namespace Engine
