/*
 * Ties panels to global properties: once a game is loaded they register a callback, and the
 * callback works out from the present state whether to show. Most of the care goes into the first
 * moment, when a panel must already look right before its set-up has run. The bedroom button
 * differs in that it changes only its canvas group and is not enabled or disabled as a panel.
 */
#include "game/world/rooms/panels/conditional_panels.h"

#include "framework/core/log.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/day/activities/activity_service.h"

using Vantor::GlobalProperties;

namespace Tovrik::Wrenfold {

void ActivityPanel::OnGameLoaded() {
    GlobalProperties::Register("IsOnGoingActivity", {this, &ActivityPanel::Evaluate});
    Evaluate();
    if (!IsUnderWay()) AbstractNamedPanel::OnGameLoaded();
}

bool ActivityPanel::IsUnderWay() const { return Vantor::ActivityService::Instance()->IsActivityStarted(_activity); }

// Its own activity is asked about first, because the ongoing flag does not say which activity is
// meant. With its own under way the panel shows at once; with another it hides, and with none it
// shows unless ShowOnlyIfStarted is set.
void ActivityPanel::Evaluate() {
    if (!HideOnOtherStartedActivity) return;
    if (IsUnderWay()) EnableInstant();
    else if (ShowOnlyIfStarted || GlobalProperties::Get("IsOnGoingActivity", false)) Disable();
    else Enable();
}

void ConditionalPanel::OnGameLoaded() {
    if (_condition != Vantor::ConditionalOperator::None)
        _conditional = Vantor::GamePropertyConditionalValue::CreateConditional(_propertyName, _condition, _is);
    std::optional<float> madeWith;
    // The player may be watching what it belongs to open: until it is set up it looks as it will then.
    if (_canvasGroup && _conditional && GlobalProperties::Has(_propertyName) && Passes() == _startDisabled) {
        madeWith = _canvasGroup->Alpha();
        // Here the test disagrees with the starting state: a panel that starts disabled but passes
        // gets 1, one that starts enabled but fails gets 0.
        _canvasGroup->Alpha(_startDisabled ? 1 : 0);
    }
    StartTaskOutside(SetUp(madeWith));
}

Engine::Task ConditionalPanel::SetUp(std::optional<float> alpha) {
    // The panel may be gone after the wait, so no member may be touched before this reference is
    // checked.
    const Engine::Ref<ConditionalPanel> self = this;
    co_await Engine::NextFrame();
    if (!self) co_return;
    // The optional tells "not changed" from a former opacity of 0, which is put back too.
    if (alpha) _canvasGroup->Alpha(*alpha);
    AbstractNamedPanel::OnGameLoaded();
    if (!GlobalProperties::Has(_propertyName)) {
        Vantor::Log::Error("Panel", "ConditionalPanel " + Name() + " has invalid property " + _propertyName, this);
        co_return;
    }
    GlobalProperties::Register(_propertyName, {this, &ConditionalPanel::Evaluate});
    Evaluate();
}

bool ConditionalPanel::Passes() const { return GlobalProperties::Evaluate(_propertyName, _conditional.get()); }

void GamePropertyPanel::OnGameLoaded() {
    AbstractNamedPanel::OnGameLoaded();
    GlobalProperties::Register(_gameProperty,
                               {this, [this](Vantor::GameProperty& property) { SetEnabled(property.Get<bool>()); }});
}

}  // namespace Tovrik::Wrenfold

void BedroomButtonAdapter::SetActive(bool isShown) {
    const Engine::Ref<Engine::CanvasGroup> group = CanvasGroup();
    group->Alpha(isShown ? 1 : 0);
    // Pointer and interaction go with the opacity, or the invisible button would still catch taps.
    group->BlocksPointer(isShown);
    group->Interactable(isShown);
}

void BedroomButtonAdapter::OnGameLoaded() {
    AbstractNamedPanel::OnGameLoaded();
    GlobalProperties::Register("ChildAwayState", {this, &BedroomButtonAdapter::FollowChild});
    GlobalProperties::Register("Navigation/Bedroom/IsAccessible", {this, &BedroomButtonAdapter::OnAccessChanged});
    FollowChild();
}

void BedroomButtonAdapter::FollowChild() {
    using enum Tovrik::Wrenfold::Model::AwayState;
    const auto state = Tovrik::Wrenfold::WrenfoldProperty::ChildAwayState();
    SetActive(state == Ill || state == InBed || state == OnBedStudy || state == OnBedDrawing);
}

// Opening the bedroom does not show the button by itself; the child's state still decides.
void BedroomButtonAdapter::OnAccessChanged(Vantor::GameProperty& isAccessible) {
    isAccessible.Get<bool>() ? FollowChild() : SetActive(false);
}
