/*
 * Times a thousand frames of the mood matrix under fifty traits against a plain summing of the
 * same influences. `AddStates` hangs six mood states below the matrix's object, the traits arrive
 * through a loaded `CharacterMoodState`, and `all` keeps a flat copy of their influences for the
 * bare loop. States and mood are in place before the comparison starts.
 */
#include "bench/game.h"
#include "game/child/moods/character.h"
#include "game/child/moods/character_evaluator.h"
#include "game/child/moods/character_mood_matrix.h"
#include "game/child/moods/character_mood_state.h"
#include "game/child/moods/mood_states.h"

using namespace Tovrik::Wrenfold;

namespace {

template <class... TState>
void AddStates(const Engine::Ref<Engine::SceneObject>& child) {
    // The null pointer only carries the type to the lambda and is never read through.
    const auto add = [&]<class T>(T*) {
        const auto object = Engine::SceneObject::Create("State", child->Transform());
        object->AddComponent<T>();
        object->AddComponent<CharacterEvaluator>();
    };
    (add(static_cast<TState*>(nullptr)), ...);
}

}  // namespace

BENCH(Moods, 10) {
    constexpr int Frames = 1000;
    Bench::Game game;
    const auto matrix = game.Add<Character>(1).front()->GameObject()->AddComponent<CharacterMoodMatrix>();
    AddStates<HappyState, SadState, ShameState, AnxiousState, AngryState, TraumaState>(matrix->GameObject());
    game.Frame();

    CharacterMoodState state;
    state.Traits.emplace();
    std::vector<Tovrik::Wrenfold::Model::TraitInfluencer> all;
    for (int i = 0; i < 50; ++i) {
        // Trait 5 gives 2 to mode 5 and takes 1 from mode (5 + 2) % 6 = 1. The remainder also
        // keeps each index within the six `sums` of the bare loop.
        const std::vector<Tovrik::Wrenfold::Model::TraitInfluencer> influences = {
            {CharacterMode(i % 6), 2, 1000}, {CharacterMode((i + 2) % 6), -1, 1000}};
        state.Traits->push_back(Tovrik::Wrenfold::Model::Trait::Create("Trait" + std::to_string(i), 1000,
                                                                       Tovrik::Wrenfold::Model::EndsAfter::Duration,
                                                                       true, {}, influences, {}, {}, {}));
        all.insert(all.end(), influences.begin(), influences.end());
    }
    matrix->Load(state, 0);
    matrix->GameLoaded();

    row.Compare(
        [&] {
            for (int frame = 0; frame < Frames; ++frame) {
                matrix->EngineFrame();
                matrix->EngineAfterFrame();
            }
        },
        [&] {
            for (int frame = 0; frame < Frames; ++frame) {
                float sums[6] = {};
                for (const Tovrik::Wrenfold::Model::TraitInfluencer& influence : all)
                    sums[static_cast<int>(influence.State)] += static_cast<float>(influence.Amount);
                Bench::Keep(sums);
            }
        });
}
