// Whether what the story waits for can ever come: that the thing can be found, and that the child is there for it.

#include <fmt/format.h>

#include <algorithm>
#include <set>

#include "dialogue/settings/macro_executor.h"
#include "engine/core/application.h"
#include "engine/resources/resources.h"
#include "engine/types/text.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity.h"
#include "game/day/game_manager.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/pick_up_item.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"
#include "tools/proofreading/condition_proof.h"
#include "tools/proofreading/day_walk.h"
#include "tools/proofreading/proofs.h"

namespace Tovrik::Wrenfold {
namespace {

using Engine::JsonValue;
using Model::ItemType;

/// Of the kind that the properties name which tell what was found last; none for all other waits.
std::shared_ptr<Model::GameItem> ItemAwaitedBy(const IWaitForCondition& wait, ItemType& kind) {
    const std::string& property = wait.Condition().Name();
    if (property == "LastPickUpIngredient") kind = ItemType::PickUpItem;
    else if (property == "LastDrawingFound") kind = ItemType::FindableDrawing;
    else return nullptr;
    const auto* name = wait.Condition().Value().As<std::string>();
    return name ? WrenfoldRules::Get<Model::GameItem>(*name) : nullptr;
}

/// What is picked up when somebody gets that item.
std::string ForageThatCreates(const std::string& item) {
    for (const auto& forage : WrenfoldRules::GetAs<Model::GameItem, Model::PickUpItem>(true))
        if (forage->Creates == item) return forage->Name();
    return "";
}

bool IsTalk(const std::string& entry) { return entry.starts_with('#') && entry.find('@') != entry.npos; }

bool EntryAsksFor(const std::string& entry, std::string_view restriction) {
    const auto activity = Model::Activity::Find(entry.substr(0, entry.find(' ')));
    return activity && AsksFor(*activity, restriction);
}

/// Where the entry waits for a child who sleeps, or is there.
std::string ProblemOfChild(const DayWalk& walk, std::size_t step) {
    const std::string& entry = walk.Steps()[step].Entry.Key;
    if (EntryAsksFor(entry, "ChildSleeping") &&
        walk.ValueAt(step, "ChildInteractionState", "Normal").value_or("Sleeping") != "Sleeping")
        return "it waits for a child who sleeps: put \"set ChildInteractionState Sleeping\" before it";

    const std::string state = walk.ValueAt(step, "ChildAwayState", "Available").value_or("Available");
    const auto away = Engine::ParseEnum<Model::AwayState>(state);
    const bool isMissed = IsTalk(entry) ? away && !GameManager::CanTalkWhile(*away)
                                        : EntryAsksFor(entry, "ChildAvailable") && state != "Available";
    return isMissed
               ? fmt::format("it waits for the child, who is away ({}): put \"set ChildAwayState Available\" before it",
                             state)
               : "";
}

/// The day goes on, but looks odd.
std::string HintOfChild(const DayWalk& walk, std::size_t step) {
    return EntryAsksFor(walk.Steps()[step].Entry.Key, "ChildSleeping") &&
                   walk.ValueAt(step, "ChildAwayState", "Available") == "Available"
               ? "The child sleeps without having gone to bed: GetInBed is not among the entries before it"
               : "";
}

/// By whose names macros and activities unlock the room: its own, and those of rooms behind it and of their groups.
std::set<std::string> NamesThatOpen(const Navigation& room) {
    std::set<std::string> names = {room.Name()};
    for (std::size_t known = 0; known != names.size();) {
        known = names.size();
        for (const auto& other : WrenfoldRules::Get<INavigation>()) {
            const auto* inner = dynamic_cast<const Navigation*>(other.get());
            const auto* group = dynamic_cast<const GroupedNavigation*>(other.get());
            if ((inner && names.contains(inner->ParentNavigationName)) ||
                (group &&
                 std::ranges::any_of(group->NavigationNames, [&](const auto& name) { return names.contains(name); })))
                names.insert(other->Name());
        }
    }
    return names;
}

/// Whether something in it may change the property, and does not only ask for it.
bool MaySet(const std::string& property, JsonValue value) {
    for (JsonValue entry : value.List())
        if (MaySet(property, entry)) return true;
    for (const auto& [name, inner] : value.Members())
        if (name != ":ConditionalPanel" && name != "Restrictions" && MaySet(property, inner)) return true;
    const std::string_view text = value.Text();
    return text.find(property) != text.npos && text.find("<<if ") == text.npos && text.find("<<elseif ") == text.npos;
}

/// The code of the game changes some of these.
bool IsShipped(const Vantor::GameProperty& property) {
    const std::string path =
        Vantor::GlobalProperties::Instance().GetFullRulePath(Engine::TypeOf<Vantor::GameProperty>());
    const auto file = Engine::Application::Current().Settings().ContentRoots.back() / (path + ".json");
    return bool(Engine::JsonDocument(Engine::ResourceFile{.File = file}.Read()).Root()[property.Name()]);
}

}  // namespace

bool Proofs::Says(JsonValue value, std::string_view words) {
    for (JsonValue entry : value.List())
        if (Says(entry, words)) return true;
    for (const auto& [name, inner] : value.Members())
        if (Says(inner, words)) return true;
    return Mentions(value.Text(), words);
}

void Proofs::CheckWaits(const DayWalk& walk, const std::function<std::string(const std::string&)>& placeOf) {
    // What is wrong with one entry is wrong with many that follow.
    std::set<std::string> told;
    const auto isNew = [&](const std::string& problem) { return !problem.empty() && told.insert(problem).second; };
    for (std::size_t step = 0; step < walk.Steps().size(); ++step) {
        const std::string& entry = walk.Steps()[step].Entry.Key;
        if (const std::string problem = ProblemOfChild(walk, step); isNew(problem)) Found.Note(placeOf(entry), problem);
        if (IsTalk(entry)) CheckTalk(walk, step);
        const auto wait = entry.starts_with('*') ? WrenfoldRules::Get<IWaitForCondition>(entry.substr(1)) : nullptr;
        if (wait) {
            const auto room = Navigation::FindByScene(wait->RelatedSceneName());
            if (room && !MayBeOpen(*room, walk, step))
                Found.Note(placeOf(entry), fmt::format("the player cannot get there, as nothing unlocks {0}: put "
                                                       "\"unlock {0}\" before it",
                                                       room->Name()));
            CheckSearch(*wait, walk, step, placeOf(entry));
            CheckChange(*wait, placeOf(entry));
        }
        if (const std::string hint = HintOfChild(walk, step); isNew(hint)) Hint(placeOf(entry) + ": " + hint);
    }
}

bool Proofs::MayBeOpen(const Navigation& room, const DayWalk& walk, std::size_t step) const {
    const auto property = room.NavigationProperty();
    const bool* isOpen = property ? property->Value().As<bool>() : nullptr;
    if (!isOpen || *isOpen) return true;
    const std::set<std::string> names = NamesThatOpen(room);
    const auto opens = [&](const std::string& entry) {
        const Vantor::MacroTokens words = Vantor::SplitMacroLine(entry);
        const auto activities = ActivitiesFor(entry);
        return (words.size() == 2 && names.contains(words[1])) ||
               std::ranges::any_of(activities, [&](const auto& one) { return names.contains(one->Navigation()); });
    };
    const auto& steps = walk.Steps();
    if (std::any_of(steps.begin(), steps.begin() + step, [&](const auto& before) { return opens(before.Entry.Key); }))
        return true;
    for (const auto& day : WrenfoldRules::Get<Model::IDayConfig>()) {
        if (std::ranges::any_of(day->DirectStartSetupMacros(), opens)) return true;
        if (day->Day() == walk.Day()) continue;
        for (const auto& [period, entries] : day->MandatoryActivites())
            if (std::ranges::any_of(entries, opens, &Model::MandatoryEntry::Key)) return true;
    }
    // Whatever else runs macros may do so at any time.
    return std::ranges::any_of(_files, [&](const auto& file) {
        const auto says = [&](const std::string& words) { return Says(file.second.Root(), words); };
        return !file.first.ends_with("/DayConfigRules") && !file.first.ends_with("/GamePropertyRules") &&
               !file.first.ends_with("/NavigationRules") &&
               (says(room.NavigationPropertyName) || std::ranges::any_of(names, [&](const std::string& name) {
                    return says("unlock " + name) || says("unlockonly " + name) || says("goto " + name);
                }));
    });
}

void Proofs::CheckSearch(const IWaitForCondition& wait, const DayWalk& walk, std::size_t step,
                         const std::string& place) {
    ItemType kind;
    const auto item = ItemAwaitedBy(wait, kind);
    if (!item || item->ItemType() == ItemType::Unspecified) return;
    if (item->ItemType() != kind) {
        const std::string forage = ForageThatCreates(item->Name());
        return Found.Note(
            PlaceOfRule(Engine::TypeOf<IWaitForCondition>(), wait.Name(), "Condition"),
            fmt::format("{} never is {}, which is no {}{}", wait.Condition().Name(), item->Name(), Engine::NameOf(kind),
                        forage.empty() ? "" : ": wait for " + forage + ", which creates it"));
    }
    if (wait.RelatedSceneName().empty())
        Hint(PlaceOfRule(Engine::TypeOf<IWaitForCondition>(), wait.Name()) +
             ": nothing points the player to the room without a \"RelatedSceneName\"");
    const std::string macro = "spawn " + item->Name();
    const auto isLaidBy = [&](const auto& file) {
        return !file.first.ends_with("/DayConfigRules") &&
               (Says(file.second.Root(), macro) ||
                (file.first.ends_with("/PickUpStockerRules") && Says(file.second.Root(), item->Name())));
    };
    if (!walk.HasRun(step, macro) && !walk.HasDone(step, item->Name()) && std::ranges::none_of(_files, isLaidBy))
        Found.Note(place, fmt::format("there is no {} to be found: put \"{} ROOM\" before it, in a list of this day",
                                      item->Name(), macro));
}

void Proofs::CheckChange(const IWaitForCondition& wait, const std::string& place) {
    const std::string& name = wait.Condition().Name();
    const auto property = Vantor::GlobalProperties::Instance().GetGameProperty(name, false);
    if (!property || IsShipped(*property) || !WhyItNeverHolds(wait.Condition()).empty()) return;
    const auto maySet = [&](const auto& file) {
        return !file.first.ends_with("/GamePropertyRules") && !file.first.ends_with("/WaitForConditionRules") &&
               MaySet(name, file.second.Root());
    };
    if (!property->Evaluate(wait.Condition()) && std::ranges::none_of(_files, maySet))
        Found.Note(place, fmt::format("nothing ever sets {}: an entry, an activity or a talk must do so", name));
}

void Proofs::CheckTalk(const DayWalk& walk, std::size_t step) {
    const auto room = walk.RoomAt(step);
    if (!room || walk.ValueAt(step, "ChildAwayState", "Available") != "Available") return;
    const auto file = _files.find("Scenes/Locations/" + room->SceneName);
    if (file == _files.end() || _roomsForTheChild.contains(room->SceneName)) return;
    Found.Note(file->second.PlaceOf(file->second.Root()),
               "a talk shall begin in this room, and waits for the child: it needs a \"Child/Place\"");
}

}  // namespace Tovrik::Wrenfold
