#include "game/child/traits/trait_listener.h"

#include "game/child/moods/character_mood_matrix.h"
#include "game/child/traits/trait.h"

namespace Tovrik::Wrenfold {

void TraitListener::EngineFirstFrame() { _moodMatrix->OnNewTraitAdded.Add({this, &TraitListener::OnTraitAdded}); }

void HappyTraitListener::OnTraitAdded(Model::Trait& trait) {
    if (!trait.HasInfluence(CharacterMode::Happy)) return;
    PreHappyTraitAdded();
    OnHappyTraitAdded();
}

}  // namespace Tovrik::Wrenfold
