/*
 * Decides which kinds of rules the WrenfoldRules collection holds, and in which order. The
 * constructor hands the finished list to GameRules, so a rule type that is not listed here is not
 * among the kinds the collection starts with. Some entries are interfaces and others concrete
 * classes; both are added in the same way.
 */
#include "dialogue/events/global_event_macro.h"
#include "dialogue/texts/contextual_dialogue.h"
#include "framework/rules/records/rule_kinds.h"
#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_treshold.h"
#include "game/child/puppet/puppet_character.h"
#include "game/child/staging/child_state.h"
#include "game/child/traits/trait.h"
#include "game/day/activities/activity.h"
#include "game/day/activities/promise_activity.h"
#include "game/day/calendar/calendar_day.h"
#include "game/day/calendar/game_season.h"
#include "game/day/summary/game_stat.h"
#include "game/day/time/chapter.h"
#include "game/day/time/day_config.h"
#include "game/day/time/day_skipper.h"
#include "game/day/time/major_time_period.h"
#include "game/day/time/wait_for_condition.h"
#include "game/day/wrenfold_rules.h"
#include "game/screens/notifications/mail_notification.h"
#include "game/screens/notifications/note_notification.h"
#include "game/screens/notifications/upper_panel_notification.h"
#include "game/screens/books/page_rule.h"
#include "game/world/items/game_inventory.h"
#include "game/world/items/stockers.h"
#include "game/world/rooms/i_navigation.h"

namespace Tovrik::Wrenfold {
namespace {

// Adds one kind for each call. RuleKinds returns a list, of which the first entry is taken, so it
// must not be empty for TRule.
template <class TRule>
void AddKind(std::vector<Vantor::RuleKind>& kinds) {
    kinds.push_back(Vantor::RuleKinds<TRule>().front());
}

/// In the order in which they are loaded and saved. Each has a line in "WrenfoldRulesDatasetDefinition" too.
std::vector<Vantor::RuleKind> KindsOfWrenfoldRules() {
    std::vector<Vantor::RuleKind> kinds;
    // The position in this list is the order itself: Trait is at index 0 and GameStat, the
    // thirtieth, at index 29. A kind put in between moves all those after it by one, so add or
    // move lines with the loading order in mind.
    AddKind<Model::Trait>(kinds);
    AddKind<Model::IDayConfig>(kinds);
    AddKind<Model::Activity>(kinds);
    AddKind<IMajorTimePeriod>(kinds);
    AddKind<IWaitForCondition>(kinds);
    AddKind<Model::IDaySkipper>(kinds);
    AddKind<INavigation>(kinds);
    AddKind<IPromiseActivity>(kinds);
    AddKind<ICalendarDay>(kinds);
    AddKind<ContextualDialogue>(kinds);
    AddKind<MemoryNotification>(kinds);
    AddKind<OutOfResourceNotification>(kinds);
    AddKind<GameAlertNotification>(kinds);
    AddKind<ActivityPromptNotification>(kinds);
    AddKind<Model::MailNotification>(kinds);
    AddKind<TutorialNotification>(kinds);
    AddKind<NoteNotification>(kinds);
    AddKind<ChildState>(kinds);
    AddKind<Model::GameItem>(kinds);
    AddKind<Model::GameInventory>(kinds);
    AddKind<GameItemStocker>(kinds);
    AddKind<PickUpStocker>(kinds);
    AddKind<GlobalEventMacro>(kinds);
    AddKind<GameSeason>(kinds);
    AddKind<CrisisCondition>(kinds);
    AddKind<HopeTreshold>(kinds);
    AddKind<PageRule>(kinds);
    AddKind<Model::Chapter>(kinds);
    AddKind<PuppetCharacter>(kinds);
    AddKind<Model::GameStat>(kinds);
    return kinds;
}

}  // namespace

// The list is built before the base class exists, which is why it comes from a free function that
// touches no member of the collection.
WrenfoldRules::WrenfoldRules() : GameRules(KindsOfWrenfoldRules()) {}

}  // namespace Tovrik::Wrenfold
