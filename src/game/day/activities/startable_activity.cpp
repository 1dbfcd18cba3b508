#include "game/day/activities/startable_activity.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "dialogue/settings/macro_executor.h"
#include "engine/maths/random.h"
#include "engine/types/text.h"
#include "framework/core/refuse.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/restrictions.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/world/items/rules/game_item.h"
#include "game/world/items/spawning/spawn_game_item_utility.h"
#include "game/world/rooms/grouped_navigation.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::ActivityService;
using Vantor::GameEventService;
using Vantor::GameTimeService;
using Vantor::GlobalProperties;
using Vantor::Log;

namespace {

using Rooms = std::vector<std::shared_ptr<Navigation>>;

constexpr float HideAndSeekTimeout = 60;

/// "set ChildAwayState Available"
bool MovesChild(const std::string& macro) {
    const Vantor::MacroTokens words = Vantor::SplitMacroLine(macro);
    return words.size() > 1 && Engine::EqualsIgnoringCase(words[0], "set") && words[1] == TakenChild::Property;
}

std::shared_ptr<Navigation> AnyOf(const Rooms& rooms) {
    return rooms[Engine::RunState<Engine::Random>().Range(0, static_cast<int>(rooms.size()))];
}

/// Not where the player stands, if that can be helped.
std::shared_ptr<Navigation> PickHidingRoom(const Rooms& rooms) {
    const std::string place = GameTimeService::Instance()->Place();
    std::shared_ptr<Navigation> pick = AnyOf(rooms);
    if (pick->SceneName != place || rooms.size() == 1) return pick;
    Rooms others = rooms;
    std::erase_if(others, [&](const auto& room) { return room->SceneName == place || !room->IsUnlocked(); });
    if (!others.empty()) return AnyOf(others);
    Log::Error("Failed to find a random Hide & Seek place that was unlocked");
    return pick;
}

/// In the room in which the item has found a place.
std::shared_ptr<Navigation> HideWith(const std::shared_ptr<GameItem>& item, const GroupedNavigation& group) {
    if (SpawnGameItemUtility::SpawnItemAtNavigation(group.Name(), item, false))
        return Navigation::Find(GlobalProperties::Get<std::string>("LastSpawnableNavigation"));
    // Only rooms that are loaded have places to offer. Another keeps it until the player comes.
    Rooms rooms = group.Navigations;
    std::erase_if(rooms, [](const auto& room) { return room->IsLoaded(); });
    const std::shared_ptr<Navigation> room = PickHidingRoom(rooms.empty() ? group.Navigations : rooms);
    SpawnGameItemUtility::SpawnItemAtNavigation(room->Name(), item, true);
    return room;
}

}  // namespace

void StartableActivity::FillValues(Texts onStartMacros, Texts onStopMacros, bool autoStart) {
    _onStartMacros = std::move(onStartMacros);
    _onStopMacros = std::move(onStopMacros);
    _autoStart = autoStart;
}

void StartableActivity::RunStartMacros() {
    RunLines(_onStartMacros);
    _child.Take();
}

void StartableActivity::RunOwn(Texts macros) {
    const bool hasChild = _child.IsStillThere();
    if (!hasChild) std::erase_if(macros, MovesChild);
    RunLines(macros);
    if (hasChild) _child.Take();
}

void MailActivity::Prepare() {
    StartableActivity::Prepare();
    GlobalProperties::Set("HasUnreadMail", true);
}

void MailActivity::Start(const Vantor::MandatoryActivity* mandatory) {
    if (!mandatory || mandatory->otherParams.empty()) {
        Log::Error("Activity", "Can't run mail activity with no mails to read");
        return ActivityService::Instance()->StopActivity(Name());
    }
    GameEventService::Fire("UIPanel/HideBottomPanel", nullptr);
    GameEventService::Fire("UIPanel/EnableWindowBlocker", nullptr);
    _display = ActivityService::Instance()->StartTask(DisplayMails(mandatory->otherParams));
}

Engine::Task MailActivity::DisplayMails(Texts mails) {
    for (const std::string& name : mails)
        if (const auto mail = WrenfoldRules::Get<MailNotification>(name))
            co_await MailModalPanel::ReadOn(mail->MailPanelName, name);
        else WrenfoldRules::Instance().LogMissingRuleError(Engine::TypeOf<MailNotification>(), name, false);
    co_await Engine::NextFrame();
    ActivityService::Instance()->StopActivity(Name());
}

void MailActivity::Stop() {
    _display.Stop();
    _display = {};
    Withdraw();
    GameEventService::Fire("UIPanel/ShowBottomPanel", nullptr);
    GameEventService::Fire("UIPanel/DisableWindowBlocker", nullptr);
}

void MailActivity::Withdraw() { GlobalProperties::Set("HasUnreadMail", false); }

void StartableJumpNavActivity::Start(const Vantor::MandatoryActivity*) {
    RunStartMacros();
    if (Find<NavigationActivity>(_jumpToNav)) return ActivityService::Instance()->RunActivity(_jumpToNav);
    Vantor::Refuse("Activity", "Invalid navigation for field JumpToNav with value \"{}\" in activity {}", _jumpToNav,
                   Name());
}

void RandomNavActivity::FillValues(Texts onFoundNavMacros, Texts onWrongNavMacros,
                                   std::string targetLocationPropertyName, bool autoComplete) {
    _onFoundNavMacros = std::move(onFoundNavMacros);
    _onWrongNavMacros = std::move(onWrongNavMacros);
    _targetLocationPropertyName = std::move(targetLocationPropertyName);
    _autoComplete = autoComplete;
}

void RandomNavActivity::Prepare() {
    const std::string place = GameTimeService::Instance()->Place();
    if (Name() == "HideAndSeek" && (place == "Forest" || place == "Lake"))
        GlobalProperties::Set("Navigation/NavigateTo", "Livingroom");
}

void RandomNavActivity::Start(const Vantor::MandatoryActivity* mandatory) {
    _isActive = true;
    RunStartMacros();
    auto group = std::dynamic_pointer_cast<GroupedNavigation>(WrenfoldRules::Get<INavigation>(Navigation()));
    if (group) group->Unlock();
    _targetNavigation = group && !group->Navigations.empty() ? ChooseTarget(*group, mandatory) : nullptr;
    if (!_targetNavigation) {
        Vantor::Refuse("Activity", "Activity {} found no room to hide in among '{}'", Name(), Navigation());
        return ActivityService::Instance()->StopActivity(Name());
    }
    GlobalProperties::Register("Place", {this, &RandomNavActivity::OnPlaceChanged});
    PublishTarget(_targetNavigation->Name());
    GameTimeService::Instance()->StartTimer(HideAndSeekTimeout, {this, &RandomNavActivity::OnTimedOut});
}

std::shared_ptr<Navigation> RandomNavActivity::ChooseTarget(const GroupedNavigation& group,
                                                            const Vantor::MandatoryActivity* mandatory) {
    if (const auto item = mandatory ? mandatory->GetGameItemIfAny() : nullptr) return HideWith(item, group);
    for (const auto& room : group.Navigations) {
        if (!mandatory || room->Name() != mandatory->navigationParam) continue;
        Log::Error("Forcibly setting Hide and Seek target location to " + room->Name());
        return room;
    }
    return PickHidingRoom(group.Navigations);
}

void RandomNavActivity::OnPlaceChanged(Vantor::GameProperty& property) {
    if (std::exchange(_isPlayerWhereFound, false)) RunOwn(_onLeftNavMacros);
    if (!_isActive || !_targetNavigation) return;
    const std::string place = property.Get<std::string>();
    if (place == _targetNavigation->SceneName) {
        _isPlayerWhereFound = true;
        RunOwn(_onFoundNavMacros);
        if (_autoComplete) ActivityService::Instance()->StopActivity(Name());
    } else if (Restrictions::Navigation::IsInsideGroupedNavigation(Navigation(), place)) {
        RunOwn(_onWrongNavMacros);
    }
}

void RandomNavActivity::OnTimedOut() {
    const std::string title = "Activity " + Name() + " timed out. ";
    const std::string text =
        fmt::format("DateTime was: {}\nTimeAndPlace was {}\n Remaining mandatories in period are: {}",
                    GlobalProperties::Get<std::string>("DateTime"), GlobalProperties::Get<std::string>("TimeAndPlace"),
                    fmt::join(ActivityService::Instance()->MandatoriesInCurrentPeriod(), ", "));
    Log::Remote(Log::RemoteMessageType::Error, {{title, text}});
    Log::Error("Activity " + Name() + " has timed out, was there an issue with hide and seek?");
}

void RandomNavActivity::Stop() {
    GameTimeService::Instance()->RemoveTimer({this, &RandomNavActivity::OnTimedOut});
    _isActive = false;
    RunStopMacros();
    _targetNavigation = nullptr;
    PublishTarget("Undefined");
}

void RandomNavActivity::PublishTarget(const std::string& name) const {
    if (!_targetLocationPropertyName.empty()) GlobalProperties::Set(_targetLocationPropertyName, name);
}

}  // namespace Tovrik::Wrenfold::Model
