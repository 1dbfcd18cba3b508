/*
 * Runs an animator controller with the current parameter values and one AnimatorLayerPlayer per
 * layer, made by Start when first needed. Advance moves the layers, which come back through Holds
 * and UseTriggers to choose transitions and use up their triggers; once nothing moves it rests
 * until a setter or Go wakes it. An empty _parameters stands for the controller's initial values,
 * an empty _layers for nothing begun.
 */
#include "engine/motion/animator.h"

#include <zlib.h>

#include <algorithm>

#include "engine/core/log_once.h"
#include "engine/core/scene_object.h"
#include "engine/motion/animator_layer_player.h"
#include "engine/types/text.h"

namespace Engine {

using Kind = AnimatorParameter::Type;

// The CRC-32 of the bytes taken as signed, so results above 2147483647 turn negative.
std::int32_t AnimatorHash(std::string_view name) {
    return static_cast<std::int32_t>(
        crc32(0, reinterpret_cast<const Bytef*>(name.data()), static_cast<uInt>(name.size())));
}

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Controller(std::shared_ptr<const AnimatorController> controller) {
    // Leaving first ends running clips and raises the players' visit count, by which a player
    // still inside Advance notices that its state is gone.
    for (const auto& layer : _layers) layer->Leave();
    _controller = std::move(controller);
    _parameters.clear();
    _layers.clear();
    _isResting = false;
}

std::ptrdiff_t Animator::Find(std::string_view name, Kind kind) const {
    if (!_controller) return -1;
    auto fits = [&](const AnimatorParameter& parameter) { return parameter.Kind == kind && parameter.Name == name; };
    auto found = std::ranges::find_if(_controller->Parameters, fits);
    return found != _controller->Parameters.end() ? found - _controller->Parameters.begin() : -1;
}

bool Animator::HasParameter(std::string_view name, Kind kind) const { return Find(name, kind) >= 0; }

double Animator::Get(std::string_view name, Kind kind) const {
    std::ptrdiff_t index = Find(name, kind);
    if (index < 0) return 0;
    return _parameters.empty() ? _controller->Parameters[index].Value : _parameters[index];
}

void Animator::Set(std::string_view name, Kind kind, double value) {
    std::ptrdiff_t index = Find(name, kind);
    if (index < 0) {
        std::string_view closest;
        if (_controller) closest = ClosestName(name, _controller->Parameters, &AnimatorParameter::Name);
        return LogErrorOnce(
            "The animator of \"" + Name() + "\" has no " + NameOf(kind) + " parameter " + WithClosest(name, closest),
            this);
    }
    // With players made, EngineFieldsChanged finds the same controller and keeps the values
    // written here; without them it would clear them.
    Start();
    // The first write copies the whole list, so indices match those of the controller.
    if (_parameters.empty())
        for (const AnimatorParameter& parameter : _controller->Parameters) _parameters.push_back(parameter.Value);
    // Writing the value that is there already does not wake a resting animator.
    if (std::exchange(_parameters[index], value) != value) _isResting = false;
}

// True without conditions, which leaves the decision to the exit time.
bool Animator::Holds(const AnimatorTransition& transition) const {
    return std::ranges::all_of(transition.When, [&](const AnimatorCondition& condition) { return Holds(condition); });
}

bool Animator::Holds(const AnimatorCondition& condition) const {
    auto parameter = std::ranges::find(_controller->Parameters, condition.Parameter, &AnimatorParameter::Name);
    if (parameter == _controller->Parameters.end()) return false;
    double value = _parameters.empty() ? parameter->Value : _parameters[parameter - _controller->Parameters.begin()];
    switch (condition.Is) {
        case AnimatorCondition::Test::True:
            return value != 0;
        case AnimatorCondition::Test::False:
            return value == 0;
        case AnimatorCondition::Test::Equal:
            return value == condition.Value;
        case AnimatorCondition::Test::NotEqual:
            return value != condition.Value;
        case AnimatorCondition::Test::Greater:
            return value > condition.Value;
        case AnimatorCondition::Test::Less:
            return value < condition.Value;
    }
    return false;
}

// Sets the triggers among the conditions back to 0, so that one SetTrigger pays for one
// transition.
void Animator::UseTriggers(const AnimatorTransition& transition) {
    for (const AnimatorCondition& condition : transition.When)
        if (IsTrigger(condition)) Set(condition.Parameter, Trigger, 0);
}

void Animator::Start() {
    if (!_controller || !_layers.empty()) return;
    for (std::size_t i = 0; i < _controller->Layers.size(); ++i)
        _layers.push_back(std::make_shared<AnimatorLayerPlayer>(_controller, static_cast<int>(i)));
}

// The local copy of the pointer keeps a player alive when a callback swaps the controller, and the
// size is read anew since the list may shrink.
void Animator::Advance(float seconds) {
    if (_isResting) return;
    Start();
    // Set before the layers run, so that a callback's Set or Play can clear it again. A step of 0
    // seconds proves nothing, so it does not bring rest.
    _isResting = seconds > 0;
    // What they call may change the controller, switch this off, and wake it up again.
    for (std::size_t i = 0; i < _layers.size() && ActiveAndEnabled(); ++i)
        if (auto layer = _layers[i]; layer->Advance(*this, seconds)) _isResting = false;
}

AnimatorStateInfo Animator::CurrentState(int layer) const {
    if (!_controller || layer < 0 || layer >= static_cast<int>(_controller->Layers.size())) return {};
    // Before anything began a temporary player answers: the first state at time 0.
    return _layers.empty() ? AnimatorLayerPlayer(_controller, layer).Info() : _layers[layer]->Info();
}

bool Animator::Play(std::int32_t state, int layer, std::optional<float> normalizedTime) {
    return Go(state, layer, normalizedTime, 0);
}

bool Animator::Play(std::string_view state, int layer, std::optional<float> normalizedTime) {
    return Go(AnimatorHash(state), layer, normalizedTime, 0) || Miss(state);
}

bool Animator::CrossFade(std::string_view state, float seconds, int layer) {
    return Go(AnimatorHash(state), layer, {}, seconds) || Miss(state);
}

bool Animator::Go(std::int32_t hash, int layer, std::optional<float> normalizedTime, float blendSeconds) {
    Beginning beginning(*this);
    Start();
    _isResting = false;
    for (std::size_t i = 0; i < _layers.size(); ++i) {
        if (layer != AnyLayer && layer != static_cast<int>(i)) continue;
        auto player = _layers[i];
        const AnimatorState* state = player->FindState(hash);
        if (!state) continue;
        // A state that plays already is left running unless a time is given, and still counts as
        // found.
        if (normalizedTime || !player->Plays(*state)) player->Enter(*this, *state, normalizedTime, blendSeconds);
        return true;
    }
    return false;
}

bool Animator::Miss(std::string_view state) const {
    std::vector<std::string> names;
    if (_controller)
        for (const AnimatorLayer& layer : _controller->Layers)
            for (const AnimatorState& known : layer.States) names.push_back(known.Name);
    LogErrorOnce("The animator of \"" + Name() + "\" has no state " + WithClosest(state, ClosestName(state, names)),
                 this);
    return false;
}

void Animator::EngineDisabled() {
    // Where just the component was switched off, players and parameters stay, so it goes on from
    // where it stood.
    if (GameObject()->ActiveInHierarchy()) return;
    for (const auto& layer : _layers) layer->Leave();
    _parameters.clear();
    _isResting = false;
}

void Animator::EngineFieldsChanged() {
    AnimatedComponent::EngineFieldsChanged();
    // The field may have been written past the setter. The players still know the controller they
    // were made for, so a difference means beginning anew.
    if (_layers.empty() || _layers.front()->Controller() != _controller) Controller(_controller);
    _isResting = false;
}

}  // namespace Engine
