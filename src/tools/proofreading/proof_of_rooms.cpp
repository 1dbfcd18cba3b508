// Whether the player comes into each room, can press what is in it, and comes out again.

#include <fmt/ranges.h>

#include <algorithm>
#include <map>
#include <set>

#include "engine/types/text.h"
#include "engine/types/type_builder.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/image.h"
#include "framework/commands/abstract_command_handler.h"
#include "framework/commands/i_progress.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/util/text/string_extensions.h"
#include "game/commands/logic_handlers.h"
#include "game/day/activities/activity.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/spawning/spawnable_placement.h"
#include "game/world/rooms/buttons/activity_button.h"
#include "game/world/rooms/buttons/navigation_button.h"
#include "game/world/rooms/indicators/indicators.h"
#include "game/world/rooms/multi_scene_panel.h"
#include "game/world/rooms/navigation.h"
#include "game/world/rooms/panels/conditional_panels.h"
#include "game/world/rooms/place_enabler.h"
#include "presentation/panels/abstract_panel.h"
#include "tools/proofreading/condition_proof.h"
#include "tools/proofreading/day_walk.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;
using Engine::Search;
using Vantor::ConditionalOperator;

constexpr std::string_view RoomFolder = "Scenes/Locations/";
/// Of a room's picture, in its units.
constexpr float HeightOfShelf = 104;

bool IsRoom(std::string_view placedTemplate) {
    return placedTemplate == "Rooms/Room" || placedTemplate == "Outdoors/Place";
}

/// None where the component has no such field.
template <class T>
const T* FieldOf(const Engine::Component& component, std::string_view name) {
    const Engine::Field* field = component.Type().FindField(name);
    return field && *field->Value->Type == typeid(T)
               ? static_cast<const T*>(field->In(dynamic_cast<const void*>(&component)))
               : nullptr;
}

/// Of the component's condition on a global property, if it has one.
std::string ProblemOfItsCondition(const Engine::Component& component) {
    const auto* op = FieldOf<ConditionalOperator>(component, "_condition");
    const auto* wanted = FieldOf<Vantor::GamePropertyConditionalValue>(component, "_is");
    const auto* property = FieldOf<std::string>(component, "_propertyName");
    if (!property) property = FieldOf<std::string>(component, "_name");
    if (!op || !wanted || !property || property->empty()) return "";
    // The others do without one.
    const bool needsOne =
        dynamic_cast<const ConditionalPanel*>(&component) || dynamic_cast<const LogicHandler*>(&component);
    if (*op == ConditionalOperator::None)
        return needsOne ? "it needs a \"_condition\", such as Equal: nothing happens without one" : "";
    return WhyItNeverHolds(*Vantor::GamePropertyConditionalValue::CreateConditional(*property, *op, *wanted));
}

/// A panel without a group of its own takes the next above it. What shows a progress never hides.
bool HidesItsRoom(const Engine::Component& component) {
    const auto* group = FieldOf<Engine::Ref<Engine::CanvasGroup>>(component, "_canvasGroup");
    if (!dynamic_cast<const Vantor::AbstractPanel*>(&component) || !group || *group ||
        dynamic_cast<const Vantor::IProgressController*>(&component))
        return false;
    const auto taken = component.GameObject()->GetComponentInParent<Engine::CanvasGroup>();
    return taken && taken->GameObject() != component.GameObject() &&
           taken->GameObject()->GetComponent<MultiScenePanel>();
}

/// Of its group, its condition, or the command that it runs.
std::string ProblemOfThing(Engine::Component& component) {
    if (HidesItsRoom(component))
        return fmt::format("it needs a CanvasGroup beside its {}: the whole room is hidden with it",
                           component.Type().ShortName());
    auto* handler = dynamic_cast<Vantor::Commands::AbstractCommandHandler*>(&component);
    const std::string command = handler ? handler->RunCommand() : "";
    return command.empty() || handler->IsCommandValid(command, false)
               ? ProblemOfItsCondition(component)
               : "there is no command " +
                     Engine::WithClosest(command, Engine::ClosestName(command, handler->Commands()));
}

/// Where the file has an object of that name below the entry.
JsonValue EntryOf(std::string_view name, JsonValue entry) {
    for (const auto& [member, inner] : entry.Members()) {
        if (member == "Objects" || member == "Children")
            for (JsonValue child : inner.List())
                if (child["Name"].Text() == name) return child;
        if (member == "Set")
            for (const auto& [path, changed] : inner.Members())
                if (JsonValue found = EntryOf(name, changed)) return found;
    }
    return {};
}

/// What the file says of the object, or of what brings it with its template.
JsonValue EntryOf(const Engine::SceneObject& thing, const Engine::JsonDocument& file) {
    std::vector<std::string_view> names;
    for (Engine::Ref<Engine::Transform> above = thing.Transform(); above; above = above->Parent())
        names.insert(names.begin(), above->GameObject()->Name());
    JsonValue entry = file.Root();
    for (std::string_view name : names)
        if (JsonValue inner = EntryOf(name, entry)) entry = inner;
    return entry;
}

std::string PlaceOfThing(const Engine::JsonDocument& file, const Engine::SceneObject& thing) {
    const std::string place = file.PlaceOf(EntryOf(thing, file));
    return place.substr(0, place.find(": ")) + ": " + Engine::PathOf(&thing);
}

/// Those that exist, of the names.
using ActivityRules = std::vector<std::shared_ptr<Model::Activity>>;
ActivityRules ActivitiesCalled(const std::vector<std::string>& names) {
    ActivityRules activities;
    for (const std::string& name : names)
        if (auto activity = Model::Activity::Find(name)) activities.push_back(std::move(activity));
    return activities;
}

/// All that anything in the scene can run.
ActivityRules ActivitiesIn(const Engine::SceneObject& scene) {
    std::vector<std::string> names;
    for (const auto& component : scene.GetComponentsInChildren<Engine::Component>(Search::WithInactive)) {
        for (std::string_view field : {"activityRule", "activityType"})
            if (const auto* name = FieldOf<std::string>(*component, field)) names.push_back(*name);
        if (const auto* several = FieldOf<std::vector<std::string>>(*component, "activities"))
            names.insert(names.end(), several->begin(), several->end());
    }
    return ActivitiesCalled(names);
}

/// The shelf has doors for the rooms of the house and the places around it.
bool IsOnTheShelf(const Navigation& room) { return Engine::ParseEnum<RoomLocation>(room.SceneName).has_value(); }

/// Of a "goto"; empty for any other macro.
std::string GoalOf(const std::string& macro) {
    return Vantor::ScriptSyntax::BeginsWith(macro, "goto ") ? macro.substr(5) : "";
}

/// The rooms to which a "goto" in any of its texts leads.
void AddGoals(JsonValue value, std::set<std::string>& goals) {
    for (JsonValue entry : value.List()) AddGoals(entry, goals);
    for (const auto& [name, inner] : value.Members()) AddGoals(inner, goals);
    std::string_view text = value.Text();
    for (int end;
         Vantor::StringExtensions::TryGetEndOfIndex(text, "goto ", end, Vantor::StringComparison::OrdinalIgnoreCase);) {
        text.remove_prefix(end);
        goals.emplace(text.substr(0, text.find_first_of(" >\n")));
    }
}

/// The rooms to which anything in that one leads, besides those that are given.
std::set<std::string> WaysFrom(const Navigation& room, const Engine::SceneObject& scene, std::set<std::string> goals) {
    if (room.IsSubRoom) goals.insert(room.ParentNavigationName);
    for (const auto& activity : ActivitiesIn(scene)) {
        if (dynamic_cast<const Model::NavigationActivity*>(activity.get())) goals.insert(activity->Navigation());
        for (const std::string& macro : activity->RunMacros()) goals.insert(GoalOf(macro));
    }
    goals.erase("");
    goals.erase(room.Name());
    return goals;
}

/// What the player presses in the room, or picks up there.
std::vector<const Engine::SceneObject*> ThingsIn(const Engine::SceneObject& room) {
    std::vector<const Engine::SceneObject*> things;
    const auto add = [&](const Engine::SceneObject* thing) {
        if (std::ranges::count(things, thing) == 0) things.push_back(thing);
    };
    for (const auto& button : room.GetComponentsInChildren<Vantor::AbstractButton>(Search::WithInactive))
        add(button->GameObject().Get());
    for (const auto& placement : room.GetComponentsInChildren<SpawnablePlacement>(Search::WithInactive))
        add(placement->GameObject().Get());
    return things;
}

/// What lies below the picture altogether may yet come up.
bool IsUnderTheShelf(const Engine::SceneObject& room, const Engine::SceneObject& thing) {
    const auto rect = thing.RectTransform(), whole = room.RectTransform();
    if (!rect || !whole) return false;
    const float height = rect->WorldCorners()[1].Y - whole->WorldCorners()[0].Y;
    return height > 0 && height <= HeightOfShelf;
}

/// Nobody has placed it: the child stands there, and takes each press.
bool IsLeftInTheMiddle(const Engine::SceneObject& room, const Engine::SceneObject& thing) {
    return !thing.RectTransform() && (thing.Transform()->Position() - room.Transform()->Position()).Length() < 1;
}

/// Placed by the numbers of its drawing, for example, which count from the upper left.
bool IsBesideTheRoom(const Engine::SceneObject& room, const Engine::SceneObject& thing) {
    const auto rect = thing.RectTransform(), whole = room.RectTransform();
    if (!rect || !whole || rect->Parent() != room.Transform()) return false;
    const auto corners = rect->WorldCorners(), frame = whole->WorldCorners();
    return corners[2].X <= frame[0].X || corners[0].X >= frame[2].X || corners[2].Y <= frame[0].Y ||
           corners[0].Y >= frame[2].Y;
}

bool IsWhiteSheet(const Engine::SceneObject& thing) {
    const auto image = thing.GetComponent<Engine::Image>();
    return image && image->InPlace() && !image->Sprite() && image->Color().A > 0;
}

bool NeverPulses(const Engine::SceneObject& thing) {
    const auto indicator = thing.GetComponent<AbstractActivityIndicator>();
    return indicator && FieldOf<std::string>(*indicator, "_activityType")->empty();
}

}  // namespace

void Proofs::CheckRooms() {
    CheckWays();
    for (const auto& scene : _scenes) {
        const Engine::JsonDocument& file = _files.find(scene->Path())->second;
        for (const Engine::Transform* root : scene->Roots()) CheckThings(file, *root->GameObject());
        if (!scene->Path().starts_with(RoomFolder)) continue;
        CheckRoom(file, scene->Path().substr(RoomFolder.size()), file.Root());
        for (const Engine::Transform* root : scene->Roots())
            if (const auto panel = root->GameObject()->GetComponentInChildren<MultiScenePanel>(Search::WithInactive))
                CheckReach(file, *panel->GameObject());
    }
}

void Proofs::CheckThings(const Engine::JsonDocument& file, const Engine::SceneObject& scene) {
    for (const auto& component : scene.GetComponentsInChildren<Engine::Component>(Search::WithInactive)) {
        const std::string problem = ProblemOfThing(*component);
        if (!problem.empty()) Found.Note(PlaceOfThing(file, *component->GameObject()), problem);
    }
    const auto note = [&](const Model::Activity& activity, std::string_view problem) {
        Found.Note(PlaceOfRule(Engine::TypeOf<Model::Activity>(), activity.Name()), problem);
    };
    for (const auto& thing : scene.GetComponentsInChildren<ActivityButton>(Search::WithInactive))
        for (const auto& activity : ActivitiesCalled(thing->Activities()))
            if (activity->Navigation().empty())
                note(*activity, "it needs a \"Navigation\": the thing that runs it is locked without one");
    for (const auto& door : scene.GetComponentsInChildren<NavigationButton>(Search::WithInactive)) {
        if (FieldOf<std::string>(*door, "activityRule")->empty())
            Found.Note(PlaceOfThing(file, *door->GameObject()),
                       "it leads nowhere: its NavigationButton needs an \"activityRule\"");
        for (const auto& activity : ActivitiesCalled({*FieldOf<std::string>(*door, "activityRule")}))
            if (!dynamic_cast<const Model::NavigationActivity*>(activity.get()) && activity->RunMacros().empty())
                note(*activity,
                     "it needs the \"$type\" Tovrik.Wrenfold.Model.NavigationActivity: the door that runs it "
                     "does nothing without that");
    }
}

void Proofs::CheckReach(const Engine::JsonDocument& file, const Engine::SceneObject& room) {
    const auto note = [&](const Engine::SceneObject& thing, std::string_view problem) {
        Found.Note(PlaceOfThing(file, thing), problem);
    };
    // What is drawn on the room's sheet lies where it is painted there.
    for (const auto& image : room.GetComponentsInChildren<Engine::Image>(Search::WithInactive)) image->EngineCreated();
    std::set<std::string> paths;
    for (const Engine::SceneObject* thing : ThingsIn(room)) {
        if (IsUnderTheShelf(room, *thing))
            note(*thing, "it lies below y 920, under the shelf, where nobody can press it");
        if (thing->GetComponent<SpawnablePlacement>() && _roomsForTheChild.contains(room.Name()) &&
            IsLeftInTheMiddle(room, *thing))
            note(*thing, "the child stands before it, and takes each press: place it by a \"RectTransform\"");
        if (thing->GetComponent<SpawnablePlacement>() && IsBesideTheRoom(room, *thing))
            note(*thing, "it lies beside the room: \"AnchoredPosition\" counts from its middle, to the right and up");
        if (IsWhiteSheet(*thing)) note(*thing, "it is a white sheet: its Image needs a \"Sprite\"");
        if (NeverPulses(*thing))
            Hint(PlaceOfThing(file, *thing) + ": it never pulses, as its indicator has no \"_activityType\"");
        const bool isNamed = EntryOf(*thing, file)["Name"].Text() == thing->Name();
        if (isNamed && !paths.insert(Engine::PathOf(thing)).second)
            note(*thing, "another thing beside it has the same name, and only the first is found");
    }
    std::set<std::string> names;
    for (const auto& placement : room.GetComponentsInChildren<SpawnablePlacement>(Search::WithInactive))
        if (!placement->Name().empty() && !names.insert(placement->Name()).second)
            note(*placement->GameObject(),
                 "another placement of this room is called " + placement->Name() + " too, and only the first is found");
}

void Proofs::CheckWaysOut() {
    // A talk or an event of the author may take the player along from any room; those that ship know no new one.
    std::set<std::string> goalsOfTalks;
    for (const auto& [path, file] : _files)
        if (IsOwn(path) && !path.ends_with("/DayConfigRules") && !path.ends_with("/ActivityRules") &&
            !path.ends_with("/NavigationRules"))
            AddGoals(file.Root(), goalsOfTalks);
    std::map<std::string, std::set<std::string>> ways;
    for (const auto& scene : _scenes) {
        const auto room = scene->Path().starts_with(RoomFolder)
                              ? Navigation::FindByScene(scene->Path().substr(RoomFolder.size()))
                              : nullptr;
        if (!room || IsOnTheShelf(*room) || IsTakenFrom(*room)) continue;
        for (const Engine::Transform* root : scene->Roots())
            ways[room->Name()].merge(WaysFrom(*room, *root->GameObject(), goalsOfTalks));
    }
    // Those are left that only lead to each other.
    const auto leadsOut = [&](const auto& room) {
        return std::ranges::any_of(room.second, [&](const std::string& goal) { return !ways.contains(goal); });
    };
    for (auto room = ways.begin(); (room = std::ranges::find_if(ways, leadsOut)) != ways.end();) ways.erase(room);
    for (const auto& [name, goals] : ways)
        Found.Note(fmt::format("{}{}.json", RoomFolder, Navigation::Find(name)->SceneName),
                   goals.empty() ? "nothing leads out of this room: it needs a \"Rooms/Door\", or a parent and "
                                   "\"IsSubRoom\": true in NavigationRules.json"
                                 : fmt::format("nothing leads back to the house: from here the player only gets to {}",
                                               fmt::join(goals, " and ")));
}

bool Proofs::IsTakenFrom(const Navigation& room) const {
    for (const auto& day : WrenfoldRules::Get<Model::IDayConfig>()) {
        const DayWalk walk(*day, false, _scripts);
        bool isThere = false;
        for (const DayWalk::Step& step : walk.Steps()) {
            const std::string& entry = step.Entry.Key;
            const auto activity = Model::Activity::Find(entry.substr(0, entry.find(' ')));
            const std::string goal = activity ? activity->Navigation() : GoalOf(entry);
            if (isThere && goal != room.Name() && (Runs(entry, "goto ") || Runs(entry, Night))) return true;
            if (!goal.empty()) isThere = goal == room.Name();
        }
    }
    return false;
}

void Proofs::CheckWays() {
    for (const auto& way : WrenfoldRules::GetAs<Model::Activity, Model::NavigationActivity>(true)) {
        const auto room = Navigation::Find(way->Navigation());
        if (!room || room->SceneName.empty()) continue;
        Found.Note(PlaceOfRule(Engine::TypeOf<INavigation>(), room->Name(), "SceneName"),
                   _names.Problem(NameKind::Template, std::string(RoomFolder) + room->SceneName));
        if (room->ParentNavigationName.empty() && !IsOnTheShelf(*room))
            Hint(PlaceOfRule(Engine::TypeOf<INavigation>(), room->Name()) +
                 ": nothing points the player to the room without a \"ParentNavigationName\"");
    }
}

void Proofs::CheckRoom(const Engine::JsonDocument& file, const std::string& scene, JsonValue value) {
    if (IsRoom(value["Template"].Text()) && !value["Name"])
        Found.Note(file.PlaceOf(value), fmt::format("it needs the \"Name\" \"{}\", as the file is called", scene));
    for (JsonValue entry : value.List()) CheckRoom(file, scene, entry);
    for (const auto& [name, inner] : value.Members()) {
        CheckRoom(file, scene, inner);
        JsonValue saysRoom;
        if (name == "Name" && IsRoom(value["Template"].Text())) saysRoom = inner;
        else if (name.ends_with(":PuppetPanel")) saysRoom = inner["_sceneName"];
        if (!saysRoom.IsText() || saysRoom.Text() == scene) continue;
        // An author may keep a copy of a room beside it.
        if (Navigation::FindByScene(scene) || !Navigation::FindByScene(saysRoom.Text()))
            Found.Note(file.PlaceOf(saysRoom),
                       fmt::format("\"{}\" must be \"{}\", as the file is called", saysRoom.Text(), scene));
    }
}

}  // namespace Tovrik::Wrenfold
