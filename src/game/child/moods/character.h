#pragma once

#include <string>
#include <vector>

#include "framework/core/states/simple_hsm.h"
#include "game/child/mood.h"
#include "game/child/moods/body_message.h"
#include "game/child/moods/character_mode.h"
#include "game/child/motion.h"

namespace Tovrik::Wrenfold {

class CharacterEvaluator;
class CharacterMoodMatrix;
class CharacterState;

/// The child's state machine, which the mood matrix switches. Every few seconds it sets the property "Mood" to the face
/// of its state; whoever changes "Mood" or "Motion", it makes the model follow. A motion that a dialogue sets before a
/// line stays, face and all, until the next line. After the talk "Motion" is Idle again, so that the next one can begin
/// with the same.
class Character : public Vantor::SimpleHSM<CharacterMode>,
                  public virtual Sodal::ICanvasMessage,
                  public virtual IBodyMessage {
  public:
    Wrenfold::Mood Mood() const;
    void Mood(Wrenfold::Mood mood);
    Wrenfold::Motion Motion() const;
    void Motion(Wrenfold::Motion motion);
    static std::vector<std::string> MoodNames();

    Engine::Ref<CharacterState> GetCurrentState() const;
    std::vector<Engine::Ref<CharacterEvaluator>> Evaluators() const;
    Engine::Ref<CharacterMoodMatrix> MoodMatrix() const;

    Wrenfold::Mood GetGradualMoodOfCurrentState() const { return GetGradualMoodOfState(CurrentStateID()); }
    Wrenfold::Mood GetGradualMoodOfState(CharacterMode mode) const;
    Wrenfold::Mood GetGradualMoodOfState(const CharacterState& state) const;
    /// By how strongly the child feels: Sad becomes LowSad, MidSad or ExtremeSad. A mood without grades stays.
    Wrenfold::Mood GetGradualMood(Wrenfold::Mood mood, float amount = 0) const;

    /// Not while the child is asleep or drowsy, or a scene has locked its face.
    bool AreExpressionsAvailable() const;
    /// What that was when the face was last due.
    bool CanChangeExpressionToGradualBuff() const { return _canChangeExpressionToGradualBuff; }
    void ResetAutoExpressionUpdateCounter() { _counter = 0; }

    // On the model, without the properties.
    void TriggerExpression(Wrenfold::Mood mood);
    void TriggerMotion(Wrenfold::Motion motion);

    int GetHashCode() const override { return static_cast<int>(CurrentStateID()); }
    void OnMessage(Sodal::CanvasGroupMessage message) override;
    /// The current state hears touches itself.
    void OnBodyTouched(Sodal::BodyPart, Sodal::BodyInputType) override {}

    void EngineFrame() override;

    template <class Type>
    static void Describe(Type& type) {
        SimpleHSM::Describe(type);
        type.Field("_puppetAutoUpdatePeriod", &Character::_puppetAutoUpdatePeriod)
            .Field("GradualMoodPrefixes", &Character::_gradualMoodPrefixes)
            .Operation("TriggerExpression", &Character::TriggerExpression)
            .Operation("TriggerMotion", &Character::TriggerMotion)
            .Operation("ResetAutoExpressionUpdateCounter", &Character::ResetAutoExpressionUpdateCounter);
    }

  protected:
    void OnRegister() override;
    void OnGameLoaded() override;
    void OnReset() override { _moodMatrix = nullptr; }

  private:
    void OnMoodChanged() { TriggerExpression(Mood()); }
    void OnMotionChanged();
    void OnLineChanged();
    void ForgetMotion();

    mutable Engine::Ref<CharacterMoodMatrix> _moodMatrix;
    /// In seconds, as the counter.
    float _puppetAutoUpdatePeriod = 3;
    float _counter = 0;
    bool _canChangeExpressionToGradualBuff = false;
    /// Set since the last line.
    bool _hasNewMotion = false;
    bool _isForgettingMotion = false;
    /// For mild, moderate and strong feelings.
    std::vector<std::string> _gradualMoodPrefixes = {"Low", "Mid", "Extreme"};
};

}  // namespace Tovrik::Wrenfold
