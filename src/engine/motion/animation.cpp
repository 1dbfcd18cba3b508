/*
 * Plays one named state's clip at a time on its object. Play replaces the player, Advance moves it
 * on each frame and Stop ends it. Clips can call back into this component while they begin or
 * move, so both methods hold on to their own player.
 */
#include "engine/motion/animation.h"

#include <algorithm>

#include "engine/core/log_once.h"
#include "engine/core/scene_object.h"
#include "engine/types/text.h"

namespace Engine {

Animation::State* Animation::FindState(std::string_view name) {
    auto found = std::ranges::find(_states, name, &State::Name);
    return found != _states.end() ? &*found : nullptr;
}

bool Animation::Play(std::string_view name) {
    State* state = FindState(name);
    if (!state) {
        LogErrorOnce("The animation of \"" + Name() + "\" has no state " +
                         WithClosest(name, ClosestName(name, _states, &State::Name)),
                     this);
        return false;
    }
    Beginning beginning(*this);
    // Also for a state without a clip, which thus ends what was playing; an unknown name leaves it
    // running.
    Stop();
    if (!state->Clip) return false;
    _playing = state->Name;
    // Time runs from 0 to 1 over the clip, so a negative speed begins at the end.
    _time = state->Speed < 0 ? 1 : 0;
    auto player = _player = std::make_shared<ClipPlayer>(state->Clip, *GameObject());
    player->Begin(_time, 1, true);
    return true;
}

void Animation::Stop() {
    if (_player) _player->End();
    _player = nullptr;
}

void Animation::EngineEnabled() {
    if (_playOnEnable && !_states.empty()) Play(_states.front().Name);
}

void Animation::EngineDisabled() { Stop(); }

void Animation::Advance(float seconds) {
    if (!_player) return;
    State* state = FindState(_playing);
    if (!state || !state->Clip) return;
    double from = _time;
    _time = ClipPlayer::After(state->Clip.get(), from, seconds * state->Speed);
    // Asked before the move: a clip may change the very states.
    const bool isOver = !state->Clip->Loop() && _time == (state->Speed < 0 ? 0 : 1);
    auto player = _player;
    player->Move(from, _time, 1);
    // If the move began another animation, the player has changed and stopping would end the new
    // one.
    if (player == _player && isOver) Stop();
}

}  // namespace Engine
