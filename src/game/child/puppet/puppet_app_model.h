#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"
#include "engine/maths/vector.h"
#include "engine/model/spring.h"

class PuppetAppModelProxy;

namespace Engine {
class LayeredModel;
class ModelAnimator;
class SoundClip;
}  // namespace Engine

/// Brings the child's model to life: it idles, plays motions, sways, follows the pointer, and holds the parameters that
/// the game has set. Where the model's files cannot be read, all of it does nothing.
class PuppetAppModel {
  public:
    explicit PuppetAppModel(PuppetAppModelProxy& parent);
    ~PuppetAppModel();

    /// `file` are the model's settings in the folder `dir`, which ends with "/".
    void LoadFromStreamingAssets(const std::string& dir, const std::string& file);
    /// The same, unless that is the model already. Expression and overrides stay.
    void SwitchMoc(const std::string& dir, const std::string& file);
    /// None where it could not be loaded.
    std::shared_ptr<Engine::LayeredModel> GetPuppetModelEngine() const;
    std::vector<std::string> GetExpressions() const;
    std::vector<std::string> GetMotions() const;

    /// Goes on by the game time since the last call, so it may be called again to show a change at once.
    void Update();

    /// A group or number that the model lacks is reported once.
    void StartMotion(std::string_view group, int number, int priority);
    void StartRandomMotion(std::string_view group, int priority);
    /// The last group that was started without a sound.
    const std::string& CurrentMotion() const { return _currentMotion; }
    bool AreMotionsQueued() const { return !_motionQueue.empty(); }
    /// The last motion that was started, even if it has yet to wait for its turn, stays as it ends, in place of idling,
    /// until it is released or another begins.
    void HoldMotion();
    void ReleaseMotion();
    /// The group to idle in; empty for "IDLE".
    void OverrideIdle(std::string group) { _overrideIdle = std::move(group); }
    /// Nothing happens for one that the model lacks.
    void SetExpression(std::string_view name);
    void SetRandomExpression();
    void StartVoice(std::shared_ptr<Engine::SoundClip> clip);

    /// By parameter id. They hold in every frame, whatever motions and expressions say, until they are removed.
    const Engine::OrderedMap<std::string, float>& Params() const { return _params; }
    void UpdateParam(std::string_view id, float value) { _params[std::string(id)] = value; }
    void RemoveParam(std::string_view id) { _params.erase(std::string(id)); }
    /// By its name in `PuppetDictionaryMapping`; false, and nothing happens, for another.
    bool UpdateNamedParam(std::string_view friendlyName, float value);

    bool HairPhysicsEnabled() const { return _hairPhysicsEnabled; }
    void SetHairPhysics(bool enabled) { _hairPhysicsEnabled = enabled; }
    /// Not while the hair is being stroked.
    bool MouseFollowingEnabled() const;
    /// How far the device is tilted sideways.
    void SetAcceleration(float x) { _accelX = x; }
    /// How open the mouth is for a voice; none while there is none.
    void SetLipSync(std::optional<float> value) { _lipSync = value; }

    // All places are pixels of the screen.
    void TouchesBegan(Engine::Vector2 position) { _pointer = position; }
    void TouchesMoved(Engine::Vector2 position) { _pointer = position; }
    void TouchesEnded(Engine::Vector2) { _pointer.reset(); }
    bool HitTest(std::string_view area, float x, float y) const;
    bool TapEvent(float x, float y) const;
    /// Over the head it makes the child yawn.
    void FlickEvent(float x, float y);
    void ShakeEvent() {}

  private:
    void StartNextMotion();
    /// Whether a forced motion has to wait for the one that plays.
    bool Enqueue(std::string_view group);
    void FollowPointer(float seconds);
    void LookAndSway(float weight);

    PuppetAppModelProxy& _parent;
    std::string _path;
    std::unique_ptr<Engine::ModelAnimator> _animator;
    double _startTime, _lastTime;

    std::deque<std::string> _motionQueue;
    /// The last of the queue is to be held.
    bool _holdsQueued = false;
    std::string _currentMotion, _overrideIdle, _expression;
    Engine::OrderedMap<std::string, float> _params;
    bool _hairPhysicsEnabled = false;

    std::optional<Engine::Vector2> _pointer;
    /// Where the child looks, each from -1 to 1.
    Engine::Spring _dragX, _dragY;
    /// How much of looking and swaying shows.
    float _motionWeightModifier = 1;
    float _accelX = 0;
    std::optional<float> _lipSync;
};
