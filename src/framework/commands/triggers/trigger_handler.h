#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/maths/color.h"
#include "engine/physics/collider.h"
#include "framework/commands/command_behaviour.h"
#include "framework/rules/properties/game_property.h"
#include "framework/rules/properties/game_property_condition.h"
#include "framework/util/collections/weak_dictionary.h"

namespace Vantor {

struct TriggerTypeSetting;

/// A volume that runs commands for the bodies of one tag that enter it, stay in it and leave it, perhaps only while a
/// global property passes a condition. Who came or went before the game was loaded is dealt with then. Without a tag it
/// switches itself off.
class TriggerHandler : public ManagedBehaviour,
                       public virtual Commands::IHandler,
                       public virtual Commands::ITriggerCommand {
  public:
    using Object = Engine::Ref<Engine::SceneObject>;
    using Collider = Engine::Ref<Engine::Collider>;

    virtual void VolumeEntered(const Collider& body);
    virtual void VolumeExited(const Collider& body);
    virtual bool Collides(const Collider& body) const;
    bool ConditionsPass() const;
    bool IsTriggerable() const { return IsGameLoaded() && ConditionsPass(); }

    // Who is inside is known only with `_trackingObjects`.
    bool HasObjects() { return _gameObjects.Count() > 0; }
    /// Newest first.
    std::vector<Object> GetObjects() { return _gameObjects.GetValues(); }
    bool IsInside(const Object& object);
    bool IsInside(Engine::InstanceId id);
    bool IsInside(const IUnique& unique) { return IsInside(unique.GetInstanceID()); }

    /// The first of the commands for entering, if it is triggerable; the next two stand for it.
    Commands::ITriggerCommand* First() const;
    bool HasPredefinedTarget() override;
    void Run(Object triggeredBy) override;

    const Commands::CommandBehaviours& OnEnterCommands() const { return _onEnterCommands; }
    const Commands::CommandBehaviours& OnStayCommands() const { return _onStayCommands; }
    const Commands::CommandBehaviours& OnExitCommands() const { return _onExitCommands; }

    const std::string& TriggerType() const { return _type; }
    /// An empty one is refused.
    void TriggerType(std::string type);
    /// What the trigger settings say of its type, or none.
    const TriggerTypeSetting* GetSetting() const;
    bool IsVisible() const;
    Engine::Color Color() const { return _color; }
    void Color(Engine::Color color) { _color = color; }
    /// The radius of a ball; else 1, or 0 for an empty box.
    float Size() const;
    /// Throws for anything but a ball.
    void Size(float radius);

    /// None, and reported, where its collider has another shape.
    template <class TCollider>
    static Engine::Ref<TCollider> GetCollider(const TriggerHandler& trigger) {
        return trigger.HasShape(Engine::TypeOf<TCollider>()) ? dynamic_cast<TCollider*>(trigger._collider.Get())
                                                             : nullptr;
    }
    /// For authors' tools: gives it a colour if it has none, and hands its type's icon to the `GizmoManager`.
    virtual void DrawEditorMarkers();
    /// Takes the collider of its own object, and the tag "Player" if it has none.
    void Setup();

    /// After the commands.
    Engine::CallbackList<void(Object)> OnEntered, OnExited;

    void EngineEnabled() override { DropWhoLeft(); }
    void EngineTriggerEntered(Collider body) override { VolumeEntered(body); }
    void EngineTriggerExited(Collider body) override { VolumeExited(body); }
    void EngineFrame() override {
        if (!_onStayCommands.empty()) RunStayCommands();
    }

    template <class Type>
    static void Describe(Type& type) {
        using Self = TriggerHandler;
        ManagedBehaviour::Describe(type);
        type.Field("_condition", &Self::_condition)
            .Field("_conditionName", &Self::_conditionName)
            .Field("_is", &Self::_is)
            .Field("_onEnterCommands", &Self::_onEnterCommands)
            .Field("_onStayCommands", &Self::_onStayCommands)
            .Field("_onExitCommands", &Self::_onExitCommands)
            .Field("_trackingObjects", &Self::_trackingObjects)
            .Field("_type", &Self::_type)
            .Field("_onTag", &Self::_onTag)
            .Field("_onLayer", &Self::_onLayer)
            .Field("_size", &Self::_size)
            .Field("PropertyChanged", &Self::PropertyChanged)
            .Field("_collider", &Self::_collider)
            .Field("_color", &Self::_color)
            .Operation("Run", &Self::Run);
    }

  protected:
    virtual void OnEnter(const Object&) {}
    virtual void OnExit(const Object&) {}
    /// Until then bodies are only noted.
    bool IsLive() const { return IsLoaded() || _isReplaying; }

    void OnAwake() override;
    void OnRegister() override;
    void OnGameLoaded() override;
    void OnReset() override { Setup(); }

    std::string _onTag;
    bool _trackingObjects = false;

  private:
    void RunStayCommands();
    void Forget(const Object& object);
    /// Nobody is told that a body was switched off inside, or went while this was off.
    void DropWhoLeft();
    bool HasShape(const Engine::TypeInfo& shape) const;

    ConditionalOperator _condition = ConditionalOperator::None;
    std::string _conditionName;
    GamePropertyConditionalValue _is;
    std::shared_ptr<GamePropertyCondition> _conditional;
    Commands::CommandBehaviours _onEnterCommands, _onStayCommands, _onExitCommands;
    std::string _type;
    /// That of its own object, unless the scene names one.
    Collider _collider;
    Engine::Color _color{0, 0, 0, 0};
    // Scenes may carry these three; nothing acts on them.
    std::string _onLayer;
    float _size = 0;
    PropertyChangedEvent PropertyChanged;
    Utils::WeakDictionary<Engine::InstanceId, Engine::SceneObject> _gameObjects;
    std::vector<Collider> _initialEntrances, _initialExits;
    bool _isReplaying = false;
};

}  // namespace Vantor
