/*
 * Gives the console its commands for days, activities, dialogue, the puppet and more, and carries
 * them out. Once the game is loaded, OnGameLoaded registers the handlers with the run's console,
 * some with a list of arguments to choose from. A handler gets its argument as one string, parses
 * and checks it as far as it needs, acts through the services or DevTool, and returns the reply.
 * An empty reply means there is nothing to report.
 */
#include "tools/console/console_custom_commands.h"

#include <fmt/core.h>

#include "dialogue/service/dialogue_service.h"
#include "engine/console/console.h"
#include "engine/types/number_text.h"
#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/books/book_page_spawner.h"
#include "game/screens/books/page_rule.h"
#include "game/world/items/game_inventory.h"
#include "tools/dev_tool.h"

namespace {

namespace DevTool = Tovrik::Wrenfold::DevTool;
using Tovrik::Wrenfold::WrenfoldRules;
using Tovrik::Wrenfold::Model::GameInventory;
using Tovrik::Wrenfold::Model::IDayConfig;
using Vantor::ActivityService;
using Vantor::DialogueService;
using Vantor::GameTimeService;
using Vantor::GameTime::TimeOfDayPeriod;

DevTool::Names DayNumbers() {
    DevTool::Names numbers;
    for (const auto& config : WrenfoldRules::Get<IDayConfig>()) numbers.push_back(std::to_string(config->Day()));
    return numbers;
}

// Names the closest day that has a config. With days 1 and 5, asking for 4 gives distances 3 and
// 1, so the reply suggests 5; on a tie the earlier entry in the list wins.
std::string NoSuchDay(int day) {
    const std::string reply = fmt::format("Can't find dayconfig with day value {}", day);
    const auto configs = WrenfoldRules::Get<IDayConfig>();
    // std::ranges::min must not be given an empty range.
    if (configs.empty()) return reply;
    // Widened to 64 bits because the typed day can be any int: 1 minus -2147483648 is 2147483649,
    // which an int cannot hold.
    const auto distance = [&](const auto& config) { return std::abs(std::int64_t{config->Day()} - day); };
    return fmt::format("{}, closest day is {}", reply, std::ranges::min(configs, {}, distance)->Day());
}

// Does not check the day itself; ChangeDay and PreviousDay look up its config first.
std::string GoToDay(int day) {
    DevTool::StartDay(day);
    return fmt::format("Changing to day {}", day);
}

}  // namespace

// The lists of options are put together here, once, so they show the rules, dictionaries and
// evaluators as they are when this message comes.
void ConsoleCustomCommands::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    using Handler = std::string (*)(const std::string&);
    auto& console = Engine::RunState<Engine::Console>();
    // Tied to this component as the owner, although the handlers are plain functions that get no
    // instance.
    const auto add = [&](std::string_view name, std::string description, Handler handler) {
        console.Add(name, std::move(description), {Engine::CallbackOwner(this), handler});
    };
    const auto offer = [&](std::string_view name, std::string description, Handler handler, DevTool::Names options) {
        console.Add(name, std::move(description), {Engine::CallbackOwner(this), handler}, "Help", std::move(options));
    };
    offer("changeday", "Change day to another", ChangeDay, DayNumbers());
    offer("inventory", "get inventory stuff", GetInventory, WrenfoldRules::GetKeys<GameInventory>());
    add("listmandatory", "List mandatory activities", ListMandatory);
    offer("major", "Set Major period", SetMajor, DevTool::MemberNames(Engine::Described<TimeOfDayPeriod>()));
    add("clearcurrentmandatory", "Clear current mandatory activity", ClearCurrentMandatory);
    add("clearAllMandatory", "Clear all mandatory activities", ClearAllMandatory);
    // Captures nothing, which is what lets the lambda convert to the Handler pointer.
    add("logDialogue", "Print the file and node of the dialogue",
        [](const std::string&) { return DialogueService::Instance()->GetDebugPosition(); });
    offer("motion", "Play motion", PlayMotion, DevTool::KeysOf(PuppetDictionaryMapping::PuppetMotionDictionary()));
    offer("param", "Change puppet parameter", SetPuppetParam,
          DevTool::KeysOf(PuppetDictionaryMapping::PuppetParameterDictionary()));
    offer("page", "Spawn page", SpawnPage, WrenfoldRules::GetKeys<Tovrik::Wrenfold::PageRule>());
    offer("eval", "Run evaluator", Evaluator, DialogueService::Instance()->Settings().EvaluatorSettings.Keys());
    add("nextday", "Change to next day", NextDay);
    add("previousday", "Change to previous day", PreviousDay);
    add("canceldialogue", "Cancel ongoing dialogue", CancelDialogue);
    offer("child", "Change to child", ChangeChild, {"Orvel", "Sanvi"});
}

// Text that is no integer and a day without a config are both answered before anything in the game
// changes.
std::string ConsoleCustomCommands::ChangeDay(const std::string& argument) {
    const std::optional<int> day = Engine::ParseInteger(argument);
    if (!day) return "Unable to parse " + argument + " to integer";
    const auto config = DevTool::FindDayConfig(*day);
    if (!config) return NoSuchDay(*day);
    // Run before the day starts. NextDay and PreviousDay go straight to GoToDay, without these
    // macros.
    ActivityService::Instance()->FoundAndRunMacros(config->DirectStartSetupMacros());
    return GoToDay(*day);
}

std::string ConsoleCustomCommands::GetInventory(const std::string& name) {
    const auto inventory = WrenfoldRules::Get<GameInventory>(name);
    if (!inventory) return "Found no inventory : " + name;
    // The longest name sets the column, and shorter ones are filled up with dots: with Key and
    // Lantern the width is 7, so Key is printed as "Key....".
    std::size_t width = 0;
    for (const auto& item : inventory->Items()) width = std::max(width, item->Name().size());
    std::string reply = "Items in inventory : " + inventory->Name();
    for (const auto& [item, count] : inventory->GetInventoryItemCount())
        reply += fmt::format("\t{:.<{}} - {}\n", item, width, count);
    return reply;
}

std::string ConsoleCustomCommands::ListMandatory(const std::string&) {
    std::string reply = "Current mandatory tasks : ";
    // With no mandatory activities the reply is the heading alone.
    for (const auto& entry : ActivityService::Instance()->CurrentMandatoryActivities())
        reply += "\t" + entry.fullName + "\n";
    return reply;
}

std::string ConsoleCustomCommands::SetMajor(const std::string& argument) {
    // Finds the period by its described name and casts that entry's number back to the enum, so a
    // name that matches none changes nothing.
    for (const Engine::Enumerator& period : Engine::Described<TimeOfDayPeriod>().Enumerators()) {
        if (!Vantor::StringExtensions::EqualsInvariant(period.Name, argument)) continue;
        GameTimeService::Instance()->UpdatePeriod(static_cast<TimeOfDayPeriod>(period.Number), 1, true);
        return fmt::format("Changed to period {}", period.Name);
    }
    return "Unable to parse \"" + argument + "\" to TimeOfDayPeriod";
}

std::string ConsoleCustomCommands::ClearCurrentMandatory(const std::string&) {
    ActivityService::Instance()->ClearCurrentMandatoryActivity();
    return {};
}

std::string ConsoleCustomCommands::ClearAllMandatory(const std::string&) {
    ActivityService::Instance()->ClearMandatoryActivities();
    return {};
}

std::string ConsoleCustomCommands::PlayMotion(const std::string& name) {
    // Only sets the property, without checking the name, so a motion that does not exist gets the
    // same empty reply.
    Vantor::GlobalProperties::Set("Motion", name);
    return {};
}

// Splits at the last blank, as the number comes last: "Left Arm 0.5" becomes "Left Arm" and "0.5".
std::string ConsoleCustomCommands::SetPuppetParam(const std::string& argument) {
    // Most names hold a blank.
    const std::size_t end = argument.rfind(' ');
    // Without a blank, end is npos: the name takes the whole argument and the number stays empty,
    // which the check below turns away.
    const std::string name = argument.substr(0, end), number = end == argument.npos ? "" : argument.substr(end + 1);
    const bool isOneWord = name.find(' ') == name.npos;
    // A name of several words has to be in the dictionary, or else "Arm 1 2" would pass as a
    // parameter "Arm 1". An unknown single word gets through here and is left for the model to
    // refuse at the end.
    if (number.empty() || (!isOneWord && !PuppetDictionaryMapping::PuppetParameterDictionary().contains(name)))
        return "Invalid length of parameters, wanted 2";
    const std::optional<double> value = Engine::ParseReal(number);
    if (!value) return "Can't parse " + number + " to float";
    PuppetAppModel* model = PuppetManager::FindModel();
    if (!model) return "The child's model is not loaded";
    // The model reports whether it knows the name; success gives an empty reply.
    return model->UpdateNamedParam(name, static_cast<float>(*value)) ? "" : "Invalid param name";
}

std::string ConsoleCustomCommands::SpawnPage(const std::string& name) {
    const auto spawner = Vantor::Game::Find<Tovrik::Wrenfold::BookPageSpawner>();
    if (!spawner) return "Unable to find BookPageSpawner";
    // The name goes to the spawner unchecked, and the reply is empty whatever comes of it.
    spawner->SpawnPage(name);
    return {};
}

std::string ConsoleCustomCommands::Evaluator(const std::string& argument) {
    const DevTool::Names words = Vantor::SplitMacroLine(argument);
    // The first word picks the evaluator and the others become its arguments. Once at(0) has
    // passed, words[0] and begin() + 1 are in range too; a single word gives an empty list of
    // arguments.
    const auto function = DialogueService::Instance()->Settings().EvaluatorSettings.GetEvaluator(words.at(0));
    if (!function) return "Couldn't find evaluator by name " + words[0];
    return function->Evaluate("", {words.begin() + 1, words.end()}) ? "True" : "False";
}

std::string ConsoleCustomCommands::NextDay(const std::string&) {
    return GoToDay(GameTimeService::Instance()->GetNextDay());
}

std::string ConsoleCustomCommands::PreviousDay(const std::string&) {
    const int day = GameTimeService::Instance()->GetPreviousDay();
    // A day without a config cannot be started, so the game stays on the day it is at.
    return DevTool::FindDayConfig(day) ? GoToDay(day) : "Can't go further back";
}

std::string ConsoleCustomCommands::CancelDialogue(const std::string&) {
    DevTool::CancelDialogue();
    return {};
}

std::string ConsoleCustomCommands::ChangeChild(const std::string& name) {
    // Compared letter by letter, so "orvel" is refused. The two names have to match the options
    // offered in OnGameLoaded; a further child needs a change in both places.
    if (name != "Orvel" && name != "Sanvi") return "\"" + name + "\" is invalid child name";
    Vantor::GlobalProperties::Set("ChosenCharacter", name, true);
    return "Changing child to " + name;
}
