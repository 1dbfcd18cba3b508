/*
 * Fills a new game's list with trait copies; without applied rules it is empty but present, so
 * Load returns true.
 */
#include "game/child/moods/character_mood_state.h"

#include "game/day/wrenfold_rules.h"

namespace Tovrik::Wrenfold {

CharacterMoodState CharacterMoodState::Default() {
    CharacterMoodState state;
    state.Traits.emplace();
    for (const auto& rule : WrenfoldRules::Get<Model::Trait>())
        if (rule->IsApplied()) state.Traits->push_back(rule->Copy());
    return state;
}

}  // namespace Tovrik::Wrenfold
