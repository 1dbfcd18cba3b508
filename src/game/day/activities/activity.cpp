#include "game/day/activities/activity.h"

#include <algorithm>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/rules/properties/global_properties.h"
#include "game/day/activities/activity_service.h"
#include "game/day/activities/restrictions.h"
#include "game/day/game_manager.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/note_panel.h"
#include "game/screens/notifications/notification_config_keys.h"
#include "game/screens/notifications/upper_panel.h"
#include "game/world/rooms/navigation.h"

namespace Tovrik::Wrenfold::Model {

using Vantor::ActivityService;
using Vantor::GameEventService;
using Vantor::GlobalProperties;
using Vantor::Log;

namespace {

std::shared_ptr<Navigation> RoomOf(const Activity& activity) {
    std::shared_ptr<Navigation> room = Navigation::Find(activity.Navigation());
    if (!room)
        Log::Error("Unable to find navigation with name " + activity.Navigation() + " for activity " + activity.Name());
    return room;
}

const std::string& PromptFor(const PromptActivity::PromptTable& prompts, std::string_view tried) {
    auto found = prompts.find(tried);
    return (found != prompts.end() ? found : prompts.find(std::string_view("Default")))->second;
}

bool CanChildPrompt() {
    // Nobody hears a child who is elsewhere.
    if (const auto game = GameManager::Instance(); game && !game->IsChildPresent()) return false;
    const std::string place = Vantor::GameTimeService::Instance()->Place();
    return Restrictions::Child::Available() && !Restrictions::Child::Sleeping() && place != "Outside" &&
           place != "OutsideStore";
}

void SayOrNote(const std::string& dialogue, const std::string& note) {
    if (CanChildPrompt()) return GameEventService::Fire(dialogue, ActivityService::Instance());
    if (note != PromptActivity::NoNotification) NotePanel::QueueNote(note);
}

}  // namespace

std::shared_ptr<Activity> Activity::Find(std::string_view name) { return WrenfoldRules::Get<Activity>(name); }

void Activity::OnInitialise() {
    if (Name().empty()) Name("DummyName");
    _cost = std::max(_cost, 0);
}

void Activity::FillValues(std::string name, std::string navigation, int cost, Texts labels, Texts sharedCostWithLabel,
                          Texts restrictions, Texts runMacros, std::string tutorial, std::string tutorialProperty) {
    Name(std::move(name));
    _navigation = std::move(navigation);
    _cost = cost;
    _labels = std::move(labels);
    _sharedCostWithLabel = std::move(sharedCostWithLabel);
    _restrictions = std::move(restrictions);
    _runMacros = std::move(runMacros);
    _tutorial = std::move(tutorial);
    _tutorialProperty = std::move(tutorialProperty);
}

void Activity::Prepare() {
    if (auto room = _navigation.empty() ? nullptr : RoomOf(*this)) {
        if (Vantor::GameTimeService::Instance()->Place() != room->SceneName) room->Unlock();
        GlobalProperties::Set("Navigation/NavigateTo", room->SceneName);
    }
    if (Name() == "ApplyBandage") GameEventService::Fire("UIPanel/ShowBandaidPanel", ActivityService::Instance());
}

void Activity::Run() {
    _hasRun = true;
    RunLines(_runMacros);
}

void Activity::RunLines(const Texts& macros) { ActivityService::Instance()->FoundAndRunMacros(macros); }

void Activity::TryPromptTutorialIfAny() {
    if (_tutorial.empty()) return;
    if (_tutorialProperty.empty())
        return Log::Warn("Activity", "Have valid tutorial for activity " + Name() +
                                         ", but no property to filter use so gonna cancel out for safety's sake.");
    if (!GlobalProperties::Has(_tutorialProperty))
        return Log::Warn("Activity", "Unable to find property " + _tutorialProperty + " related with activity " +
                                         Name() + ", won't proceed with showing tutorial.");
    if (GlobalProperties::Get<bool>(_tutorialProperty)) return;
    GlobalProperties::Set(_tutorialProperty, true);
    if (const auto panel = Vantor::Game::Find<UpperPanel>())
        panel->QueueNotification(NotificationConfigKeys::TutorialNotification, _tutorial);
}

void Activity::WithdrawTutorial() const {
    const auto panel = _tutorial.empty() ? nullptr : Vantor::Game::Find<UpperPanel>();
    if (panel && panel->Withdraw(NotificationConfigKeys::TutorialNotification, _tutorial))
        GlobalProperties::Set(_tutorialProperty, false);
}

void NavigationActivity::Run() {
    Activity::Run();
    // Whoever is through the next door before the card of a room has come would read it there.
    for (const auto& other : WrenfoldRules::GetAs<Activity, NavigationActivity>(true))
        if (other.get() != this) other->WithdrawTutorial();
    if (auto room = RoomOf(*this)) room->ChangeToNavigation();
    TryPromptTutorialIfAny();
}

void PromptActivity::OnInitialise() {
    Activity::OnInitialise();
    _promptDialogue.try_emplace("Default", "DefaultDialogue");
    _promptNotification.try_emplace("Default", std::string(NoNotification));
}

void PromptActivity::FillValues(Texts blockedAccess, PromptTable promptDialogue, PromptTable promptNotification) {
    _blockedAccess = std::move(blockedAccess);
    _promptDialogue = std::move(promptDialogue);
    _promptNotification = std::move(promptNotification);
    Initialise();
}

bool PromptActivity::Blocks(const Activity& tried, std::string_view currentRoom) const {
    auto isBlocked = [&](const std::string& name) { return std::ranges::count(_blockedAccess, name) > 0; };
    return isBlocked(tried.Name()) || std::ranges::any_of(tried.Labels(), isBlocked) ||
           isBlocked(std::string("Leave").append(currentRoom));
}

void PromptActivity::Prompt(std::string_view tried) const {
    SayOrNote(PromptFor(_promptDialogue, tried), PromptFor(_promptNotification, tried));
}

void PromptActivity::AskToWait() { SayOrNote("GlobalPrompts@NotNow", "MandatoryActivity"); }

}  // namespace Tovrik::Wrenfold::Model
