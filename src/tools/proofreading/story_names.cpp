#include "tools/proofreading/story_names.h"

#include <fmt/format.h>

#include <algorithm>

#include "dialogue/macros/macro.h"
#include "dialogue/texts/contextual_dialogue.h"
#include "engine/drawing/sprite.h"
#include "engine/drawing/svg/svg_sheet.h"
#include "engine/resources/resources.h"
#include "engine/scenes/template.h"
#include "engine/types/suggestion.h"
#include "engine/types/text.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/types/type_alias.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/labels.h"
#include "game/day/time/chapter.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/page_rule.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "game/world/items/game_inventory.h"
#include "game/world/rooms/navigation.h"
#include "presentation/audio/middleware_audio_exporter.h"
#include "tools/dev_tool.h"

namespace Tovrik::Wrenfold {
namespace {

using DevTool::Names;

template <class TRule, class TRules = WrenfoldRules>
Names NamesOfRules() {
    return TRules::template GetKeys<TRule>();
}

Names ScenesOfRooms() {
    Names scenes;
    for (const auto& room : WrenfoldRules::GetAs<INavigation, Navigation>(true)) scenes.push_back(room->SceneName);
    return scenes;
}

Names NamesOfSounds() {
    Names sounds;
    for (const auto& mapping : Middleware::MiddlewareAudioExporter::StaticLoad()) sounds.push_back(mapping.Name());
    return sounds;
}

Names NamesOfParameters() {
    Names parameters;
    for (const auto& [name, id] : PuppetDictionaryMapping::PuppetParameterDictionary()) parameters.push_back(name);
    return parameters;
}

Names NamesOfScenes() {
    Names scenes;
    for (const std::string& path : Engine::RunState<Engine::Resources>().List("Scenes", ".json")) {
        scenes.push_back(path.substr(path.find('/') + 1));
        scenes.push_back(path.substr(path.rfind('/') + 1));
    }
    return scenes;
}

struct KindOfName {
    NameKind Kind;
    std::string_view Word;
    /// None for what `StoryNames::Add` tells, and for files.
    Names (*List)();
    bool HasFreeCase = false;
};

constexpr KindOfName Kinds[] = {
    {NameKind::Activity, "activity", NamesOfRules<Model::Activity>},
    {NameKind::ActivityOrLabel, "activity or label", DevTool::ActivitiesAndLabels},
    {NameKind::Chapter, "chapter", NamesOfRules<Model::Chapter>},
    {NameKind::ContextualText, "contextual dialogue", NamesOfRules<ContextualDialogue>},
    {NameKind::Event, "game event", NamesOfRules<Vantor::IGameEvent, Vantor::FrameworkRules>},
    {NameKind::Inventory, "inventory", NamesOfRules<Model::GameInventory>},
    {NameKind::Item, "item", NamesOfRules<Model::GameItem>},
    {NameKind::Mail, "mail", NamesOfRules<Model::MailNotification>},
    {NameKind::Note, "note", NamesOfRules<NoteNotification>},
    {NameKind::Page, "page", NamesOfRules<PageRule>},
    {NameKind::Panel, "panel", nullptr},
    {NameKind::Parameter, "parameter of the child", NamesOfParameters},
    {NameKind::Picture, "picture", nullptr},
    {NameKind::Place, "room with the scene", ScenesOfRooms},
    {NameKind::Placement, "placement", nullptr},
    {NameKind::Prompt, "prompt", [] { return Prompts::Values(); }},
    {NameKind::Property, "global property", [] { return Vantor::GlobalProperties::GetKeys(); }},
    {NameKind::PropertyType, "type", [] { return Vantor::TypeAlias::GetAll(); }, true},
    {NameKind::Restriction, "restriction", Vantor::ActivityService::RestrictionNames, true},
    {NameKind::Room, "room", NamesOfRules<INavigation>},
    {NameKind::Scene, "scene", NamesOfScenes},
    {NameKind::Sound, "sound", NamesOfSounds, true},
    {NameKind::Speaker, "speaker", nullptr},
    {NameKind::Template, "file", nullptr},
    {NameKind::Trait, "trait", NamesOfRules<Model::Trait>},
    {NameKind::Tutorial, "tutorial", NamesOfRules<TutorialNotification>},
    {NameKind::WaitCondition, "wait condition", NamesOfRules<IWaitForCondition>},
};

struct NamingProperty {
    std::string_view Name;
    NameKind Kind;
};

/// A condition waits for ever when it compares them with a name that does not exist.
constexpr NamingProperty PropertiesWithNames[] = {
    {"DoneToday", NameKind::Activity},   {"LastActivity", NameKind::Activity},
    {"LastBakedFood", NameKind::Item},   {"LastClothingEquipped", NameKind::Item},
    {"LastCraftedItem", NameKind::Item}, {"LastDrawingFound", NameKind::Item},
    {"LastEatenFood", NameKind::Item},   {"LastPickUpIngredient", NameKind::Item},
    {"Place", NameKind::Place},
};

const KindOfName& Described(NameKind kind) { return *std::ranges::find(Kinds, kind, &KindOfName::Kind); }

template <class TResource>
std::string ClosestFile(std::string_view path) {
    return Engine::RunState<Engine::Resources>().Closest(Engine::StaticTypeOf<TResource>, path);
}

/// "Pictures/Kitchen#kettle", or "Pictures/Kitchen#!kettle,pot" for all but those.
std::string ProblemOfPicture(const std::string& path) {
    const std::size_t mark = path.find('#');
    if (mark == path.npos)
        return Engine::LoadResource<Engine::Sprite>(path)
                   ? ""
                   : "there is no picture " + Engine::WithClosest(path, ClosestFile<Engine::Sprite>(path));
    const std::string file = path.substr(0, mark);
    const auto sheet = Engine::LoadResource<Engine::SvgSheet>(file);
    if (!sheet) return "there is no drawing " + Engine::WithClosest(file, ClosestFile<Engine::SvgSheet>(file));
    try {
        if (path[mark + 1] != '!') sheet->GroupOf(path.substr(mark + 1));
        return "";
    } catch (const std::exception& problem) {
        return fmt::format("\"{}\": {}", path, problem.what());
    }
}

}  // namespace

const std::vector<std::string>& StoryNames::Of(NameKind kind) {
    if (const auto known = _names.find(kind); known != _names.end()) return known->second;
    const KindOfName& described = Described(kind);
    return _names[kind] = described.List ? described.List() : Names();
}

bool StoryNames::Has(NameKind kind, std::string_view name) {
    if (kind == NameKind::Template) return Engine::RunState<Engine::Resources>().Find(name, {".json"}).has_value();
    const bool hasFreeCase = Described(kind).HasFreeCase;
    return std::ranges::any_of(Of(kind), [&](const std::string& known) {
        return hasFreeCase ? Engine::EqualsIgnoringCase(known, name) : known == name;
    });
}

std::string StoryNames::Problem(NameKind kind, const std::string& name) {
    if (kind == NameKind::Picture) return ProblemOfPicture(name);
    if (Has(kind, name)) return "";
    const std::string closest = kind == NameKind::Template ? ClosestFile<Engine::Template>(name)
                                                           : std::string(Engine::ClosestName(name, Of(kind)));
    return fmt::format("there is no {} {}", Described(kind).Word, Engine::WithClosest(name, closest));
}

std::string StoryNames::ProblemOfValue(std::string_view property, const std::string& value) {
    const auto naming = std::ranges::find(PropertiesWithNames, property, &NamingProperty::Name);
    return naming == std::end(PropertiesWithNames) || value.empty() ? "" : Problem(naming->Kind, value);
}

}  // namespace Tovrik::Wrenfold
