/*
 * Resolves a reference by name to the original of a template or to one of its components. Find
 * splits the path, loads the template and lets FindPart choose among the components of its topmost
 * object. What cannot be found is reported to the reader at its place in the file, and the result
 * is then null.
 */
#include "engine/scenes/template_finder.h"

#include <charconv>

#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "engine/types/suggestion.h"

namespace Engine {

// "Row[1]" gives the name "Row" and the number 1. Without digits that fill the brackets, as in
// "Row[x]", the whole text stays the name.
TemplateFinder::NumberedName::NumberedName(std::string_view text) : Name(text) {
    std::size_t bracket = text.rfind('[');
    if (bracket == std::string_view::npos || !text.ends_with(']')) return;
    const char* end = text.data() + text.size() - 1;
    auto [rest, error] = std::from_chars(text.data() + bracket + 1, end, Number);
    if (error == std::errc() && rest == end) Name = text.substr(0, bracket);
}

// "UI/Row:Button" splits at the last colon, at 6, and the component starts at 7. Without a colon,
// rfind gives npos, so Object takes everything and Component stays empty.
TemplateFinder::PartPath::PartPath(std::string_view path) : Object(path.substr(0, path.rfind(':'))) {
    if (Object.size() < path.size()) Component = path.substr(Object.size() + 1);
}

Object* TemplateFinder::Find(JsonReader& reader, JsonValue place, std::string_view path, const TypeInfo& type) {
    PartPath part(path);
    if (Ref<SceneObject> original = LoadTemplate(part.Object))
        return FindPart(reader, place, *original, part.Component, type);
    FailTemplate(reader, place, part.Object);
    return nullptr;
}

void TemplateFinder::FailTemplate(JsonReader& reader, JsonValue place, std::string_view path) {
    reader.FailName(place, "there is no template", path, RunState<Resources>().Closest(StaticTypeOf<Template>, path));
}

Object* TemplateFinder::FindPart(JsonReader& reader, JsonValue place, SceneObject& object, std::string_view component,
                                 const TypeInfo& type) {
    if (component.empty() && object.Type().Is(type)) return &object;
    NumberedName wanted(component);
    std::size_t number = wanted.Number;
    for (Component* candidate : object.Components()) {
        const TypeInfo& own = candidate->Type();
        bool isNamed = wanted.Name.empty() || own.ShortName() == wanted.Name || own.Name() == wanted.Name;
        // The countdown runs only for candidates that pass the tests before it. For "Button[1]"
        // the first Button lowers the number from 1 to 0 and is passed over, and the second is
        // taken. With a name, a component of the wrong type counts too, and is an error when its
        // turn comes.
        if (!isNamed || (wanted.Name.empty() && !own.Is(type)) || number-- > 0) continue;
        if (own.Is(type)) return candidate;
        reader.Fail(place, "a " + own.Name() + " is no " + type.Name());
        return nullptr;
    }
    if (component.empty()) {
        reader.Fail(place, "\"" + PathOf(&object) + "\" has no " + type.Name());
        return nullptr;
    }
    auto nameOf = [](Component* own) { return own->Type().ShortName(); };
    reader.Fail(place, "\"" + PathOf(&object) + "\" has no component " +
                           WithSuggestion(component, object.Components(), nameOf));
    return nullptr;
}

}  // namespace Engine
