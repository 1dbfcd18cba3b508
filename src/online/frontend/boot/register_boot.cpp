/*
 * Registers the boot sequence, its steps and the component that stores a player key with the
 * engine.
 */
#include "online/frontend/boot/register_boot.h"

#include "engine/ui/label.h"
#include "online/frontend/boot/boot_steps.h"
#include "online/frontend/boot/out_of_date_version_checker.h"

namespace Tovrik::Wrenfold {

void RegisterBoot() {
    Engine::Register<BootSequence, CheckForExistingPlayerPrefsEntry, CreatePlayerPrefsEntryWithBoolName,
                     FetchRemoteSettings, OutOfDateVersionChecker>();
}

}  // namespace Tovrik::Wrenfold
