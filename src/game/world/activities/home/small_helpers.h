#pragma once

#include <string>

#include "engine/ui/events/pointer_trigger.h"
#include "framework/core/managed_behaviour.h"
#include "presentation/scenes/ui_scene_root.h"

namespace Vantor {
class GameProperty;
}

/// Switches its own object off.
class ForcedCakeHider : public Vantor::ManagedBehaviour {
  public:
    void OnHideCakeProperty(Vantor::GameProperty&) { OnHideCake(); }
    void OnHideCake() { GameObject()->Active(false); }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("OnHideCake", &ForcedCakeHider::OnHideCake)
            .Operation("OnHideCakeProperty", &ForcedCakeHider::OnHideCake);
    }
};

/// Ends a drag for the player, as if the finger had been lifted.
class ForcedEndDrag : public Vantor::ManagedBehaviour {
  public:
    void StartedDragging() { _startedDragging = true; }
    void StoppedDragging() { _startedDragging = false; }
    void CancelDragOnTarget() {
        if (targetEventTrigger && _startedDragging) targetEventTrigger->DragEnded({});
    }

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("targetEventTrigger", &ForcedEndDrag::targetEventTrigger)
            .Operation("StartedDragging", &ForcedEndDrag::StartedDragging)
            .Operation("StoppedDragging", &ForcedEndDrag::StoppedDragging)
            .Operation("CancelDragOnTarget", &ForcedEndDrag::CancelDragOnTarget);
    }

  private:
    Engine::Ref<Engine::PointerTrigger> targetEventTrigger;
    bool _startedDragging = false;
};

/// Has a scene root bring one more scene.
class AddNextLevelDependency : public Vantor::ManagedBehaviour {
  public:
    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_standardDependency", &AddNextLevelDependency::_standardDependency)
            .Field("_uiSceneRoot", &AddNextLevelDependency::_uiSceneRoot);
    }

  protected:
    void OnAwake() override;

  private:
    std::string _standardDependency;
    Engine::Ref<Tovrik::Wrenfold::UISceneRoot> _uiSceneRoot;
};

namespace Tovrik::Wrenfold {

/// The sounds of a ball, for its clips to call.
class BallAudio : public Vantor::ManagedBehaviour {
  public:
    void AudioBallThrow();
    void AudioBallBounce();
    void AudioBallCatch();

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Field("_audioBallThrow", &BallAudio::_audioBallThrow)
            .Field("_audioBallBounce", &BallAudio::_audioBallBounce)
            .Field("_audioBallCatch", &BallAudio::_audioBallCatch)
            .Operation("AudioBallThrow", &BallAudio::AudioBallThrow)
            .Operation("AudioBallBounce", &BallAudio::AudioBallBounce)
            .Operation("AudioBallCatch", &BallAudio::AudioBallCatch);
    }

  private:
    std::string _audioBallThrow, _audioBallBounce, _audioBallCatch;
};

}  // namespace Tovrik::Wrenfold
