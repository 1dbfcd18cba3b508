#include "game/child/puppet/puppet_app_model.h"

#include <numbers>

#include "engine/core/application.h"
#include "engine/maths/random.h"
#include "engine/model/fade.h"
#include "engine/model/model_animator.h"
#include "engine/model/model_motion.h"
#include "engine/model/model_view.h"
#include "engine/sound/audio_source.h"
#include "framework/core/log.h"
#include "game/child/properties/wrenfold_property.h"
#include "game/child/puppet/puppet_app_define.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_dictionary_mapping.h"
#include "presentation/audio/sound_service.h"

namespace {

/// Seconds in which looking and swaying come and go.
constexpr float MotionWeightDuration = 1;
/// In swings a second: how fast the eyes catch up with the pointer.
constexpr float GazeFrequency = 1.6f;

double GameTimeNow() { return Engine::Application::Current().Clock.GameTime(); }

void LogForDebugging(std::string_view text) {
    if (Engine::RunState<PuppetAppDefine>().DEBUG_LOG) Engine::LogInformation(text);
}

int RandomBelow(std::size_t count) { return Engine::RunState<Engine::Random>().Range(0, static_cast<int>(count)); }

template <class Map>
std::vector<std::string> KeysOf(const Map& map) {
    std::vector<std::string> keys;
    for (const auto& [key, value] : map) keys.push_back(key);
    return keys;
}

}  // namespace

PuppetAppModel::PuppetAppModel(PuppetAppModelProxy& parent)
    : _parent(parent), _startTime(GameTimeNow()), _lastTime(_startTime) {
    if (const auto voice = parent.GameObject()->GetComponent<Engine::AudioSource>()) voice->PlayOnEnable(false);
}

PuppetAppModel::~PuppetAppModel() = default;

void PuppetAppModel::LoadFromStreamingAssets(const std::string& dir, const std::string& file) {
    _path = dir + file;
    _animator = Engine::ModelAnimator::Load(dir, file);
    _currentMotion.clear();
    if (_animator && _animator->StartExpression(_expression)) _animator->SettleExpression();
}

void PuppetAppModel::SwitchMoc(const std::string& dir, const std::string& file) {
    if (dir + file != _path) LoadFromStreamingAssets(dir, file);
}

std::shared_ptr<Engine::LayeredModel> PuppetAppModel::GetPuppetModelEngine() const {
    return _animator ? _animator->Model() : nullptr;
}

std::vector<std::string> PuppetAppModel::GetExpressions() const {
    return _animator ? KeysOf(_animator->Settings().Expressions) : std::vector<std::string>();
}

std::vector<std::string> PuppetAppModel::GetMotions() const {
    return _animator ? KeysOf(_animator->Settings().Motions) : std::vector<std::string>();
}

void PuppetAppModel::Update() {
    const double now = GameTimeNow();
    const auto seconds = static_cast<float>(now - std::exchange(_lastTime, now));
    if (!_animator) return LogForDebugging("Can not update there is no model data");

    const bool isSleeping = Tovrik::Wrenfold::WrenfoldProperty::ChildIsSleeping();
    const bool isAttentive = MouseFollowingEnabled() && !isSleeping;
    _motionWeightModifier =
        Engine::Approached(_motionWeightModifier, isAttentive ? 1 : 0, seconds / MotionWeightDuration);
    FollowPointer(seconds);
    if (isSleeping) _motionQueue.clear();
    else if (_animator->Motions().IsFinished() && (AreMotionsQueued() || !_animator->Motions().IsHolding()))
        StartNextMotion();

    _animator->BeginFrame(seconds);
    Engine::ModelParameters& parameters = _animator->Model()->Parameters();
    LookAndSway(_motionWeightModifier);
    for (const auto& [id, value] : _params) parameters.Set(id, value);
    parameters.Add("PARAM_ANGLE_X", _accelX * 90, 0.5f);
    parameters.Add("PARAM_ANGLE_Z", _accelX * 10, 0.5f);
    if (_hairPhysicsEnabled) _animator->UpdatePhysics(seconds);
    if (_lipSync) parameters.Set("PARAM_MOUTH_OPEN_Y", *_lipSync, 0.8f);
    _animator->EndFrame(seconds);
}

bool PuppetAppModel::MouseFollowingEnabled() const { return _currentMotion != PuppetAppDefine::MOTION_GROUP_RUFFLE; }

void PuppetAppModel::FollowPointer(float seconds) {
    const Engine::LayeredModel& model = *_animator->Model();
    Engine::Vector2 target;
    if (const auto point = _pointer && _parent.View() ? _parent.View()->ScreenToModel(*_pointer) : std::nullopt)
        target = (*point - model.LooksFrom()) / (model.Area().Width / 2);
    _dragX.Follow(std::clamp(target.X, -1.0f, 1.0f), GazeFrequency, 1, seconds);
    _dragY.Follow(std::clamp(target.Y, -1.0f, 1.0f), GazeFrequency, 1, seconds);
}

void PuppetAppModel::LookAndSway(float weight) {
    Engine::ModelParameters& parameters = _animator->Model()->Parameters();
    const float x = _dragX.Position, y = _dragY.Position;
    parameters.Add("PARAM_ANGLE_X", x * 30, weight);
    parameters.Add("PARAM_ANGLE_Y", y * 30, weight);
    parameters.Add("PARAM_ANGLE_Z", x * y * -30, weight);
    parameters.Add("PARAM_BODY_ANGLE_X", x * 10, weight);
    parameters.Add("PARAM_EYE_BALL_X", x, weight);
    parameters.Add("PARAM_EYE_BALL_Y", y, weight);

    const double t = (_lastTime - _startTime) * 2 * std::numbers::pi;
    const auto sway = [&](std::string_view id, double amount, double seconds) {
        parameters.Add(id, static_cast<float>(amount * std::sin(t / seconds)), 0.5f * weight);
    };
    sway("PARAM_ANGLE_X", 15, 6.5345);
    sway("PARAM_ANGLE_Y", 8, 3.5345);
    sway("PARAM_ANGLE_Z", 10, 5.5345);
    sway("PARAM_BODY_ANGLE_X", 4, 15.5345);
}

void PuppetAppModel::StartNextMotion() {
    if (_motionQueue.empty())
        return StartRandomMotion(_overrideIdle.empty() ? PuppetAppDefine::MOTION_GROUP_IDLE : _overrideIdle,
                                 PuppetAppDefine::PRIORITY_IDLE);
    const std::string group = std::move(_motionQueue.front());
    _motionQueue.pop_front();
    StartRandomMotion(group, PuppetAppDefine::PRIORITY_FORCE);
    if (_motionQueue.empty() && std::exchange(_holdsQueued, false)) HoldMotion();
}

void PuppetAppModel::StartRandomMotion(std::string_view group, int priority) {
    if (!_animator) return;
    const auto& groups = _animator->Settings().Motions;
    const auto motions = groups.find(group);
    StartMotion(group, motions != groups.end() ? RandomBelow(motions->second.size()) : 0, priority);
}

void PuppetAppModel::StartMotion(std::string_view group, int number, int priority) {
    if (!_animator) return;
    const auto& groups = _animator->Settings().Motions;
    const auto motions = groups.find(group);
    const auto index = static_cast<std::size_t>(number);
    if (motions == groups.end() || index >= motions->second.size() || motions->second[index].File.empty())
        return Vantor::Log::ErrorOnce(
            "Live2D", "StartMotionGroup:" + std::string(group),
            "Motion group '" + std::string(group) + "' is invalid. We could not find the motion in the file.");
    const bool isForced = priority == PuppetAppDefine::PRIORITY_FORCE;
    if (isForced && Enqueue(group)) return;

    Engine::ModelSettings::Motion how = motions->second[index];
    const auto motion = Engine::LoadModelFile<Engine::ModelMotion>(_animator->Folder() + how.File);
    if (!motion) return;
    // The mouth closes on a spoon: there is no time to fade.
    if (group == "CLOSE_MOUTH" || group == "CLOSE_CHEW") how.FadeIn = how.FadeOut = 0;
    if (isForced) _animator->Motions().ReservedPriority(priority);
    if (!_animator->Motions().Start(motion, how, priority)) return;

    if (how.Sound.ends_with(".mp3")) how.Sound.erase(how.Sound.rfind('.'));
    if (how.Sound.empty()) _currentMotion = group;
    else StartVoice(Engine::LoadModelFile<Engine::SoundClip>(_animator->Folder() + how.Sound));
}

void PuppetAppModel::HoldMotion() {
    _holdsQueued = AreMotionsQueued();
    if (_animator && !_holdsQueued) _animator->Motions().Hold();
}

void PuppetAppModel::ReleaseMotion() {
    _holdsQueued = false;
    if (_animator) _animator->Motions().Release();
}

bool PuppetAppModel::Enqueue(std::string_view group) {
    using enum PuppetAppModelProxy::PuppetMotionQueueType;
    const auto type = _parent.MotionQueueType();
    if (type != QueueAll && type != QueueLastOnly) return false;
    if (_animator->Motions().CurrentPriority() < PuppetAppDefine::PRIORITY_FORCE) return false;
    if (std::ranges::count(_motionQueue, group)) return true;
    if (type == QueueLastOnly) _motionQueue.clear();
    _motionQueue.emplace_back(group);
    return true;
}

void PuppetAppModel::SetExpression(std::string_view name) {
    if (name != _expression && _animator && _animator->StartExpression(name)) _expression = name;
}

void PuppetAppModel::SetRandomExpression() {
    const std::vector<std::string> names = GetExpressions();
    if (!names.empty()) SetExpression(names[static_cast<std::size_t>(RandomBelow(names.size()))]);
}

void PuppetAppModel::StartVoice(std::shared_ptr<Engine::SoundClip> clip) {
    const auto voice = _parent.GameObject()->GetComponent<Engine::AudioSource>();
    if (!voice) return LogForDebugging("Live2D : AudioSource Component is NULL !");
    voice->Clip(std::move(clip));
    voice->Volume(Tovrik::Wrenfold::SoundService::Instance()->GetSFXVolume());
    voice->Loop(false);
    voice->Play();
}

bool PuppetAppModel::UpdateNamedParam(std::string_view friendlyName, float value) {
    const auto& ids = PuppetDictionaryMapping::PuppetParameterDictionary();
    const auto id = ids.find(friendlyName);
    if (id != ids.end()) UpdateParam(id->second, value);
    return id != ids.end();
}

bool PuppetAppModel::HitTest(std::string_view area, float x, float y) const {
    const auto point = _animator && _parent.View() ? _parent.View()->ScreenToModel({x, y}) : std::nullopt;
    return point && _animator->Model()->HitTest(area, *point);
}

bool PuppetAppModel::TapEvent(float x, float y) const {
    if (!Engine::RunState<PuppetAppDefine>().DEBUG_TOUCH_LOG) return true;
    for (std::string_view area : {PuppetAppDefine::HIT_AREA_HEAD, PuppetAppDefine::HIT_AREA_BODY})
        if (HitTest(area, x, y)) Engine::LogInformation("Tapped the " + std::string(area));
    return true;
}

void PuppetAppModel::FlickEvent(float x, float y) {
    if (HitTest(PuppetAppDefine::HIT_AREA_HEAD, x, y))
        StartRandomMotion(PuppetAppDefine::MOTION_GROUP_YAWN, PuppetAppDefine::PRIORITY_FORCE);
}
