#include "game/child/register_child.h"

#include "engine/resources/record_loader.h"
#include "game/child/hope/add_buff_when_hardened_service.h"
#include "game/child/hope/crisis_condition.h"
#include "game/child/hope/hope_service.h"
#include "game/child/hope/hope_treshold.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/moods/mood_states.h"
#include "game/child/puppet/puppet_character.h"
#include "game/child/staging/child_state.h"
#include "game/child/traits/scriptable_curve.h"
#include "game/child/traits/trait.h"
#include "game/child/traits/trait_listener.h"

namespace Tovrik::Wrenfold {

void RegisterChild() {
    Engine::Register<Mood, Motion, Season>();
    Engine::Register<Model::Trait, HappyTraitListener>();
    Engine::AddRecordLoader<Model::ScriptableCurve>();
    Engine::Register<Character, CharacterMoodMatrix, CharacterEvaluator, HappyState, SadState, ShameState, AnxiousState,
                     AngryState, TraumaState>();
    Engine::Register<CrisisCondition, HopeTreshold, HopeService, AddBuffWhenHardenedService>();
    Engine::Register<PuppetCharacter, ChildState>();
}

}  // namespace Tovrik::Wrenfold
