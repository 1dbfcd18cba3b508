#pragma once

#include <vector>

#include "engine/core/scene_object.h"
#include "engine/drawing/particle_system.h"

/// Lets something rise from a book at each press: one of its templates, and every third time it draws anew.
class BookInstantiater : public Engine::Component {
  public:
    void SelectSpawnable();
    void SpawnNewStuff();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("_spawnables", &BookInstantiater::_spawnables)
            .Field("spawnStuff", &BookInstantiater::spawnStuff)
            .Operation("SelectSpawnable", &BookInstantiater::SelectSpawnable)
            .Operation("SpawnNewStuff", &BookInstantiater::SpawnNewStuff);
    }

  private:
    std::vector<Engine::Ref<Engine::SceneObject>> _spawnables;
    Engine::Ref<Engine::SceneObject> spawnStuff;
    int bookPressCount = 0;
};

/// Removes itself, and not its object, once its clip has ended and the last particle is gone.
class BookDestroyer : public Engine::Component {
  public:
    void FinishedAnim() { finishedAnim = true; }

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        type.Field("particleSystem", &BookDestroyer::particleSystem)
            .Operation("FinishedAnim", &BookDestroyer::FinishedAnim);
    }

  private:
    Engine::Ref<Engine::ParticleSystem> particleSystem;
    bool finishedAnim = false;
};
