#include "game/world/activities/home/book_effects.h"

#include "engine/scenes/template.h"
#include "framework/util/collections/collection_random.h"

void BookInstantiater::SelectSpawnable() {
    if (!_spawnables.empty()) spawnStuff = CollectionExtension::Random(_spawnables);
}

void BookInstantiater::SpawnNewStuff() {
    constexpr int pressesPerChoice = 3;
    if (bookPressCount == 0 || !spawnStuff) SelectSpawnable();
    bookPressCount = (bookPressCount + 1) % pressesPerChoice;
    if (const auto stuff = Engine::Instantiate(spawnStuff, Transform())) stuff->Transform()->LocalPosition({});
}

void BookDestroyer::EngineFrame() {
    if (finishedAnim && (!particleSystem || particleSystem->ParticleCount() == 0)) Engine::Destroy(this);
}
