/*
 * Ties a running game together: it connects dialogues, properties, autosave and puppet once a game
 * has loaded, and decides whether a dialogue may start. OnGameLoaded registers property observers
 * that copy the place, the child's location, its away state and the chapter into members; the
 * dialogue restrictions read these copies rather than the properties. Scene changes come in
 * through ChangedScreen, which moves the clock's place and then the puppet. Prompts go the other
 * way, from a short node name to the full name of an event that is fired or queued.
 */
#include "game/day/game_manager.h"

#include <fmt/format.h>

#include "dialogue/interpreter/dialogue.h"
#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "engine/drawing/camera.h"
#include "framework/core/game.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/puppet/puppet_app_manager.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/staging/puppet_panel.h"
#include "game/child/staging/puppet_repositioner.h"
#include "game/day/parenting_style.h"
#include "game/day/session/scene_loader.h"
#include "game/day/time/day_config.h"
#include "game/day/time/game_time_service.h"
#include "game/world/rooms/navigation.h"
#include "port/gamepad/rooms/sub_room_manager.h"
#include "presentation/scenes/scene_service.h"

namespace Tovrik::Wrenfold {

using Model::AwayState;
using Vantor::Game;
using Vantor::GameEventService;
using Vantor::GameProperty;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;

namespace {

/// What the player is busy with, so that no dialogue may start.
struct Distractions {
    // Both flags live in the run state and not in the manager, so the static getters and setters
    // need no instance. EngineDestroyed puts them back to false.
    bool IsFindableDrawingBeingShown = false;
    bool IsBallBeingPlayedWith = false;
};

// A style that has no score yet counts as 0.
float Score(std::string_view style) { return GlobalProperties::Get(style, 0.f); }

}  // namespace

// Without a registered service the scene is searched instead of asking Service::Instance, so
// callers must be ready for an empty result between games.
Engine::Ref<GameManager> GameManager::Instance() {
    return HasInstance() ? Service::Instance() : Engine::FindComponent<GameManager>();
}

void GameManager::OnAwake() {
    Service::OnAwake();
    Vantor::DialogueService::Instance()->Settings(Settings());
}

void GameManager::OnStart() {
    Service::OnStart();
    Game::Register(*this);
    Engine::Application::Current().TargetFrameRate = TargetFPS;
}

void GameManager::EngineDestroyed() {
    Service::EngineDestroyed();
    // A drawing left open or a ball still in play would otherwise block the dialogues of the next
    // game.
    Engine::RunState<Distractions>() = {};
    if (auto loader = FindObject<SceneLoader>())
        loader->DeregisterForPreAutoSaveEvent({this, &GameManager::OnAutoSave});
}

void GameManager::OnGameLoaded() {
    Service::OnGameLoaded();
    // With no scene besides the manager's own, all of the setup below is skipped: no observers, no
    // restrictions and no puppet.
    if (Vantor::SceneService::GetActiveSceneNames().size() <= 1)
        return Vantor::Log::Error("Game",
                                  "No scenes are loaded except the game manager - this is expected to be in an empty "
                                  "gamelogic scene");
    if (auto loader = Game::Find<SceneLoader>()) loader->RegisterForPreAutoSaveEvent({this, &GameManager::OnAutoSave});
    SetupPuppet();
    // "Authoritative" stands for all three scores. If it exists they are left as loaded, otherwise
    // all three start at 0.
    if (!GlobalProperties::Has("Authoritative"))
        for (std::string_view style : {"Authoritative", "Open", "Hopeful"}) GlobalProperties::Set(style, 0.f, true);
    ObserveProperties();
    RestrictDialogues();
}

void GameManager::ObserveProperties() {
    GlobalProperties::Register("Place", {this, &GameManager::OnPlaceChanged});
    GlobalProperties::Set("ChildLocation", "LivingRoom", true);
    GlobalProperties::Register("ChildLocation", {this, &GameManager::OnChildLocationChanged});
    GlobalProperties::Register("ChildAwayState", {this, &GameManager::OnChildAwayStateChanged});
    // Copied before the observer is registered, so a later notice with the same chapter does not
    // pass for a change and wipe the statistics.
    _chapter = GlobalProperties::Get<std::string>("Chapter");
    GlobalProperties::Register("Chapter", {this, &GameManager::OnChapterChanged});
}

void GameManager::RestrictDialogues() {
    // Each of these returns true when it has no objection. CanDialogueRun asks only the first
    // three, so its true does not mean that a dialogue would be let through here.
    for (auto allows : {&GameManager::IsPuppetActive, &GameManager::IsChildPresent, &GameManager::CanTalkToChild,
                        &GameManager::IsChildPassive, &GameManager::IsNavigationNotDynamicallyLoading,
                        &GameManager::NotShowingDrawing, &GameManager::NotPlayingWithBall})
        Vantor::DialogueService::Instance()->AddRestriction({this, allows});
}

void GameManager::OnPlaceChanged(GameProperty& place) {
    _currentLocation = place.Get<std::string>();
    SubRoomManager::WithInstance(&SubRoomManager::ChangedPlace, _currentLocation);
}

void GameManager::OnChildLocationChanged(GameProperty& location) { _childLocation = location.Get<std::string>(); }
void GameManager::OnChildAwayStateChanged(GameProperty& state) { _childAwayState = state.Get<AwayState>(); }

// std::exchange stores the new chapter and returns the old one by value, while the right side is
// read by reference inside the comparison. Old is therefore compared with new, whichever operand
// is evaluated first: "2" after "2" returns early, "3" after "2" clears the statistics.
void GameManager::OnChapterChanged(GameProperty& chapter) {
    // Each load tells all observers, without a change.
    if (std::exchange(_chapter, chapter.Get<std::string>()) == _chapter) return;
    Vantor::Dialogue::ClearStatistics();
}

bool GameManager::StartAtSpecificDay(int startDate, bool useDirectStartMacros, bool loadDayConfig) {
    const auto clock = GameTimeService::Instance();
    std::shared_ptr<Model::DayConfig> config;
    std::shared_ptr<Model::Chapter> chapter;
    // Nothing has been changed yet when this fails. The chapter is fetched only because the lookup
    // fills both.
    if (!clock->TryGetDaySetup(startDate, config, chapter)) return false;
    // The macros run before the date moves, so whoever reacts to the new date finds their results
    // in place.
    if (useDirectStartMacros) config->TryRunDirectStartMacros();
    clock->UpdateDate(config->Day(), loadDayConfig, loadDayConfig);
    return true;
}

// True means that the event was found and then fired or queued, not that its dialogue ran: the
// outcome of firing is not looked at.
bool GameManager::TryRunPrompt(std::string_view promptName, bool queueIfCantRun) {
    std::string event;
    if (!TryFindDayEvent(promptName, event)) return false;
    if (queueIfCantRun) GameEventService::FireASAP(event, this);
    else GameEventService::Fire(event, this);
    return true;
}

// Tries the names from special to general and stops at the first that exists. On day 7 "Fishing"
// is looked up as "Story_Day_007@Fishing", "GlobalPrompts@Fishing" and "RemasterDialogue@Fishing",
// so a day's own node hides a shared one of the same name. An unset "Day" counts as 0.
bool GameManager::TryFindDayEvent(std::string_view name, std::string& fullEventName) {
    const std::string todays = GetDayEventName(GlobalProperties::Get("Day", 0), name);
    for (const std::string& candidate : {todays, fmt::format("{}@{}", GlobalPromptsFilename, name),
                                         fmt::format("{}@{}", RemasterDialogueFilename, name)}) {
        fullEventName = candidate;
        if (GameEventService::Exists(candidate)) return true;
    }
    // On failure the caller gets today's name, not the last one tried.
    fullEventName = todays;
    return false;
}

// A day of four digits gets no number at all: 1000 is reported and gives "Story_Day_@Fishing",
// which then has to fail the lookup or match by that name.
std::string GameManager::GetDayEventName(int day, std::string_view nodeName) {
    return fmt::format("{}{}@{}", StoryDayNamingPrefix,
                       ConvertIntegerToOrderableStringFormat(day, LengthOfStoryDayString), nodeName);
}

// Pads with zeros so that names sort in the order of their numbers: 42 at width 3 has 2 digits and
// becomes "042", while 1000 has 4 and is refused.
std::string GameManager::ConvertIntegerToOrderableStringFormat(int value, int numOfPrefixZeros) {
    const std::string text = std::to_string(value);
    const int digits = static_cast<int>(text.size()) - (value < 0);
    if (digits <= numOfPrefixZeros) return std::string(numOfPrefixZeros - digits, '0') + text;
    Vantor::Refuse("Utils", "Number '{}' is larger than the string format convention: {}", digits, numOfPrefixZeros);
    return {};
}

bool GameManager::IsPuppetActive() const {
    const auto stager = Game::Find<PuppetRepositioner>();
    const Engine::Ref<PuppetPanel> place = stager ? stager->CurrentPuppetPanel() : nullptr;
    if (!place || !place->GameObject()->ActiveInHierarchy()) return false;
    const auto group = place->CanvasGroup();
    // A panel that is still fading counts as absent until its alpha has passed 0.95, and so does
    // one without a canvas group.
    return group && group->Alpha() > 0.95f;
}

bool GameManager::CanTalkToChild() const { return CanTalkWhile(_childAwayState); }
// Names the states that forbid talking, so `Ill`, `Available` and any state added later allow it
// unless they are listed here.
bool GameManager::CanTalkWhile(AwayState state) {
    using enum AwayState;
    return state != School && state != PlayingWithFriends && state != HideAndSeek && state != UnderBed;
}

bool GameManager::IsNavigationNotDynamicallyLoading() const { return !Navigation::IsNavigationSwitchInProgress(); }

bool GameManager::IsFindableDrawingBeingShown() { return Engine::RunState<Distractions>().IsFindableDrawingBeingShown; }
void GameManager::SetIsFindableDrawingBeingShown(bool isShown) {
    Engine::RunState<Distractions>().IsFindableDrawingBeingShown = isShown;
}
bool GameManager::IsBallBeingPlayedWith() { return Engine::RunState<Distractions>().IsBallBeingPlayedWith; }
void GameManager::SetIsBallBeingPlayedWith(bool isPlayedWith) {
    Engine::RunState<Distractions>().IsBallBeingPlayedWith = isPlayedWith;
}

bool GameManager::IsChildAwayStateIll(const GameProperty& property) { return property.HasValue(AwayState::Ill); }
bool GameManager::IsChildAwayStateAvailable(const GameProperty& property) {
    return property.HasValue(AwayState::Available);
}
bool GameManager::IsChildInteractionStateSleeping(const GameProperty& property) {
    return property.HasValue(Model::InteractionState::Sleeping);
}

// The arguments must follow the numbering of ParentingStatisticsFormat, where Hopeful comes before
// Open. An unset style is shown as Hopeful.
std::string GameManager::GetParentingStatistics() {
    return fmt::format(ParentingStatisticsFormat,
                       Engine::NameOf(GlobalProperties::Get("Parenting", ParentingStyle::Hopeful)),
                       Score("Authoritative"), Score("Hopeful"), Score("Open"));
}

// Reads all three scores afresh and ignores which property changed. Both tests are strict, so at
// most one can hold: 3, 1 and 2 give Authoritative, whereas 2, 2 and 1 give Open although that
// score is the lowest.
void GameManager::RegisterOnParentingStrengthChange(GameProperty&) {
    const float authoritative = Score("Authoritative"), hopeful = Score("Hopeful"), open = Score("Open");
    ParentingStyle style = ParentingStyle::Open;
    if (authoritative > hopeful && authoritative > open) style = ParentingStyle::Authoritative;
    if (hopeful > authoritative && hopeful > open) style = ParentingStyle::Hopeful;
    GlobalProperties::Set("Parenting", style);
}

// Searched on first use and then kept; a search that finds nothing is repeated on the next call.
Engine::Ref<PuppetController> GameManager::Puppet() {
    if (!_puppetController) _puppetController = Engine::FindComponent<PuppetController>();
    return _puppetController;
}

void GameManager::SetupPuppet() { PuppetAppManager::Instance().SetTouchMode2D(Engine::Camera::Orthographic()); }

// The puppet leaves its panel before the place changes, so nobody who reacts to the new place
// finds it still attached to the old one. UpdateArea can lead to a further move: if a listener
// answers "Kitchen" by going on to "Forest", the place no longer equals "Kitchen" afterwards, and
// this call must not put the puppet back there. The clock is updated even without a stager.
void GameManager::ChangedScreen(const std::string& sceneName) {
    const auto stager = Game::Find<PuppetRepositioner>();
    if (stager) stager->DisconnectPuppetFromCurrentPanel();
    GameTimeService::Instance()->UpdateArea(sceneName);
    // Who heard of it may have taken the player on from there.
    if (stager && GameTimeService::Instance()->Place() == sceneName) stager->ChangedScreen(sceneName);
}

}  // namespace Tovrik::Wrenfold
