/*
 * Writes the manual of registered types from their own descriptions, as plain text. ManualOf picks
 * the types by name and sorts their pages. PageOf makes a sample of the type to read defaults
 * from, and FieldLine and OperationLine turn each member into a line, with KindOf wording the C++
 * types.
 */
#include "engine/scenes/type_manual.h"

#include <fmt/ranges.h>

#include <regex>
#include <stdexcept>

#include "engine/core/application.h"
#include "engine/core/scene_object.h"
#include "engine/types/suggestion.h"
#include "engine/types/type_builder.h"

namespace Engine {
namespace {

/// The compiler's name of a type in an author's words: "list of reference to Image".
std::string KindOf(const std::type_info& type) {
    // The rows apply from top to bottom, each to the result of the one before, so their order
    // matters. Text must be recognised before the second row strips the qualifiers, and an event
    // without parameters before one with them. "vector<Ref<Image>, allocator<Ref<Image> > >" loses
    // everything from the comma on, becomes "list of Ref<Image>", then "list of reference to
    // Image>", and at last drops the bracket.
    constexpr std::pair<const char*, const char*> Wordings[] = {
        {R"(std\.__cxx11\.basic_string<char, std\.char_traits<char>, std\.allocator<char> ?>|\bstring\b)", "text"},
        {R"(\w+\.| const\b)", ""},
        {R"(, (allocator|hash|KeyHash|equal_to)\b.*)", ""},
        {R"(CallbackList<\w+ ?\(\))", "event"},
        {R"(CallbackList<\w+ ?)", "event "},
        {"vector<", "list of "},
        {"OrderedMap<([^,]*), ", "map of $1 to "},
        {"Ref<", "reference to "},
        {R"(shared_ptr<|optional<| ?>)", ""},
        {R"(\bbool\b)", "true or false"},
        {R"(\b(float|double)\b)", "number"},
        {R"(\b(unsigned )?(int|long|short|char)\b)", "whole number"},
    };
    std::string kind = TypeInfo(type).Name();
    for (const auto& [pattern, words] : Wordings) kind = std::regex_replace(kind, std::regex(pattern), words);
    return kind;
}

// Shows a default only for a field that is not required, when there is a sample to read it from
// and the value is not null. For an enumeration the member names, as in "Left | Right", replace
// the kind.
std::string FieldLine(const Field& field, const void* fresh) {
    std::string kind = KindOf(*field.Value->Type), value;
    if (field.Use == FieldUse::Required) {
        value = ", required";
    } else if (fresh) {
        JsonWriter writer;
        field.Value->Write(writer, field.In(fresh));
        if (const std::string json = writer.Take(); json != "null") value = " = " + json;
    }
    // Writing a value of an enumeration has made its members known.
    std::vector<std::string_view> members;
    for (const Enumerator& member : Types().Of(*field.Value->Type).Enumerators()) members.push_back(member.Name);
    if (!members.empty()) kind = fmt::format("{}", fmt::join(members, " | "));
    return fmt::format("  {:<28} {}{}\n", field.Name, kind, value);
}

std::string OperationLine(const NamedOperation& operation) {
    std::vector<std::string> kinds;
    for (const Parameter& parameter : operation.Parameters) kinds.push_back(KindOf(*parameter.Type));
    return fmt::format("  {}({})\n", operation.Name, fmt::join(kinds, ", "));
}

std::string PageOf(const TypeInfo& type) {
    // Asleep in a scene of its own, a component holds its defaults and does nothing.
    Scene aside("Manual", "");
    const Ref<SceneObject> object =
        SceneObject::CreateQuietly("Sample", type.Is(TypeOf<RectTransform>()), nullptr, aside);
    const bool isPlace = type.Is(TypeOf<Transform>());
    // An object comes with its transform, so that one serves as the sample; the flag given to
    // CreateQuietly has made it a RectTransform if the page is about that type.
    Component* component = isPlace ? object->Transform().Get() : type.CreateComponent();
    if (component && !isPlace) object->AttachQuietly(component);
    // Fields are read from the address of the whole object, hence the cast to void. A type that
    // gives no component supplies its own sample.
    const void* fresh = component ? dynamic_cast<void*>(component) : type.Fresh();

    std::string page = type.Name() + (component ? ", a component\n" : "\n");
    if (!type.Fields().empty()) page += "Fields:\n";
    // Relies on the order of FieldUse: uses that come after Required are left out.
    for (const Field& field : type.Fields())
        if (field.Use <= FieldUse::Required) page += FieldLine(field, fresh);
    if (!type.Operations().empty()) page += "Operations:\n";
    for (const NamedOperation& operation : type.Operations()) page += OperationLine(operation);
    if (!type.Enumerators().empty()) page += "Members:\n";
    for (const Enumerator& member : type.Enumerators()) page += fmt::format("  {}\n", member.Name);
    // Must follow the field lines, which read their defaults from a component in this scene.
    Scenes::Empty(aside);
    return page;
}

}  // namespace

std::string ManualOf(std::string_view typeName) {
    std::vector<std::string> pages;
    for (const TypeInfo* type : Types().Registered()) {
        // Several types may share a short name, and each gets its page.
        if (typeName.empty()) pages.push_back(type->Name() + "\n");
        else if (type->Name() == typeName || type->ShortName() == typeName) pages.push_back(PageOf(*type));
    }
    if (pages.empty())
        throw std::invalid_argument("There is no type " +
                                    WithSuggestion(typeName, Types().Registered(), &TypeInfo::ShortName));
    // Each page starts with the full type name, so sorting the texts sorts the types. Pages end in
    // a line break already: the list needs no separator, and the one between full pages leaves an
    // empty line.
    std::ranges::sort(pages);
    return fmt::format("{}", fmt::join(pages, typeName.empty() ? "" : "\n"));
}

}  // namespace Engine
