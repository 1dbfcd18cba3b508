/*
 * Drives the boot steps by polling: the front step is started, then looked at in each frame until
 * it has finished and is removed. A null entry is removed like a finished one.
 */
#include "online/frontend/boot/boot_sequence.h"

#include "game/day/session/scene_loader.h"

bool BootSequencePart::HasStoryBegun() {
    const auto loader = Engine::FindComponent<Tovrik::Wrenfold::SceneLoader>();
    return loader && !loader->CanStartLoad();
}

void BootSequence::EngineFrame() {
    if (!_hasStartedBoolSequence) return;
    if (BootSequenceParts.empty()) {
        // Switched off before the callbacks, since the empty list would end the sequence again in
        // the next frame.
        Enabled(false);
        return OnFinishedBootSequence();
    }
    const Engine::Ref<BootSequencePart> step = BootSequenceParts.front();
    if (step && !step->HasStarted()) step->StartSequence();
    else if (!step || step->IsFinished()) BootSequenceParts.erase(BootSequenceParts.begin());
}
