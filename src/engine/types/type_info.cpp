#include "engine/types/type_info.h"

#include <cxxabi.h>

#include <algorithm>
#include <cstdlib>
#include <utility>

namespace Engine {
namespace {

/// "Vantor::Events::GameEvent" becomes "Vantor.Events.GameEvent".
std::string DottedName(std::string_view name) {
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
    std::size_t start = signature.find("T = ") + 4;
    std::size_t end = signature.find("; std::string_view", start);
    if (end == std::string_view::npos) end = signature.rfind(']');
    return signature.substr(start, end - start);
}

}  // namespace

TypeInfo::TypeInfo(const StaticType& type) : _static(&type), _name(DottedName(NameInSignature(type.Signature))) {}

TypeInfo::TypeInfo(const std::type_info& rtti) {
    char* readable = abi::__cxa_demangle(rtti.name(), nullptr, nullptr, nullptr);
    _name = DottedName(readable ? readable : rtti.name());
    std::free(readable);
}

std::string_view TypeInfo::ShortName() const {
    std::string_view name = _name;
    std::size_t end = std::min(name.find('<'), name.size());
    std::size_t dot = name.rfind('.', end);
    return dot == std::string_view::npos ? name : name.substr(dot + 1);
}

bool TypeInfo::Is(const TypeInfo& other) const {
    if (this == &other) return true;
    if (!_static || !other._static) return false;
    auto [known, isNew] = _isA.try_emplace(&other);
    if (isNew) known->second = other._static->Catches(_static->ThrowPointer);
    return known->second;
}

const std::ptrdiff_t* TypeInfo::KeepOffset(const StaticType* to, std::ptrdiff_t value) const {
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
    _byRtti.insert_or_assign(type.Rtti, &info);
    type.Describe(info);
    return info;
}

const TypeInfo& TypeTable::Of(const std::type_info& rtti) {
    auto [known, isNew] = _byRtti.try_emplace(&rtti);
    if (isNew) known->second = _undescribed.emplace_back(std::make_unique<TypeInfo>(rtti)).get();
    return *known->second;
}

}  // namespace Engine
