#include "game/child/staging/disable_puppet_components.h"

#include "game/child/moods/character_mood_matrix.h"
#include "game/child/puppet/puppet_app_model_proxy.h"
#include "game/child/puppet/puppet_manager.h"

void DisablePuppetComponents::DisablePuppetRenderer() {
    if (const auto proxy = PuppetManager::FindProxy()) proxy->Enabled(false);
}

void DisablePuppetComponents::DisableCharacterMoodMatrix() {
    if (const auto matrix = FindObject<Tovrik::Wrenfold::CharacterMoodMatrix>()) matrix->Enabled(false);
}
