#include "game/child/moods/character_state.h"

#include "framework/core/game.h"
#include "framework/events/game_events/game_event_service.h"
#include "framework/events/game_events/global_event_constants.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_define.h"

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
    if (part == BodyPart::OnBedStudy && away != Model::AwayState::OnBedStudy) return;
    if (const std::optional<std::string> prompt = PromptWhile(away)) {
        if (!prompt->empty()) RunPrompt(*prompt);
        // WAITS: ActivityService (run "TapBoy")
        return;
    }
    if (WrenfoldProperty::ChildIsSleeping() || RefusesTouch()) return;
    if (BodyIsVisible()) Tickle(part);
}

void CharacterState::Tickle(BodyPart part) {
    if (part != BodyPart::Body) return;
    GlobalProperties::Add("Comfort", MicroIncrementOfComfortForTouchEvents);
    // WAITS: PuppetManager
    RunPrompt("Tickled");
}

void CharacterState::OnStartDrag(BodyPart part) {
    if (part != BodyPart::Face) return;
    if (!WrenfoldProperty::ChildIsSleeping()) GlobalProperties::Add("Comfort", MicroIncrementOfComfortForTouchEvents);
}

void CharacterState::OnEndDrag(BodyPart part) {
    if (part == BodyPart::Face) Vantor::GameEventService::Fire(GlobalEventConstants::PUPPET_RUFFLEHAIR, this);
}

bool CharacterState::BodyIsVisible() const {
    // WAITS: PuppetRepositioner
    return true;
}

bool CharacterState::RefusesTouch() {
    if (!GlobalProperties::Get("TraumatizedForTickle", false)) return false;
    FireDayEvent("WhenTickleNo");
    return true;
}

void CharacterState::FireDayEvent([[maybe_unused]] const std::string& name) {
    // WAITS: GameManager
}

void CharacterState::RunPrompt([[maybe_unused]] const std::string& name) {
    // WAITS: GameManager
}

}  // namespace Tovrik::Wrenfold
