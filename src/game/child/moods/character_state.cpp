/*
 * Switches a mood's object and property on and off as its state is entered and left, and turns
 * touches on the child into prompts, motions, sounds and comfort. OnBodyTouched sorts the touch. A
 * click first meets the away state, which may answer it with a prompt; otherwise it must pass the
 * checks on motions, sleep, refusal and visibility before it ends in Tickle. Dragging on the face
 * ruffles the hair. Prompts and day events pass CanAnswer, which holds them back while the child
 * sleeps or a notification is up.
 */
#include "game/child/moods/character_state.h"

#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/child/staging/puppet_panel.h"
#include "game/child/staging/puppet_repositioner.h"
#include "game/day/activities/activity_service.h"
#include "game/day/game_manager.h"
#include "game/screens/notifications/upper_panel.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold {

using Sodal::BodyPart;
using Vantor::GlobalProperties;

namespace {

/// What a child who is busy elsewhere says when it is tapped, perhaps nothing; none for one who can be tickled.
std::optional<std::string> PromptWhile(Model::AwayState away) {
    using enum Model::AwayState;
    switch (away) {
        case Ill:
            return "SickInBed";
        case InBed:
            return "";
        case OnBedStudy:
            return "StudyingInBedroom";
        case OnBedDrawing:
            return "DrawingInBedroom";
        case TiedToTree:
            return "TiedToTree";
        default:
            return std::nullopt;
    }
}

// Without an upper panel there is no notification to wait for, so sleep alone decides.
bool CanAnswer() {
    const auto tips = Vantor::Game::Find<UpperPanel>();
    return !WrenfoldProperty::ChildIsSleeping() && !(tips && tips->HasActivateNotification());
}

}  // namespace

Engine::Ref<CharacterEvaluator> CharacterState::Evaluator() const {
    return GameObject()->GetComponent<CharacterEvaluator>();
}

Engine::Ref<Character> CharacterState::StateMachine() const { return GameObject()->GetComponentInParent<Character>(); }

void CharacterState::OnRegister() {
    ManagedBehaviour::OnRegister();
    Vantor::Game::Register(*this);
}

void CharacterState::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    if (GlobalProperties::Has(PropertyName())) return;
    Error("Property", "The property for the character state '" + TypeName() + "' could not be found, name was: '" +
                          std::string(PropertyName()));
}

void CharacterState::Entered() {
    // The object comes first, so whatever reacts to the property finds the state's object active.
    GameObject()->Active(true);
    GlobalProperties::Set(PropertyName(), true, true);
}

void CharacterState::Exited() {
    GameObject()->Active(false);
    GlobalProperties::Set(PropertyName(), "CharacterState/" + std::string(PropertyName()), false, true);
}

void CharacterState::OnMessage(Sodal::CanvasGroupMessage message) {
    Error("Character",
          "State '" + Engine::NameOf(StateID()) + "' heard that canvas group messaged '" + Engine::NameOf(message));
}

void CharacterState::OnBodyTouched(BodyPart part, Sodal::BodyInputType input) {
    switch (input) {
        case Sodal::BodyInputType::Click:
            return OnClicked(part);
        case Sodal::BodyInputType::StartDrag:
            if (!RefusesTouch()) OnStartDrag(part);
            return;
        case Sodal::BodyInputType::Drag:
            return OnDrag(part);
        case Sodal::BodyInputType::EndDrag:
            return OnEndDrag(part);
    }
}

void CharacterState::OnClicked(BodyPart part) {
    const Model::AwayState away = WrenfoldProperty::ChildAwayState();
    // A click on this part counts only while the child is studying there.
    if (part == BodyPart::OnBedStudy && away != Model::AwayState::OnBedStudy) return;
    // An empty prompt differs from none: it says nothing, yet TapBoy runs and the click never
    // reaches Tickle.
    if (const std::optional<std::string> prompt = PromptWhile(away)) {
        if (!prompt->empty()) RunPrompt(*prompt);
        return Vantor::ActivityService::Instance()->RunActivity("TapBoy");
    }
    // RefusesTouch stands last because asking it can fire an event; a click that queued motions or
    // sleep already rule out must not set that off.
    if (PuppetController::AreMotionsQueued() || WrenfoldProperty::ChildIsSleeping() || RefusesTouch()) return;
    if (BodyIsVisible()) Tickle(part);
}

void CharacterState::Tickle(BodyPart part) {
    if (part != BodyPart::Body) return;
    // Comfort rises and the prompt is tried even without a puppet; motion, event and sound need
    // one.
    GlobalProperties::Add("Comfort", MicroIncrementOfComfortForTouchEvents);
    if (const auto puppet = PuppetManager::FindProxy()) {
        puppet->StartRandomMotion("TICKLE", PuppetAppDefine::PRIORITY_FORCE);
        Vantor::GameEventService::Fire(GlobalEventConstants::PUPPET_TICKLE, this);
        Middleware::MiddlewareAudioController::Current().PlayMotionEvent("Tickle", false);
    }
    RunPrompt("Tickled");
}

void CharacterState::OnStartDrag(BodyPart part) {
    const auto puppet = PuppetManager::FindProxy();
    if (part != BodyPart::Face || !puppet) return;
    puppet->StartRandomMotion(PuppetAppDefine::MOTION_GROUP_RUFFLE, PuppetAppDefine::PRIORITY_FORCE);
    // Ruffling a sleeping child still starts the motion, but adds no comfort.
    if (!WrenfoldProperty::ChildIsSleeping()) GlobalProperties::Add("Comfort", MicroIncrementOfComfortForTouchEvents);
}

void CharacterState::OnEndDrag(BodyPart part) {
    if (part == BodyPart::Face) Vantor::GameEventService::Fire(GlobalEventConstants::PUPPET_RUFFLEHAIR, this);
}

bool CharacterState::BodyIsVisible() const {
    const auto stager = FindObject<PuppetRepositioner>();
    // Without a repositioner or a current panel the body counts as visible, and the tickle goes
    // ahead.
    return !stager || !stager->CurrentPuppetPanel() || stager->CurrentPuppetPanel()->ShowBody();
}

// More than a question: while TraumatizedForTickle is set, a call also tries to fire the day
// event. Call it once for a touch, after the checks that have no effect of their own.
bool CharacterState::RefusesTouch() {
    if (!GlobalProperties::Get("TraumatizedForTickle", false)) return false;
    FireDayEvent("WhenTickleNo");
    return true;
}

void CharacterState::FireDayEvent(const std::string& name) {
    // Nothing is fired if the child cannot answer or no event is found under the name; the refusal
    // in RefusesTouch stands either way.
    if (std::string event; CanAnswer() && GameManager::TryFindDayEvent(name, event))
        Vantor::GameEventService::Fire(event, this);
}

void CharacterState::RunPrompt(const std::string& name) {
    if (CanAnswer()) GameManager::Instance()->TryRunPrompt(name, true);
}

}  // namespace Tovrik::Wrenfold
