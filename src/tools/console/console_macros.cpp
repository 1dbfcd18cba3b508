/*
 * Makes the story macros available as console commands. When the game has loaded, or loading is
 * forced, AddCommands registers one MacroCommand per keyword, together with get, queue and
 * subscribe. A typed line goes through MacroCommand, which rebuilds the token list with the
 * keyword in front, refuses a line that is too short, looks for problems and then runs the macro's
 * routine. The reply is the problem that was found, or an empty text. Subscriptions answer once in
 * the console and write their later messages to the log.
 */
#include "tools/console/console_macros.h"

#include <fmt/core.h>

#include "dialogue/macros/macro.h"
#include "engine/console/console.h"
#include "framework/core/game.h"
#include "framework/events/game_events/i_game_event.h"
#include "framework/rules/collections/framework_rules.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/day/activities/labels.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/items/rules/item_roles.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"
#include "port/achievements/achievements.h"
#include "presentation/audio/audio_manager.h"
#include "presentation/audio/i_audio_controller.h"
#include "presentation/panels/abstract_named_panel.h"
#include "tools/console/macro_validator.h"
#include "tools/dev_tool.h"
#include "tools/proofreading/macro_proof.h"
#include "tools/proofreading/story_names.h"

namespace {

namespace DevTool = Tovrik::Wrenfold::DevTool;
namespace Macro = Tovrik::Wrenfold::Macro;
namespace Validator = Tovrik::Wrenfold::Utils::MacroValidator;
using Tovrik::Wrenfold::GroupedNavigation;
using Tovrik::Wrenfold::INavigation;
using Tovrik::Wrenfold::Navigation;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::GameItem;
using Vantor::GameProperty;
using Vantor::GlobalProperties;

/// A macro as a command.
struct MacroCommand {
    // Name is both the word typed in the console and the first token that the routine receives.
    std::string Name, Description;
    // A plain function pointer, so a routine gets all it needs from the tokens and the game's
    // global state.
    void (*Routine)(const Macro::Tokens&);
    /// With the keyword; 1 for a routine that needs no more, or says itself what it lacks.
    std::size_t LeastWords;
    // What the console may suggest behind the name, either a finished list or a function that
    // fetches one. AddCommands takes it out before the command is stored as a callback.
    Engine::Console::Options Options;

    // Refuses a short line before anything has run. Otherwise the routine runs whether or not a
    // problem was found, and the problem becomes the reply.
    std::string operator()(const std::string& argument) const {
        // For "set" with the argument "Trust 3" this gives the tokens set, Trust and 3, the same
        // layout that a script's macro has.
        const Macro::Tokens tokens = Vantor::StringExtensions::ToStringArray(Name + " " + argument);
        // An empty argument counts as one word, the keyword, whatever the split makes of the
        // trailing space. "spawn Apple" counts 2 against the 3 that spawn asks for, so its routine
        // is not called.
        if (const std::size_t words = argument.empty() ? 1 : tokens.size(); words < LeastWords)
            return fmt::format("\"{}\" needs at least {} words, and has {}", Name, LeastWords, words);
        // Looked up before the routine runs, so that it describes the game as it was when the line
        // was typed and not as the macro has left it.
        const std::string problem = ProblemOf(argument);
        Routine(tokens);
        return problem;
    }

    /// The macros themselves are silent about some names.
    std::string ProblemOf(const std::string& argument) const {
        // This keyword goes straight to its own validator. The whole argument is passed as a
        // single token, because the validator reads the item's name from index 1.
        if (std::string error; Name == "changeclothes")
            return Validator::GameItemMacro::ChangeClothes({Name, argument}, error) ? "" : error;
        // Collected anew for each command from the panels that exist at that moment, so the proof
        // can recognise their names.
        Tovrik::Wrenfold::StoryNames names;
        for (const auto& panel : Vantor::Game::FindAll<Vantor::AbstractNamedPanel>())
            names.Add(Tovrik::Wrenfold::NameKind::Panel, panel->Name());
        // The proof is given "set" in place of "forceset", so both are held to the same checks.
        const std::string macro = Name == "forceset" ? "set" : Name;
        // Only scripts run this one without a further word.
        const bool isDialogue = Name == "SpawnAnimal";
        // Without an argument the bare keyword is passed, with no space behind it.
        return Tovrik::Wrenfold::MacroProof(names).ProblemOf(argument.empty() ? macro : macro + " " + argument,
                                                             isDialogue);
    }
};

// Goes through every item and keeps those that implement the interface, since being equippable is
// a matter of the item's class.
DevTool::Names EquippableItemNames() {
    DevTool::Names names;
    for (const auto& item : WrenfoldRules::Get<GameItem>())
        if (std::dynamic_pointer_cast<Tovrik::Wrenfold::Model::IEquippableItem>(item)) names.push_back(item->Name());
    return names;
}

// Builds the table of keywords. It reads rules, properties and audio events, so it has to run
// after these have been loaded.
std::vector<MacroCommand> StoryMacroCommands() {
    // There may be no audio controller. The three audio commands are then still registered, only
    // without suggestions.
    const Audio::IAudioController* audio = Audio::AudioManager::Controller();
    const DevTool::Names sounds = audio ? audio->GetAudioEvents() : DevTool::Names();
    const DevTool::Names& properties = GlobalProperties::GetKeys();
    // There are thousands of these, and they stay the same for a whole game: they are fetched when somebody types.
    const auto items = &WrenfoldRules::GetKeys<GameItem>;
    // The address of the function and not its result, as for the items above.
    const auto events = &Vantor::FrameworkRules::GetKeys<Vantor::IGameEvent>;
    // Unlike items and events, these two lists are fetched once, when the commands are registered.
    const DevTool::Names rooms = WrenfoldRules::GetKeys<INavigation>(), equippable = EquippableItemNames();
    // Each row holds the keyword, description, routine, least number of words and, where there are
    // any, suggestions. The number includes the keyword: 3 for "add" stands for a line such as
    // "add buff Shy".
    return {
        {"add", "buff/activity/item/promise/gameproperty", Macro::MultiPurpose::Add, 3},
        {"play", "play audio", Macro::MultiPurpose::Play, 2, sounds},
        {"fade", "fade audio", Macro::MultiPurpose::Fade, 3, sounds},
        {"stop", "stop audio", Macro::MultiPurpose::Stop, 2, sounds},
        {"remove", "buff/activity/item", Macro::MultiPurpose::Remove, 2},
        {"set", "decription", Macro::MultiPurpose::Set, 3, properties},
        {"forceset", "decription", Macro::MultiPurpose::ForceSet, 3, properties},
        {"spawn", "decription", Macro::Spawn::SpawnItem, 3, items},
        {"despawn", "decription", Macro::Spawn::DespawnItem, 2, items},
        {"fire", "decription", Macro::Event::Fire, 2, events},
        {"fireASAP", "decription", Macro::Event::FireASAP, 2, events},
        {"lock", "decription", Macro::Navigation::Lock, 2, rooms},
        {"unlock", "decription", Macro::Navigation::Unlock, 2, rooms},
        {"goto", "decription", Macro::Navigation::GoTo, 2, rooms},
        {"show", "decription", Macro::Panel::Show, 1},
        {"SpawnAnimal", "decription", Macro::Spawn::SpawnAnimal, 1},
        {"hide", "decription", Macro::Panel::Hide, 1},
        {"toggle", "decription", Macro::Panel::Toggle, 1},
        {"break", "Breaks breakable gameitem", Macro::GameItemMacro::Break, 2, items},
        {"equip", "Equips equippable gameitem", Macro::GameItemMacro::Equip, 2, equippable},
        {"unequip", "Unequips equippable gameitem", Macro::GameItemMacro::Unequip, 2, equippable},
        {"changeclothes", "Changes into clothes gameitem", Macro::GameItemMacro::ChangeClothes, 2, items},
        {"paramDirectly", "Change puppet parameter by raw name", Macro::Puppet::ParamDirectly, 3,
         DevTool::ValuesOf(PuppetDictionaryMapping::PuppetParameterDictionary())},
        {"prompt", "Prompt dialogue", Macro::Event::Prompt, 2, Tovrik::Wrenfold::Prompts::Values()},
    };
}

// The suggestions come from the enumeration's own description, so a new achievement shows up here
// without a change to this table.
std::vector<MacroCommand> AchievementMacroCommands() {
    const DevTool::Names names = DevTool::MemberNames(Engine::Described<Port::Achievement>());
    return {{"achievementUpdate", "description", Macro::Achievement::UpdateStat, 1, names},
            {"achievementSet", "description", Macro::Achievement::SetStat, 1, names}};
}

// Properties first, then single rooms. Groups of rooms are not suggested, though
// SubscribeToProperty accepts them too.
DevTool::Names SubscribableNames() {
    DevTool::Names names = GlobalProperties::GetKeys();
    for (const auto& room : WrenfoldRules::GetAs<INavigation, Navigation>(true)) names.push_back(room->Name());
    return names;
}

/// Lists keep equal listeners once. With an owner of its own, each subscription is another.
template <class TArgument, class TText>
Engine::Callback<void(TArgument&)> Subscription(TText text) {
    // The allocation serves only as a unique identity. The lambda holds it as well, so it lives at
    // least as long as the stored callback.
    const std::shared_ptr<const void> owner = std::make_shared<char>();
    return {Engine::CallbackOwner(owner),
            [owner, text](TArgument& changed) { Engine::LogInformation("#Subscription# " + text(changed)); }};
}

// Up to three subscriptions for a room: its locking, its unlocking and, if it has one, its
// property.
void SubscribeToRoom(Navigation& room) {
    room.RegisterOnLock(
        Subscription<INavigation>([](INavigation& it) { return "Navigation " + it.Name() + " has been locked"; }));
    room.RegisterOnUnlock(
        Subscription<INavigation>([](INavigation& it) { return "Navigation " + it.Name() + " has been unlocked"; }));
    // A room without a property is still watched for locking and unlocking.
    if (const auto property = room.NavigationProperty())
        property->Register(Subscription<GameProperty>([](GameProperty& it) {
            return "Navigation property" + it.Name() + " has been set to " + (it.Get<bool>() ? "TRUE" : "FALSE");
        }));
}

}  // namespace

// Offers ForceLoad only while the game is not loaded. If loading came first, the commands are
// there already and there is nothing to force.
void ConsoleMacros::OnStart() {
    ManagedBehaviour::OnStart();
    if (_hasLoaded) return;
    Engine::RunState<Engine::Console>().Add("ForceLoad", "Forces load of Console Macros",
                                            {this, &ConsoleMacros::ForceLoad});
}

// Takes the same way as a real load, so the load that follows later finds _hasLoaded set and does
// nothing.
std::string ConsoleMacros::ForceLoad(const std::string&) {
    OnGameLoaded();
    return "Forced loading";
}

void ConsoleMacros::OnGameLoaded() {
    // The flag is set and tested in one step. Whichever call comes first does the work, and the
    // commands are not registered twice.
    if (std::exchange(_hasLoaded, true)) return;
    ManagedBehaviour::OnGameLoaded();
    Engine::RunState<Engine::Console>().Remove("ForceLoad");
    AddCommands();
}

void ConsoleMacros::AddCommands() {
    auto& console = Engine::RunState<Engine::Console>();
    // Ties the commands registered below to this object.
    const Engine::CallbackOwner owner(this);
    // Takes the list by value, because the options are moved out of its elements.
    const auto addAll = [&](std::vector<MacroCommand> commands) {
        for (MacroCommand& command : commands) {
            // Moved into a local first: the next line copies the command into its callback, which
            // then carries no suggestion list. It also keeps the result independent of the order
            // in which the call's arguments are evaluated.
            Engine::Console::Options options = std::exchange(command.Options, {});
            console.Add(command.Name, command.Description, {owner, command}, "Help", std::move(options));
        }
    };
    console.Add("get", "Get value of game property", {owner, &GetPropertyValue},
                "Usage: get [name of game property]\n"
                "Example \"get ChildAwayState\" outputs current state of ChildAwayState",
                GlobalProperties::GetKeys());
    addAll(StoryMacroCommands());
    console.Add("queue", "Queue panel", {owner, &MacroQueue}, "Help");
    console.Add("subscribe", "Subscribe to game property", {owner, &SubscribeToProperty}, "Help", SubscribableNames());
    addAll(AchievementMacroCommands());
}

std::string ConsoleMacros::GetPropertyValue(const std::string& name) {
    if (name.empty()) return "Need to provide a game property name";
    const DevTool::Names& keys = GlobalProperties::GetKeys();
    // Finds the spelling under which the property is registered, so "childawaystate" leads to
    // ChildAwayState. A name that matches no key is looked up as it was typed.
    const auto key = std::ranges::find_if(
        keys, [&](const std::string& known) { return Vantor::StringExtensions::EqualsInvariant(known, name); });
    // Those that a script has created since the game was loaded are not among the keys.
    const auto property = GlobalProperties::Instance()[key != keys.end() ? *key : name];
    return property ? property->Value().ToString() : "Unable to parse property " + name + " to name";
}

// Splits the line the way scripts do and hands it to the dialogue's macro runner. An empty reply
// means that it was started.
std::string ConsoleMacros::MacroQueue(const std::string& line) {
    return DevTool::StartDialogueMacro(Vantor::SplitMacroLine(line)) ? "" : "Invalid macro";
}

// Tries a property first, then a room or group, so a property wins if both bear the name.
// Subscribing twice to one name logs each change twice.
std::string ConsoleMacros::SubscribeToProperty(const std::string& name) {
    if (std::shared_ptr<GameProperty> property; GlobalProperties::TryGetGameProperty(name, property)) {
        property->Register(Subscription<GameProperty>(
            [](GameProperty& it) { return "Property \"" + it.Name() + "\" has updated to " + it.Value().ToString(); }));
        return "Registerted to " + name;
    }
    const auto rule = WrenfoldRules::Get<INavigation>(name);
    if (!rule) return "Unable to register, found no property or navigation named " + name;
    if (const auto group = std::dynamic_pointer_cast<GroupedNavigation>(rule)) {
        // Each room gets subscriptions of its own, so the log names the room that changed and not
        // the group.
        for (const auto& room : group->Navigations) SubscribeToRoom(*room);
        return "Registered to group navigation " + group->Name();
    }
    // Other kinds of INavigation lack the events that SubscribeToRoom needs and are turned away
    // with a message.
    const auto room = std::dynamic_pointer_cast<Navigation>(rule);
    if (!room) return "Unable to convert INavigation " + name + " to either Navigation or GroupedNavigation";
    SubscribeToRoom(*room);
    return "Registered to navigation " + room->Name();
}
