/*
 * Joins the child's state machine, its mood and motion, and the model that shows them. Mood and
 * motion live in global properties, and a change of motion comes back through a registered
 * callback that plays its sound and moves the model. During a dialogue a motion is held until a
 * line comes without a new one. Apart from that, EngineFrame regularly sets the mood that the
 * current state causes, graded by emotional strength.
 */
#include "game/child/moods/character.h"

#include "dialogue/service/dialogue_service.h"
#include "engine/core/application.h"
#include "framework/core/game.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/moods/character_state.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_model.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "game/child/puppet/puppet_manager.h"
#include "game/child/puppet/puppet_params.h"
#include "presentation/audio/middleware_audio_controller.h"

namespace Tovrik::Wrenfold {

using Vantor::GlobalProperties;

// Inside the class, Mood and Motion name the accessors, so the enums need their namespace there.
// The leading return types are looked up outside it and need none.
Mood Character::Mood() const { return GlobalProperties::Get("Mood", Wrenfold::Mood::Blank); }
void Character::Mood(Wrenfold::Mood mood) { GlobalProperties::Set("Mood", mood); }
Motion Character::Motion() const { return GlobalProperties::Get("Motion", Wrenfold::Motion::Angry); }
void Character::Motion(Wrenfold::Motion motion) { GlobalProperties::Set("Motion", motion); }

std::vector<std::string> Character::MoodNames() {
    std::vector<std::string> names;
    for (const Engine::Enumerator& member : Engine::Described<Wrenfold::Mood>().Enumerators())
        names.emplace_back(member.Name);
    return names;
}

Engine::Ref<CharacterState> Character::GetCurrentState() const { return GetState<CharacterState>(CurrentStateID()); }

std::vector<Engine::Ref<CharacterEvaluator>> Character::Evaluators() const {
    return GameObject()->GetComponentsInChildren<CharacterEvaluator>(Engine::Search::WithInactive);
}

Engine::Ref<CharacterMoodMatrix> Character::MoodMatrix() const {
    // Kept once it is found. Until then each call searches again and may return an empty
    // reference, which EngineFrame allows for.
    if (!_moodMatrix) _moodMatrix = GameObject()->GetComponentInChildren<CharacterMoodMatrix>();
    return _moodMatrix;
}

Mood Character::GetGradualMoodOfState(CharacterMode mode) const {
    // A state for this mode must exist, since it is dereferenced at once.
    return GetGradualMoodOfState(*GetState<CharacterState>(mode));
}

Mood Character::GetGradualMoodOfState(const CharacterState& state) const { return GetGradualMood(state.CausesMood()); }

Mood Character::GetGradualMood(Wrenfold::Mood mood, float /*amount*/) const {
    const std::string name = Engine::NameOf(mood);
    // A mood whose own name is one of the prefixes is not graded.
    if (std::ranges::count(_gradualMoodPrefixes, name)) return mood;
    const auto emotion = MoodMatrix()->EmotionalStrength();
    if (emotion == CharacterMoodMatrix::CharacterEmotionStrength::Neutral) return Wrenfold::Mood::Blank;

    // Strength 1 takes the first prefix, and at() throws for a strength that has none. If that
    // prefix is "Low", Sad becomes "LowSad".
    const std::string graded = _gradualMoodPrefixes.at(static_cast<std::size_t>(emotion) - 1) + name;
    for (const Engine::Enumerator& member : Engine::Described<Wrenfold::Mood>().Enumerators())
        if (member.Name == graded) return static_cast<Wrenfold::Mood>(member.Number);
    // There is no graded face of that name. Pouty, for one, has no Low, Mid or Extreme form, so
    // with such a prefix it comes back unchanged.
    return mood;
}

bool Character::AreExpressionsAvailable() const {
    return !WrenfoldProperty::ChildIsSleeping() && Mood() != Wrenfold::Mood::Drowsy &&
           !GlobalProperties::Get(Model::PuppetProperty::IsExpressionLocked, false);
}

void Character::TriggerExpression(Wrenfold::Mood mood) {
    // Restarts the wait in EngineFrame, so that the automatic mood does not replace this
    // expression right away.
    ResetAutoExpressionUpdateCounter();
    PuppetController::SetModelExpression(Sodal::Puppet::PuppetUtil::ExpressionEnumToExpressionFile(mood));
}

void Character::TriggerMotion(Wrenfold::Motion motion) {
    PuppetController::SetModelMotion(Sodal::Puppet::PuppetUtil::MotionNameToGroup(Engine::NameOf(motion)),
                                     PuppetAppDefine::PRIORITY_FORCE);
}

void Character::OnMotionChanged() {
    // ForgetMotion only wants the property to say Idle. Without this return, the idle motion would
    // be forced and cut off the one that plays.
    if (_isForgettingMotion) return;
    Middleware::MiddlewareAudioController::Current().PlayMotionEvent(Engine::NameOf(Motion()), false);
    TriggerMotion(Motion());
    PuppetAppModel* model = PuppetManager::FindModel();
    // OnLineChanged lets go of a held motion, so none is held unless a dialogue is running.
    if (!model || !Vantor::DialogueService::Instance()->IsDialogueRunning()) return;
    model->HoldMotion();
    _hasNewMotion = true;
}

void Character::OnLineChanged() {
    const bool isTalking = Vantor::DialogueService::Instance()->IsDialogueRunning();
    // The exchange comes first in the condition, so that the mark is cleared even when no dialogue
    // runs. A motion set just before a line outlasts that line, and the next line without a new
    // motion releases it.
    const bool keeps = std::exchange(_hasNewMotion, false) && isTalking;
    PuppetAppModel* model = PuppetManager::FindModel();
    if (model && !keeps) model->ReleaseMotion();
    if (!isTalking) ForgetMotion();
}

/// What plays goes on to its end.
void Character::ForgetMotion() {
    // The flag spans just the assignment, and relies on OnMotionChanged being called before that
    // returns.
    _isForgettingMotion = true;
    Motion(Wrenfold::Motion::Idle);
    _isForgettingMotion = false;
}

void Character::OnMessage(Sodal::CanvasGroupMessage message) { GetCurrentState()->OnMessage(message); }

void Character::OnRegister() {
    SimpleHSM::OnRegister();
    // Lets others reach the child through Game::Find, as AddBuffWhenHardenedService does.
    Vantor::Game::Register(*this);
    SetupStateMachine();
}

void Character::OnGameLoaded() {
    GlobalProperties::Register("Mood", {this, &Character::OnMoodChanged});
    GlobalProperties::Register("Motion", {this, &Character::OnMotionChanged});
    Vantor::DialogueService::Instance()->OnLineChanged.Renew({this, &Character::OnLineChanged});
    SimpleHSM::OnGameLoaded();
}

void Character::EngineFrame() {
    // When a game is closed, the matrix goes some frames before the child.
    if (!IsLoaded() || !MoodMatrix()) return;
    _counter += Engine::Application::Current().Clock.DeltaTime();
    if (_counter <= _puppetAutoUpdatePeriod) return;
    _canChangeExpressionToGradualBuff = AreExpressionsAvailable();
    // The counter keeps its value here, so the mood is updated in the first frame in which
    // expressions are available again, without another full period.
    if (!_canChangeExpressionToGradualBuff) return;
    ResetAutoExpressionUpdateCounter();
    Mood(GetGradualMoodOfCurrentState());
}

}  // namespace Tovrik::Wrenfold
