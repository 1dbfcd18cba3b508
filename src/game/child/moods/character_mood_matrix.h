#pragma once

#include <array>
#include <memory>
#include <string_view>
#include <vector>

#include "framework/core/singleton.h"
#include "framework/rules/records/serialisable.h"
#include "game/child/moods/character_mode.h"
#include "game/day/away_state.h"

class PuppetController;

namespace Tovrik::Wrenfold {

class Character;
class CharacterEvaluator;
struct CharacterMoodState;
class CharacterState;
namespace Model {
enum class EndsAfter;
class Trait;
}  // namespace Model

using EngineTraitEvent = Engine::CallbackList<void(Model::Trait&)>;

/// Turns the child's traits into moods: `CharacterMoodMatrix::Instance()->AddTrait("Relieved")`. In each frame the
/// strongest of the six becomes the state of the `Character`, and all six go to the global properties.
class CharacterMoodMatrix : public Singleton<CharacterMoodMatrix>, public virtual Vantor::IPersistant {
  public:
    /// How far the dominant mood is ahead of the chasing one.
    enum class CharacterEmotionStrength { Neutral, Mild, Moderate, Strong };

    static constexpr int MaxStatBonus = 3;

    const std::vector<std::shared_ptr<Model::Trait>>& Traits() const { return _activeTraits; }
    /// One that the child has already ends, and begins anew. An unknown name is reported.
    void AddTrait(std::string_view traitName);
    /// Letter case does not count, here and below.
    void RemoveTrait(std::string_view traitName);
    bool HasTraitOrTraitWithLabel(std::string_view traitName) const;

    CharacterMode CurrentDominantState() const { return _dominant.State; }
    CharacterMode CurrentChasingState() const { return _chasing.State; }
    float CurrentDominance() const { return _dominant.Dominance; }
    float CurrentChasingDominance() const { return _chasing.Dominance; }
    CharacterEmotionStrength EmotionalStrength() const { return _currentEmotion; }
    /// From 0 to 10.
    int CurrentEmotionStrength() const { return _currentEmotionStrength; }

    Engine::Ref<Wrenfold::Character> Character();
    Engine::Ref<CharacterState> GetState(CharacterMode mode);
    /// In the order of the scene; of two that are equally strong the later one wins.
    const std::vector<Engine::Ref<CharacterEvaluator>>& AllEvaluators();
    Engine::Ref<PuppetController> Puppet();

    /// The state shares the traits.
    bool Save(CharacterMoodState& obj);
    /// False for a state without a list, which leaves the child without traits.
    bool Load(const CharacterMoodState& obj, int saveFileDataVersion);
    const std::string& PersistantInstanceID() const override { return _persistantInstanceID; }
    void PersistantInstanceID(std::string) override {}

    EngineTraitEvent OnNewTraitAdded;

    void PreGameReset() override;
    void EngineFrame() override;
    void EngineAfterFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        Singleton::Describe(type);
        type.Operation("AddTrait", &CharacterMoodMatrix::AddTrait)
            .Operation("RemoveTrait", &CharacterMoodMatrix::RemoveTrait);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;
    void OnReset() override { _character = nullptr; }

  private:
    static constexpr std::size_t ModeCount = 6;

    struct Rank {
        CharacterMode State;
        float Dominance = 0;
    };

    std::shared_ptr<Model::Trait> FindTrait(std::string_view traitName) const;
    template <class Test>
    void RemoveTraitsWhere(Test test);
    void Prune();
    void EndTraitsAfter(Model::EndsAfter end);
    void OnDayChanged();
    void OnChapterChanged();
    void OnTraitCompleted(Model::Trait& trait);

    CharacterEvaluator& EvaluatorOf(CharacterMode mode);
    /// The moods follow from the traits and the story's time alone, and are summed up only when one of these changed.
    /// Twice: a step may look at the strengths of the one before.
    void Unsettle() { _stepsDue = 2; }
    void Step();
    void ApplyTraits();
    void RankStates();
    void GradeEmotion();
    template <class Enter>
    void EnterAgain(Enter enter);
    void OnStateEntered(CharacterMode state);
    void OnInteractionChanged();

    const std::string _persistantInstanceID = "CharacterMatrix";
    Engine::Ref<Wrenfold::Character> _character;
    Engine::Ref<PuppetController> _puppetController;
    std::vector<Engine::Ref<CharacterEvaluator>> _evaluators;
    std::array<Engine::Ref<CharacterEvaluator>, ModeCount> _evaluatorsByMode;
    std::array<float, ModeCount> _published{};
    std::vector<std::shared_ptr<Model::Trait>> _activeTraits;
    /// The rules whose start macros are running.
    std::vector<const Model::Trait*> _startingTraits;
    Model::InteractionState _currentInteractionState = Model::InteractionState::Normal;
    Rank _dominant{CharacterMode::Happy}, _chasing{CharacterMode::Sad};
    CharacterEmotionStrength _currentEmotion = CharacterEmotionStrength::Neutral;
    int _currentEmotionStrength = 0;
    int _stepsDue = 0;
    /// The child is not yet back in the state in which the game was saved.
    bool _isResuming = true;
};

}  // namespace Tovrik::Wrenfold
