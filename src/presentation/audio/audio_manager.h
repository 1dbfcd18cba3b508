#pragma once

#include "engine/core/component.h"
#include "presentation/audio/i_audio_controller.h"

namespace Audio {

/// The way to all sound of the game. Found in the open scenes, or else made on an object that outlives scene loads.
class AudioManager : public Engine::Component {
  public:
    /// None once the application is quitting.
    static Engine::Ref<AudioManager> Instance();
    /// Made on first use; none, which is an error, when no type that is registered is one.
    static IAudioController* Controller();
    /// None when it is no T.
    template <class T>
    static T* GetController() {
        return dynamic_cast<T*>(Controller());
    }

    /// The game was paused and goes on. Without a controller yet there is nothing to pause.
    void OnPaused();
    void OnResumed();
    void Shutdown();

    /// Both forget the controller; after the second there is no instance any more.
    virtual void Destroy();
    virtual void ApplicationQuit();

    void EngineFirstFrame() override { Controller(); }
    void EngineDestroyed() override { Destroy(); }
    void EngineQuit() override { ApplicationQuit(); }

    template <class Type>
    static void Describe(Type&) {}
};

}  // namespace Audio
