#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/motion/animator_controller.h"
#include "engine/motion/clip_player.h"

namespace Engine {

/// One layer of an animator at work: which state plays, and how far it is.
class AnimatorLayerPlayer {
  public:
    AnimatorLayerPlayer(std::shared_ptr<const AnimatorController> controller, int layer)
        : _controller(std::move(controller)), _layer(layer) {}

    const std::shared_ptr<const AnimatorController>& Controller() const { return _controller; }
    const AnimatorLayer& Layer() const { return _controller->Layers[_layer]; }
    /// The first one before anything plays; none in a layer without states.
    const AnimatorState* State() const;
    bool Plays(const AnimatorState& state) const { return _state == &state; }
    const AnimatorState* FindState(std::int32_t hash) const;
    AnimatorStateInfo Info() const { return InfoOf(State(), _time); }

    /// Begins at `time`, or else at the start: that is the state's end when it runs backwards.
    void Enter(Animator& animator, const AnimatorState& state, std::optional<float> time, float blendSeconds);
    /// False when nothing moved, and nothing will until the animator's parameters or speed change.
    bool Advance(Animator& animator, float seconds);
    /// The next `Advance` begins anew.
    void Leave();

  private:
    using Behaviours = std::vector<std::shared_ptr<AnimatorStateBehaviour>>;
    using Callback = void (AnimatorStateBehaviour::*)(Ref<Animator>, const AnimatorStateInfo&, int);

    AnimatorStateInfo InfoOf(const AnimatorState* state, double time) const;
    void Tell(Animator& animator, const AnimatorState& state, const AnimatorStateInfo& info, Callback callback);
    const AnimatorTransition* Choose(const Animator& animator, double from, bool isBackwards) const;

    std::shared_ptr<const AnimatorController> _controller;
    int _layer;
    std::unordered_map<const AnimatorState*, Behaviours> _behaviours;

    const AnimatorState* _state = nullptr;
    /// Normalised.
    double _time = 0;
    std::shared_ptr<ClipPlayer> _clip;
    float _blendSeconds = 0, _blended = 0;
    /// Counts the states that were entered: a callback may have gone on to the next.
    int _visit = 0;
};

}  // namespace Engine
