#include "engine/types/json_reader.h"

#include <algorithm>
#include <bitset>
#include <cmath>
#include <limits>
#include <ranges>

#include "engine/core/log.h"
#include "engine/resources/resources.h"
#include "engine/types/json.h"
#include "engine/types/suggestion.h"
#include "engine/types/text.h"

namespace Engine {
namespace {

/// Finding the place of a mistake takes a walk through the whole text.
constexpr std::size_t MostTold = 50;

std::string Shown(JsonValue value) {
    if (value.IsText()) return "the text \"" + std::string(value.Text().substr(0, 60)) + "\"";
    if (value.IsObject()) return "an object";
    if (value.IsList()) return "a list";
    if (value.IsNull()) return "null";
    if (value.IsBool()) return value.True() ? "true" : "false";
    return "the number " + ToJson(value.Number());
}

/// Members mostly come in the order of the fields: the search goes on where the last one ended.
const Field* FindFrom(std::span<const Field> fields, std::size_t& next, std::string_view name) {
    for (std::size_t i = 0; i < fields.size(); ++i) {
        if (next == fields.size()) next = 0;
        const Field& field = fields[next++];
        // Many names are equally long: the first letter spares most of them the call that compares.
        if (field.Name.size() == name.size() && field.Name[0] == name[0] && field.Name == name) return &field;
    }
    return nullptr;
}

bool IsGivenAgain(std::bitset<256>& given, std::size_t field) {
    if (field >= given.size()) return false;
    const bool wasGiven = given[field];
    given[field] = true;
    return wasGiven;
}

}  // namespace

std::vector<std::string> JsonReader::Errors() const {
    if (_errors.size() <= MostTold) return _errors;
    std::vector<std::string> told(_errors.begin(), _errors.begin() + MostTold);
    told.push_back("... and " + std::to_string(_errors.size() - MostTold) + " more like these");
    return told;
}

void JsonReader::LogErrors() const {
    for (const std::string& error : Errors()) LogError(error);
}

bool JsonReader::Fail(JsonValue value, std::string_view problem) {
    _errors.push_back(_errors.size() < MostTold ? _document.PlaceOf(value) + ": " + std::string(problem) : "");
    return false;
}

bool JsonReader::FailName(JsonValue place, std::string_view problem, std::string_view name, std::string_view closest) {
    return Fail(place, std::string(problem) + " " + WithClosest(name, closest));
}

bool JsonReader::Expect(std::string_view what, JsonValue value) {
    return Fail(value, "should be " + std::string(what) + ", but is " + Shown(value));
}

bool JsonReader::ReadInteger(JsonValue value, std::int64_t least, std::int64_t most, std::int64_t& to) {
    std::int64_t number = value.Integer();
    if (double real = value.Number(); !value.IsInteger() && value.IsNumber() && std::abs(real) < 9e18) {
        number = static_cast<std::int64_t>(real);
        if (static_cast<double>(number) != real) return Expect("a whole number", value);
    } else if (!value.IsInteger()) {
        return Expect("a whole number", value);
    }
    if (number < least || number > most)
        return Expect("a number from " + std::to_string(least) + " to " + std::to_string(most), value);
    to = number;
    return true;
}

bool JsonReader::ReadReal(JsonValue value, double& to) {
    if (value.IsNumber()) {
        to = value.Number();
    } else if (value.Text() == "NaN") {
        to = std::numeric_limits<double>::quiet_NaN();
    } else if (value.Text() == "Infinity" || value.Text() == "-Infinity") {
        to = value.Text()[0] == '-' ? -HUGE_VAL : HUGE_VAL;
    } else {
        return Expect("a number", value);
    }
    return true;
}

bool JsonReader::ReadEnumerator(JsonValue value, const TypeInfo& type, std::int32_t& to) {
    if (value.IsInteger()) {
        std::int64_t number = 0;
        if (!ReadInteger(value, INT32_MIN, UINT32_MAX, number)) return false;
        to = static_cast<std::int32_t>(number);
        return true;
    }
    if (!value.IsText()) return Expect("the name of a " + type.Name(), value);
    return FindEnumerator(value, value.Text(), type, to);
}

bool JsonReader::FindEnumerator(JsonValue place, std::string_view name, const TypeInfo& type, std::int32_t& to) {
    std::optional<std::int32_t> number = type.ParseEnumerator(name);
    if (!number)
        return Fail(place,
                    type.Name() + " has no member " + WithSuggestion(name, type.Enumerators(), &Enumerator::Name));
    to = *number;
    return true;
}

int JsonReader::ReadNumbers(JsonValue value, float* to, int least, int most) {
    int count = 0;
    for (JsonValue number : value.List()) {
        double real = 0;
        if (count < most && !ReadReal(number, real)) return 0;
        if (count < most) to[count] = static_cast<float>(real);
        ++count;
    }
    if (count >= least && count <= most) return count;
    Expect(least == most ? "a list of " + std::to_string(least) + " numbers"
                         : "a list of " + std::to_string(least) + " to " + std::to_string(most) + " numbers",
           value);
    return 0;
}

bool JsonReader::ReadRecord(JsonValue value, const TypeInfo& type, void* record) {
    if (!value.IsObject()) return Expect("an object with the members of " + type.Name(), value);
    std::span<const Field> fields = type.Fields();
    std::size_t next = 0;
    int required = 0;
    std::bitset<256> given;
    for (auto [name, member] : value.Members()) {
        if (name.starts_with('$')) continue;
        const Field* field = FindFrom(fields, next, name);
        if (!field) {
            if (_unknown == UnknownMembers::Errors) {
                Fail(member, type.Name() + " has no member " + WithSuggestion(name, fields, &Field::Name));
                continue;
            }
            auto similar =
                std::ranges::find_if(fields, [&](const Field& known) { return EqualsIgnoringCase(known.Name, name); });
            if (similar != fields.end()) field = &*similar;
        }
        if (field && _unknown == UnknownMembers::Errors && IsGivenAgain(given, field - fields.data()))
            Fail(member, "\"" + std::string(name) + "\" stands twice");
        if (!field || member.IsNull() || field->Use > FieldUse::Required) continue;
        if (field->Value->Read(*this, member, field->In(record)) && field->Use == FieldUse::Required) ++required;
    }
    if (required >= type.RequiredFields()) return true;
    for (const Field& field : fields)
        if (field.Use == FieldUse::Required && !value[field.Name])
            Fail(value, "\"" + std::string(field.Name) + "\" is missing, which every " + type.Name() + " needs");
    return false;
}

const TypeInfo* JsonReader::ReadType(JsonValue value) {
    if (!value.IsText()) {
        Expect("the name of a type", value);
        return nullptr;
    }
    return FindType(value, value.Text());
}

const TypeInfo* JsonReader::FindType(JsonValue place, std::string_view name) {
    if (const TypeInfo* type = Types().FindByFullName(name)) return type;
    // With the module behind it: "Vantor.AddSceneEvent, Wrenfold".
    if (const TypeInfo* type = Types().FindByFullName(name.substr(0, name.rfind(", ")))) return type;
    auto nameOf = [](const TypeInfo* type) { return std::string_view(type->Name()); };
    FailName(place, "there is no type", name, ClosestName(name, Types().Registered(), nameOf));
    return nullptr;
}

const TypeInfo* JsonReader::ConcreteType(JsonValue value, const TypeInfo& declared) {
    const TypeInfo* type = &declared;
    if (JsonValue name = value["$type"]) {
        type = ReadType(name);
        if (!type) return nullptr;
        if (!type->Is(declared)) {
            Fail(name, type->Name() + " is no " + declared.Name());
            return nullptr;
        }
    }
    if (type->CanCreate()) return type;
    Fail(value, type->Name() + " is abstract: \"$type\" must name what to make");
    return nullptr;
}

std::shared_ptr<void> JsonReader::ReadShared(JsonValue value, const TypeInfo& declared, void*& part) {
    if (!value.IsObject()) {
        Expect("an object with the members of " + declared.Name(), value);
        return nullptr;
    }
    const TypeInfo* type = ConcreteType(value, declared);
    if (!type) return nullptr;
    std::shared_ptr<void> record = type->Create();
    if (!ReadRecord(value, *type, record.get())) return nullptr;
    part = type->Part(record.get(), declared);
    return record;
}

std::shared_ptr<void> JsonReader::ReadResource(JsonValue value, const StaticType& type, void*& part) {
    auto& resources = RunState<Resources>();
    std::shared_ptr<void> asset = resources.Load(type, value.Text());
    if (!asset) {
        FailName(value, "there is no resource", value.Text(), resources.Closest(type, value.Text()));
        asset = resources.StandIn(type);
    }
    part = asset.get();
    return asset;
}

InstanceId JsonReader::ReadReference(JsonValue value, const StaticType& type, void*& part) {
    if (!value.IsText() || !References) {
        Expect("the path of an object", value);
        return 0;
    }
    const TypeInfo& wanted = Types().Of(type);
    Object* object = References->Find(*this, value, value.Text(), wanted);
    if (!object) return 0;
    part = object->Type().Part(dynamic_cast<void*>(object), wanted);
    return object->Id();
}

bool JsonReader::ReadCall(JsonValue value, std::span<const std::type_info* const> passed, WiredCall& call) {
    JsonValue target = value["Target"], name = value["Call"], with = value["With"];
    if (!target || !name) return Expect("an object with \"Target\" and \"Call\"", value);
    void* part = nullptr;
    if (!ReadReference(target, StaticTypeOf<Object>, part)) return false;
    call.Target = static_cast<Object*>(part);
    call.Whole = dynamic_cast<void*>(call.Target.Get());

    const TypeInfo& type = call.Target->Type();
    auto isNamed = [&](const NamedOperation& operation) { return operation.Name == name.Text(); };
    auto fits = [&](const NamedOperation& operation) {
        return std::ranges::equal(operation.Parameters, passed,
                                  [](const Parameter& parameter, auto* given) { return *parameter.Type == *given; });
    };
    std::size_t errors = _errors.size();
    // The event's own arguments are passed on where the operation takes them and none are fixed.
    for (bool takesEvent : {true, false}) {
        for (const NamedOperation& operation : type.Operations() | std::views::filter(isNamed)) {
            if (takesEvent ? with || !fits(operation) : !ReadArguments(with, operation, call)) continue;
            _errors.resize(errors);
            call.Operation = &operation;
            return true;
        }
    }
    if (_errors.size() == errors + 1) return false;
    _errors.resize(errors);
    if (std::ranges::any_of(type.Operations(), isNamed))
        return Fail(with ? with : name, "\"" + std::string(name.Text()) + "\" takes other arguments");
    return Fail(name, type.Name() + " has no operation " +
                          WithSuggestion(name.Text(), type.Operations(), &NamedOperation::Name));
}

bool JsonReader::ReadArguments(JsonValue with, const NamedOperation& operation, WiredCall& call) {
    call.Fixed.clear();
    auto arguments = with.List();
    auto argument = arguments.begin();
    for (const Parameter& parameter : operation.Parameters) {
        if (!(argument != arguments.end()) || !parameter.Value) return false;
        call.Fixed.push_back(parameter.Value->Create());
        if (!parameter.Value->Read(*this, *argument, call.Fixed.back().get())) return false;
        ++argument;
    }
    return !(argument != arguments.end());
}

void WiredCall::operator()(void* const* arguments) const {
    std::vector<void*> fixed;
    for (const auto& argument : Fixed) fixed.push_back(argument.get());
    Operation->Call(Whole, fixed.empty() ? arguments : fixed.data());
}

WiredCall WiredCall::CopyFor(const CopiedObjects& copied) const {
    WiredCall copy = *this;
    Object* target = Target.Get();
    InstanceId id = Target.Id();
    copied.Follow(target, id);
    copy.Target = Ref<Object>(target, id);
    copy.Whole = dynamic_cast<void*>(target);
    for (std::size_t i = 0; i < Fixed.size(); ++i) {
        const ValueOps& value = *Operation->Parameters[i].Value;
        copy.Fixed[i] = value.Create();
        value.Copy(copied, Fixed[i].get(), copy.Fixed[i].get());
    }
    return copy;
}

}  // namespace Engine
