// What `MacroValidator` asks of each keyword's line.

#include <fmt/core.h>

#include "dialogue/macros/assignment.h"
#include "dialogue/macros/macro.h"
#include "engine/types/number_text.h"
#include "engine/types/text.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/collections/rule_util.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity.h"
#include "game/day/time/time_of_day_period.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/page_rule.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"
#include "presentation/notifications/i_notification_config.h"
#include "presentation/notifications/notification.h"
#include "tools/console/macro_validator.h"
#include "tools/dev_tool.h"

namespace Tovrik::Wrenfold::Utils::MacroValidator {
namespace {

using Model::GameItem;
using Vantor::FrameworkRules;
using Vantor::GlobalProperties;
using Vantor::IGameEvent;
using Vantor::RuleUtil::FindClosestMatch;
using Vantor::StringExtensions::EqualsAnyInvariant;
using Vantor::StringExtensions::ToLower;

// Returns false so that a check can be written as "condition || Fail(...)". The message is built
// and stored only when the condition does not hold, and the error is otherwise left as it was.
bool Fail(std::string& error, std::string message) {
    error = std::move(message);
    return false;
}

// Rules live in more than one collection. The default covers most of the checks, and events and
// notification types are looked up by passing FrameworkRules.
template <class TRule, class TRules = WrenfoldRules>
bool Exists(const std::string& name) {
    return TRules::template Get<TRule>(name) != nullptr;
}

/// "Buff Sda is invalid"
template <class TRule, class TRules = WrenfoldRules>
bool IsRule(std::string_view kind, const std::string& name, std::string& error) {
    // Kind is the wording for the message only; the lookup depends on TRule.
    return Exists<TRule, TRules>(name) || Fail(error, fmt::format("{} {} is invalid", kind, name));
}

/// The same, with the closest names.
template <class TRule, class TRules = WrenfoldRules>
bool IsRuleOrSuggest(std::string_view kind, const std::string& name, std::string& error) {
    // IsRule has already stored the basic message when the right side runs. The suggestion is
    // appended to it, and the names are gathered only in that case.
    return IsRule<TRule, TRules>(kind, name, error) ||
           Fail(error, error + GetClosestMatchMessage(name, TRules::template GetKeys<TRule>()));
}

// Members match in any letter case, unlike rule names, which are passed to the lookup as they were
// written.
bool IsMember(std::string_view kind, const Engine::TypeInfo& enumeration, const std::string& name, std::string& error) {
    const DevTool::Names members = DevTool::MemberNames(enumeration);
    return EqualsAnyInvariant(name, members) ||
           Fail(error, fmt::format("{} {} is invalid{}", kind, name, GetClosestMatchMessage(name, members)));
}

bool IsPeriod(const std::string& name, std::string& error) {
    return IsMember("Period name", Engine::Described<Vantor::GameTime::TimeOfDayPeriod>(), name, error);
}

// Null means failure, and the error is then filled in. Callers only have to return false.
std::shared_ptr<Vantor::GameProperty> FindProperty(const std::string& name, std::string& error) {
    std::shared_ptr<Vantor::GameProperty> property;
    if (!GlobalProperties::TryGetGameProperty(name, property))
        error = name + " is invalid property" + GetClosestMatchMessage(name, GlobalProperties::GetKeys());
    return property;
}

// Keeps the same contract as FindProperty: either an item or a message.
std::shared_ptr<GameItem> FindItem(const std::string& name, std::string& error) {
    auto item = WrenfoldRules::Get<GameItem>(name);
    if (!item) error = "Unable to parse param " + name + " to GameItem";
    return item;
}

// Fails in two ways with different messages: no such item, or an item whose class does not
// implement TKind. Action and kind only fill in the second message.
template <class TKind>
bool IsItemOfKind(const std::string& name, std::string_view action, std::string_view kind, std::string& error) {
    const auto item = FindItem(name, error);
    if (!item) return false;
    return std::dynamic_pointer_cast<TKind>(item) ||
           Fail(error, fmt::format("Unable to {} item {} since it's not a {} gameitem", action, item->Name(), kind));
}

/// What names no room rule is a placement, and passes.
bool IsSpawnTarget(const std::string& name, std::string& error) {
    // A missing rule passes at once. If there is one, it must be a single room or a group, as
    // those are the two kinds accepted here.
    const auto rule = WrenfoldRules::Get<INavigation>(name);
    return !rule || Wrenfold::Navigation::Find(name) || std::dynamic_pointer_cast<GroupedNavigation>(rule) ||
           Fail(error, "INavigation " + name + " is neither Navigation or GroupedNavigation");
}

// Stricter than Lock, which also accepts groups. It runs Lock first, so an unknown name gets the
// message with the closest match.
bool IsSingleRoom(const Tokens& tokens, std::string_view macro, std::string_view advice, std::string& error) {
    if (!Navigation::Lock(tokens, error)) return false;
    // The qualifier is needed: inside this namespace, plain Navigation means the validator's own
    // checks, as in the call above.
    if (Wrenfold::Navigation::Find(tokens[1])) return true;
    // Lock has just found a rule by this name, so the lookup has something to dereference.
    const INavigation& rule = *WrenfoldRules::Get<INavigation>(tokens[1]);
    // The type is taken from the object behind the interface, so the message names its actual
    // class.
    return Fail(error, fmt::format("Can't run {} on navigation of type {}{}", macro,
                                   Engine::Types().Of(typeid(rule)).ShortName(), advice));
}

}  // namespace

// The second word chooses the check, in any letter case. A line with fewer than three words makes
// at() throw, so callers check the length first.
bool MultiPurpose::Add(const Tokens& tokens, std::string& error) {
    const std::string kind = ToLower(tokens.at(1)), &name = tokens.at(2);
    // A promise is named after an activity, so it is looked up among those.
    if (kind == "promise") return IsRuleOrSuggest<Model::Activity>("Promise", name, error);
    // Here the third word is an amount and not a name.
    if (kind == "dirt") return Engine::ParseReal(name) || Fail(error, "Unable to convert " + name + " to float");
    if (kind == "buff") return IsRuleOrSuggest<Model::Trait>("Buff", name, error);
    if (kind == "item")
        return IsRuleOrSuggest<GameItem>("Gameitem", name, error) &&
               (tokens.size() < 4 || IsRuleOrSuggest<Model::GameInventory>("Inventory", tokens[3], error));
    // Labels are tried first, so the closest activity is suggested only for a word that is
    // neither.
    if (kind == "activity") return IsLabel(name) || IsRuleOrSuggest<Model::Activity>("Activity", name, error);
    if (kind == "dialogue") return IsRuleOrSuggest<IGameEvent, FrameworkRules>("Dialoge", name, error);
    if (kind == "historical") return IsRuleOrSuggest<PageRule>("Pagerule", name, error);
    // Any other second word is taken as a property, as in "add Trust 3". The word is passed as
    // written, not in lower case, so that the message shows it unchanged.
    return ParsePropertyAdd(tokens[1], name, error);
}

bool MultiPurpose::Remove(const Tokens& tokens, std::string& error) {
    const std::string kind = ToLower(tokens.at(1));
    if (kind == "promise") return Fail(error, "Remove promise has not been implemented");
    // Unlike Add, an unknown kind is not tried as a property here.
    if (kind != "buff" && kind != "activity" && kind != "item")
        return Fail(error, tokens[1] + " is invalid option for REMOVE macro");
    // Tested by hand, so that a two-word line gets a message and not the exception that at() would
    // throw.
    if (tokens.size() < 3) return Fail(error, "Remove " + kind + " needs the name of what to remove");

    // What the fourth word means depends on the kind: a period for an activity, an inventory for
    // an item. A buff has no use for it, and it is not looked at.
    const bool hasPlace = tokens.size() > 3;
    if (kind == "buff") return IsRule<Model::Trait>("Buff", tokens[2], error);
    if (kind == "activity")
        return IsRule<Model::Activity>("Activity", tokens[2], error) && (!hasPlace || IsPeriod(tokens[3], error));
    // Only "item" is left at this point, as the other kinds have returned.
    return IsRule<GameItem>("Gameitem", tokens[2], error) &&
           (!hasPlace || IsRule<Model::GameInventory>("Inventory", tokens[3], error));
}

// Expects the value directly behind the name, as in "set Trust 3".
bool MultiPurpose::Set(const Tokens& tokens, std::string& error) {
    return ParsePropertySet(tokens.at(1), tokens.at(2), error);
}

bool MultiPurpose::Major(const Tokens& tokens, std::string& error) { return IsPeriod(tokens.at(1), error); }

// Checks only what sort of thing is to be played; the name behind it is not examined.
bool MultiPurpose::Play(const Tokens& tokens, std::string& error) {
    return EqualsAnyInvariant(tokens.at(1), {"audio", "sfx", "music", "stinger", "motion", "audiostop"}) ||
           Fail(error, tokens[1] + " is invalid option for Play");
}

// Allows fewer words than Play does: "stop motion" fails, though "play motion" passes.
bool MultiPurpose::Stop(const Tokens& tokens, std::string& error) {
    return EqualsAnyInvariant(tokens.at(1), {"audio", "music", "stinger"}) ||
           Fail(error, tokens[1] + " is invalid option for Stop");
}

// Takes the name by value so that a leading '$' can be removed: "$Trust" is looked up as "Trust".
bool MultiPurpose::ParsePropertyAdd(std::string name, const std::string& value, std::string& error) {
    if (name.starts_with('$')) name.erase(0, 1);
    const auto property = FindProperty(name, error);
    if (!property) return false;
    // Only numbers can be added. The property may have no type, in which case the message leaves
    // it blank.
    return Engine::ParseReal(value) ||
           Fail(error, fmt::format("Unable to convert {} to type {} OR it's invalid for Add macro", value,
                                   property->Type() ? property->Type()->ShortName() : ""));
}

bool MultiPurpose::ParsePropertySet(const std::string& name, const std::string& value, std::string& error) {
    const auto property = FindProperty(name, error);
    if (!property) return false;
    // Numbers and truth values pass before the property's type is considered. Only another word
    // needs the type, and it must then be a member of the property's enumeration.
    if (Engine::ParseReal(value) || Engine::ParseBool(value)) return true;
    if (const Engine::TypeInfo* type = property->Type(); type && type->IsEnumeration())
        return IsMember("Enum value", *type, value, error);
    return Fail(error, "Was unable to parse value " + value + " to non-string value");
}

// Accepts two forms: an assignment to a property, or a line whose second word after the keyword is
// an event's name.
bool Dialogue::Set(const Tokens& tokens, std::string& error) {
    const auto words = std::span(tokens).subspan(1);
    if (const std::optional<Macro::Assignment> assignment = Macro::ReadAssignment(words)) {
        // Turned back into text so that the checks for typed values can be used again.
        const std::string value = assignment->Value.ToString();
        // Any change other than a plain set needs a number, just as Add does.
        return assignment->What == Macro::Change::Set ? MultiPurpose::ParsePropertySet(assignment->Name, value, error)
                                                      : MultiPurpose::ParsePropertyAdd(assignment->Name, value, error);
    }
    // Left empty if the line has fewer than two words after the keyword. Every '$' is removed, not
    // only a leading one.
    std::string eventName = words.size() > 1 ? words[1] : "";
    std::erase(eventName, '$');
    return Exists<IGameEvent, FrameworkRules>(eventName) || Fail(error, eventName + " is invalid GameEvent name");
}

// The word may be an item or a property that holds an item's name.
bool GameItemMacro::Break(const Tokens& tokens, std::string& error) {
    const std::optional<std::string> held = Macro::TryGetStringFromPossibleProperty(tokens.at(1));
    // A direct match wins. If "Vase" is no item but a property holding "BlueVase", and that is an
    // item, BlueVase is the one checked.
    const bool isIndirect = !Exists<GameItem>(tokens[1]) && held && Exists<GameItem>(*held);
    return IsItemOfKind<Model::IBreakableItem>(isIndirect ? *held : tokens[1], "break", "breakable", error);
}

// Checks the class of the item only, not whether it is worn at the moment; the same goes for
// Unequip.
bool GameItemMacro::Equip(const Tokens& tokens, std::string& error) {
    return IsItemOfKind<Model::IEquippableItem>(tokens.at(1), "equip", "equippable", error);
}

bool GameItemMacro::Unequip(const Tokens& tokens, std::string& error) {
    return IsItemOfKind<Model::IEquippableItem>(tokens.at(1), "unequip", "equippable", error);
}

bool GameItemMacro::ChangeClothes(const Tokens& tokens, std::string& error) {
    return IsItemOfKind<Model::ClothingItem>(tokens.at(1), "change into", "clothing", error);
}

// The target is optional. The item is checked first, so an unknown item hides a wrong target.
bool Spawn::SpawnItem(const Tokens& tokens, std::string& error) {
    return FindItem(tokens.at(1), error) && (tokens.size() < 3 || IsSpawnTarget(tokens[2], error));
}

bool Spawn::DespawnItem(const Tokens& tokens, std::string& error) { return IsSpawnTarget(tokens.at(1), error); }

// Takes the arguments without the keyword, so the item is at index 0 and not at 1 as in SpawnItem.
bool Spawn::Validate_SpawnItem(const Tokens& arguments, std::string& error) {
    if (!SpawnGameItemUtility::Validate_SpawnItem(arguments, error)) return false;
    // Relies on the check above having turned away names that are no item.
    const Model::ItemType type = WrenfoldRules::Get<GameItem>(arguments[0])->ItemType();
    // An item can be valid and still fail here, because only these two types have a container to
    // spawn into.
    return type == Model::ItemType::FindableDrawing || type == Model::ItemType::PickUpItem ||
           Fail(error, fmt::format("Item {} is of type {}, for which no spawn container exists", arguments[0],
                                   Engine::NameOf(type)));
}

bool Event::Fire(const Tokens& tokens, std::string& error) {
    // The closest match is searched for only after the lookup has failed.
    return Exists<IGameEvent, FrameworkRules>(tokens.at(1)) ||
           Fail(error, tokens[1] + " is invalid GameEvent name - Closest match is " +
                           FindClosestMatch(tokens[1], FrameworkRules::GetKeys<IGameEvent>()));
}

bool Event::FireASAP(const Tokens& tokens, std::string& error) { return Fire(tokens, error); }

bool Navigation::Lock(const Tokens& tokens, std::string& error) {
    // Any navigation rule will do, groups included. UnlockOnly and GoTo build on this and narrow
    // it to single rooms.
    return Exists<INavigation>(tokens.at(1)) ||
           Fail(error, tokens[1] + " is invalid navigation name - Closest match is " +
                           FindClosestMatch(tokens[1], WrenfoldRules::GetKeys<INavigation>()));
}

bool Navigation::Unlock(const Tokens& tokens, std::string& error) { return Lock(tokens, error); }

bool Navigation::UnlockOnly(const Tokens& tokens, std::string& error) {
    return IsSingleRoom(tokens, "UnlockOnly", ", must be normal Navigation", error);
}

bool Navigation::GoTo(const Tokens& tokens, std::string& error) { return IsSingleRoom(tokens, "Goto", "", error); }

// Panels are no rules, so there is nothing to look up here: each of the three accepts any line and
// leaves the error alone.
bool Panel::Show(const Tokens&, std::string&) { return true; }
bool Panel::Hide(const Tokens&, std::string&) { return true; }
bool Panel::Toggle(const Tokens&, std::string&) { return true; }

bool Puppet::ParamDirectly(const Tokens& tokens, std::string& error) {
    const std::string &id = tokens.at(1), &value = tokens.at(2);
    // The value is judged before the name, so a line with both wrong is reported for its value.
    if (!Engine::ParseReal(value))
        return Fail(error, "Can't parse " + value + " to float when trying to modify Puppet parameter " + id);
    // Compares with the dictionary's values, not its keys, and letter case counts.
    return std::ranges::count(DevTool::ValuesOf(PuppetDictionaryMapping::PuppetParameterDictionary()), id) > 0 ||
           Fail(error, id + "is an invalid param name for modifying the Puppet character");
}

bool Other::Queue(const Tokens& tokens, std::string& error) {
    using Vantor::Notifications::INotificationConfig;
    // The typed word is first turned into the name of a rule type. The lookup and the suggestion
    // use that name, while the message repeats the typed one.
    const std::string kind = Vantor::Notifications::Notification::GetRuleTypeName(tokens.at(1));
    if (!Exists<INotificationConfig, FrameworkRules>(kind))
        return Fail(error, tokens[1] + " is invalid name for notification type" +
                               GetClosestMatchMessage(kind, FrameworkRules::GetKeys<INotificationConfig>()));
    // Read only after the type has passed, so a wrong type is reported even if the third word is
    // missing.
    const std::string& name = tokens.at(2);
    // Either sort of notification will do, whichever type was named before it.
    return Exists<TutorialNotification>(name) || Exists<NoteNotification>(name) ||
           Fail(error, name + " doesn't exist as notification" +
                           GetClosestMatchMessage(name, WrenfoldRules::GetKeys<TutorialNotification>()));
}

}  // namespace Tovrik::Wrenfold::Utils::MacroValidator
