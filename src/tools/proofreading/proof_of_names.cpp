// The names in rules and scenes.

#include <fmt/format.h>

#include <algorithm>
#include <span>

#include "engine/resources/resources.h"
#include "engine/scenes/scene_reader.h"
#include "engine/scenes/template.h"
#include "engine/types/json_reader.h"
#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/rules/properties/internal_properties.h"
#include "game/child/staging/puppet_panel.h"
#include "game/day/activities/activity.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/mail_modal_panel.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/rooms/navigation.h"
#include "presentation/panels/abstract_named_panel.h"
#include "tools/proofreading/condition_proof.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;

/// A member that holds a name, a list of names, or an object with a name in each member. "Set.Name" is that of the
/// objects in "Set".
struct NamingMember {
    std::string_view Member;
    NameKind Kind;
    /// Empty for all.
    std::string_view File = {};
};

constexpr NamingMember MembersOfRules[] = {
    {"Add.Name", NameKind::Property, "GameEventRules"},
    {"Add.Type", NameKind::PropertyType, "GameEventRules"},
    {"AddedToInventoryPrompt", NameKind::Prompt},
    {"AlternateColorImage", NameKind::Picture},
    {"AlternateProgressImageResources", NameKind::Picture},
    {"AlternateResource", NameKind::Picture},
    {"AmbientSound", NameKind::Sound},
    {"AmbientSoundEvening", NameKind::Sound},
    {"AudioEvent", NameKind::Sound, "GameEventRules"},
    {"BakingParticles", NameKind::Template},
    {"BottomLeftPicture", NameKind::Item},
    {"BottomRigthPicture", NameKind::Item},
    {"BreaksInto", NameKind::Item},
    {"Children", NameKind::Event, "GameEventRules"},
    {"ColorImage", NameKind::Picture},
    {"Conditions", NameKind::Restriction, "PuppetCharacterRules"},
    {"CraftingParticles", NameKind::Template},
    {"Creates", NameKind::Item},
    {"DelayedChildren.Name", NameKind::Event},
    {"DialogueOnFound", NameKind::Event},
    {"DontUnloadIfAnySceneLoaded", NameKind::Room},
    {"DraggingResource", NameKind::Picture},
    {"EmptyPlateResource", NameKind::Picture},
    {"FoodIngredient", NameKind::Item},
    {"Hooks", NameKind::Event, "GameEventRules"},
    {"Icon", NameKind::Picture, "TutorialNotificationRules"},
    {"Image", NameKind::Picture},
    {"Images", NameKind::Picture},
    {"InventoryName", NameKind::Inventory},
    {"ItemNames", NameKind::Item},
    {"JumpToNav", NameKind::Activity},
    {"LeftPicture", NameKind::Item},
    {"Live2DParamNames", NameKind::Parameter},
    {"Live2DParameters", NameKind::Parameter},
    {"MailPanelName", NameKind::Panel},
    {"MiddlePicture", NameKind::Item},
    {"Navigation", NameKind::Room, "ActivityRules"},
    {"NavigationNames", NameKind::Room},
    {"NavigationPropertyName", NameKind::Property},
    {"Panel", NameKind::Panel, "NotificationConfigRules"},
    {"ParentNavigationName", NameKind::Room},
    {"PickupSFX", NameKind::Sound},
    {"Place", NameKind::Place, "ChildStateRules"},
    {"Poses", NameKind::Template},
    {"ProgressImageResources", NameKind::Picture},
    {"PromptDialogue", NameKind::Event},
    {"PromptNotification", NameKind::Note},
    {"PutDownSFX", NameKind::Sound},
    {"RelatedActivityName", NameKind::Activity},
    {"RelatedSceneName", NameKind::Place},
    {"RemainingResource", NameKind::Picture},
    {"Resource", NameKind::Picture},
    {"Restrictions", NameKind::Restriction, "ActivityRules"},
    {"SceneName", NameKind::Scene, "GameEventRules"},
    {"SeasonalClothing", NameKind::Item},
    {"Set.Name", NameKind::Property, "GameEventRules"},
    {"Set.Type", NameKind::PropertyType, "GameEventRules"},
    {"TargetLocationPropertyName", NameKind::Property},
    {"Toggle", NameKind::Property, "GameEventRules"},
    {"TopPicture", NameKind::Item},
    {"TopRightPicture", NameKind::Item},
    {"Tutorial", NameKind::Tutorial, "ActivityRules"},
    {"TutorialProperty", NameKind::Property},
    {"Type", NameKind::PropertyType, "GamePropertyRules"},
    {"UpcloseImageResource", NameKind::Picture},
    {"UpclosePrefab", NameKind::Template},
    {"UserChoices", NameKind::Property},
    {"_requiredItems", NameKind::Item},
};

constexpr std::string_view SceneFile = "Scene";

/// Pictures, templates and references are told by who reads the scene.
constexpr NamingMember MembersOfScenes[] = {
    {"FailureRestriction", NameKind::Event},
    {"InventoryName", NameKind::Inventory},
    {"InventoryRule", NameKind::Inventory},
    {"ItemName", NameKind::Item},
    {"ProcEvent", NameKind::Event},
    {"RestrictionList", NameKind::Event},
    {"SuccessRestriction", NameKind::Event},
    {"_activity", NameKind::ActivityOrLabel},
    {"_activityType", NameKind::ActivityOrLabel},
    {"_animalSpawnDayProperty", NameKind::Property},
    {"_audioCloseWindow", NameKind::Sound},
    {"_audioName", NameKind::Sound},
    {"_audioOpenWindow", NameKind::Sound},
    {"_buttonStatePropertyName", NameKind::Property},
    {"_chapterName", NameKind::Chapter},
    {"_coveredWhile", NameKind::Property},
    {"_event", NameKind::Event},
    {"_eventName", NameKind::Event},
    {"_gameItem", NameKind::Item},
    {"_inventory", NameKind::Inventory},
    {"_inventoryName", NameKind::Inventory},
    {"_item", NameKind::Item},
    {"_itemName", NameKind::Item},
    {"_navigation", NameKind::Room},
    {"_onScratchAudio", NameKind::Sound},
    {"_pickUpSound", NameKind::Sound},
    {"_promptToRun", NameKind::Prompt},
    {"_propertyName", NameKind::Property},
    {"_spawnablePickUpItems", NameKind::Item},
    {"_unreadProperty", NameKind::Property},
    {"activities", NameKind::ActivityOrLabel},
    {"activityRule", NameKind::ActivityOrLabel},
    {"activityType", NameKind::ActivityOrLabel},
    {"fromCurrencyName", NameKind::Property},
    {"fromInventoryName", NameKind::Inventory},
    {"navigation", NameKind::Room},
    {"toCurrencyName", NameKind::Property},
    {"toInventoryName", NameKind::Inventory},
};

/// Members of things that wait for an activity, and do not run it.
constexpr std::string_view Awaiting[] = {"_activity", "_activityName", "_activityType"};

const NamingMember* FindMember(std::string_view kindOfFile, std::string_view member) {
    const std::span<const NamingMember> members =
        kindOfFile == SceneFile ? std::span<const NamingMember>(MembersOfScenes) : MembersOfRules;
    const auto found = std::ranges::find_if(members, [&](const NamingMember& known) {
        return known.Member == member && (known.File.empty() || known.File == kindOfFile);
    });
    return found != members.end() ? &*found : nullptr;
}

/// Of a property, beside the alias of its type.
std::string ProblemOfValue(JsonValue value, std::string_view type) {
    const auto is = [&](std::string_view alias) { return Engine::EqualsIgnoringCase(type, alias); };
    const bool fits = is("bool")                 ? value.IsBool()
                      : is("int") || is("float") ? value.IsNumber()
                                                 : value.IsText() || value.IsNull();
    return fits ? "" : fmt::format("this is no {}", type);
}

/// On a property. What is forgotten in one is still one.
bool IsCondition(std::string_view kindOfFile, std::string_view member, JsonValue value) {
    return value["Operator"] || member == "Condition" || member == "Conditions" ||
           (member == "Restrictions" && kindOfFile == "GameEventRules") ||
           (!member.empty() && kindOfFile == "ContextualDialogueRules");
}

/// A component, or what a scene sets in one of a template. The handler needs no condition: it runs at every change.
bool WatchesProperty(std::string_view member, JsonValue value) {
    constexpr std::string_view handler = "PropertyChangedHandler";
    return value["_condition"] || value["$type"].Text().ends_with(handler) || member.find(handler) != member.npos;
}

std::string ProblemOfRulesCondition(const Engine::JsonDocument& file, JsonValue value) {
    Vantor::GamePropertyCondition condition;
    Engine::JsonReader(file).ReadRecord(value, Engine::Described<Vantor::GamePropertyCondition>(), &condition);
    condition.Process();
    return value["Value"] ? WhyItNeverHolds(condition) : "it needs a \"Value\" to compare with";
}

bool HoldsMacros(std::string_view member) {
    return member.ends_with("Macros") || member.ends_with("Macro") || member == "OnStart" || member == "OnFinish";
}

/// By its path, the rule type that a file is for.
void AddRuleFiles(Vantor::AbstractRules& rules, std::map<std::string, std::string>& kinds) {
    for (const Engine::TypeInfo* type : rules.GetLoadedTypes())
        kinds[rules.GetFullRulePath(*type)] = Vantor::RuleUtil::GetRuleFilename(*type);
}

}  // namespace

void Proofs::CheckRules() {
    std::map<std::string, std::string> kinds;
    AddRuleFiles(Vantor::FrameworkRules::Instance(), kinds);
    AddRuleFiles(Vantor::GlobalProperties::Instance(), kinds);
    AddRuleFiles(WrenfoldRules::Instance(), kinds);
    for (const auto& [path, file] : _files) {
        if (!path.starts_with(Vantor::AbstractRules::RuleLocation() + "/")) continue;
        if (const auto kind = kinds.find(path); kind != kinds.end()) {
            for (const auto& [name, rule] : file.Root().Members()) {
                CheckRule(file, kind->second, name, rule);
                CheckNames(file, kind->second, "", rule);
            }
            continue;
        }
        std::vector<std::string> known;
        for (const auto& [knownPath, kind] : kinds) known.push_back(knownPath);
        if (path.find("/InternalProperties/") == path.npos)
            Found.Note(path + ".json", "nobody reads a rule file of this name; the closest is " +
                                           std::string(Engine::ClosestName(path, known)) + ".json");
    }
}

void Proofs::Hint(std::string hint) {
    if (std::ranges::count(Hints, hint) == 0) Hints.push_back(std::move(hint));
}

std::string Proofs::PlaceOfRule(const Engine::TypeInfo& type, std::string_view name, std::string_view member) const {
    const auto file = _files.find(WrenfoldRules::Instance().GetFullRulePath(type));
    if (file == _files.end()) return Vantor::RuleUtil::GetRuleFilename(type) + ".json: " + std::string(name);
    const JsonValue rule = file->second.Root()[name];
    return file->second.PlaceOf(rule[member] ? rule[member] : rule);
}

void Proofs::CheckNames(const Engine::JsonDocument& file, std::string_view kindOfFile, std::string_view member,
                        JsonValue value) {
    if (value.IsText() && !value.Text().empty()) {
        const std::string text(value.Text());
        if (member == "_localisationKey") _labels.push_back({.Key = text, .Place = file.PlaceOf(value)});
        if (kindOfFile == SceneFile && std::ranges::count(Awaiting, member) == 0) _usedInScenes.insert(text);
        if (const NamingMember* naming = FindMember(kindOfFile, member))
            Found.Note(file, value, _names.Problem(naming->Kind, text));
        else if (kindOfFile != SceneFile && HoldsMacros(member))
            Found.Note(file, value, _macros.ProblemOf(text, false));
        else if (member == "_evaluators") Found.Note(file, value, _macros.ProblemOfEvaluator(text));
    }
    if (const JsonValue speaker = value["Set"][":AbstractNamedPanel"]["_name"];
        value["Template"].Text() == "Talk/Speaker" && speaker.IsText())
        _names.Add(NameKind::Speaker, std::string(speaker.Text()));
    for (JsonValue entry : value.List()) CheckNames(file, kindOfFile, member, entry);
    if (const JsonValue type = value["Type"], worth = value["Value"];
        kindOfFile != SceneFile && worth && _names.Has(NameKind::PropertyType, type.Text()))
        Found.Note(file, worth, ProblemOfValue(worth, type.Text()));
    if (const JsonValue name = value["Name"], type = value["Type"];
        name.IsText() && IsCondition(kindOfFile, member, value)) {
        Found.Note(file, value, ProblemOfRulesCondition(file, value));
        Found.Note(file, name, _names.Problem(NameKind::Property, std::string(name.Text())));
        if (type.IsText()) Found.Note(file, type, _names.Problem(NameKind::PropertyType, std::string(type.Text())));
        if (const JsonValue wanted = value["Value"]; wanted.IsText())
            Found.Note(file, wanted, _names.ProblemOfValue(std::string(name.Text()), std::string(wanted.Text())));
    }
    if (const JsonValue name = value["_name"];
        kindOfFile == SceneFile && name.IsText() && WatchesProperty(member, value))
        Found.Note(file, name, _names.Problem(NameKind::Property, std::string(name.Text())));
    const bool namesAll = FindMember(kindOfFile, member) || HoldsMacros(member) || member == "_evaluators";
    for (const auto& [name, inner] : value.Members()) {
        if (member == "ItemCount") Found.Note(file, inner, _names.Problem(NameKind::Item, std::string(name)));
        const std::string path = fmt::format("{}.{}", member, name);
        CheckNames(file, kindOfFile,
                   FindMember(kindOfFile, path) ? std::string_view(path)
                   : namesAll                   ? member
                                                : name,
                   inner);
    }
}

void Proofs::CheckScenes() {
    const auto& resources = Engine::RunState<Engine::Resources>();
    for (const auto& [path, file] : _files) {
        if (!file.Root()["Objects"]) continue;
        if (!path.starts_with("Scenes/")) {
            if (const auto original = Engine::LoadTemplate(path)) GatherNames(*original);
            continue;
        }
        const Engine::ResourceFile found = resources.Find(path, {".json"}).value();
        // Asleep: most scenes can wake only in a running game.
        Engine::Scene& scene = *_scenes.emplace_back(std::make_unique<Engine::Scene>(found.Name(), path));
        Engine::SceneReader reader(Engine::JsonDocument(found.Read(), found.File), scene);
        if (reader.MakeObjects()) reader.ReadValues();
        reader.CheckElements();
        reader.LogErrors();
        for (const Engine::Transform* root : scene.Roots()) GatherNames(*root->GameObject());
    }
    for (const auto& [path, file] : _files)
        if (file.Root()["Objects"]) CheckNames(file, SceneFile, "", file.Root());
}

void Proofs::GatherNames(const Engine::SceneObject& root) {
    using Engine::Search;
    for (const auto& panel : root.GetComponentsInChildren<Vantor::AbstractNamedPanel>(Search::WithInactive))
        _names.Add(NameKind::Panel, panel->Name());
    // These go by the names of their objects.
    for (const auto& panel : root.GetComponentsInChildren<Model::MailModalPanel>(Search::WithInactive))
        _names.Add(NameKind::Panel, panel->GameObject()->Name());
    for (const auto& place : root.GetComponentsInChildren<PuppetPanel>(Search::WithInactive))
        _roomsForTheChild.insert(place->SceneName());
    for (const auto& placement : root.GetComponentsInChildren<SpawnablePlacement>(Search::WithInactive)) {
        _names.Add(NameKind::Placement, placement->Name());
        _names.Placements.push_back(placement);
    }
}

}  // namespace Tovrik::Wrenfold
