#pragma once

#include "game/world/activities/study/workroom_closeup_spawner.h"

/// Counts a piece for the paper box, if the document that is shown is a newspaper.
class AddNewspaperMaterial : public Engine::Component {
  public:
    void AddMaterial();

    template <class Type>
    static void Describe(Type& type) {
        type.Field("closeupSpawner", &AddNewspaperMaterial::closeupSpawner)
            .Operation("AddMaterial", &AddNewspaperMaterial::AddMaterial);
    }

  private:
    Engine::Ref<WorkroomCloseupSpawner> closeupSpawner;
};
