#pragma once

#include "game/child/moods/character_state.h"

namespace Tovrik::Wrenfold {

class HappyState : public CharacterState {
  public:
    static constexpr std::string_view StatePropertyName = "Happiness";

    HappyState() : CharacterState({CharacterMode::Happy, Mood::Happy, "IsHappy", StatePropertyName}) {}
    void Entered() override;
};

/// Not ticklish.
class SadState : public CharacterState {
  public:
    static constexpr std::string_view StatePropertyName = "Sadness";

    SadState() : CharacterState({CharacterMode::Sad, Mood::Sad, "IsSad", StatePropertyName}) {}
    void Entered() override;

  protected:
    void Tickle(Sodal::BodyPart) override {}
};

/// Not ticklish.
class ShameState : public CharacterState {
  public:
    ShameState() : CharacterState({CharacterMode::Shame, Mood::MidShame, "IsShameful", "Shame"}) {}

  protected:
    void Tickle(Sodal::BodyPart) override {}
};

class AnxiousState : public CharacterState {
  public:
    AnxiousState() : CharacterState({CharacterMode::Anxious, Mood::MidAnxious, "IsAnxious", "Anxiety"}) {}
};

/// Answers a tickle with words.
class AngryState : public CharacterState {
  public:
    AngryState() : CharacterState({CharacterMode::Angry, Mood::Angry, "IsAngry", "Anger"}) {}

  protected:
    void Tickle(Sodal::BodyPart part) override;
};

/// Does not want to be touched.
class TraumaState : public CharacterState {
  public:
    TraumaState() : CharacterState({CharacterMode::Trauma, Mood::MidTraumatized, "IsTraumatized", "Trauma"}) {}

  protected:
    void Tickle(Sodal::BodyPart part) override;
    void OnStartDrag(Sodal::BodyPart part) override;
};

}  // namespace Tovrik::Wrenfold
