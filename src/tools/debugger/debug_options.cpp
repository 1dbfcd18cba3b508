/*
 * Carries out the options of a debug sheet on the running game. Most actions take a choice from a
 * field, turn its enumerator into text with `NameOf` and use that as the name of a rule, a
 * property value or a macro argument, so enumerators must be spelled like the story's names.
 * Several settings live in global properties and are peeked at when read, which keeps the sheet in
 * step with changes made elsewhere. Missing rules usually end in a warning with nothing changed.
 * The day options all meet in `StartSpecificDay`.
 */
#include "tools/debugger/debug_options.h"

#include "dialogue/macros/macro.h"
#include "engine/debugger/debugger.h"
#include "framework/core/game.h"
#include "framework/core/settings/app_settings.h"
#include "framework/util/collections/collection_random.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/day/activities/activity_service.h"
#include "game/day/time/chapter.h"
#include "game/day/time/game_time_service.h"
#include "game/day/time/major_time_period.h"
#include "game/day/wrenfold_rules.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/rules/clothing_item.h"
#include "game/world/items/rules/crafting_item.h"
#include "game/world/items/rules/food_ingredient_item.h"
#include "game/world/items/rules/hair_style_item.h"
#include "game/world/items/rules/pick_up_item.h"
#include "game/world/rooms/i_navigation.h"
#include "presentation/localisation/localisation_service.h"
#include "presentation/panels/abstract_named_panel.h"
#include "tools/console/console_simple_toggle.h"
#include "tools/debugger/peek.h"
#include "tools/dev_tool.h"

namespace {

namespace DevTool = Tovrik::Wrenfold::DevTool;
namespace Rules = Tovrik::Wrenfold::Model;
using Engine::NameOf;
using Tovrik::Wrenfold::GameManager;
using Tovrik::Wrenfold::INavigation;
using Tovrik::Wrenfold::WrenfoldRules;
using Vantor::ActivityService;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;

/// None, with a warning, where the story lacks it.
template <class TRule>
std::shared_ptr<TRule> RuleOrWarn(const std::string& name) {
    // Callers must test the result for null, but need not warn again.
    auto rule = WrenfoldRules::Get<TRule>(name);
    if (!rule) DevTool::Warn("The story has no rule \"" + name + "\"");
    return rule;
}

std::shared_ptr<Rules::GameInventory> PlayersInventory() {
    return RuleOrWarn<Rules::GameInventory>(std::string(Rules::GameInventory::Player));
}

// Calls the macro directly with the tokens of a whole line, so the keyword has to come first.
void GoToRoom(const std::string& room) { Tovrik::Wrenfold::Macro::Navigation::GoTo({"goto", room}); }

void SetTrait(std::string_view trait, bool isWanted) {
    const auto child = Vantor::Game::Find<Tovrik::Wrenfold::Character>();
    if (!child) return DevTool::Warn("There is no child");
    isWanted ? child->MoodMatrix()->AddTrait(trait) : child->MoodMatrix()->RemoveTrait(trait);
}

/// Gives the player the item that `choose` takes of all of that kind, and has the child put it on.
template <class TItem, class TChoose>
void PutOn(TChoose choose) {
    // Looked up before the list is tested, so a story lacking both the inventory and the items
    // gives both warnings.
    const auto inventory = PlayersInventory();
    const auto all = WrenfoldRules::GetAs<Rules::GameItem, TItem>(true);
    // Must come before `choose`, which may take the front of the list.
    if (all.empty()) return DevTool::Warn("The story has no " + Engine::TypeOf<TItem>().Name());
    if (!inventory) return;
    const std::shared_ptr<TItem> chosen = choose(all);
    // Pressing again with an item already held adds no second copy.
    if (!inventory->HaveItem(*chosen)) inventory->AddItem(*chosen, true, 1);
    // Equips the inventory's own item, not the rule it was chosen from. If the name leads to
    // nothing or to another kind of item, nothing is put on.
    if (const auto held = std::dynamic_pointer_cast<TItem>(inventory->GetItem(chosen->Name()))) held->Equip();
}

/// The one after that which the property names; after the last, and after an unknown one, the first.
auto NextAfter(std::string_view property, const std::string& otherwise) {
    // The property is read now, when the chooser is made, not when it runs. With three items, a
    // match on the first leaves a distance of 3 to the end, so the second is taken; a match on the
    // last leaves 1 and an unknown name 0, so both give the first.
    return [current = DevTool::Peek(property, otherwise)](const auto& all) {
        const auto found = std::ranges::find_if(all, [&](const auto& item) { return item->Name() == current; });
        return all.end() - found > 1 ? found[1] : all.front();
    };
}

}  // namespace

// Stored for the sheet and passed on to the game in one assignment; the two must change together.
void DebugOptions::WaitDialogueMotions(bool waits) { GameManager::SetWaitForDialogue(_waitDialogueMotions = waits); }

bool DebugOptions::DisableLoseGame() const { return DevTool::Peek("LoseGameDisabled", false); }
void DebugOptions::DisableLoseGame(bool isDisabled) { GlobalProperties::Set("LoseGameDisabled", isDisabled); }

void DebugOptions::LastFishingReward(DebugOptions_FishingRewards reward) {
    GlobalProperties::Set("LastItemFished", NameOf(_lastFishingReward = reward));
}

Rules::AwayState DebugOptions::AwayState() const {
    return DevTool::Peek("ChildAwayState", Rules::AwayState::Available);
}
void DebugOptions::AwayState(Rules::AwayState state) { GlobalProperties::Set("ChildAwayState", state); }

// Text that names no enumerator, the empty fallback included, reads as Orvel.
DebugOptions::PuppetOptions_Child DebugOptions::ChangeChild() const {
    return Engine::ParseEnum<PuppetOptions_Child>(DevTool::Peek<std::string>("ChosenCharacter", ""))
        .value_or(PuppetOptions_Child::Orvel);
}
void DebugOptions::ChangeChild(PuppetOptions_Child child) { GlobalProperties::Set("ChosenCharacter", NameOf(child)); }

// The service acts on its own flag; the field only remembers the choice, so both are written.
void DebugOptions::ToggleFreeActivities(bool areFree) {
    ActivityService::Instance()->ActivitiesAreFree = _freeActivities = areFree;
}

int DebugOptions::Day() const { return DevTool::Peek("Day", 0); }

// Relies on the story having a navigation rule that is itself named "All".
void DebugOptions::UnlockAllNavigation() {
    if (const auto all = RuleOrWarn<INavigation>("All")) all->Unlock();
}

void DebugOptions::SwitchNavigation() { GoToRoom(NameOf(Navigation)); }

void DebugOptions::ProgressTime() {
    const auto clock = GameTimeService::Instance();
    // Held from before the clock moves, so the comparison below is against the period that was
    // left.
    const auto period = clock->GetMajorTimePeriod();
    if (!period) return DevTool::Warn("The period " + NameOf(clock->PeriodOfDay()) + " has no rule");
    const int next = clock->MinorPeriod() + 1;
    clock->UpdateMinorPeriod(next, true);
    // In a period of 3 minor ones, going from 2 gives 3 and stays inside. Going from 3 gives 4,
    // which is past the end, so the following major period starts at 1.
    if (next > period->NumMinorPeriods()) clock->UpdatePeriod(period->NextTimePeriod(), 1, true);
}

void DebugOptions::SwitchMajorPeriod() { GameTimeService::Instance()->UpdatePeriod(MajorPeriod, 1, true); }
void DebugOptions::ClearCurrentMandatory() { ActivityService::Instance()->ClearCurrentMandatoryActivity(); }
void DebugOptions::ClearAllMandatoryActivities() { ActivityService::Instance()->ClearMandatoryActivities(); }

void DebugOptions::StartSpecificDay(int day) { DevTool::StartDay(day); }

// The day is started only if it has a configuration; otherwise the press does nothing.
void DebugOptions::PreviousDay() {
    if (const int day = GameTimeService::Instance()->GetPreviousDay(); DevTool::FindDayConfig(day))
        StartSpecificDay(day);
}

void DebugOptions::NextDay() { StartSpecificDay(GameTimeService::Instance()->GetNextDay()); }

void DebugOptions::ChangeToSpecialDay() {
    // The enumerator's number is the day itself, so zero and negative ones stand for no day and
    // only warn.
    const int day = static_cast<int>(SpecialDay);
    if (day > 0) StartSpecificDay(day);
    else DevTool::Warn("Unable to cast " + NameOf(SpecialDay) + " to valid day, got " + std::to_string(day));
}

void DebugOptions::StartChapter(const std::string& name) {
    if (const auto chapter = RuleOrWarn<Rules::Chapter>(name)) StartSpecificDay(chapter->StartDay());
}

void DebugOptions::SetSeason() { ActivityService::Instance()->FoundAndRunMacro("set Season " + NameOf(NewSeason)); }

// The sheet is hidden only once the console is open. In a scene without the toggle it stays as it
// was.
void DebugOptions::OpenConsole() {
    const auto toggle = Engine::FindComponent<ConsoleSimpleToggle>();
    if (!toggle) return;
    toggle->ActivateConsole();
    Engine::Debugger::Current().Hide();
}

void DebugOptions::ChangeLanguage() {
    Vantor::LocalisationService::Instance()->ChangeLanguageFull(NameOf(LanguageToUse));
}

// Cleans nothing now: it leaves a mark for the next start, and saving at once keeps the mark even
// if the game is closed abruptly.
void DebugOptions::CleanCacheOnNextBoot() {
    Vantor::AppSettings::SetPlayerIntPref("WFH_CLEAN_CACHE_BOOT", 1);
    Vantor::AppSettings::Save();
}

void DebugOptions::CancelDialogue() { DevTool::CancelDialogue(); }

void DebugOptions::RunPrompt() {
    if (!GameManager::Instance()->TryRunPrompt(NameOf(Prompt), true))
        DevTool::Warn("The story has no prompt \"" + NameOf(Prompt) + "\"");
}

// Builds the three tokens of a "queue" line, keyword included. `type` and `ruleKey` are not looked
// up here; a refusal by the macro is logged as an error.
void DebugOptions::RunNotification(const std::string& type, const std::string& ruleKey) {
    if (!DevTool::StartDialogueMacro({"queue", type, ruleKey}))
        Vantor::Log::Error(DevTool::Category, "Invalid executor for notification");
}

// The prompt that follows is the one chosen in `Prompt`, independent of `Tutorial`.
void DebugOptions::RunTutorialNotification() {
    RunNotification("Tutorial", NameOf(Tutorial));
    RunPrompt();
}

void DebugOptions::RunNoteNotification() { RunNotification("Note", NameOf(Note)); }

void DebugOptions::ShowCredits() {
    const auto credits = Vantor::Game::Find<Vantor::AbstractNamedPanel>("EndCredits");
    // Leaves before the sheet is hidden, so a failed press keeps it open.
    if (!credits) return Vantor::Log::Error("Unable to find EndCredits menu");
    credits->SetEnabled(true);
    Engine::Debugger::Current().Hide();
}

void DebugOptions::LoseGame() { ActivityService::Instance()->FoundAndRunMacro("fireASAP CrisisDialogue@LostGame"); }

void DebugOptions::HideAndSeek() {
    const auto room = RuleOrWarn<INavigation>(NameOf(HideLocation));
    if (!room) return;
    // Built by hand as if the activity had been scheduled with a room. For a room named "Attic"
    // the full name is "HideAndSeek Attic", while the name without parameter stays "HideAndSeek"
    // and the room is carried separately.
    const Vantor::MandatoryActivity entry{.type = Vantor::MandatoryType::Activity,
                                          .fullName = "HideAndSeek " + room->Name(),
                                          .noParamName = "HideAndSeek",
                                          .navigationParam = room->Name(),
                                          .priority = 1};
    ActivityService::Instance()->StartActivity("HideAndSeek", &entry);
}

void DebugOptions::PlayMotion() { GlobalProperties::Set("Motion", MotionToPlay); }
// The buffs are traits of the child's mood matrix: "BackpackRuined" for the sad one,
// "CrisisHunger" for the anxious one. Adding and removing must use the same name.
void DebugOptions::AddSadBuff() { SetTrait("BackpackRuined", true); }
void DebugOptions::RemoveSadBuff() { SetTrait("BackpackRuined", false); }
void DebugOptions::AddAnxietyBuff() { SetTrait("CrisisHunger", true); }
void DebugOptions::RemoveAnxietyBuff() { SetTrait("CrisisHunger", false); }
void DebugOptions::SetChildAway() { AwayState(Rules::AwayState::OnBedDrawing); }
void DebugOptions::SetChildAvailable() { AwayState(Rules::AwayState::Available); }

void DebugOptions::RandomizeOutfit() {
    // Generic because it is handed lists of two different item types. Each draw is independent and
    // may pick what is already worn.
    const auto any = [](const auto& all) { return CollectionExtension::RandomElement(all); };
    PutOn<Rules::HairStyleItem>(any);
    PutOn<Rules::ClothingItem>(any);
}

// Hair and clothes advance separately, so lists of different lengths drift apart and give new
// pairings. Nothing here writes the two properties: a further press moves on only once equipping
// has updated them.
void DebugOptions::CycleOutfit() {
    PutOn<Rules::HairStyleItem>(NextAfter("LastHairStyleEquipped", "NormalHair"));
    PutOn<Rules::ClothingItem>(NextAfter("LastClothingEquipped", "StandardClothes"));
}

void DebugOptions::AddCash() { GlobalProperties::Add("Cash", 1000); }

void DebugOptions::AddCraftingAndBakingItems() {
    const auto inventory = PlayersInventory();
    if (!inventory) return;
    for (const auto& item : WrenfoldRules::GetAs<Rules::GameItem, Rules::CraftingItem>(true))
        inventory->AddItem(*item, true, 100);
    for (const auto& item : WrenfoldRules::GetAs<Rules::GameItem, Rules::FoodIngredientItem>(true))
        inventory->AddItem(*item, true, 100);
}

void DebugOptions::AddAllShopItems() {
    const auto shop = RuleOrWarn<Rules::GameInventory>("ShopInventory");
    if (!shop) return;
    // Items without a price or without a resource are left out of the shop.
    for (const auto& item : WrenfoldRules::Get<Rules::GameItem>())
        if (item->Price > 0 && !item->Resource.empty()) shop->AddItem(*item, true, 1);
}

void DebugOptions::GiveRemasterItem() {
    const auto item = RuleOrWarn<Rules::GameItem>(NameOf(RemasterItem));
    // Both lookups are made before either is tested, so each missing one gets its own warning.
    if (const auto inventory = PlayersInventory(); item && inventory) inventory->AddItem(*item, 1);
}

void DebugOptions::GivePickupItem() {
    const auto item = RuleOrWarn<Rules::GameItem>(NameOf(PickupItem));
    if (!item) return;
    const auto pickUp = std::dynamic_pointer_cast<Rules::PickUpItem>(item);
    const auto inventory = Rules::GameInventory::OfPlayer();
    // Goes through the item's own pick-up instead of adding it directly, so whatever picking up
    // entails happens too. The warning covers both an item of another kind and a missing
    // inventory.
    if (pickUp && inventory) pickUp->PickedUp(inventory->Name());
    else DevTool::Warn("Unable to add item " + item->Name() + " to PlayerInventory as either was null");
}

// Clears what would hold an encounter back, then sends the player to the animal's place. For Heron
// that means removing "HeronImage", setting "DaySpawnedHeron" to today and going to "Lake";
// animals other than Heron and Ducks lead to "Forest".
void DebugOptions::SpawnAnimalEncounter() {
    using Tovrik::Wrenfold::Animal;
    const std::string animal = NameOf(AnimalToMeet), image = animal + "Image", dayProperty = "DaySpawned" + animal;
    // A value without a named enumerator would yield meaningless item and property names, so it is
    // refused before anything changes.
    if (!Engine::Described<Animal>().FindEnumerator(animal))
        return DevTool::Warn("Unable to find relevant item for " + animal + ", can't proceed with encounter");
    const auto inventory = Rules::GameInventory::OfPlayer();
    if (!inventory) return DevTool::Warn("Unable to find player inventory");

    if (inventory->HaveItem(image)) {
        DevTool::Warn("Removing " + image + " from playerinventory to force animal encounter");
        inventory->RemoveItem(image, false, false);
    }
    DevTool::Warn("Setting property " + dayProperty + " to current day to force animal encounter");
    GlobalProperties::Set(dayProperty, Day());
    // Comes last, so the inventory and the property are already in place when the room is entered.
    GoToRoom(AnimalToMeet == Animal::Heron || AnimalToMeet == Animal::Ducks ? "Lake" : "Forest");
}
