#pragma once

#include <string_view>

#include "framework/core/managed_behaviour.h"
#include "framework/core/states/simple_state.h"
#include "game/child/mood.h"
#include "game/child/moods/body_message.h"
#include "game/child/moods/character_mode.h"

namespace Tovrik::Wrenfold {

class Character;
class CharacterEvaluator;

/// One of the child's six states, on an object of its own below the `Character`. Only the current one is active, and
/// so it alone answers the player's touch: a tap on the body tickles, a drag over the head strokes the hair.
class CharacterState : public Vantor::ManagedBehaviour,
                       public Vantor::SimpleState<CharacterMode>,
                       public virtual Sodal::ICanvasMessage,
                       public virtual IBodyMessage {
  public:
    static constexpr float MicroIncrementOfComfortForTouchEvents = 0.05f;

    /// What tells one state from the others.
    struct Kind {
        CharacterMode StateID;
        Mood CausesMood;
        std::string_view PropertyName, PercentagePropertyName;
    };

    CharacterMode StateID() const override { return _kind.StateID; }
    Mood CausesMood() const { return _kind.CausesMood; }
    /// The global property that is true while this is the child's state.
    std::string_view PropertyName() const { return _kind.PropertyName; }
    /// The one that holds its strength.
    std::string_view PercentagePropertyName() const { return _kind.PercentagePropertyName; }
    Engine::Ref<CharacterEvaluator> Evaluator() const;
    Engine::Ref<Character> StateMachine() const;

    void Entered() override;
    void Exited() override;
    void OnMessage(Sodal::CanvasGroupMessage message) override;
    void OnBodyTouched(Sodal::BodyPart part, Sodal::BodyInputType input) override;
    /// What the child says to a touch; queued, if it cannot run now. A sleeping child is silent, and nobody speaks
    /// behind an open tip.
    void RunPrompt(const std::string& name);

    template <class Type>
    static void Describe(Type& type) {
        ManagedBehaviour::Describe(type);
        type.Operation("RunPrompt", &CharacterState::RunPrompt);
    }

  protected:
    explicit CharacterState(Kind kind) : _kind(kind) {}

    virtual void OnClicked(Sodal::BodyPart part);
    virtual void Tickle(Sodal::BodyPart part);
    virtual void OnStartDrag(Sodal::BodyPart part);
    virtual void OnDrag(Sodal::BodyPart) {}
    virtual void OnEndDrag(Sodal::BodyPart part);
    virtual bool BodyIsVisible() const;

    void OnRegister() override;
    void OnGameLoaded() override;

    /// As `RunPrompt`, but it does not wait.
    void FireDayEvent(const std::string& name);

  private:
    /// A child who cannot bear to be touched says so instead.
    bool RefusesTouch();

    const Kind _kind;
};

}  // namespace Tovrik::Wrenfold
