/*
 * Takes a body's entrance or exit through the tag and condition checks, updates the record of who
 * is inside, then runs the commands, the subclass hook and the callbacks, in that order. Bodies
 * that arrive before the trigger is live wait in two lists, which OnGameLoaded plays back through
 * the same methods. Stay commands run each frame for the tracked objects, after those no longer
 * touching have been dropped.
 */
#include "framework/commands/triggers/trigger_handler.h"

#include <stdexcept>

#include "framework/commands/triggers/gizmo_manager.h"
#include "framework/commands/triggers/trigger_settings.h"
#include "framework/core/game.h"
#include "framework/core/log.h"
#include "framework/core/settings/scriptable_object_factory.h"
#include "framework/rules/properties/global_properties.h"
#include "framework/util/text/string_extensions.h"

namespace Vantor {

void TriggerHandler::OnAwake() {
    ManagedBehaviour::OnAwake();
    // With no operator _conditional stays empty, and ConditionsPass then lets everything through.
    if (_condition != ConditionalOperator::None)
        _conditional = GamePropertyConditionalValue::CreateConditional(_conditionName, _condition, _is);
    if (_onTag.empty() || _onTag == "Untagged") {
        Log::Warn(Log::LogVerbosity::INFO, "Tag",
                  "No Tag is specified for the trigger of type '" + TypeName() + "'... Disabling trigger component",
                  GameObject());
        // There is no return here: the collider is still made a trigger, so it is ready if the
        // component is switched on later.
        Enabled(false);
    }
    // A collider named by the scene is kept, whereas Setup replaces it. One of the two must exist,
    // as the next line uses it unchecked.
    if (!_collider) _collider = GameObject()->GetComponent<Engine::Collider>();
    _collider->IsTrigger(true);
}

void TriggerHandler::Setup() {
    _collider = GameObject()->GetComponent<Engine::Collider>();
    _collider->IsTrigger(true);
    if (_onTag.empty()) _onTag = "Player";
}

void TriggerHandler::OnRegister() {
    ManagedBehaviour::OnRegister();
    Game::Register(*this);
}

void TriggerHandler::OnGameLoaded() {
    ManagedBehaviour::OnGameLoaded();
    // Makes IsLive true during the replay, so the bodies are handled and not noted again.
    _isReplaying = true;
    // The member list is emptied before the loop starts, so handlers never change the list being
    // walked. All entrances go before all exits: a body that came and left is recorded before
    // Forget looks for it. Bodies destroyed meanwhile are skipped.
    for (const Collider& body : std::exchange(_initialEntrances, {}))
        if (body) Engine::Guard(this, "an early entrance", [&] { VolumeEntered(body); });
    for (const Collider& body : std::exchange(_initialExits, {}))
        if (body) Engine::Guard(this, "an early exit", [&] { VolumeExited(body); });
    _isReplaying = false;
}

bool TriggerHandler::Collides(const Collider& body) const {
    return _onTag == "Untagged" || body->GameObject()->Tag() == _onTag;
}

bool TriggerHandler::ConditionsPass() const {
    return _conditionName.empty() || !_conditional || GlobalProperties::Evaluate(_conditionName, _conditional.get());
}

void TriggerHandler::VolumeEntered(const Collider& body) {
    // Noted without a look at tag or condition; both are checked at the replay.
    if (!IsLive()) return _initialEntrances.push_back(body);
    if (!Collides(body) || !IsTriggerable()) return;
    const Object object = body->GameObject();
    // An object with two colliders can enter twice. It is recorded once, but the commands run both
    // times.
    if (_trackingObjects && !_gameObjects.Contains(object.Id())) _gameObjects.Add(object.Id(), object);
    // The object is recorded by now, so a command that asks IsInside gets true.
    Commands::RunAll(_onEnterCommands, object);
    OnEnter(object);
    OnEntered(object);
}

void TriggerHandler::VolumeExited(const Collider& body) {
    if (!IsLive()) return _initialExits.push_back(body);
    if (!Collides(body) || !IsTriggerable()) return;
    const Object object = body->GameObject();
    // Forgotten before the commands run, so for them the object is already outside.
    if (_trackingObjects) Forget(object);
    Commands::RunAll(_onExitCommands, object);
    OnExit(object);
    OnExited(object);
}

void TriggerHandler::Forget(const Object& object) {
    if (_gameObjects.Contains(object.Id())) return _gameObjects.Remove(object.Id());
    Log::Warn("Trigger",
              fmt::format("'{}' trigger attempted to remove weak reference to object '{}' but the reference does not "
                          "exist",
                          TypeName(), object.Id()),
              object);
}

void TriggerHandler::DropWhoLeft() {
    // The ids are gathered first because removing entries while walking the dictionary would upset
    // the loop.
    std::vector<Engine::InstanceId> left;
    for (const auto& [id, object] : _gameObjects)
        if (!object || !Engine::AreTouching(*GameObject(), *object)) left.push_back(id);
    for (const Engine::InstanceId id : left) _gameObjects.Remove(id);
}

void TriggerHandler::RunStayCommands() {
    // Objects are recorded only with _trackingObjects, so without it stay commands never run.
    if (_gameObjects.ObjectReferences().empty() || !Game::IsReady() || !IsTriggerable()) return;
    DropWhoLeft();
    // A list of its own, so a command may make objects leave without disturbing the loops. With
    // two commands and three objects there are up to six runs, the first command serving all three
    // before the second starts.
    const std::vector<Object> inside = GetObjects();
    for (const auto& command : _onStayCommands)
        for (const Object& object : inside)
            if (command) Engine::Guard(command.Get(), "a command", [&] { command->RunFor(object); });
}

bool TriggerHandler::IsInside(const Object& object) {
    // A foreign tag is only reported; the answer still comes from the record.
    if (object->Tag() != _onTag)
        Log::Error("Trigger", fmt::format("Object will never be inside of the trigger, since trigger is tracking the "
                                          "tag '{}' and the object is tagged as: '{}",
                                          _onTag, object->Tag()));
    return IsInside(object.Id());
}

bool TriggerHandler::IsInside(Engine::InstanceId id) {
    Log::ErrorIf("Trigger", !_trackingObjects,
                 "Objects are not being tracked so they will never be inside of the trigger");
    return _gameObjects.Contains(id);
}

Commands::ITriggerCommand* TriggerHandler::First() const {
    // Null for an empty list, an empty first entry or a command that is not an ITriggerCommand;
    // callers must check.
    return _onEnterCommands.empty() ? nullptr : dynamic_cast<ITriggerCommand*>(_onEnterCommands.front().Get());
}

bool TriggerHandler::HasPredefinedTarget() { return First() && First()->HasPredefinedTarget(); }

void TriggerHandler::Run(Object triggeredBy) {
    // Runs the first enter command alone, with no check of tag or condition.
    if (ITriggerCommand* first = First()) first->Run(triggeredBy);
}

void TriggerHandler::TriggerType(std::string type) {
    if (!type.empty() || _type.empty()) _type = std::move(type);
    else
        Log::Error("Trigger",
                   "Trigger's type type '" + TypeName() +
                       "' can not be null. Otherwise it cannot be found by category. Please set a category",
                   GameObject());
}

const TriggerTypeSetting* TriggerHandler::GetSetting() const {
    std::shared_ptr<TriggerSettings> settings = ScriptableObjectFactory::Load<TriggerSettings>();
    if (_type.empty() || !settings) return nullptr;
    // The first match wins if a type is listed twice. The pointer leads into the settings' own
    // list, so it is good only while they live and that list is unchanged.
    for (const TriggerTypeSetting& setting : settings->TriggerTypeSettings)
        if (StringExtensions::EqualsInvariant(setting.TypeName, _type)) return &setting;
    return nullptr;
}

bool TriggerHandler::IsVisible() const {
    const TriggerTypeSetting* setting = GetSetting();
    // A type without a setting is shown, whereas a setting that leaves IsVisible alone hides it.
    return !setting || setting->IsVisible;
}

void TriggerHandler::DrawEditorMarkers() {
    if (!IsVisible() || !_collider) return;
    // All zeros stands for no colour, so a fully transparent black cannot be kept.
    if (_color == Engine::Color{0, 0, 0, 0}) _color = {158, 0, 188, 0.1f};
    // The icon path is known to be filled here, so the default passed below is never used.
    if (const TriggerTypeSetting* setting = GetSetting(); setting && !setting->IconResourcePath.empty())
        GizmoManager::DrawIcon(Transform()->Position(), setting->GetGizmoIconPath(TriggerSettings::DefaultTrigger));
}

float TriggerHandler::Size() const {
    if (auto* ball = dynamic_cast<const Engine::SphereCollider*>(_collider.Get())) return ball->Radius();
    // Only a box with zero extents gives 0; other shapes, and no collider at all, give 1.
    auto* box = dynamic_cast<const Engine::BoxCollider*>(_collider.Get());
    return box && box->Extents() == Engine::Vector3() ? 0 : 1;
}

void TriggerHandler::Size(float radius) {
    auto* ball = dynamic_cast<Engine::SphereCollider*>(_collider.Get());
    // A radius of zero or less throws as well, even for a ball.
    if (!ball || radius <= 0)
        throw std::logic_error(
            "Have not implement scaling of bounds yet. Might be nice with a slider in the inspector");
    ball->Radius(radius);
}

bool TriggerHandler::HasShape(const Engine::TypeInfo& shape) const {
    if (!_collider) return false;
    // Types are compared by address. Asking for a shape other than box or sphere is reported and
    // gives false, even if the collider has that shape.
    const bool isShape =
        &shape == &Engine::TypeOf<Engine::BoxCollider>() || &shape == &Engine::TypeOf<Engine::SphereCollider>();
    if (isShape && _collider->Type().Is(shape)) return true;
    Log::Error("Trigger",
               isShape
                   ? fmt::format("Trigger '{}' does not have a {} component assigned", TypeName(), shape.ShortName())
                   : fmt::format("Trigger '{}' does not have a valid collider assigned!", TypeName()),
               GameObject());
    return false;
}

}  // namespace Vantor
