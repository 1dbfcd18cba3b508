/*
 * Plays one layer of an animator: Advance moves the current state's clip, tells its behaviours,
 * then lets Choose pick a transition and Enter follow it. Callbacks can reach the animator and so
 * change the state halfway. Leave therefore raises _visit, and code that has called out compares
 * it with the value it kept before going on with the state.
 */
#include "engine/motion/animator_layer_player.h"

#include <algorithm>
#include <cmath>

#include "engine/core/scene_object.h"
#include "engine/motion/animator.h"
#include "engine/types/json.h"

namespace Engine {

const AnimatorState* AnimatorLayerPlayer::State() const {
    if (_state || Layer().States.empty()) return _state;
    return &Layer().States.front();
}

const AnimatorState* AnimatorLayerPlayer::FindState(std::int32_t hash) const {
    // Either hash will do, that of "Run" or of "Base Layer.Run"; the first match wins.
    for (const AnimatorState& state : Layer().States)
        if (AnimatorStateInfo info = InfoOf(&state, 0); info.NameHash == hash || info.FullPathHash == hash)
            return &state;
    return nullptr;
}

AnimatorStateInfo AnimatorLayerPlayer::InfoOf(const AnimatorState* state, double time) const {
    if (!state) return {};
    return {AnimatorHash(Layer().Name + "." + state->Name), AnimatorHash(state->Name), static_cast<float>(time)};
}

void AnimatorLayerPlayer::Leave() {
    ++_visit;
    if (_clip) _clip->End();
    _clip = nullptr;
    _state = nullptr;
    _time = 0;
}

void AnimatorLayerPlayer::Enter(Animator& animator, const AnimatorState& state, std::optional<float> time,
                                float blendSeconds) {
    const AnimatorState* left = _state;
    // Taken before Leave, which sets the time back to 0.
    AnimatorStateInfo leftInfo = Info();
    Leave();
    _state = &state;
    _time = time.value_or(animator.Speed() * state.Speed < 0 ? 1.f : 0.f);
    _blendSeconds = blendSeconds;
    _blended = 0;

    int visit = _visit;
    if (left) Tell(animator, *left, leftInfo, &AnimatorStateBehaviour::EngineStateExited);
    if (visit == _visit) Tell(animator, state, Info(), &AnimatorStateBehaviour::EngineStateEntered);
    // If a callback went on to another state, starting this clip would put it into the wrong one.
    if (visit != _visit || !state.Clip) return;
    auto clip = _clip = std::make_shared<ClipPlayer>(state.Clip, *animator.GameObject());
    clip->Begin(_time, blendSeconds > 0 ? 0 : 1, !time);
}

bool AnimatorLayerPlayer::Advance(Animator& animator, float seconds) {
    if (!State()) return false;
    // The first step just enters the state; its seconds are not played.
    if (!_state) {
        Enter(animator, *State(), {}, 0);
        return true;
    }

    float speed = animator.Speed() * _state->Speed;
    double from = _time;
    _time = ClipPlayer::After(_state->Clip.get(), from, seconds * speed);
    // Asked before the seconds are added, so the step that ends the blend still moves the clip at
    // full weight: blending for 0.2 seconds in steps of 0.15 gives the weights 0.75 and then 1.
    bool wasBlending = _blended < _blendSeconds;
    _blended += seconds;

    int visit = _visit;
    if (auto clip = _clip; clip && (_time != from || wasBlending))
        clip->Move(from, _time, _blended < _blendSeconds ? _blended / _blendSeconds : 1);
    if (visit == _visit && !_state->Behaviours.empty())
        Tell(animator, *_state, Info(), &AnimatorStateBehaviour::EngineStateFrame);
    if (visit != _visit) return true;
    const AnimatorTransition* transition = Choose(animator, from, speed < 0);
    if (!transition) return _time != from || wasBlending || !_state->Behaviours.empty();
    // Before Enter, whose callbacks may set the same trigger again for the next transition.
    animator.UseTriggers(*transition);
    if (const AnimatorState* next = FindState(AnimatorHash(transition->To)))
        Enter(animator, *next, {}, transition->Duration);
    return true;
}

void AnimatorLayerPlayer::Tell(Animator& animator, const AnimatorState& state, const AnimatorStateInfo& info,
                               Callback callback) {
    if (state.Behaviours.empty()) return;
    // Behaviours are copied once per state and player, so animators that share a controller do not
    // share what their behaviours remember.
    auto [known, isNew] = _behaviours.try_emplace(&state);
    if (isNew)
        for (const auto& original : state.Behaviours) {
            auto own = std::shared_ptr<AnimatorStateBehaviour>();
            if (original) CopyValue(CopiedObjects(), original, own);
            if (own) known->second.push_back(std::move(own));
        }
    int visit = _visit;
    Ref<Animator> self = animator;
    for (const auto& behaviour : Behaviours(known->second)) {
        Guard(&animator, "an animator's state behaviour", [&] { ((*behaviour).*callback)(self, info, _layer); });
        if (visit != _visit) return;
    }
}

const AnimatorTransition* AnimatorLayerPlayer::Choose(const Animator& animator, double from, bool isBackwards) const {
    bool isLooping = _state->Clip && _state->Clip->Loop();
    double to = _time;
    // Mirrored, so that exit times count the share played: going back from 0.3 to 0.1 is treated
    // as 0.7 to 0.9 and passes 0.8.
    if (isBackwards) {
        from = 1 - from;
        to = 1 - to;
    }
    auto isDue = [&](const AnimatorTransition& transition) {
        if (!transition.ExitTime && !transition.When.empty()) return true;
        double exit = transition.ExitTime.value_or(1);
        // Due when the step crosses the exit time in some round: with 0.25, going from 1.2 to 1.3
        // takes the floor from 0 to 1.
        if (isLooping && exit <= 1) return std::floor(to - exit) != std::floor(from - exit);
        // The small margin accepts a time that rounding left just short of the exit.
        return to >= exit - 1e-6;
    };
    auto isAsked = [&](const AnimatorTransition& transition) {
        return std::ranges::any_of(transition.When,
                                   [&](const auto& condition) { return animator.IsTrigger(condition); });
    };
    // A way back to the state that plays needs a trigger, or a condition that stays true would
    // restart it step after step.
    for (const AnimatorTransition& transition : Layer().FromAnyState)
        if (isDue(transition) && animator.Holds(transition) && (transition.To != _state->Name || isAsked(transition)))
            return &transition;
    for (const AnimatorTransition& transition : _state->Transitions)
        if (isDue(transition) && animator.Holds(transition)) return &transition;
    return nullptr;
}

}  // namespace Engine
