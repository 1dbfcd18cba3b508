/*
 * Weighs the child's active traits against each other and makes the winning mood the state of the
 * character. A change in the traits or the clock calls Unsettle; EngineFrame then runs the steps
 * due, in which traits fill the evaluators, the sums are ranked and the lead is graded, and
 * switches the state unless the child sleeps. EngineAfterFrame publishes the strengths. Traits
 * leave by name, by expiry, or with the day or chapter, and these ways meet in OnTraitCompleted.
 */
#include "game/child/moods/character_mood_matrix.h"

#include <cmath>
#include <ranges>

#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/service_manager.h"
#include "framework/rules/properties/global_properties.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_state.h"
#include "game/child/moods/character_state.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_controller.h"
#include "game/child/puppet/puppet_params.h"
#include "game/day/activities/labels.h"
#include "game/day/time/game_time_service.h"
#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

using Vantor::GlobalProperties;
using Vantor::Log;

void CharacterMoodMatrix::OnRegister() {
    Singleton::OnRegister();
    Vantor::Game::Register(*this);
}

void CharacterMoodMatrix::OnGameLoaded() {
    Singleton::OnGameLoaded();
    const auto character = Character();
    character->OnEntered.Renew({this, &CharacterMoodMatrix::OnStateEntered});
    // Makes the objects and properties of the states agree with the loaded one: the current state
    // is entered, the others are left.
    for (const auto& state : character->States()) {
        if (state->StateID() == character->CurrentStateID()) EnterAgain([&] { state->Entered(); });
        else state->Exited();
    }

    Prune();
    // Goes through a copy, newest first, because start macros may add or remove traits on the way.
    for (const auto& trait : std::vector(_activeTraits.rbegin(), _activeTraits.rend())) {
        trait->StampIfUndated();
        trait->Start(false);
    }
    OnStateEntered(character->CurrentStateID());
    _dominant = {CharacterMode::Happy};
    _chasing = {CharacterMode::Sad};
    // A save may hold strengths of which nothing is left: the first frame writes all six.
    _published.fill(-1);
    Unsettle();
    Vantor::GameTimeService::Instance()->OnGameTimeChanged.Renew({this, &CharacterMoodMatrix::Unsettle});

    GlobalProperties::Register("Day", {this, &CharacterMoodMatrix::OnDayChanged});
    GlobalProperties::Register("Chapter", {this, &CharacterMoodMatrix::OnChapterChanged});
    _currentInteractionState = GlobalProperties::Get("ChildInteractionState", Model::InteractionState::Normal);
    GlobalProperties::Register("ChildInteractionState", {this, &CharacterMoodMatrix::OnInteractionChanged});
}

void CharacterMoodMatrix::PreGameReset() {
    Singleton::PreGameReset();
    _activeTraits.clear();
    Engine::Destroy(Engine::Ref<Engine::Component>(this));
}

Engine::Ref<Character> CharacterMoodMatrix::Character() {
    if (!_character) _character = GameObject()->GetComponentInParent<Wrenfold::Character>();
    return _character;
}

Engine::Ref<CharacterState> CharacterMoodMatrix::GetState(CharacterMode mode) {
    return Character()->GetState<CharacterState>(mode);
}

const std::vector<Engine::Ref<CharacterEvaluator>>& CharacterMoodMatrix::AllEvaluators() {
    if (_evaluators.empty()) _evaluators = Character()->Evaluators();
    return _evaluators;
}

CharacterEvaluator& CharacterMoodMatrix::EvaluatorOf(CharacterMode mode) {
    // The mode itself is the index, so a seventh mode needs a larger ModeCount, or at() throws.
    Engine::Ref<CharacterEvaluator>& evaluator = _evaluatorsByMode.at(static_cast<std::size_t>(mode));
    if (!evaluator) evaluator = GetState(mode)->Evaluator();
    return *evaluator;
}

Engine::Ref<PuppetController> CharacterMoodMatrix::Puppet() {
    if (!_puppetController) _puppetController = Engine::FindComponent<PuppetController>();
    return _puppetController;
}

void CharacterMoodMatrix::AddTrait(std::string_view traitName) {
    RemoveTrait(traitName);
    // Its finish macros have put it back.
    if (FindTrait(traitName)) return Log::Error("Traits", "Trait was not removed, this will cause recursion");
    const auto rule = WrenfoldRules::Get<Model::Trait>(traitName);
    if (!rule) return Log::Error("Trait", "Could not find trait in trait rules: " + std::string(traitName), this);

    // A trait joins the list after its start macros have run, so FindTrait cannot see it yet. This
    // check ends the loop when macros add the trait again, directly or through another: A starts
    // B, B adds A, and the third call stops here.
    if (std::ranges::count(_startingTraits, rule.get()))
        return Log::Error("Traits", "The start macros of " + rule->Name() + " add it again");
    const std::shared_ptr<Model::Trait> trait = rule->Copy();
    _startingTraits.push_back(rule.get());
    Engine::Guard(this, "AddTrait", [&] { trait->Start(false); });
    _startingTraits.pop_back();
    // The copy of a rule that new games begin with counts as applied, but has not started.
    trait->StampIfUndated();
    trait->OnCompletedOrStopped.Add({this, &CharacterMoodMatrix::OnTraitCompleted});
    _activeTraits.push_back(trait);
    Unsettle();
    OnNewTraitAdded(*trait);
}

void CharacterMoodMatrix::RemoveTrait(std::string_view traitName) {
    // This copy of the pointer keeps the trait alive for OnTraitCompleted, even if Stop has
    // already taken it off the list.
    const std::shared_ptr<Model::Trait> trait = FindTrait(traitName);
    if (!trait) return;
    trait->Stop();
    OnTraitCompleted(*trait);
}

bool CharacterMoodMatrix::HasTraitOrTraitWithLabel(std::string_view traitName) const {
    if (Vantor::StringExtensions::EqualsAnyInvariant(traitName, Labels::Values()))
        return std::ranges::any_of(
            _activeTraits, [&](const auto& trait) { return Sodal::LabelExtensions::HasLabel(*trait, traitName); });
    const std::shared_ptr<Model::Trait> trait = FindTrait(traitName);
    return trait && trait->IsApplied();
}

std::shared_ptr<Model::Trait> CharacterMoodMatrix::FindTrait(std::string_view traitName) const {
    for (const auto& trait : _activeTraits)
        if (Vantor::StringExtensions::EqualsInvariant(trait->Name(), traitName)) return trait;
    return nullptr;
}

/// Finish macros may add and remove other traits meanwhile.
template <class Test>
void CharacterMoodMatrix::RemoveTraitsWhere(Test test) {
    // Ending a trait erases it from _activeTraits, which would upset the iteration. These pointers
    // also keep each trait alive until its own turn is over.
    std::vector<std::shared_ptr<Model::Trait>> ended;
    for (auto trait = _activeTraits.rbegin(); trait != _activeTraits.rend(); ++trait)
        if (test(**trait)) ended.push_back(*trait);
    for (const auto& trait : ended) {
        trait->Stop();
        OnTraitCompleted(*trait);
    }
}

void CharacterMoodMatrix::Prune() {
    RemoveTraitsWhere([](const Model::Trait& trait) {
        return trait.HasExpired() || (trait.ProgressTracker() && trait.ProgressTracker()->HasCompleted());
    });
}

void CharacterMoodMatrix::OnDayChanged() { EndTraitsAfter(Model::EndsAfter::Day); }
void CharacterMoodMatrix::OnChapterChanged() { EndTraitsAfter(Model::EndsAfter::Chapter); }

void CharacterMoodMatrix::EndTraitsAfter(Model::EndsAfter end) {
    if (!Vantor::ServiceManager::Instance()->FinishedPulse()) return;
    RemoveTraitsWhere([end](const Model::Trait& trait) { return trait.EndsAfter() == end; });
}

void CharacterMoodMatrix::OnTraitCompleted(Model::Trait& trait) {
    for (const auto& evaluator : AllEvaluators()) evaluator->RemoveTraitFromDebugValues(trait);
    // Matched by address, so a second call for the same trait, from Stop and then from
    // RemoveTrait, finds nothing more to erase, and a new trait of the same name stays.
    std::erase_if(_activeTraits, [&](const auto& active) { return active.get() == &trait; });
    Unsettle();
}

bool CharacterMoodMatrix::Save(CharacterMoodState& obj) {
    // Pruned first, so that what finish macros add or remove is already in the list that is saved.
    Prune();
    obj.Traits = _activeTraits;
    return true;
}

bool CharacterMoodMatrix::Load(const CharacterMoodState& obj, int /*saveFileDataVersion*/) {
    _activeTraits = obj.Traits.value_or(decltype(_activeTraits)());
    // Later loops dereference the entries without a check.
    std::erase(_activeTraits, nullptr);
    Prune();
    for (const auto& trait : _activeTraits | std::views::reverse) {
        trait->Start(true);
        trait->OnCompletedOrStopped.Renew({this, &CharacterMoodMatrix::OnTraitCompleted});
    }
    Unsettle();
    return obj.Traits.has_value();
}

void CharacterMoodMatrix::EngineFrame() {
    if (!IsLoaded()) return;
    // Asked before Step, which replaces Neutral for good: GradeEmotion never sets it again.
    const bool isFirstStep = _currentEmotion == CharacterEmotionStrength::Neutral;
    // One step a frame. Let Happy be at 4 when its last trait ends and nothing else moves the
    // child: the first step may still rank Happy with the old 4, a Strong lead; the second finds 0
    // and grades it Mild.
    if (_stepsDue > 0) Step();
    // The moods go on being weighed during sleep, but the state is held and may change in the
    // first frame after waking. That frame still counts as resuming if the child has slept since
    // the game was loaded.
    if (!WrenfoldProperty::ChildIsSleeping()) {
        const auto enterDominant = [this] { Character()->SetState(_dominant.State); };
        if (Character()->CurrentStateID() != _dominant.State) _isResuming ? EnterAgain(enterDominant) : enterDominant();
        _isResuming = false;
    }
    // Each game begins in the happy state: a child who is not must not smile until its face is next due.
    if (isFirstStep && Character()->AreExpressionsAvailable())
        Character()->Mood(Character()->GetGradualMoodOfCurrentState());
}

// The order matters: Prune drops what has ended before it can count, ranking reads the sums, and
// UpdateDominance clears them last. RankStates may still read the strengths of the step before.
void CharacterMoodMatrix::Step() {
    --_stepsDue;
    Prune();
    ApplyTraits();
    RankStates();
    GradeEmotion();
    for (const auto& evaluator : AllEvaluators()) evaluator->UpdateDominance();
}

void CharacterMoodMatrix::ApplyTraits() {
    for (auto next = _activeTraits.rbegin(); next != _activeTraits.rend(); ++next) {
        Model::Trait& trait = **next;
        trait.Progress();
        if (trait.HasExpired()) continue;
        for (const Model::TraitInfluencer& influence : trait.Influences())
            EvaluatorOf(influence.State).ApplyTrait(trait);
    }
}

// One pass finds the two strongest. Happy and Sad at zero are starting values, and Happy's own
// entry replaces the first if that still leads. With Happy 2, Sad 5 and Angry 5 in that order, Sad
// overtakes Happy, then Angry overtakes Sad by the tie, which leaves Angry dominant and Sad
// chasing.
void CharacterMoodMatrix::RankStates() {
    _dominant = {CharacterMode::Happy};
    _chasing = {CharacterMode::Sad};
    for (const auto& evaluator : AllEvaluators()) {
        const Rank rank{evaluator->Mode(), evaluator->Dominance()};
        if (rank.State == _dominant.State) _dominant = rank;
        else if (rank.Dominance >= _dominant.Dominance) _chasing = std::exchange(_dominant, rank);
        else if (rank.Dominance >= _chasing.Dominance) _chasing = rank;
    }
    // A child that nothing moves is content.
    if (_dominant.Dominance == 0 && _dominant.State != CharacterMode::Happy)
        _chasing = std::exchange(_dominant, {CharacterMode::Happy, EvaluatorOf(CharacterMode::Happy).GetStrength()});
    if (_dominant.State == _chasing.State)
        Log::ErrorOnce("Buffs", "Invalid " + Engine::NameOf(_dominant.State) + "State",
                       "Dominant and Chasing states are the same", this);
    _dominant.Dominance = std::clamp(_dominant.Dominance, 0.0f, 10.0f);
    _chasing.Dominance = std::clamp(_chasing.Dominance, 0.0f, 10.0f);
}

void CharacterMoodMatrix::GradeEmotion() {
    const float gap = std::clamp(_dominant.Dominance - _chasing.Dominance, 0.0f, 10.0f);
    // In the default mode nearbyint rounds halves to the even number: a gap of 2.5 becomes 2 and
    // is Moderate, one of 3.5 becomes 4 and is Strong.
    _currentEmotionStrength = static_cast<int>(std::nearbyint(gap));
    // Mild needs Happy in one of the two places: Angry ahead of Sad by 1 is already Moderate.
    const bool isNearlyHappy = _dominant.State == CharacterMode::Happy || _chasing.State == CharacterMode::Happy;
    if (isNearlyHappy && _currentEmotionStrength <= 1) _currentEmotion = CharacterEmotionStrength::Mild;
    else if (_currentEmotionStrength <= 3) _currentEmotion = CharacterEmotionStrength::Moderate;
    else _currentEmotion = CharacterEmotionStrength::Strong;
}

void CharacterMoodMatrix::EngineAfterFrame() {
    if (!IsLoaded()) return;
    using enum CharacterMode;
    // A new mode must be added to this list too, or its strength is not published.
    for (CharacterMode mode : {Happy, Angry, Anxious, Sad, Trauma, Shame}) {
        const float strength = EvaluatorOf(mode).GetStrength();
        if (std::exchange(_published[static_cast<std::size_t>(mode)], strength) == strength) continue;
        // The property holds a fraction: a strength of 4.5 is set as 0.45.
        GlobalProperties::Set(GetState(mode)->PercentagePropertyName(), strength * 0.1f);
    }
}

/// Entering a state shows its face. On the way back into a saved game that must not undo a face that a script holds.
template <class Enter>
void CharacterMoodMatrix::EnterAgain(Enter enter) {
    const Mood saved = Character()->Mood();
    enter();
    if (GlobalProperties::Get(Model::PuppetProperty::IsExpressionLocked, false)) Character()->Mood(saved);
}

void CharacterMoodMatrix::OnStateEntered(CharacterMode state) {
    // Runs over the whole list at each entry, so a trait switched off by one state comes back with
    // the next that does not disable it.
    for (const auto& trait : _activeTraits) {
        if (std::ranges::count(trait->DisabledIn(), state)) trait->Disable();
        else trait->Enable();
    }
}

void CharacterMoodMatrix::OnInteractionChanged() {
    const auto state = GlobalProperties::Get("ChildInteractionState", Model::InteractionState::Normal);
    if (std::exchange(_currentInteractionState, state) == state) return;
    const bool isSleeping = state == Model::InteractionState::Sleeping;
    GlobalProperties::Set("IsSleeping", isSleeping, true);
    // A state other than Sleeping gets the awake face, even one that is then reported as not
    // implemented.
    GlobalProperties::Set("Mood", isSleeping ? Mood::Sleeping : Character()->GetGradualMoodOfCurrentState(), true);
    if (!isSleeping && state != Model::InteractionState::Normal)
        Log::Error("State", "InteractionState type not implemented: " + Engine::NameOf(state), this);
}

}  // namespace Tovrik::Wrenfold
